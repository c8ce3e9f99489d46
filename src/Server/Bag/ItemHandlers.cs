/*
 * Turns items in the bag into something else: a sale into the item's awards, a card into a bonus
 * or a loan, a chest into random prizes. Cards and chests are checked by PropOf and paid for by
 * UseUp, which also raises ItemUsed for other features.
 */
namespace Vexmoor.Server;

/// <summary>Selling items, and using cards and chests up.</summary>
internal sealed class ItemHandlers(Tables tables, Calendar calendar, Random random)
{
    /// <summary>
    /// Bounds the draws of one request and keeps the cast of the count to int within range.
    /// </summary>
    private const int MaxChestsAtOnce = 1000;

    [Handles(CSMsgID.REQ_SELL_ITEM)]
    private CSRspSellItem Sell(Player player, CSReqSellItem request)
    {
        Refuse.If(request.Items.Count == 0);
        var sale = new CSRspSellItem();
        foreach (CSDTItem offer in request.Items)
        {
            ItemData item = Refuse.IfMissing(tables.Item(offer.Id));

            // The first copy of a cosmetic is the one that is worn, so it stays.
            Refuse.Unless(item.CanSell && offer.Count > 0 && (item.CanMultiply || offer.InstanceId != 0));
            player.Raise(new OfferTaken(item));
            sale.Consumes.Add(player.Pay(item.Id, offer.Count, offer.InstanceId));
            sale.Awards.Add(player.Grant(item.ConvertAwards, offer.Count));
        }

        return sale;
    }

    [Handles(CSMsgID.REQ_USE_BONUS_CARD)]
    private CSRspUseBonusCard StartBonus(Player player, CSReqUseBonusCard request)
    {
        PropData card = PropOf(request.ItemId, ITEMTYPE.EXP_BONUS_CARD, ITEMTYPE.CANDY_BONUS_CARD);
        Bonuses bonuses = player.Get<Bonuses>();
        // Cards of one type queue up behind the latest end among them, or start now if that has
        // passed. With the clock at 1000, a card running to 1500 and two new ones of 600 each, the
        // end is 1500 + 1200 = 2700.
        long start = bonuses.EndsOf(card.Type, tables).Values.Append(calendar.Seconds).Max();
        long end = start + card.EffectIndate * request.Count;
        bonuses.Ends[card.Id] = end;
        return new() { Type = card.Type, ExpiredTime = end, Consumes = { UseUp(player, card, request.Count) } };
    }

    [Handles(CSMsgID.REQ_USE_EXPERIENCE_CARD)]
    private CSRspUseExperienceCard StartTrial(Player player, CSReqUseExperienceCard request)
    {
        PropData card = PropOf(request.Id, ITEMTYPE.EXPERIENCE_CARD);
        long end = player.Lend(card.ExperienceTargetId, calendar.Seconds, card.EffectIndate);
        // UseUp raises ItemUsed, on which Wardrobe takes a lent skin into use.
        return new() { TargetId = card.ExperienceTargetId, SurviveTime = end, Consumes = { UseUp(player, card, 1) } };
    }

    [Handles(CSMsgID.REQ_OPEN_RAND_CHEST)]
    private CSRspOpenRandChest OpenChests(Player player, CSReqOpenRandChest request)
    {
        // Takes exactly one entry; 1000 chests pass and 1001 do not.
        Refuse.Unless(request.Consumes is [{ Count: <= MaxChestsAtOnce }]);
        Consume chests = request.Consumes[0];
        PropData chest = PropOf(chests.Id, ITEMTYPE.RAND_CHEST);
        List<Consume> paid = UseUp(player, chest, chests.Count);
        // Draw starts each chest with a full pool, so prizes taken out for one chest are back for
        // the next.
        List<Award> prizes = Enumerable.Range(0, (int)chests.Count).SelectMany(_ => Draw(chest)).Summed();
        return new() { Consumes = { paid }, Awards = { player.Grant(prizes) } };
    }

    /// <summary>
    /// Adds to the Extra that LoginAnswer has made before. Ends that have passed are sent too, as
    /// EndsOf does not look at the clock.
    /// </summary>
    [Hears]
    private void TellBonuses(Player player, LoggingIn login)
    {
        login.Answer.Extra.ExpBonus.Add(player.Get<Bonuses>().EndsOf(ITEMTYPE.EXP_BONUS_CARD, tables));
        login.Answer.Extra.CandyBonus.Add(player.Get<Bonuses>().EndsOf(ITEMTYPE.CANDY_BONUS_CARD, tables));
    }

    /// <summary>
    /// A count of 0 is refused here for the callers that pass on the client's number.
    /// </summary>
    private static List<Consume> UseUp(Player player, PropData prop, uint count)
    {
        Refuse.If(count == 0);
        List<Consume> paid = player.Pay(prop.Id, count);
        player.Raise(new ItemUsed(prop.Id, count));
        return paid;
    }

    /// <summary>
    /// Refuses an unknown id and a prop of another type, so a chest cannot be used as a card.
    /// </summary>
    private PropData PropOf(uint itemId, params ITEMTYPE[] allowed)
    {
        PropData prop = Refuse.IfMissing(tables.PropOf(itemId));
        Refuse.Unless(allowed.Contains(prop.Type));
        return prop;
    }

    private IEnumerable<Award> Draw(PropData chest)
    {
        List<RandChestAward> pool = [.. tables.Get<RandChestAwardInfo>().Datas.Where(row => row.PoolId == chest.PoolId && row.Weight > 0)];
        // Without putting back, the pool may run dry first: a RandCount of 5 on 3 rows gives 3
        // prizes, and with putting back 5.
        for (int i = 0; i < chest.RandCount && pool.Count > 0; i++)
        {
            RandChestAward drawn = random.PickByWeight(pool, row => row.Weight);
            if (!chest.CanPutBack)
            {
                pool.Remove(drawn);
            }

            yield return drawn.AwardItem;
        }
    }
}
