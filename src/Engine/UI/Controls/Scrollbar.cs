/*
 * Turns a pointer's place on the rail into a value from 0 to 1 and moves the handle to match. A
 * press stores where the handle was gripped, and a drag subtracts that grip, so the handle keeps
 * its place under the pointer. A new value or size ends in Place, which does nothing before
 * creation; OnStart therefore calls it again.
 */
namespace Vexmoor.Engine;

/// <summary>A thumb on a rail, upright when the rail is higher than wide. Value 0 is the bottom or the left end.</summary>
public class Scrollbar : Selectable, IDragHandler
{
    private const float ShortestHandle = 24;

    /// <summary>A child, which is stretched over its part of the rail.</summary>
    public RectTransform? Handle;

    private float _value;
    private float _grip;

    public Signal<float> OnValueChanged { get; } = new();

    /// <summary>The handle's share of the rail.</summary>
    public float Size { get; set => Place(field = Mathf.Clamp01(value)); } = 0.2f;

    /// <summary>A change raises the event.</summary>
    public float Value
    {
        get => _value;
        set
        {
            float before = _value;
            SetSilently(value);
            if (_value != before && IsCreated)
            {
                OnValueChanged.Raise(_value);
            }
        }
    }

    protected internal override float SmallestHitSize => Theme.Number("space.xl");

    protected internal override bool TakesKeyboard => false;

    protected override bool IsPressed => IsHeld;

    private int Axis => RectTransform.Rect.Height > RectTransform.Rect.Width ? 1 : 0;

    public void SetSilently(float value)
    {
        _value = Mathf.Clamp01(value);
        Place(Size);
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        float share = Share(Size);
        _grip = Along(pointer) - _value * (1 - share);
        // A press beside the handle takes it by its middle and moves it there at once.
        if (_grip < 0 || _grip > share)
        {
            _grip = share / 2;
            OnDrag(pointer);
        }
    }

    public void OnDrag(PointerEvent pointer)
    {
        // With a share of 1 the handle has no room to move, and the division would be by zero.
        if (IsInteractable && Share(Size) < 1)
        {
            Value = (Along(pointer) - _grip) / (1 - Share(Size));
        }
    }

    protected override void OnStart() => Place(Size);

    /// <summary>
    /// On a rail of 100, a size of 0.2 is raised to 24 / 100 = 0.24; a rail shorter than 24 gives
    /// 1.
    /// </summary>
    private float Share(float size) => Mathf.Clamp01(MathF.Max(size, ShortestHandle / RectTransform.Rect.Size[Axis]));

    private float Along(PointerEvent pointer) =>
        RectTransform.TryScreenToLocal(pointer.Position, out Vector2 point)
            ? ((point - RectTransform.Rect.Min) / RectTransform.Rect.Size)[Axis]
            : 0;

    private void Place(float size)
    {
        if (Handle is null || !IsCreated)
        {
            return;
        }

        // Value 0.5 with a share of 0.24 starts at 0.5 * 0.76 = 0.38 and ends at 0.62.
        float start = _value * (1 - Share(size));
        float end = start + Share(size);
        Handle.AnchorMin = Axis == 0 ? new(start, 0) : new(0, start);
        Handle.AnchorMax = Axis == 0 ? new(end, 1) : new(1, end);
    }
}
