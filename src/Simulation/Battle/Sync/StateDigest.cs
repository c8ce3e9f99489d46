/*
 * Folds selected state into one running 64-bit number that clients can compare. OfMatch walks the
 * match, its players and its boards, and takes in OfBoard's result for a board as a single value;
 * OfBoard also works alone. The overloads of Add break their argument down until only numbers are
 * left for the one that takes a span. Order is part of the result, so clients must walk equal
 * lists in equal order.
 */
namespace Vexmoor.Simulation;

/// <summary>A 64-bit fingerprint of simulation state, for finding clients that have drifted apart. Taking it changes nothing.</summary>
public struct StateDigest
{
    /// <summary>
    /// Starts at 0 and changes in place, so a digest has to stay one local variable: passed by
    /// value, only the copy would take the new values.
    /// </summary>
    private ulong _hash;

    /// <summary>
    /// The match at its current frame: equal on all clients at equal frames. The boards' entities count only while all boards can
    /// be read: fights are ahead by a different number of frames on each client, and the last to end releases the others.
    /// </summary>
    public static ulong OfMatch(BattleContext context)
    {
        var digest = new StateDigest();
        digest.Add(context.FrameSynchr.CurrentFrame, context.CurRound, (int)context.CurPhase, context.PhaseStartFrame);
        digest.Add((long)context.Random.CurrentSeed, Bit(context.Finished));
        foreach (BattleTeam team in context.PlayerMgr.RankedTeamList)
        {
            digest.Add(team.CampId);
        }

        foreach (BattlePlayer player in context.FinishPlayerList)
        {
            digest.Add(player.ID, player.FinishTimeMs);
        }

        foreach (QualityCardPooldata tier in context.CardPool.QualityCardPool)
        {
            foreach (ChessmanCardPoolItemData stock in tier.CardList)
            {
                digest.Add(stock.LeftCnt);
            }
        }

        foreach (BattlePlayer player in context.PlayerMgr.PlayerList)
        {
            digest.Add(player);
        }

        bool boardsRest = context.BattleAreaList.TrueForAll(static area => area.IsReadable);
        foreach (BattleArea area in context.BattleAreaList)
        {
            digest.AddHoldings(area);
            if (boardsRest)
            {
                digest.Add((int)area.State, (long)OfBoard(area));
            }
        }

        return digest._hash;
    }

    /// <summary>A board at its own current frame: equal on all clients at equal frames of that board.</summary>
    public static ulong OfBoard(BattleArea area)
    {
        var digest = new StateDigest();
        digest.Add(area.Id, area.CurrentFrame, (long)area.Random.CurrentSeed, area.EquipEmptyDropCount);
        foreach (Entity entity in area.EntityMgr.EntityList)
        {
            // Grid entities are left out here; the cells count below through the entity that
            // occupies them.
            if (entity.ResID != BattleConfig.Instance.GridEntityResId)
            {
                digest.Add(entity);
            }
        }

        foreach (ComGrid cell in area.GridMgr.Grids)
        {
            // An empty cell adds 0 instead of nothing, so the place in the sequence tells the
            // cell: a unit that moves from one cell to another changes two values.
            digest.Add(cell.OccupyEntity?.ID ?? 0);
        }

        return digest._hash;
    }

    private static long Bit(bool value) => value ? 1 : 0;

    /// <summary>
    /// Only the sequence of values counts, not how calls group them: Add(1, 2) gives the same as
    /// Add(1) and then Add(2). The sum before the XOR makes even a 0 added to a fresh digest change
    /// it.
    /// </summary>
    private void Add(params ReadOnlySpan<long> values)
    {
        foreach (long value in values)
        {
            _hash = (_hash + 0x9E3779B97F4A7C15 ^ (ulong)value) * 0xD6E8FEB86659FD93;
            // A product carries differences only towards higher bits; this brings the upper half
            // back down, so that it also affects the lower bits.
            _hash ^= _hash >> 32;
        }
    }

    private void Add(BattlePlayer player)
    {
        Add(player.ID, player.RoundResultCombo, player.NextAiUpdateTimeMs,
            Bit(player.ShopLocked), Bit(player.IsReady), Bit(player.IsOnline));
        for (BattlePlayerAttrType type = 0; type < BattlePlayerAttrType.Count; type++)
        {
            Add(player[type].Value);
        }

        Add(player.ShopCards);
        Add(player.HandCards);
        Add(player.MailboxCards);
        Add(player.EquipmentList);
        foreach (ChessmanShareData share in player.ShareCards)
        {
            Add(share.Data);
        }
    }

    private void AddHoldings(BattleArea area)
    {
        foreach (BattleAreaEquipmentItem item in area.GroundEquipments)
        {
            Add(item.DropId, item.EquipmentId, item.Pos.x, item.Pos.y);
        }

        foreach (ChessmanBattleData chessman in area.GetCampChessmanData(area.CampId)?.Chessmans ?? [])
        {
            Add(chessman.Data);
        }
    }

    private void Add(List<ChessmanCardData> cards)
    {
        // The count marks where a list ends. Two cards in hand and none in the mailbox would
        // otherwise read the same as one in each.
        Add(cards.Count);
        foreach (ChessmanCardData card in cards)
        {
            Add(card);
        }
    }

    private void Add(ChessmanCardData card)
    {
        // A null entry adds no values of its own, but the list's count still includes it.
        if (card == null)
        {
            return;
        }

        Add(card.Res.EntityResId, (int)card.State, (int)card.Tag, card.OwnerId, card.PosX, card.PosY);
        Add(card.EquipmentList);
    }

    private void Add(List<EquipmentData> items)
    {
        Add(items.Count);
        foreach (EquipmentData item in items)
        {
            Add(item.Res.ResId);
        }
    }

    private void Add(Entity entity)
    {
        // Other entities enter by ID, with 0 for none, since object references can't be compared
        // between clients.
        Add(entity.ID, entity.ResID, entity.CampId, entity.Abnormity.Mask, Bit(entity.Enabled), entity.DirectOwner?.ID ?? 0);
        if (entity.Trans is { } trans)
        {
            Add(trans.Pos.x, trans.Pos.y, trans.HeightPos, trans.Angle);
        }

        for (AttrType type = AttrType.MaxHp; type < AttrType.Max; type++)
        {
            Add(entity.Attr.GetAttrValue(type));
        }

        if (entity.Unit is { } unit)
        {
            Add((int)unit.UnitState, unit.AiRefreshLeftTimeMs, unit.ShieldVal, unit.CurrentAttackTarget?.Entity.ID ?? 0);
        }
    }
}
