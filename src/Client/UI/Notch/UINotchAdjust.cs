/*
 * Moves or resizes a UI element by the height of the display's cut-out, converted to canvas units.
 * Refresh runs after enabling, on orientation changes while enabled, and when UINotchAdjustMgr
 * refreshes its elements. It hands the screen's orientation to Adapt, which writes the rectangle
 * as Mode says. Each pass starts from OrgVal and the children's OrgPos, not from the present
 * position, so repeated calls don't add up.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>Keeps its element clear of the display's cut-out, on the side that it is laid out for.</summary>
[NeedsRect]
public sealed class UINotchAdjust : Component
{
    public ScreenOrientation Orientation;
    public AdjustMode Mode;

    /// <summary>The size, position or inset without a cut-out.</summary>
    public float OrgVal;

    /// <summary>
    /// Multiplies the cut-out's height in pixels before it is converted; 0 switches the offset off.
    /// </summary>
    public float Scale = 1;

    /// <summary>Adapts at the end of the frame in which it was enabled.</summary>
    public bool DelayRefresh = true;

    public bool ResetOnDisable;

    /// <summary>Children that keep their place on the screen while the element moves.</summary>
    public ChildAdjustItem[] ChildAdjustItems = [];

    private Routine? _delayed;

    public enum AdjustMode
    {
        Size,
        Pos,
        StretchSize,
    }

    /// <summary>
    /// The key under which UINotchAdjustMgr lists this element, set on registering and needed again
    /// to remove it.
    /// </summary>
    internal int NotchId { get; set; }

    /// <summary>
    /// With any other orientation both Adapt and Revert do nothing.
    /// </summary>
    private bool IsLaidOut => Orientation is >= ScreenOrientation.Portrait and <= ScreenOrientation.LandscapeRight;

    public void Refresh()
    {
        // In the middle of a turn the orientation and the resolution disagree.
        if (IsLandscape(Screen.Orientation) == Screen.Width >= Screen.Height)
        {
            Adapt(Screen.Orientation);
        }
    }

    public void Revert()
    {
        if (!IsLaidOut)
        {
            return;
        }

        switch (Mode)
        {
            case AdjustMode.Size:
                RectTransform.SizeDelta = WithAlong(RectTransform.SizeDelta, Orientation, OrgVal);
                break;
            case AdjustMode.Pos:
                RectTransform.AnchoredPosition = WithAlong(RectTransform.AnchoredPosition, Orientation, OrgVal);
                SetChildOffset(Orientation, 0);
                break;
            default:
                RectTransform.OffsetMin = Vector2.Zero;
                RectTransform.OffsetMax = Vector2.Zero;
                break;
        }
    }

    internal void Adapt(ScreenOrientation screen)
    {
        if (!IsLaidOut)
        {
            return;
        }

        // Size and Pos take an offset only in the exact orientation. StretchSize takes it in both
        // orientations of the same axis, since it can inset whichever end has the cut-out.
        bool applies = screen == Orientation || (Mode == AdjustMode.StretchSize && IsLandscape(screen) == IsLandscape(Orientation));
        float offset = applies ? NotchInUnits() : 0;
        RectTransform rect = RectTransform;
        if (Mode == AdjustMode.Size)
        {
            rect.SizeDelta = WithAlong(rect.SizeDelta, Orientation, OrgVal + offset);
            return;
        }

        // The remaining modes take axis and side from the screen, so an orientation that names
        // neither leaves the rectangle as it is.
        if (screen is < ScreenOrientation.Portrait or > ScreenOrientation.LandscapeRight)
        {
            return;
        }

        // The cut-out lies at the left or the bottom.
        bool isAtMin = screen is ScreenOrientation.LandscapeLeft or ScreenOrientation.PortraitUpsideDown;
        if (Mode == AdjustMode.Pos)
        {
            // With OrgVal 20 and an offset of 60, LandscapeLeft gives x = 80 and LandscapeRight x
            // = -40.
            rect.AnchoredPosition = WithAlong(rect.AnchoredPosition, screen, OrgVal + (isAtMin ? offset : -offset));
            SetChildOffset(screen, offset);
            return;
        }

        // The upper offset is negative for an inset. With OrgVal 10 and an offset of 60,
        // LandscapeLeft gives 70 and -10, LandscapeRight 10 and -70.
        rect.OffsetMin = WithAlong(rect.OffsetMin, screen, OrgVal + (isAtMin ? offset : 0));
        rect.OffsetMax = WithAlong(rect.OffsetMax, screen, -OrgVal - (isAtMin ? 0 : offset));
    }

    /// <summary>
    /// Registration lasts from creation to destruction, so the manager's refresh also reaches
    /// elements that are disabled.
    /// </summary>
    protected override void OnCreate() => UINotchAdjustMgr.Instance.RegisterNotchAdjust(this);

    protected override void OnDestroy() => UINotchAdjustMgr.Instance.UnRegisterNotchAdjust(this);

    protected override void OnEnable()
    {
        ScreenOrientationMonitor.Instance.OrientationChangeCallback += Refresh;
        if (DelayRefresh)
        {
            StartRoutine(ref _delayed, RefreshAtEndOfFrame());
        }
        else
        {
            Refresh();
        }
    }

    protected override void OnDisable()
    {
        // The monitor may already be gone when this runs, and then there is nothing to unsubscribe
        // from.
        if (ScreenOrientationMonitor.HasInstance)
        {
            ScreenOrientationMonitor.Instance.OrientationChangeCallback -= Refresh;
        }

        if (ResetOnDisable)
        {
            Revert();
        }
    }

    private static bool IsLandscape(ScreenOrientation orientation) =>
        orientation is ScreenOrientation.LandscapeLeft or ScreenOrientation.LandscapeRight;

    private static Vector2 WithAlong(Vector2 vector, ScreenOrientation orientation, float value) =>
        IsLandscape(orientation) ? vector with { X = value } : vector with { Y = value };

    private float NotchInUnits()
    {
        float pixels = AppUtil.GetNotchHeight() * Scale;
        if (pixels <= 0 || Canvas.RootOf(Transform) is not { } canvas)
        {
            return pixels;
        }

        Vector2 size = canvas.RectTransform.Size;
        // In landscape, 90 pixels on a screen 1800 wide with a canvas of 1600 units make 80 units
        // at a Ratio of 1. The axis follows the element's own orientation, not the screen's.
        float units = IsLandscape(Orientation)
            ? pixels * size.X / Screen.Width / UINotchAdjustMgr.Instance.Ratio
            : pixels * size.Y / Screen.Height;
        Log.Info($"流海屏高度{units}流海宽{Screen.Width}");
        return units;
    }

    private void SetChildOffset(ScreenOrientation screen, float notchHeight)
    {
        // Children shift against the element: in LandscapeLeft it moves by +60, so a child with
        // OrgPos.X 30 goes to -30. Portrait leaves them alone, and a height of 0 puts them back at
        // OrgPos.X.
        foreach (ChildAdjustItem child in IsLandscape(screen) ? ChildAdjustItems : [])
        {
            float x = child.OrgPos.X + (screen == ScreenOrientation.LandscapeRight ? notchHeight : -notchHeight);
            child.Trans?.AnchoredPosition = child.Trans.AnchoredPosition with { X = x };
        }
    }

    private IEnumerator RefreshAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        Refresh();
    }

    /// <summary>A child, and its position without a cut-out.</summary>
    public sealed class ChildAdjustItem
    {
        public RectTransform? Trans;
        public Vector2 OrgPos;
    }
}
