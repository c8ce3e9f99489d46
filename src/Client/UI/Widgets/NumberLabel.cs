/*
 * Counts a text from the number on screen to a new one. The Value setter only stores the target
 * and the starting point; Update then moves the number each frame until it equals Value.
 */
namespace Vexmoor.Client;

/// <summary>Shows an amount in the text on its object. The first one stands at once; to later ones it counts.</summary>
public sealed class NumberLabel : Component, IUpdate
{
    /// <summary>
    /// Null until the first amount arrives, which lets a first 0 be written too.
    /// </summary>
    private long? _value;
    private long _from;
    private long _shown;
    private float _time;

    [Runtime]
    public long Value
    {
        get => _value ?? 0;
        set
        {
            if (value == _value)
            {
                return;
            }

            if (_value == null || !IsActiveAndEnabled || Motion.IsReduced)
            {
                SetAtOnce(value);
                return;
            }

            _value = value;
            // Starting from the number on screen avoids a jump: a new target of 300 set while 150
            // shows counts from 150.
            _from = _shown;
            _time = 0;
        }
    }

    public void SetAtOnce(long value)
    {
        _value = value;
        Show(value);
    }

    public void Update()
    {
        if (_shown == Value)
        {
            return;
        }

        ThemeMotion motion = Theme.Motion("number");
        _time += Time.UnscaledDelta;
        // From 100 to 200 at an eased 0.25 this shows 125. Once the time is up it takes Value
        // itself, so rounding cannot leave it short.
        Show(_time >= motion.Seconds ? Value : _from + (long)((Value - _from) * (double)motion.Ease(_time / motion.Seconds)));
    }

    private void Show(long amount)
    {
        _shown = amount;
        GetComponent<Text>()!.Value = NumberText.Of(amount);
    }
}
