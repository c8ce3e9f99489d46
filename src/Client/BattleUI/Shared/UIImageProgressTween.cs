namespace Vexmoor.Client;

/// <summary>Moves the fill of a bar to a new value. Every move takes the same time; empty and full are shown at once.</summary>
public sealed class UIImageProgressTween : Component, IUpdate
{
    /// <summary>By default the image of the own object.</summary>
    public Image? Fill;
    public float Seconds = 0.35f;

    private float _from;
    private float _curProgress;
    private float _secondsLeft;

    private Image Bar => Fill ??= GetComponent<Image>()!;

    public float GetCurProgress() => _curProgress;

    public void FreshValue(float progress)
    {
        if (progress is not (> 0 and < 1))
        {
            FreshValueNoTween(progress);
            return;
        }

        _from = Bar.FillAmount;
        _curProgress = progress;
        _secondsLeft = Seconds;
    }

    public void FreshValueNoTween(float progress)
    {
        _secondsLeft = 0;
        Bar.FillAmount = _curProgress = progress > 0 ? MathF.Min(progress, 1) : 0;
    }

    public void Update()
    {
        if (_secondsLeft <= 0)
        {
            return;
        }

        _secondsLeft = MathF.Max(0, _secondsLeft - Time.UnscaledDelta);
        float left = _secondsLeft / Seconds;
        Bar.FillAmount = Mathf.Lerp(_curProgress, _from, left * left);
    }
}
