/*
 * Works out whether a level's free and golden awards can be claimed, from its table row, two taken
 * flags and the manager's level and Golden Pass. Only the flags are stored, so a new level or a
 * bought pass counts at the next read, while a claim has to be reported through MarkTaken.
 */
namespace Vexmoor.Client;

public enum eBPLvAwdsState
{
    Cannot,
    CanGet,
    Got,
}

public enum eBPLvAwardLockState
{
    Unlock,
    Lock,
}

/// <summary>One level of the running pass, with the states of its free and its golden award.</summary>
public sealed class BattlePassportLvData(PassportLevelAwardData baseData)
{
    private bool _isFreeTaken;
    private bool _isGoldenTaken;

    public PassportLevelAwardData BaseData => baseData;

    public uint Lv => baseData.Level;

    /// <summary>The stars that lead to the next level; 1 at the top.</summary>
    public uint UpgradeNeedStar => Pass.GetBPLvData(Lv + 1)?.BattleStar ?? 1;

    public eBPLvAwardLockState State => Pass.CurLv < Lv ? eBPLvAwardLockState.Lock : eBPLvAwardLockState.Unlock;

    public eBPLvAwdsState BaseAwdState => StateOf(baseData.Awards.Count, _isFreeTaken, isTrackOpen: true);

    public eBPLvAwdsState HonourAwdState => StateOf(baseData.ChargeAwards.Count, _isGoldenTaken, Pass.IsCharge);

    /// <summary>
    /// Counts tracks and not goods, so several golden awards add 1.
    /// </summary>
    public int CanGetAwdsCnt => (BaseAwdState == eBPLvAwdsState.CanGet ? 1 : 0) + (HonourAwdState == eBPLvAwdsState.CanGet ? 1 : 0);

    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    /// <summary>What a claim of this level asks for.</summary>
    public PASSPORTLEVALAWARD GetAllAwdState() => (BaseAwdState, HonourAwdState) switch
    {
        (eBPLvAwdsState.CanGet, eBPLvAwdsState.CanGet) => PASSPORTLEVALAWARD.LEVELAWARD_ALL,
        (_, eBPLvAwdsState.CanGet) => PASSPORTLEVALAWARD.LEVELAWARD_CHARGE,
        _ => PASSPORTLEVALAWARD.LEVELAWARD_FREE,
    };

    internal void MarkTaken(PASSPORTLEVALAWARD track)
    {
        // LEVELAWARD_ALL passes both tests and sets both flags; a flag once set stays set.
        _isFreeTaken |= track != PASSPORTLEVALAWARD.LEVELAWARD_CHARGE;
        _isGoldenTaken |= track != PASSPORTLEVALAWARD.LEVELAWARD_FREE;
    }

    /// <summary>
    /// Taken comes before the lock, so a claimed award stays Got. At level 5 with an unclaimed
    /// golden award, a player of level 5 gets CanGet with the Golden Pass and Cannot without it.
    /// </summary>
    private eBPLvAwdsState StateOf(int awards, bool isTaken, bool isTrackOpen) =>
        awards == 0 ? eBPLvAwdsState.Cannot
        : isTaken ? eBPLvAwdsState.Got
        : isTrackOpen && State == eBPLvAwardLockState.Unlock ? eBPLvAwdsState.CanGet
        : eBPLvAwdsState.Cannot;
}
