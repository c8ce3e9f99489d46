/*
 * Presents one tip at a time over the match. FreshView replaces the current tip, holds the match
 * if the new one is strong, and opens the words' window after the veil has faded in. LateUpdate
 * then moves the frame, hole, hand and window with the target in every frame, so a moving target
 * is followed. CloseView ends the tip and releases the hold, which is keyed by this component.
 */
using System.Collections;
using Vexmoor.Client.Guide;

namespace Vexmoor.Client;

/// <summary>Shows one tip: the guide's words, a frame around their subject, and a veil or a hand. A strong tip holds the match.</summary>
[NeedsRect]
public sealed class UIGuideTipView : Component, ILateUpdate
{
    private const float VeilDelay = 0.6f, FadeSeconds = 0.2f, VeilAlpha = 0.6f;
    private const float HoleMargin = 8, WindowGap = 16, ScreenMargin = 12;

    /// <summary>A weak tip that holds only for a moment is never seen.</summary>
    private const float WeakDelay = 0.25f;

    public RectTransform Rect_WelcomeWindow = null!;
    public Text Text_WelcomeContent = null!;
    public RectTransform Rect_TextWindow = null!;
    public Text Text_TextContent = null!;
    public RectTransform Rect_PresenterWindow = null!;
    public Text Text_PresenterContent = null!;
    public Text Text_ClickScreen = null!;
    public UIImageSwitch ImageSwitch_Target = null!;
    public GuideHand Hand = null!;

    /// <summary>The veil; its own rectangle is the hole.</summary>
    public CanvasGroup SpriteRender_BG = null!;

    /// <summary>All but the veil. It lies over the match's questions, which a tip may point at.</summary>
    public CanvasGroup Front = null!;

    private float _age;

    /// <summary>
    /// Null while GuidePanel.Instance is null; the ! doesn't change that.
    /// </summary>
    public static UIGuideTipView Instance => GuidePanel.Instance?.TipView!;

    public GuideTipViewData? ViewData { get; private set; }

    public bool IsOpen => ViewData != null;

    public bool IsWeakTip { get; private set; }

    /// <summary>
    /// As an iterator it does nothing until it is run as a routine. A weak tip gets its window at
    /// once, though still transparent, while a strong one gets it after 0.8 seconds.
    /// </summary>
    public IEnumerator FreshView(GuideTipViewData viewData, bool isWeakTip)
    {
        CloseView();
        ViewData = viewData;
        IsWeakTip = isWeakTip;
        _age = 0;
        SpriteRender_BG.SceneObject.SetActive(!isWeakTip);
        SceneObject.SetActive(true);
        // Places everything before the first frame is drawn, and sets the frame's active state,
        // which ShowWindow reads to decide about the hand.
        LateUpdate();
        if (!isWeakTip)
        {
            MatchPause.Hold(this);
            yield return Wait.Seconds(VeilDelay + FadeSeconds);
        }

        // During the wait the tip may have been closed or replaced, and its words must not appear
        // over another.
        if (ViewData == viewData)
        {
            ShowWindow(viewData);
        }
    }

    /// <summary>
    /// Also runs when no tip is open, from GuidePanel.Initialize and at the start of FreshView.
    /// </summary>
    public void CloseView()
    {
        MatchPause.Release(this);
        ViewData = null;
        IsWeakTip = false;
        SceneObject.SetActive(false);
        foreach (Component part in (ReadOnlySpan<Component>)
            [Rect_WelcomeWindow, Rect_TextWindow, Rect_PresenterWindow, Text_ClickScreen.Transform.Parent!, Hand])
        {
            part.SceneObject.SetActive(false);
        }
    }

