/*
 * Keeps three things in a player's Looks in step: the items in use by type, the one shown for each
 * type, and the skin shown for each avatar. Requests go through Wear or Unset, which hold to the
 * limits of the item's type. Skins come into use by themselves when they are granted, lent or
 * found at arrival. ReplaceLostItems then takes out what may no longer be used; it runs at
 * arrival, before the login answer is filled, and after expired items are removed.
 */
namespace Vexmoor.Server;

/// <summary>Puts items in use and on show, and keeps <see cref="Looks"/> to what the player may wear.</summary>
internal sealed class Wardrobe(Tables tables, Calendar calendar, Random random)
{
    private const ITEMTYPE Skin = ITEMTYPE.CHESS_PLAYER_SKIN;

    [Handles(CSMsgID.REQ_SET_ITEM)]
    private CSRspSetItem Set(Player player, CSReqSetItem request)
    {
        Wear(player, request.ItemId);
        return new();
    }

    [Handles(CSMsgID.REQ_HEADPIC_SET)]
    private CSRspHeadPicSet SetPortrait(Player player, CSReqHeadPicSet request)
    {
        Refuse.Unless(tables.TypeOf(request.HeadPic) == ITEMTYPE.HEAD_PIC);
        Wear(player, request.HeadPic);
        return new();
    }

    [Handles(CSMsgID.REQ_UNSET_ITEM)]
    private CSRspUnsetItem Unset(Player player, CSReqUnsetItem request)
    {
        uint id = request.ItemId;
        MultiConfigData limits = Refuse.IfMissing(LimitsOf(tables.TypeOf(id)));
        // PeersInUse returns a new list, so taking the id out of it only tests that it was in use.
        // The stored list changes on the next line but one, after the refusal.
        List<uint> peers = PeersInUse(player.Looks, id);
        Refuse.Unless(peers.Count > limits.MinSetCount && peers.Remove(id));
        player.Looks.InUseOf(limits.Type).Remove(id);
        if (ShownInPlaceOf(player.Looks, id) == id)
        {
            // The lowest id that is left takes the place, or 0 when none is. With 5, 3 and 9 in
            // use and 5 shown, taking off 5 shows 3.
            Show(player.Looks, id, peers.DefaultIfEmpty().Min());
        }

        return new() { NewId = ShownInPlaceOf(player.Looks, id) };
    }

    [Handles(CSMsgID.REQ_USE_CHESS_PLAYER)]
    private CSRspUseChessPlayer ChooseAvatar(Player player, CSReqUseChessPlayer request)
    {
        // An avatar can be chosen when the skin shown for it can be used.
        Refuse.Unless(player.Inventory.CanUse(player.Looks.Skins.GetValueOrDefault(request.Id), calendar.Seconds));
        player.Looks.Avatar = request.Id;
        return new();
    }

    [Handles(CSMsgID.REQ_RANDOM_ITEM)]
    private CSRspRandomItem Shuffle(Player player, CSReqRandomItem request)
    {
        Looks looks = player.Looks;
        foreach (List<uint> inUse in looks.InUse.Values)
        {
            // An item without an avatar passes by falling back to the current one; items of other
            // avatars are left out, so their skins stay as they are.
            uint[] candidates = [.. inUse.Where(id =>
                player.Inventory.CanUse(id, calendar.Seconds) && (tables.AvatarOf(id)?.Id ?? looks.Avatar) == looks.Avatar)];
            if (candidates.Length > 0)
            {
                uint drawn = candidates[random.Next(candidates.Length)];
                Show(looks, drawn, drawn);
            }
        }

        return new() { Ids = { looks.ShowItems() } };
    }

    [Handles(CSMsgID.REQ_REMOVE_EXPIRE_ITEM)]
    private CSRspRemoveExpireItem RemoveExpired(Player player, CSReqRemoveExpireItem request)
    {
        // The client's clock may be a second ahead.
        List<uint> owned = [.. player.Inventory.Items.Select(item => item.Id).Intersect(request.Ids)];
        // Filling RemoveIds ends the loans, which has to happen before lost items are replaced. An
        // item with a second left still counts as usable there until its loan is ended.
        var answer = new CSRspRemoveExpireItem { RemoveIds = { owned.Where(id => player.EndLoan(id, calendar.Seconds + 1)) } };
        ReplaceLostItems(player);
        return answer;
    }

    /// <summary>
    /// Takes all awards, as AddSkins passes over what is not a skin.
    /// </summary>
    [Hears]
    private void OnGranted(Player player, Granted granted) => AddSkins(player, granted.Awards.Select(award => award.Id));

    [Hears]
    private void OnItemUsed(Player player, ItemUsed used) => AddSkins(player, [tables.PropOf(used.Id)?.ExperienceTargetId ?? 0]);

