namespace Vexmoor.Engine;

/// <summary>
/// What all controls share: being hovered, pressed, focused or disabled, and showing it.
/// The look follows the sprite's name: "x" turns into "x-pressed", "x-focus" and "x-disabled" where the theme has them.
/// </summary>
public abstract class Selectable : UIComponent, IPointerEnterHandler, IPointerExitHandler, IPointerDownHandler, IPointerUpHandler
{
    /// <summary>The image that shows the state; by default the one on the same object.</summary>
    public Image? Target;

    /// <summary>Shown under the mouse, for a control that has no picture of its own to brighten.</summary>
    public SceneObject? WhenHovered;

    /// <summary>It is not seen, and only catches the clicks beside or on something else.</summary>
    public bool IsCatchArea;

    private static readonly List<Selectable> _all = [];

    private bool _isHeld;
    private float _drop;

    static Selectable() => FrameLoop.Add(FramePhase.LateUpdate, static () => _all.ForEach(static control => control.ShowState()));

    /// <summary>The player used a control, by pointer or by key. Raised before the control acts, also when it refuses to.</summary>
    public static event Action<Selectable>? Used;

    public bool Interactable { get; set; } = true;

    /// <summary>Its own flag, and that of every canvas group above.</summary>
    public bool IsInteractable
    {
        get
        {
            for (Transform? node = Transform; node is not null && Interactable; node = node.Parent)
            {
                if (Layout.Find<CanvasGroup>(node) is { Interactable: false })
                {
                    return false;
                }
            }

            return Interactable;
        }
    }

    public bool IsHovered { get; private set; }

    /// <summary>A catch area, or a control that takes up most of the screen. It ignores the mouse over it and the tab key.</summary>
    public bool IsVeil => IsCatchArea || UIScreen.IsFilledBy(RectTransform);

    public bool HasKeyboard => Keyboard.Owner == this;

    internal static IReadOnlyList<Selectable> All => _all;

    /// <summary>How far its children are drawn lower than they are.</summary>
    internal float ContentDrop => _drop * Press.MoveY.Y;

    /// <summary>Whether its children are drawn pale.</summary>
    internal bool DimsContent { get; private set; }

    /// <summary>Whether it and its children are drawn brighter.</summary>
    internal bool IsLit => IsHovered && Interactable && !IsPressed && !IsVeil;

    /// <summary>Counts up over all controls with each press and each gain of the keyboard; 0 is never.</summary>
    internal int LastUse { get; set; }

    /// <summary>It has the keyboard without being chosen by Tab.</summary>
    internal virtual bool WantsKeyboard => false;

    /// <summary>A control that looks smaller than a finger still takes clicks in a square of this side.</summary>
    protected internal virtual float SmallestHitSize => Theme.Number("space.touch");

    /// <summary>Whether the tab key stops at it.</summary>
    protected internal virtual bool TakesKeyboard => !IsVeil;

    protected virtual bool IsPressed => _isHeld && IsHovered;

    protected bool IsHeld => _isHeld;

    protected virtual SpriteState State =>
        !Interactable ? SpriteState.Disabled : IsPressed ? SpriteState.Pressed : HasKeyboard ? SpriteState.Focus : SpriteState.Normal;

    private static ThemeMotion Press => field ??= Theme.Motion("press");

    public void OnPointerEnter(PointerEvent pointer) => IsHovered = true;

    public void OnPointerExit(PointerEvent pointer) => IsHovered = false;

    public virtual void OnPointerDown(PointerEvent pointer) => _isHeld = IsInteractable;

    public void OnPointerUp(PointerEvent pointer) => _isHeld = false;

    /// <summary>Called once a frame, just before it is drawn.</summary>
    internal virtual void ShowState()
    {
        WhenHovered?.SetActive(IsHovered && Interactable);
        Target ??= GetComponent<Image>();
        if (Target is not { IsAlive: true })
        {
            return;
        }

        SpriteState state = State;
        Sprite? look = Target.Sprite?.For(state);
        Target.OverrideSprite = look;
        Target.IsHighlighted = IsLit && Target.Sprite is not null;

        bool isOwnLook = look is not null && Target.SceneObject == SceneObject;
        DimsContent = isOwnLook && state == SpriteState.Disabled;
        _drop = isOwnLook && state == SpriteState.Pressed ? 1 : Mathf.MoveTowards(_drop, 0, Time.UnscaledDelta / Press.Seconds);
    }

    /// <summary>A key or a typed text, while it has the keyboard.</summary>
    protected internal virtual void Take(KeyStroke stroke)
    {
        switch (stroke.Key)
        {
            case Key.Enter or Key.Space:
                Submit();
                break;
            case Key.Left or Key.Down or Key.Right or Key.Up:
                Step(stroke.Key is Key.Right or Key.Up ? 1 : -1);
                break;
        }
    }

    /// <summary>What a click does, for Enter and the space bar.</summary>
    protected internal virtual void Submit()
    {
    }

    /// <summary>An arrow key: 1 for right or up, -1 for left or down.</summary>
    protected virtual void Step(int direction)
    {
    }

    protected void ReportUse() => Used?.Invoke(this);

    protected override void OnEnable() => _all.Add(this);

    protected override void OnDisable()
    {
        _all.RemoveAt(_all.LastIndexOf(this));
        _isHeld = IsHovered = false;
        _drop = 0;
        if (HasKeyboard)
        {
            Keyboard.GiveTo(null);
        }
    }
}