    public void LateUpdate()
    {
        if (ViewData is not { } tip)
        {
            return;
        }

        _age += Time.UnscaledDelta;
        // For a strong tip at 0.7 seconds this is (0.7 - 0.6) / 0.2 = 0.5, which gives the veil an
        // alpha of 0.3.
        float shown = Mathf.Clamp01((_age - (IsWeakTip ? WeakDelay : VeilDelay)) / FadeSeconds);
        SpriteRender_BG.Alpha = shown * VeilAlpha;
        // The words, frame and hand vanish under these windows, but the tip stays open and its age
        // runs on.
        Front.Alpha = UIPopupDialog.IsVisable || UIBattlePlayerFinish.HasInstance || UIBattleSettings.IsVisable ? 0 : shown;

        // Without a shape the target is ignored: the hole shrinks to nothing and the window goes
        // to the screen's middle.
        RectTransform? target = tip.TargetShape == TipShape.None ? null : tip.Target;
        Vector3 middle = target == null ? Vector3.Zero : BaseFollow.PlaceOf(target);
        Vector2 hole = target == null ? Vector2.Zero : target.Size + new Vector2(2 * HoleMargin);
        ImageSwitch_Target.SceneObject.SetActive(target != null);
        ImageSwitch_Target.SetImage((int)tip.TargetShape);
        ImageSwitch_Target.Transform.Position = SpriteRender_BG.Transform.Position = middle;
        ImageSwitch_Target.RectTransform.Size = SpriteRender_BG.RectTransform.Size = hole;

        Vector3? drop = tip.DragTo?.FindTarget() is { } place ? BaseFollow.PlaceOf(place) + tip.DragTo.OffsetPos : null;
        Hand.Show(middle, drop, _age);
        PlaceWindow(tip, new Vector2(middle.X, middle.Y), hole, drop);
    }

    /// <summary>
    /// Without this, destroying the panel during a strong tip would leave the match held.
    /// </summary>
    protected override void OnDestroy() => MatchPause.Release(this);

    private void ShowWindow(GuideTipViewData tip)
    {
        (RectTransform window, Text words) = tip.GuideWindowType switch
        {
            GuideWindow.Welcome => (Rect_WelcomeWindow, Text_WelcomeContent),
            GuideWindow.TextTip => (Rect_TextWindow, Text_TextContent),
            _ => (Rect_PresenterWindow, Text_PresenterContent),
        };
        bool asksForAction = tip.GuideWindowType == GuideWindow.Presenter;
        words.Value = Utility.NonBreakingSpace(Localization.GetText(tip.localContentKey));
        window.SceneObject.SetActive(true);
        // The new words change the window's size, which PlaceWindow measures.
        Layout.RebuildNow(window);
        Text_ClickScreen.Transform.Parent!.SceneObject.SetActive(!asksForAction);
        Hand.SceneObject.SetActive(asksForAction && ImageSwitch_Target.SceneObject.ActiveSelf);
    }

    // Above or below the hole, where there is more room; beside a tall one. It keeps clear of the hand and of a drag's way.
    private void PlaceWindow(GuideTipViewData tip, Vector2 middle, Vector2 hole, Vector3? drop)
    {
        // A welcome window isn't moved here; for it, only the hidden text window is placed.
        RectTransform window = tip.GuideWindowType == GuideWindow.Presenter ? Rect_PresenterWindow : Rect_TextWindow;
        Vector2 half = window.Size / 2, place = middle;
        Vector2 reach = hole / 2 + half + new Vector2(WindowGap);
        if (drop is { } end)
        {
            place = new Vector2(end.X, end.Y + half.Y + GuideHand.Height);
        }
        else if (hole.Y > UIScreen.Size.Y / 3)
        {
            place.X += middle.X > 0 ? -reach.X : reach.X;
        }
        else if (hole != Vector2.Zero)
        {
            // The origin is the screen's middle, so a target in the upper half gets its window
            // below. With a hole 56 high and a window 100 high, reach.Y is 28 + 50 + 16 = 94. The
            // hand hangs below the target, so while it shows, the distance becomes 50 + 72 + 16 =
            // 138.
            place.Y += middle.Y > 0
                ? -MathF.Max(reach.Y, Hand.SceneObject.ActiveSelf ? half.Y + GuideHand.Height + WindowGap : 0)
                : reach.Y;
        }

        Vector2 room = UIScreen.Size / 2 - half - new Vector2(ScreenMargin);
        place = Vector2.Clamp(place + new Vector2(tip.WindowOffsetPos.X, tip.WindowOffsetPos.Y), -room, room);
        // The button check comes after the clamp, which could otherwise push the window back over
        // the button.
        window.Position = BesideReady(place, half).WithZ(0);
    }

    // The Ready button is always to be had, and may come while a tip is shown.
    private static Vector2 BesideReady(Vector2 place, Vector2 half)
    {
        RectTransform ready = UIBattleInfoPanel.Instance.FunctionContent;
        Vector2 distance = place - ready.Middle.XY, reach = ready.Size / 2 + half;
        // Two rectangles overlap when their middles are closer than the sum of their half sizes on
        // both axes. The window then moves left of the button, with its height unchanged.
        bool covers = MathF.Abs(distance.X) < reach.X && MathF.Abs(distance.Y) < reach.Y;
        return covers ? place with { X = ready.Middle.X - reach.X - WindowGap } : place;
    }
}
