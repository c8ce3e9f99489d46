/*
 * Collects one player's figures for one round, to be read later by BattlePlayerStat and
 * RoundReport. The recording methods follow the order of PlayerRoundStatPhase; each sets Phase and
 * copies values such as money, health or rank from the player at that moment. In between, the Add
 * methods total gold and damage under their source or entity resource id. Hand and board are kept
 * as Contest snapshots, which lists share as long as a card has not changed, so a stored Contest
 * must not be altered.
 */
namespace Vexmoor.Simulation;

/// <summary>The last recording that has run for a round.</summary>
public enum PlayerRoundStatPhase
{
    /// <summary>
    /// The order counts: SelfContest and BattlePlayerStat.FinishRound compare phases by greater and
    /// less.
    /// </summary>
    None,
    RoundStart,
    Prepare,
    BattleStart,
    BattleEnd,
    RoundEnd,
}

/// <summary>The damage that one kind of piece dealt and took in a round.</summary>
public sealed class BattlePlayerChessmanStat
{
    public uint ChessmanEntityResId;
    public long TotalDamage;
    public long TotalSuffer;
    public long PhysicalDamage;
    public long MagicalDamage;
}

/// <summary>One player's round. Rs is the round's start, Bs and Be the battle's start and end, Re the round's end.</summary>
public sealed class BattlePlayerRoundStat
{
    /// <summary>Cards that a player is offered, buys or sells in a round.</summary>
    private const int UsualDeals = 16;

    public readonly List<Contest> RsHandContest = [];
    public readonly List<Contest> RsSelfContest = [];
    public readonly List<Contest> BsHandContest = [];
    public readonly List<Contest> BsSelfContest = [];
    public readonly List<Contest> BsEnemyContest = [];
    public readonly List<uint> SelfLeftChess = [];
    public readonly List<uint> EnemyLeftChess = [];
    public readonly List<uint> ShopRefreshList = new(UsualDeals);
    public readonly List<uint> BuyChessList = new(UsualDeals);
    public readonly List<uint> UpgradeChessList = [];
    public readonly List<uint> RecycleChessList = new(UsualDeals);
    public readonly List<uint> EquipComposeList = [];
    public readonly List<uint> DropEquip = [];
    /// <summary>
    /// Sorted by key, so the entries come out in the same order whatever the order of the gains.
    /// </summary>
    public readonly SortedList<MONEYSOURCE, uint> GainMoneyDict = [];
    public readonly SortedList<PAYSOURCE, uint> CostMoneyDict = [];
    public readonly SortedList<uint, BattlePlayerChessmanStat> ChessmanStatDict = [];

    public PlayerRoundStatPhase Phase;
    public bool IsMonster;
    public uint RsMoney;
    public uint RsLvl;
    public uint RsExp;
    public uint BsHp;
    public uint BsRank;
    public uint BsMoney;
    public uint BsLvl;
    public uint BsExp;
    public uint BsTimeSec;
    public uint TargetPlayerId;
    public string TargetPlayerUserId = "";
    public uint BeHp;
    public uint BeMoney;
    public uint BeTimeSec;
    public WINTYPE RoundResult;

    /// <summary>Enemy pieces left standing in a lost round.</summary>
    public int BeAttackNum;

    public uint ReRank;
    public uint ShopRefreshCnt;
    public uint AddExpCnt;
    public int KillNum;
    public int KillRewardNum;

    private readonly Stack<BattlePlayerChessmanStat> _spareChessmanStats = [];

    /// <summary>The latest snapshot of the board.</summary>
    public List<Contest> SelfContest =>
        Phase >= PlayerRoundStatPhase.BattleStart && BsSelfContest.Count > 0 ? BsSelfContest : RsSelfContest;

    public void RecordOnRoundStart(BattlePlayer player)
    {
        IsMonster = player.Context is VexmoorContext { IsPlayerRound: false };
        RecordStart(player, PlayerRoundStatPhase.RoundStart);
    }

