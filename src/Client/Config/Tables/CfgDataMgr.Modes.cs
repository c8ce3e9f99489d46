namespace Vexmoor.Client;

// Kinds of matches, and the weekly games.
public sealed partial class CfgDataMgr
{
    private static readonly PbResListHolder<ModeInfo, ModeData> Modes = new(Folder + "modeinfo", table => table.Datas);
    private static readonly PbResListHolder<MeleeInfo, MeleeData> Melees = new(Folder + "meleeinfo", table => table.Datas);

    public ModeData? GetModeDataCfgInfo(PVPMODE type) => Modes.First(static row => row.Mode, type);

    /// <summary>Players in one camp; a weekly game's rule decides for itself. 0 for an unknown mode or rule.</summary>
    public int GetModeCampPlayerCount(PVPMODE mode, int rule) => GetModeDataCfgInfo(mode) switch
    {
        null => 0,
        { Mode: PVPMODE.MELEE } => (int)(GetMeleeDataByRule((uint)rule)?.CampPlayerCount ?? 0),
        var row => (int)row.CampPlayerCount,
    };

    /// <summary>A mode from <paramref name="tmpMode"/> on that leaves the rating alone; the beginners' mode when there is none.</summary>
    /// <param name="isPlayable">The mode is open and unlocked for the player.</param>
    public PVPMODE GetUnchangMMRMode(int tmpMode, Predicate<PVPMODE> isPlayable)
    {
        for (var mode = (PVPMODE)tmpMode; mode < PVPMODE.MODE_MAX; mode++)
        {
            mode = Modes.Datas.FirstOrDefault(row => row.Mode >= mode && !row.ChangeMmr)?.Mode ?? mode;
            if (mode < 0)
            {
                break;
            }

            if (isPlayable(mode))
            {
                return mode;
            }
        }
        return PVPMODE.NEW_PLAYER;
    }

    public MeleeData? GetMeleeDataByRule(uint rule) => Melees.First(static row => row.Rule, rule);

    /// <summary>The game of a week; after the last row the weeks begin again.</summary>
    public MeleeData? GetMeleeData(int week)
    {
        int count = Melees.Datas.Count;
        return count == 0 || week < 0 ? null : Melees.First(static row => row.Week, (uint)(week % count == 0 ? count : week % count));
    }
}
