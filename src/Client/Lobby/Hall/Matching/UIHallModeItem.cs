namespace Vexmoor.Client;

/// <summary>A row of the list of modes. One that is locked says from when it can be played, and can still be clicked.</summary>
public sealed class UIHallModeItem : Component
{
    private const float RefreshSeconds = 0.25f;

    public Image ModeIcon = null!;
    public Text TxtModeName = null!;
    public Text StateTxt = null!;
    public Image StateIcon = null!;
    public SceneObject Chosen = null!;
    public SceneObject GoLock = null!;
    public SceneObject RedPointObj = null!;

    /// <summary>For a mode that can be chosen, and for one that cannot.</summary>
    public Color[] NameCols = [];

    /// <summary>Locked, running out, chosen.</summary>
    public Sprite[] StateSprites = [];

    private Action<PVPMODE>? _onClick;

    public enum ModeItemState
    {
        None,

        /// <summary>It counts for rank points, and no season is running.</summary>
        Lock,

        /// <summary>The weekly game, while it is open.</summary>
        Open,

        Close,

        /// <summary>The player's level is too low.</summary>
        Level,
    }

    public PVPMODE Mode { get; private set; }

    public ModeItemState State =>
        !Teams.CheckModeLvUnlock(Mode) ? ModeItemState.Level
        : Teams.NeedsSeason(Mode) ? ModeItemState.Lock
        : Mode != PVPMODE.MELEE ? ModeItemState.None
        : Teams.CheckModeIsOpen(Mode) ? ModeItemState.Open : ModeItemState.Close;

    private static TeamManager Teams => TeamManager.Instance;

    public void SetItemInfo(PVPMODE mode, Action<PVPMODE> onClick)
    {
        Mode = mode;
        _onClick = onClick;
        Name = mode.ToString();
        ModeIcon.Sprite = CityModeSelector.IconOf(mode);
        TxtModeName.Key = $"Mode_Type_{(int)mode}";
        RefreshState();
        CancelInvoke();
        InvokeRepeating(RefreshState, RefreshSeconds, RefreshSeconds);
    }

    public void OnBtnClick()
    {
        // A mode that is still locked keeps its red point for the day on which it opens.
        if (State is ModeItemState.None or ModeItemState.Open or ModeItemState.Lock)
        {
            Teams.SetRedByType(Mode);
        }

        _onClick?.Invoke(Mode);
    }

    protected override void OnDisable() => CancelInvoke();

    private static string CountDown(bool isOpen) =>
        Teams.GetOpenOrCloseTime(isOpen) is { Ticks: > 0 } span
            ? $"{(int)span.TotalHours:D2}:{span.Minutes:D2}:{span.Seconds:D2}" : "00:00:00";

    private void RefreshState()
    {
        ModeItemState state = State;
        bool isLocked = state is not (ModeItemState.None or ModeItemState.Open), isChosen = !isLocked && Mode == Teams.CurrentMode;
        Teams.CheckModeLvUnlock(Mode, out int level);
        StateTxt.SceneObject.SetActive(state != ModeItemState.None);
        StateTxt.Value = state switch
        {
            ModeItemState.Level => Localization.GetText("Mode_Tips_6", level),
            ModeItemState.Lock => Localization.GetTextSimple("Mode_Tips_4"),
            ModeItemState.Open => Localization.GetText("MeleeMode_6", CountDown(isOpen: true)),
            ModeItemState.Close => Localization.GetText("Mode_OpensIn", CountDown(isOpen: false)),
            _ => "",
        };
        TxtModeName.Color = NameCols[isLocked ? 1 : 0];
        ModeIcon.Color = StateIcon.Color = isChosen ? Theme.Color("lantern") : TxtModeName.Color;
        StateIcon.Sprite = isLocked ? StateSprites[0] : isChosen ? StateSprites[2] : state == ModeItemState.Open ? StateSprites[1] : null;
        GoLock.SetActive(isLocked);
        Chosen.SetActive(isChosen);
        RedPointObj.SetActive(Teams.IsShowModeRedByType(Mode));
    }
}