    /// <summary>
    /// Overwrites what RecordOnRoundStart stored, so the Rs fields then hold the state at this
    /// later call. IsMonster stays as it was set there.
    /// </summary>
    public void RecordOnPrepare(BattlePlayer player) => RecordStart(player, PlayerRoundStatPhase.Prepare);

    public void RecordOnRoundBattleStart(BattlePlayer player)
    {
        Phase = PlayerRoundStatPhase.BattleStart;
        BsHp = (uint)player.Hp;
        BsRank = RankOf(player);
        BsMoney = (uint)player.Gold;
        BsLvl = (uint)player.MatchLevel;
        // Experience within the level, as LvlInfo.Exp is taken off the total: 26 with a level
        // value of 20 gives 6.
        BsExp = (uint)player.Exp - player.LvlInfo.Exp;
        BsTimeSec = SecondsOf(player);
        TakeSnapshots(player, BsHandContest, BsSelfContest);
        ReserveChessmanStats(player.BattleCardsData?.Chessmans.Count ?? 0);
        // Without a fight the target fields keep their defaults and the enemy list stays empty.
        if (player.BattleArea?.RunParam is not { } fight)
        {
            return;
        }

        TargetPlayerId = fight.PlayerId;
        TargetPlayerUserId = player.Context.PlayerMgr.GetPlayer(fight.PlayerId)?.UserId ?? "";
        // This list is added to without being cleared, so a second call in the same round would
        // enter the enemies twice.
        BsEnemyContest.EnsureCapacity(fight.EnemyCards.Count);
        foreach (ChessmanCardData card in fight.EnemyCards)
        {
            BsEnemyContest.Add(Snapshot(card, card.PosX, card.PosY));
        }
    }

    /// <summary>
    /// HandleBattleAreaEvent calls this after the health loss and the rewards, so that BeHp and
    /// BeMoney include them.
    /// </summary>
    public void RecordOnRoundBattleEnd(BattlePlayer player, BattleAreaResultEvent evt)
    {
        Phase = PlayerRoundStatPhase.BattleEnd;
        BeHp = (uint)player.Hp;
        BeMoney = (uint)player.Gold;
        BeTimeSec = SecondsOf(player);
        RoundResult = evt.Param.Result;
        KillRewardNum = evt.Param.KillRewardNum;
        BeAttackNum = RoundResult == WINTYPE.WINTYPE_FAIL ? evt.Param.EnemyLeftCnt : 0;

        // The board itself may be frames ahead by now, and by a different number on each client.
        SelfLeftChess.AddRange(evt.Param.SelfLeftChess);
        EnemyLeftChess.AddRange(evt.Param.EnemyLeftChess);
    }

    public void RecordOnRoundEnd(BattlePlayer player)
    {
        Phase = PlayerRoundStatPhase.RoundEnd;
        ReRank = RankOf(player);
    }

    /// <summary>
    /// A source not seen yet counts as 0, so gains of 5 and then 3 from one source give 8.
    /// </summary>
    public void AddGainMoney(MONEYSOURCE t, uint val) => GainMoneyDict[t] = GainMoneyDict.GetValueOrDefault(t) + val;

    public void AddPayMoney(PAYSOURCE t, uint val) => CostMoneyDict[t] = CostMoneyDict.GetValueOrDefault(t) + val;

    public void AddChessmanDamage(uint id, DamageType dmgType, long dmg)
    {
        BattlePlayerChessmanStat stat = GetOrAddChessmanStat(id);
        // The total takes every damage type, the two below just their own: 10 physical and 4 of a
        // third type give 14, 10 and 0.
        stat.TotalDamage += dmg;
        stat.PhysicalDamage += dmgType == DamageType.Physical ? dmg : 0;
        stat.MagicalDamage += dmgType == DamageType.Magical ? dmg : 0;
    }

    public void AddChessmanSuffer(uint id, long dmg) => GetOrAddChessmanStat(id).TotalSuffer += dmg;

