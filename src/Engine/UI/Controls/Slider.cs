/*
 * Maps a pointer's place or an arrow key to a number between Min and Max. Both paths end in the
 * Value setter, which raises the event only if the limited number differs. The picture is not
 * touched there: ShowState reads the value anew each frame, so a changed Min or Max shows too.
 */
using System.Globalization;

namespace Vexmoor.Engine;

/// <summary>A number chosen along its rectangle, from left to right.</summary>
public class Slider : Selectable, IDragHandler
{
    private const float KeySteps = 20;
    private const float DisabledAlpha = 0.5f;

    public bool WholeNumbers;

    /// <summary>Pales while the slider is disabled, and turns grey if it has a canvas group.</summary>
    public Image? Fill;

    /// <summary>Is moved across the width of its parent.</summary>
    public RectTransform? Handle;

    /// <summary>Shows the value.</summary>
    public Text? Label;

    private float _value;
    /// <summary>
    /// NaN equals no number, so the first frame writes the label.
    /// </summary>
    private float _labelled = float.NaN;

    public Signal<float> OnValueChanged { get; } = new();

    public float Min { get; set; }

    public float Max { get; set; } = 1;

    /// <summary>A change raises the event.</summary>
    public float Value
    {
        get => Limit(_value);
        set
        {
            float before = Value;
            SetSilently(value);
            if (Value != before && IsCreated)
            {
                OnValueChanged.Raise(Value);
            }
        }
    }

    /// <summary>
    /// With Min 10, Max 20 and whole numbers, setting 0.25 gives 12.5, which rounds to 12 and reads
    /// back as 0.2.
    /// </summary>
    [Runtime]
    public float NormalizedValue
    {
        get => Mathf.InverseLerp(Min, Max, Value);
        set => Value = Mathf.Lerp(Min, Max, value);
    }

    protected override bool IsPressed => IsHeld;

    /// <summary>
    /// Before creation the number is kept raw: 5 set while Max is still 1 reads as 5 once Max
    /// becomes 10. After creation it is cut to 1 for good.
    /// </summary>
    public void SetSilently(float value) => _value = IsCreated ? Limit(value) : value;

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        ReportUse();
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        RectTransform track = Handle?.Parent as RectTransform ?? RectTransform;
        if (IsInteractable && track.TryScreenToLocal(pointer.Position, out Vector2 point))
        {
            NormalizedValue = Mathf.InverseLerp(track.Rect.X, track.Rect.XMax, point.X);
        }
    }

    internal override void ShowState()
    {
        base.ShowState();
        Fill?.FillAmount = NormalizedValue;
        Fill?.GetComponent<CanvasGroup>()?.Gray = !Interactable;
        Fill?.Alpha = Interactable ? 1 : DisabledAlpha;
        if (Label is not null && Setting.Change(ref _labelled, Value))
        {
            Label.Value = Value.ToString("0.##", CultureInfo.InvariantCulture);
        }

        Handle?.AnchorMin = Handle.AnchorMin with { X = NormalizedValue };
        Handle?.AnchorMax = Handle.AnchorMax with { X = NormalizedValue };
    }

    /// <summary>
    /// A range of 0 to 1 moves by 0.05; whole numbers from 0 to 10 move by 1, as 0.5 could round
    /// back to the same value.
    /// </summary>
    protected override void Step(int direction) => Value += direction * MathF.Max((Max - Min) / KeySteps, WholeNumbers ? 1 : 0);

    /// <summary>
    /// Rounds first, so bounds that are not whole still hold.
    /// </summary>
    private float Limit(float value) => MathF.Max(Min, MathF.Min(Max, WholeNumbers ? MathF.Round(value) : value));
}
