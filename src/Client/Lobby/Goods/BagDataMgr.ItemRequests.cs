/*
 * Sends the requests that use items up and applies the server's answers. The public methods build
 * a message and name a private handler for the answer; the handlers for sales, cards and chests
 * first take off the items listed there, then record what was gained and show it. The bag thus
 * follows what the server reports, not what was asked for. Chest prizes are shown by a coroutine
 * that waits for the chest window.
 */
using System.Collections;

namespace Vexmoor.Client;

// Requests that use items up: sales, cards, chests and the removal of expired items.
public sealed partial class BagDataMgr
{
    // Shows the popups of a chest or a ticket purchase. There is only one: the next replaces it.
    private Routine? _tipsRoutine;

    public void ReqSellGoods(IEnumerable<CSDTItem> items, CSTcpMsg.Callback? callback = null) => Request(
        new(CSMsgID.REQ_SELL_ITEM) { Req = { SellItem = new() { Items = { items } } } },
        answer => OnSold(answer.SellItem ?? new()), callback);

    public void ReqUseGoodsBonus(uint id, uint count) => Request(
        new(CSMsgID.REQ_USE_BONUS_CARD) { Req = { UseBonusCard = new() { ItemId = id, Count = count } } },
        answer => OnBonusStarted(answer.UseBonusCard ?? new()));

    /// <summary>Uses one trial card.</summary>
    public void ReqUseGoodsExp(uint id) => Request(
        new(CSMsgID.REQ_USE_EXPERIENCE_CARD) { Req = { UseExperienceCard = new() { Id = id } } },
        answer => OnLent(answer.UseExperienceCard ?? new()));

    /// <summary>Runs without a screen lock, as items also expire in the middle of a match.</summary>
    public void ReqRemoveExpiredGoods(IEnumerable<uint> ids) => HallRequest.Send(
        new(CSMsgID.REQ_REMOVE_EXPIRE_ITEM) { Req = { RemoveExpireItem = new() { Ids = { ids } } } },
        answer => OnExpiredRemoved(answer.RemoveExpireItem ?? new()), options: HallRequestOptions.NoTimeOut);

    public void OnOpenRandBox(uint id, int count)
    {
        // Also guards the cast below: a count of -1 would become 4294967295.
        if (id == 0 || count < 1)
        {
            return;
        }

        var chests = new Consume { Id = id, Count = (uint)count };
        HallRequest.Send(new(CSMsgID.REQ_OPEN_RAND_CHEST) { Req = { OpenRandChest = new() { Consumes = { chests } } } },
            answer => OnChestsOpened(answer.OpenRandChest),
            answer =>
            {
                // A refusal takes no items off here, but the data change is announced all the
                // same.
                HallRequest.TellRefusal(answer);
                NotifyDataChange();
            },
            HallRequestOptions.Lock);
    }

    private static List<AppendAward> AddMerged(IEnumerable<Award> awards) => AwardConsumeHandler.AddAward(Util.AwardMerge([.. awards]));

    /// <summary>
    /// The prizes are added before this starts, so a routine that is broken off costs only the
    /// display.
    /// </summary>
    private static IEnumerator ShowOpenRandChestTips(List<AppendAward> awards, IList<Consume> consumes)
    {
        // With no consumed items, or when no goods can be created for the id, the chest is left
        // out and the awards come at once.
        if (consumes is [var chests, ..] && GoodsData.Create(chests.Id, (int)chests.Count) is { } chest)
        {
            UIPopupRandomBox.OpneUI(chest);
            while (UIPopupRandomBox.HasInstance)
            {
                yield return null;
            }
        }

        // The chest is also closed by a match that begins.
        if (BattleState.IsInstanceActive)
        {
            // UIPopupAward.Show would drop the awards during a match.
            LateAnswers.Instance.Keep(new AwardItem(awards));
        }
        else
        {
            UIPopupAward.Show(awards);
        }
    }

    private void OnSold(CSRspSellItem sale)
    {
        AwardConsumeHandler.Consume(sale.Consumes);
        // Must come before ShowCandy, whose bias hides a gain that the bag already holds.
        List<AppendAward> gains = AddMerged(sale.Awards);
        // With the bag open, a sale paid in candy alone flies to the counter as one sum: 20 and 30
        // fly as 50. Other awards need the popup.
        if (UIHallBag.IsVisable && sale.Awards.All(award => CfgDataMgr.Instance.GetItemType(award.Id) == ITEMTYPE.MONEY))
        {
            UIPopupAwardFly.ShowCandy((int)sale.Awards.Sum(award => award.Count), UIAtlasManager.Instance.LoadSprite("tongyong_tangguo_01"),
                Vector3.Zero, UIHallBag.Instance.GetCandyTransform(), ITEMTYPE.MONEY);
        }
        else
        {
            UIPopupAward.Show(gains);
        }

        NotifyDataChange();
        UIPopupTips.ShowLocalized("Bag_9");
    }

    private void OnBonusStarted(CSRspUseBonusCard bonus)
    {
        AwardConsumeHandler.Consume(bonus.Consumes);
        IDictionary<uint, long>? ends = bonus.Type switch
        {
            ITEMTYPE.CANDY_BONUS_CARD => Player.candyBonus,
            ITEMTYPE.EXP_BONUS_CARD => Player.expBonus,
            _ => null,
        };
        // The end time is filed under the id of the first consumed card. For another type or an
        // empty list no bonus is touched.
        if (ends != null && bonus.Consumes is [var card, ..])
        {
            ends[card.Id] = bonus.ExpiredTime;
        }

        NotifyDataChange();
        UIPopupTips.ShowLocalized("Bag_33");
    }

    private void OnLent(CSRspUseExperienceCard loan)
    {
        AwardConsumeHandler.Consume(loan.Consumes);
        AddGoods(new CSDTItem { Id = loan.TargetId, Count = 1, SurviveTime = loan.SurviveTime });
        // Looked up in the bag, because the popup goes on reading the remaining time from the
        // object it is given.
        if (GetGoodsData(loan.TargetId) is { } lent)
        {
            UIPopupUseExp.Show(lent);
        }

        NotifyDataChange();
    }

    private void OnExpiredRemoved(CSRspRemoveExpireItem removal)
    {
        foreach (uint id in removal.RemoveIds)
        {
            RemoveGoods(id, 0);
        }

        // GetExpTimeoutNeedShowDatas may have cleared these ids while the items were still in the
        // bag, without returning them.
        AddToExpTimeoutNeedShow(removal.RemoveIds);
        NotifyDataChange();
    }

    private void OnChestsOpened(CSRspOpenRandChest? opened)
    {
        if (opened != null)
        {
            AwardConsumeHandler.Consume(opened.Consumes);
            List<AppendAward> prizes = AwardConsumeHandler.AddAward(opened.Awards);
            Scheduler.Instance.StartCoroutine(ShowOpenRandChestTips(prizes, opened.Consumes), ref _tipsRoutine);
        }
    }
}
