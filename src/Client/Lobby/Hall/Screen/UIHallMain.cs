namespace Vexmoor.Client;

/// <summary>The lobby's home screen over the town. Its panels and buttons each listen to their own data.</summary>
[ResourceConfig("UI/Prefabs/Hall/UIHallMain")]
public sealed class UIHallMain : UIMenu<UIHallMain>
{
    private const float FadeSeconds = 0.5f, SwitchSeconds = 0.15f;

    public CityLeftPanel CityLeftPanel = null!;
    public CityStartChessBtn CityStartChessBtn = null!;
    public CityModelRoot CityModelRoot = null!;
    public CanvasGroup CavasGroup = null!;

    /// <summary>The feature buttons, which make way for the list of modes.</summary>
    public CanvasGroup Features = null!;

    /// <summary>Where candy flies to.</summary>
    public Transform TransMoney = null!;

    protected override bool FadesOut => true;

    /// <summary>Stops the search's clock where it stands.</summary>
    public void PauseMatchiTime() => CityStartChessBtn.CityMatchingTimer.Pause();

    protected override void OnInitialize()
    {
        CityModelRoot.OnAttachDrag += angles => CityMain.BackModel?.OnDrag(angles);
        CityModelRoot.OnAttachClick += () => CityMain.BackModel?.OnPointerClick();
        CityStartChessBtn.CityMode.ListShown += OnModeListShown;
        Tween.To(this, () => CavasGroup.Alpha, alpha => CavasGroup.Alpha = alpha, 1f, FadeSeconds).From(0).SetUnscaled();
    }

    protected override void OnVisable()
    {
        if (RecordMgr.Instance.GetBool(eRecordName.HallMain, eRecordKey.HallMainOptMenu, out _))
        {
            CityLeftPanel.ShowList(true);
        }
    }

    private void OnModeListShown(bool shown)
    {
        Tween.KillAll(Features);
        Tween.To(Features, () => Features.Alpha, alpha => Features.Alpha = alpha, shown ? 0 : 1, SwitchSeconds).SetUnscaled();
        Features.BlocksRaycasts = !shown;
    }
}
