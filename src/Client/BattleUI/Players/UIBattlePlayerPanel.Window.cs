/*
 * Slides the window with the players' line-ups in and out and keeps its stage texts up to date.
 * Buttons, sliders and the back key all go through OnSliderSetDesWindowActive, which lets a
 * request pass only if it fits the present state. SwitchPlayerWindowShowView then runs the tween,
 * and SetDesWindowActive settles the state before and after it. IsShowDesWindow and _slide
 * together tell whether the window is closed, open or on its way.
 */
namespace Vexmoor.Client;

// The window with everybody's line-up.
public partial class UIBattlePlayerPanel
{
    private const float SlideSeconds = 0.3f;

    public SceneObject PlayerListWindow = null!;

    /// <summary>The sliding part, and its stops: closed and open.</summary>
    public RectTransform DetailedPlayerMovePoint = null!;
    public Transform[] DetailedTransMovePathPoints = [];
    public Transform DetailedContent = null!;
    public Button Button_OpenDes = null!;
    public TabButtonGroup CardTabs = null!;
    public UIScrollSlider ScrollSlider_OpenDes = null!;
    public UIScrollSlider ScrollSlider_CloseDes = null!;
    public Text Text_Stage = null!;
    public Text Text_StageTime = null!;

    /// <summary>For the tutorial: the window cannot be opened.</summary>
    public bool IsForbiddenDesWindow;

    /// <summary>
    /// Keeps the last tween after it has ended, so a slide under way is known by IsPlaying and not
    /// by null.
    /// </summary>
    private Tween? _slide;

    public enum ShowViewType
    {
        None,
        DesWindowActive,
        DesWindowUnActive,
    }

    /// <summary>The window has arrived and stands open.</summary>
    public bool IsShowDesWindow { get; private set; }

    /// <summary>The info bars show the boards, and not the benches.</summary>
    public bool IsSwitchBattleChessman { get; private set; } = true;

    public void OnClickOpenDes() => OnSliderSetDesWindowActive(SliderDir.Right);

    public void OnClickCloseDes() => OnSliderSetDesWindowActive(SliderDir.Left);

    public void OnClickCardTab(int index) => OnSwitchChessmanShow(index == 0);

    public void OnSliderSetDesWindowActive(SliderDir dir)
    {
        // Right only opens and Left only closes: with the window open, Right is ignored. During a
        // slide both are ignored, so a second click cannot restart it.
        if (_slide is not { IsPlaying: true } && dir == (IsShowDesWindow ? SliderDir.Left : SliderDir.Right))
        {
            SwitchPlayerWindowShowView(IsShowDesWindow ? ShowViewType.DesWindowUnActive : ShowViewType.DesWindowActive);
        }
    }

    public void SwitchPlayerWindowShowView(ShowViewType type)
    {
        bool opens = type == ShowViewType.DesWindowActive;
        if (type == ShowViewType.None || (opens && IsForbiddenDesWindow))
        {
            return;
        }

        UISounds.Play(opens ? "Sound/UI:popupopen" : "Sound/UI:sidebarclose");
        // Ends a running slide and jumps to the opposite stop, so each slide covers the whole way.
        // IsShowDesWindow therefore keeps the old state until the tween completes.
        SetDesWindowActive(!opens);
        // Before opening, the call above has just hidden the window; it has to be visible while it
        // slides.
        PlayerListWindow.SetActive(true);
        _slide = DetailedPlayerMovePoint.TweenPosition(StopOf(opens), SlideSeconds).SetEase(Ease.OutCubic)
            .OnComplete(() => SetDesWindowActive(opens));
    }

    /// <summary>Without the slide.</summary>
    public void SetDesWindowActive(bool active)
    {
        _slide?.Kill();
        IsShowDesWindow = active;
        PlayerListWindow.SetActive(active);
        DetailedPlayerMovePoint.Position = StopOf(active);
        if (active)
        {
            // The back key closes the window only while it counts as open, so every path to closed
            // has to pass the removal below.
            BackKey.Add(OnClickCloseDes);
            return;
        }

        BackKey.Remove(OnClickCloseDes);
        UIBubbleTips.CloseIfOpen(BubbleTipType.Chessman);
    }

    public void OnSwitchChessmanShow(bool isBattle)
    {
        IsSwitchBattleChessman = isBattle;
        CardTabs.CurIndex = isBattle ? 0 : 1;
        BattlePlayerDetailedList.ForEach(static bar => bar.FreshPlayerInfo(bar.PlayerData));
    }

    private Vector3 StopOf(bool isOpen) => DetailedTransMovePathPoints[isOpen ? 1 : 0].Position;

    private void FreshDesWindow()
    {
        Button_OpenDes.SceneObject.SetActive(!IsForbiddenDesWindow);
        // Also true during a slide, so the texts are current while the window moves.
        if (!PlayerListWindow.ActiveSelf)
        {
            return;
        }

        UIBattleInfoPanel info = UIBattleInfoPanel.Instance;
        Text_Stage.Value = info.Text_Stage.Value;
        Text_Stage.Color = info.Text_Stage.Color;
        Text_StageTime.Value = info.Text_StageTime.Value;
    }
}
