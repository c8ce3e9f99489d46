namespace Vexmoor.Client;

/// <summary>Marks the classes of which <see cref="UIBubbleTips"/> keeps an element.</summary>
public sealed class BubbleTipsUIAttribute : TypeRegisterAttribute;

[AttributeUsage(AttributeTargets.Class)]
public sealed class BubbleTipAttribute(BubbleTipType type) : Attribute
{
    public BubbleTipType Type => type;

    public static BubbleTipType Get(Type element) => element.GetFirstAttr<BubbleTipAttribute>()?.Type ?? BubbleTipType.None;
}

/// <summary>
/// The base of a bubble tip: it stands beside its target, clear of the sides that panels keep free, and closes when the target is hidden.
/// A subclass names its type with a <see cref="BubbleTipAttribute"/> and its template with a <see cref="ResourceConfigAttribute"/>.
/// </summary>
[NeedsRect]
[BubbleTipsUI]
public abstract class UIBubbleTipElement : PrefabInstance, ILateUpdate
{
    private const int MostFlips = 2;

    public AdaptionDir CurAdaptionDir = AdaptionDir.Right;

    /// <summary>Restarted at every opening.</summary>
    public Animator? Anim;

    /// <summary>What is placed; it is held by its middle.</summary>
    public RectTransform Window = null!;

    /// <summary>What is laid out and measured; by default the window.</summary>
    public RectTransform? Content;

    /// <summary>From the target's middle to the tip, and from the tip to an edge that has pushed it aside.</summary>
    public Vector2 Padding;

    private Vector2 _followOffset;
    private Vector2 _screenSize;
    private bool _isPlaced;
    private bool _isClickClose;

    [Runtime]
    public BubbleTipType CurType { get; set; }

    /// <summary>None while it is closed.</summary>
    public BubbleTipViewData? ViewData { get; private set; }

    private RectTransform Box => Content ?? Window;

    public void FreshView(BubbleTipViewData viewData)
    {
        ViewData = viewData;
        _isClickClose = _isPlaced = false;
        _screenSize = UIScreen.Size;
        OnFresh();
        SceneObject.SetActive(true);
        UIBattleHelper.ForceFreshLayout(Box, Anchor);
        InputListenerManager.RegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.RegisterTouchUpEvent(OnTouchUp);
    }

    public void CloseView()
    {
        ViewData = null;
        _isClickClose = false;
        InputListenerManager.UnRegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.UnRegisterTouchUpEvent(OnTouchUp);
        SceneObject.SetActive(false);
        OnClose();
    }

    /// <summary>Tries that side, then the opposite; along the side the tip is shifted until it fits.</summary>
    public void AdaptionUIPos(AdaptionDir dir, int repeatCount)
    {
        if (dir == AdaptionDir.None || ViewData == null)
        {
            return;
        }

        Vector2 half = Box.Rect.Size / 2;
        var reach = Vector2.Max(Vector2.Zero, RectTransform.Rect.Size / 2 - half);
        Vector2 distance = half + Padding + (ViewData.IsFollow ? Vector2.Zero : ViewData.OffsetPos.XY);
        int away = dir is AdaptionDir.Left or AdaptionDir.Right ? 0 : 1;
        int along = 1 - away;
        Vector2 position = ViewData.FindTargetPos();
        position[away] += dir is AdaptionDir.Top or AdaptionDir.Right ? distance[away] : -distance[away];
        if (MathF.Abs(position[away]) > reach[away] && repeatCount < MostFlips)
        {
            AdaptionUIPos(Opposite(dir), repeatCount + 1);
            return;
        }

        if (MathF.Abs(position[along]) > reach[along])
        {
            position[along] = MathF.Sign(position[along]) * MathF.Max(0, reach[along] - Padding[along]);
        }

        Window.AnchoredPosition = Vector2.Clamp(position, -reach, reach);
    }

    public void OnTouchDown() => _isClickClose = ViewData is { IsSetClickClose: true } && !Box.IsTouched();

    public void OnTouchUp()
    {
        if (_isClickClose && ViewData is { IsSetClickClose: true })
        {
            UIBubbleTips.Instance.CloseBubbleTip(this);
        }
    }

    public void LateUpdate()
    {
        if (ViewData is not { Target: { IsAlive: true } target })
        {
            return;
        }

        if (!target.ActiveInHierarchy)
        {
            CloseView();
        }
        else if (_screenSize != UIScreen.Size)
        {
            _screenSize = UIScreen.Size;
            UIBattleHelper.ForceFreshLayout(Box, Anchor);
        }
        else if (ViewData.IsFollow && _isPlaced)
        {
            Window.AnchoredPosition = ViewData.FindTargetPos() + _followOffset;
        }
    }

    /// <summary>Fills the tip from <see cref="ViewData"/>, before it is placed.</summary>
    protected virtual void OnFresh()
    {
    }

    protected virtual void OnAnchored()
    {
    }

    protected virtual void OnClose()
    {
    }

    protected override void OnDestroy()
    {
        if (ViewData != null)
        {
            CloseView();
        }
    }

    private static AdaptionDir Opposite(AdaptionDir dir) => dir switch
    {
        AdaptionDir.Top => AdaptionDir.Base,
        AdaptionDir.Base => AdaptionDir.Top,
        AdaptionDir.Left => AdaptionDir.Right,
        _ => AdaptionDir.Left,
    };

    private void Anchor()
    {
        if (ViewData is not { } view)
        {
            return;
        }

        bool isForced = view.OverrideDir != AdaptionDir.None;
        AdaptionUIPos(isForced ? view.OverrideDir : CurAdaptionDir, 0);
        _followOffset = isForced ? Window.AnchoredPosition - view.FindTargetPos() + view.OffsetPos.XY : Vector2.Zero;
        _isPlaced = true;
        Canvas canvas = SceneObject.GetOrAddComponent<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingOrder = (int)view.OverrideOrder;
        if (Anim != null)
        {
            AnimatorUtil.DoReActive(Anim);
        }

        OnAnchored();
    }
}
