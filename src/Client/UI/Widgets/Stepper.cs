using System.Globalization;

namespace Vexmoor.Client;

/// <summary>Picks an amount by minus and plus, by typing, or with "Max": the run-time side of "Widgets/Inputs/Stepper".</summary>
public sealed class Stepper : Component
{
    public Button Less = null!;
    public Button More = null!;
    public Button Most = null!;
    public InputField Number = null!;

    /// <summary>Raised when the player has changed the amount.</summary>
    public Signal<int> OnValueChanged { get; } = new();

    public int Min { get; private set; } = 1;

    public int Max { get; private set; } = 1;

    /// <summary>Always within the range. Setting it raises no event.</summary>
    [Runtime]
    public int Value
    {
        get;
        set
        {
            field = Math.Clamp(value, Min, Max);
            Show(field.ToString(CultureInfo.InvariantCulture));
            Less.Interactable = field > Min;
            More.Interactable = field < Max;
            Most.Interactable = field < Max;
        }
    } = 1;

    /// <summary>A <paramref name="max"/> below <paramref name="min"/> leaves only <paramref name="min"/>.</summary>
    public void SetRange(int min, int max)
    {
        Min = min;
        Max = Math.Max(min, max);
        Value = Value;
    }

    protected override void OnCreate()
    {
        Less.OnClick.Add(() => Choose(Value - 1));
        More.OnClick.Add(() => Choose(Value + 1));
        Most.OnClick.Add(() => Choose(Max));
        Number.OnValueChanged.Add(OnTyped);
        Number.OnEndEdit.Add(_ => Choose(Value));
        Value = Value;
    }

    private void Show(string digits)
    {
        if (Number.Value != digits)
        {
            Number.SetSilently(digits);
            Number.SelectAll();
        }
    }

    // An empty field, or too small a number, may be on its way to a valid one.
    private void OnTyped(string digits)
    {
        if (int.TryParse(digits, CultureInfo.InvariantCulture, out int typed) && typed >= Min)
        {
            Choose(typed);
        }
    }

    private void Choose(int amount)
    {
        int before = Value;
        Value = amount;
        if (Value != before)
        {
            OnValueChanged.Raise(Value);
        }
    }
}
