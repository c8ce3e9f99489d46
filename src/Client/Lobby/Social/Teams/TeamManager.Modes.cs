namespace Vexmoor.Client;

// The chosen mode, and the rules by which modes are open, unlocked and new.
public sealed partial class TeamManager
{
    private const string ModeKey = "PVPMODE";
    private const string ModeBeforeRoomKey = "ModeBeforeRoom";
    private const string SeenKeyPrefix = "UnLockMode";

    /// <summary>The modes that the hall offers, in its order.</summary>
    public List<PVPMODE> ModeTypes { get; } = [PVPMODE.VEXMOOR, PVPMODE.VEXMOOR_RANK, PVPMODE.NEW_PLAYER, PVPMODE.MELEE];

    /// <summary>The modes that the server has switched off.</summary>
    public List<PVPMODE> CloseModeTypes { get; } = [];

    /// <summary>Kept for each account. Setting it also puts out the mode's red point.</summary>
    public PVPMODE CurrentMode
    {
        get => KeptMode(ModeKey);
        set
        {
            if (value == PVPMODE.CUSTOM && CurrentMode != PVPMODE.CUSTOM)
            {
                AccountProfile.SetProfileInt(ModeBeforeRoomKey, (int)CurrentMode);
            }

            AccountProfile.SetProfileInt(ModeKey, (int)value);
            SetRedByType(value);
        }
    }

    public bool CurrentModeTeamSupport => CheckModeTeamSupport(CurrentMode);

    public uint MaxTeamMember => RowOf(CurrentMode)?.TeamPlayerNum ?? 1;

    public static string ModeName(PVPMODE mode) => Localization.GetTextSimple($"Mode_Type_{(int)mode}");

    /// <summary>Outside a team, replaces a chosen mode that cannot be played any more.</summary>
    public void UpdateCurrentMode()
    {
        if (TeamInfo.IsValid)
        {
            return;
        }

        PVPMODE mode = KeptMode(CurrentMode == PVPMODE.CUSTOM ? ModeBeforeRoomKey : ModeKey);
        CurrentMode = !NeedsSeason(mode) && IsPlayable(mode) ? mode : CfgDataMgr.Instance.GetUnchangMMRMode(-1, IsPlayable);
        NotifyTeamStatusChange();
    }

    public bool CheckModeIsOpen(PVPMODE mode) => mode switch
    {
        PVPMODE.VEXMOOR or PVPMODE.VEXMOOR_RANK => ModeTypes.Contains(mode),
        PVPMODE.CUSTOM => TeamInfo.IsValid,
        PVPMODE.MELEE => WeekMelee != null && GetMeleeIsOpen(),
        _ => true,
    };

    public bool CheckModeLvUnlock(PVPMODE mode) => CheckModeLvUnlock(mode, out _);

    public bool CheckModeLvUnlock(PVPMODE mode, out int unLockLvl)
    {
        ModeData? row = RowOf(mode);
        unLockLvl = (int)(row?.Lvl ?? 0);
        return row != null && Self.PlayerInfo.Level >= unLockLvl;
    }

    public bool CheckModeChangeMMR(PVPMODE mode) => RowOf(mode)?.ChangeMmr == true;

    /// <summary>The mode counts for rank points, and no season is running.</summary>
    public bool NeedsSeason(PVPMODE mode) => CheckModeChangeMMR(mode) && !Self.PlayerInfo.InSeason;

    public bool CheckModeTeamSupport(PVPMODE mode) => RowOf(mode) is { TeamPlayerNum: not 0 };

    /// <summary>Decides whether the hall offers the beginners' mode.</summary>
    public void SetNewPlayerModeCloseOpen(bool isOpen)
    {
        List<PVPMODE> from = isOpen ? CloseModeTypes : ModeTypes;
        List<PVPMODE> to = isOpen ? ModeTypes : CloseModeTypes;
        if (from.Remove(PVPMODE.NEW_PLAYER))
        {
            to.Add(PVPMODE.NEW_PLAYER);
        }
    }

    public bool IsShowModeRed() => ModeTypes.Exists(IsShowModeRedByType);

    /// <summary>Whether the mode can be played and the player has not looked at it yet.</summary>
    public bool IsShowModeRedByType(PVPMODE mode) => mode switch
    {
        PVPMODE.VEXMOOR or PVPMODE.VEXMOOR_RANK => CheckModeRedIsShow(mode),
        PVPMODE.MELEE => CheckIsFirstClickMelee(),
        _ => false,
    };

    /// <summary>The player has looked at the mode.</summary>
    public void SetRedByType(PVPMODE mode)
    {
        if (mode is PVPMODE.VEXMOOR or PVPMODE.VEXMOOR_RANK or PVPMODE.NEW_PLAYER)
        {
            SetModeRedNotShow(mode);
        }
        else if (mode == PVPMODE.MELEE)
        {
            SetOpenMeleeTime();
        }

        AccountProfile.Save();
    }

    private static PVPMODE KeptMode(string key) => (PVPMODE)AccountProfile.GetProfileInt(key, (int)PVPMODE.NEW_PLAYER);

    private static ModeData? RowOf(PVPMODE mode) => CfgDataMgr.Instance.GetModeDataCfgInfo(mode);

    private static void SetModeRedNotShow(PVPMODE mode) => AccountProfile.SetProfileInt(SeenKeyPrefix + (int)mode, 1);

    private bool CheckModeRedIsShow(PVPMODE mode) => IsPlayable(mode) && AccountProfile.GetProfileInt(SeenKeyPrefix + (int)mode, 0) == 0;

    // The server refuses what it has switched off.
    private bool IsPlayable(PVPMODE mode) => !CloseModeTypes.Contains(mode) && CheckModeIsOpen(mode) && CheckModeLvUnlock(mode);

    private void OnRelodNtf(CSNtfReload reload)
    {
        SetNewPlayerModeCloseOpen(reload.EnableNewPlayerMode);
        UpdateCurrentMode();
        NotifyTeamStatusChange();
    }
}
