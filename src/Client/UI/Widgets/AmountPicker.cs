namespace Vexmoor.Client;

/// <summary>Picks from 1 up to a most, with a stepper and a slider that follow each other: "Widgets/Inputs/AmountPicker".</summary>
public sealed class AmountPicker : Component, ILateUpdate
{
    public Stepper Stepper = null!;
    public InputField Number = null!;
    public Slider sliCnt = null!;
    public Button btnMin = null!;
    public Text txtSelectCount = null!;

    /// <summary>Also raised by <see cref="SetRange"/>.</summary>
    public Signal<int> OnValueChanged { get; } = new();

    public int Value => Stepper.Value;

    public int Most => Stepper.Max;

    public void SetRange(int most, int start)
    {
        Stepper.SetRange(1, most);
        sliCnt.Interactable = Most > 1;
        Choose(start);
    }

    public void Choose(int amount)
    {
        Show(amount);
        sliCnt.SetSilently((float)Value / Most);
    }

    /// <summary>The knob stays under the finger, except that it cannot go below the first one's place.</summary>
    public void OnSlide(float share)
    {
        Show((int)Math.Floor((double)Most * share));
        if (Value == 1)
        {
            sliCnt.SetSilently(MathF.Max(share, 1f / Most));
        }
    }

    /// <summary>The field reads "3/8", except while the player types into it.</summary>
    public void LateUpdate()
    {
        Number.Label!.Enabled = Number is { HasKeyboard: true, HasSelection: false };
        txtSelectCount.Enabled = !Number.Label.Enabled;
    }

    private void Show(int amount)
    {
        Stepper.Value = amount;
        btnMin.Interactable = Value > 1;
        txtSelectCount.Value = NumberText.Progress(Value, Most);
        OnValueChanged.Raise(Value);
    }
}