    /// <summary>The record of an entity resource id, or null.</summary>
    public BattlePlayerChessmanStat? GetChessmanStat(uint id) => ChessmanStatDict.GetValueOrDefault(id);

    private static uint RankOf(BattlePlayer player) => player.Context.PlayerMgr.GetTeamRank(player.Team);

    private static uint SecondsOf(BattlePlayer player) => (uint)(player.Context.FrameSynchr.CurrentTimeMs / 1000);

    private static void TakeSnapshots(BattlePlayer player, List<Contest> hand, List<Contest> board)
    {
        // Cleared first, since the round start and the preparation both fill the same two lists.
        hand.Clear();
        board.Clear();
        hand.EnsureCapacity(player.HandCards.Count);
        foreach (ChessmanCardData card in player.HandCards)
        {
            // A card in hand has no board position: X is its index, taken from the count before
            // adding, and Y is 0. The third card gets X 2.
            hand.Add(Snapshot(card, hand.Count, 0));
        }

        if (player.BattleCardsData == null)
        {
            return;
        }

        board.EnsureCapacity(player.OwnPieces.Count);
        foreach (ChessmanBattleData piece in player.OwnPieces)
        {
            board.Add(Snapshot(piece.Data, piece.Data.PosX, piece.Data.PosY));
        }
    }

    private static Contest Snapshot(ChessmanCardData card, int x, int y)
    {
        // An unchanged card gives back its previous Contest instead of a new one. For a card in
        // hand, moving to another index counts as a change.
        if (card.LastSnapshot is { } last && last.X == x && last.Y == y && WearsTheSame(last, card))
        {
            return last;
        }

        var contest = new Contest { ChessId = card.Res.EntityResId, X = (uint)x, Y = (uint)y };
        foreach (EquipmentData item in card.EquipmentList)
        {
            contest.Equip.Add(item.ResId);
        }

        // Stored once the equipment is complete, as WearsTheSame compares against it next time.
        return card.LastSnapshot = contest;
    }

    private static bool WearsTheSame(Contest snapshot, ChessmanCardData card)
    {
        // Equal counts keep the index valid in both lists. Order matters: the same items in
        // another order make a new snapshot.
        bool same = snapshot.Equip.Count == card.EquipmentList.Count;
        for (int i = 0; same && i < snapshot.Equip.Count; i++)
        {
            same = snapshot.Equip[i] == card.EquipmentList[i].ResId;
        }

        return same;
    }

    private void RecordStart(BattlePlayer player, PlayerRoundStatPhase phase)
    {
        Phase = phase;
        RsMoney = (uint)player.Gold;
        RsLvl = (uint)player.MatchLevel;
        RsExp = (uint)player.Exp - player.LvlInfo.Exp;

        // Whoever goes out before a fight has an empty board from then on. The results show the last one that had pieces.
        if (!player.IsFinish)
        {
            TakeSnapshots(player, RsHandContest, RsSelfContest);
        }
    }

    // Made ahead, so that the first hit of each kind costs the fight no allocation. The teammate's pieces count too.
    private void ReserveChessmanStats(int count)
    {
        // The capacity is not lowered, because a SortedList throws when it is set below its count.
        ChessmanStatDict.Capacity = Math.Max(ChessmanStatDict.Capacity, count);
        while (_spareChessmanStats.Count < count)
        {
            _spareChessmanStats.Push(new BattlePlayerChessmanStat());
        }
    }

    private BattlePlayerChessmanStat GetOrAddChessmanStat(uint id)
    {
        if (GetChessmanStat(id) is not { } stat)
        {
            // More kinds than reserved still work, at the cost of a new object. Either way the
            // counters start at zero, since spares are never put back after use.
            ChessmanStatDict[id] = stat = _spareChessmanStats.TryPop(out BattlePlayerChessmanStat spare) ? spare : new();
            stat.ChessmanEntityResId = id;
        }

        return stat;
    }
}