    // Expired items stay in the bag until the client asks, so that it can tell the player.
    [Hears]
    private void OnArriving(Player player, Arriving arriving)
    {
        // AddSkins does not ask whether a skin may still be used, so the replacement comes second.
        // The other way round, expired skins still in the bag would be back in use.
        AddSkins(player, player.Inventory.Items.Select(item => item.Id));
        ReplaceLostItems(player);
    }

    /// <summary>
    /// A type without a row has no limits, and Wear and Unset refuse its items.
    /// </summary>
    private MultiConfigData? LimitsOf(ITEMTYPE type) => tables.Get<MultiConfigInfo>().Datas.FirstOrDefault(row => row.Type == type);

    /// <summary>The items in use that share their limit with this one: those of its type and, if it has one, of its avatar.</summary>
    private List<uint> PeersInUse(Looks looks, uint id) =>
        looks.InUseOf(tables.TypeOf(id)).FindAll(other => tables.AvatarOf(other) == tables.AvatarOf(id));

    /// <summary>
    /// Skins have a place for each avatar, other items one for each type. The result is 0 when an
    /// avatar has no skin.
    /// </summary>
    private uint ShownInPlaceOf(Looks looks, uint id) =>
        tables.TypeOf(id) == Skin ? looks.Skins.GetValueOrDefault(tables.AvatarOf(id)?.Id ?? 0) : looks.ShownOf(tables.TypeOf(id));

    /// <summary>Shows <paramref name="shown"/>, or with 0 nothing, in the place that <paramref name="peer"/> belongs to.</summary>
    private void Show(Looks looks, uint peer, uint shown)
    {
        if (tables.TypeOf(peer) == Skin)
        {
            looks.Skins[tables.AvatarOf(peer)?.Id ?? 0] = shown;
        }
        else
        {
            looks.Shown[tables.TypeOf(peer)] = shown;
        }
    }

    private void Wear(Player player, uint id)
    {
        MultiConfigData limits = Refuse.IfMissing(LimitsOf(tables.TypeOf(id)));
        Refuse.Unless(player.Inventory.CanUse(id, calendar.Seconds));
        List<uint> inUse = player.Looks.InUse.GetOrAdd(limits.Type);
        // An item already in use keeps its position and is only shown, so wearing it again does
        // not make it newer.
        if (!inUse.Contains(id))
        {
            // New items go to the end, so the first peer is the oldest. With a limit of 3 and 4, 8
            // and 2 in use, wearing 9 leaves 8, 2 and 9. For skins just those of the same avatar
            // count, though the list holds all.
            if (PeersInUse(player.Looks, id) is [var oldest, ..] peers && peers.Count >= limits.MaxSetCount)
            {
                inUse.Remove(oldest);
            }

            inUse.Add(id);
        }

        Show(player.Looks, id, id);
    }

    // The client takes every skin into use when it enters the bag, and asks nobody.
    private void AddSkins(Player player, IEnumerable<uint> ids)
    {
        foreach (uint skin in ids.Where(id => tables.TypeOf(id) == Skin))
        {
            List<uint> inUse = player.Looks.InUse.GetOrAdd(Skin);
            if (!inUse.Contains(skin))
            {
                inUse.Add(skin);
            }

            // A skin shown already is left alone; a new one is shown only for an avatar that has
            // none.
            if (ShownInPlaceOf(player.Looks, skin) == 0)
            {
                Show(player.Looks, skin, skin);
            }
        }
    }

    // The client chooses by the same rule, always the lowest id, for the answer does not tell it.
    private void ReplaceLostItems(Player player)
    {
        Looks looks = player.Looks;
        foreach ((ITEMTYPE type, List<uint> inUse) in looks.InUse)
        {
            // FindAll makes a new list, so items can be removed from the stored one inside the
            // loop.
            foreach (uint lost in inUse.FindAll(id => !CanUse(id)))
            {
                inUse.Remove(lost);
                bool wasShown = ShownInPlaceOf(looks, lost) == lost;
                // Refills an emptied list from the bag if its item was on show or the type needs
                // one in use. Skins are left out, as AddSkins has its own way of bringing them in.
                if (type != Skin && inUse.Count == 0 && (wasShown || LimitsOf(type)?.MinSetCount > 0))
                {
                    inUse.AddRange(player.Inventory.Items.Select(item => item.Id)
                        .Where(id => tables.TypeOf(id) == type && CanUse(id)).Order().Take(1));
                }

                if (wasShown)
                {
                    // The list may still hold lost items that the loop has not reached, hence the
                    // second test with CanUse.
                    Show(looks, lost, PeersInUse(looks, lost).Where(CanUse).DefaultIfEmpty().Min());
                }
            }
        }

        if (looks.ShownOf(Skin) == 0)
        {
            // Moves to the lowest avatar that still shows a skin, and stays with the current one
            // when none does.
            looks.Avatar = looks.Skins.Where(shown => shown.Value != 0).Select(shown => shown.Key).DefaultIfEmpty(looks.Avatar).Min();
        }

        bool CanUse(uint id) => player.Inventory.CanUse(id, calendar.Seconds);
    }
}
