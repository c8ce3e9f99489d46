/*
 * Copies the fields of a BattlePlayerRoundStat into a CSDTRoundItem for
 * BattlePlayerStat.ToCsRoundStat. Id lists such as purchases and sales go through CountById, money
 * goes to ToMap directly, and snapshots and shop offers are added one by one in their order. The
 * statistics are only read.
 */
namespace Vexmoor.Simulation;

/// <summary>Turns a round's statistics into the record that the server gets.</summary>
internal static class RoundReport
{
    /// <summary>
    /// The round number comes from the caller, since a BattlePlayerRoundStat does not hold it.
    /// Braces after a member add to the collection that the new record already has instead of
    /// replacing it.
    /// </summary>
    public static CSDTRoundItem Of(BattlePlayerRoundStat stat, int round) => new()
    {
        Round = (uint)round,
        OldHp = stat.BsHp,
        Hp = stat.BeHp,
        OldRank = stat.BsRank,
        Rank = stat.ReRank,
        TargetPlayerId = stat.TargetPlayerUserId,
        WinType = stat.RoundResult,
        SelfLeftChess = { CountById(stat.SelfLeftChess) },

        // A player who gave up before the fight has no end time.
        Time = stat.BeTimeSec >= stat.BsTimeSec ? stat.BeTimeSec - stat.BsTimeSec : 0,
        DropEquip = { CountById(stat.DropEquip) },
        SelfContest = { stat.BsSelfContest },
        TargetContest = { stat.BsEnemyContest },
        SelfBattleChess = { CountById(stat.BsSelfContest.Select(piece => piece.ChessId)) },
        EnemyBattleChess = { CountById(stat.BsEnemyContest.Select(piece => piece.ChessId)) },
        RoundStartContest = { stat.RsHandContest },
        BattleStartContest = { stat.BsHandContest },
        ChessShopFreshCount = stat.ShopRefreshCnt,
        ChessShopFreshList = { stat.ShopRefreshList },
        BuyChessList = { CountById(stat.BuyChessList) },
        EquipComposeList = { CountById(stat.EquipComposeList) },
        UpgradeStarChessList = { CountById(stat.UpgradeChessList) },
        RoundStartMoney = stat.RsMoney,
        BattleStartMoney = stat.BsMoney,
        BattleEndMoney = stat.BeMoney,
        MoneySourceList = { ToMap(stat.GainMoneyDict.Select(gain => ((uint)gain.Key, gain.Value))) },
        MoneyPayList = { ToMap(stat.CostMoneyDict.Select(cost => ((uint)cost.Key, cost.Value))) },
        ReadChessCount = stat.AddExpCnt,
        RoundStartLvl = stat.RsLvl,
        RoundStartExp = stat.RsExp,
        BattleStartLvl = stat.BsLvl,
        BattleStartExp = stat.BsExp,
        SellChessList = { CountById(stat.RecycleChessList) },
        IsMonster = stat.IsMonster,
    };

    /// <summary>
    /// The ids 7, 9, 7 become 7 with 2 and 9 with 1, in order of first appearance.
    /// </summary>
    private static OrderedDictionary<uint, uint> CountById(IEnumerable<uint> ids) =>
        ToMap(ids.GroupBy(id => id).Select(group => (group.Key, (uint)group.Count())));

    /// <summary>
    /// Keys must be unique, as the constructor throws on a duplicate. Grouping and the sorted money
    /// lists ensure that.
    /// </summary>
    private static OrderedDictionary<uint, uint> ToMap(IEnumerable<(uint Key, uint Value)> entries) =>
        new(entries.Select(entry => KeyValuePair.Create(entry.Key, entry.Value)));
}
