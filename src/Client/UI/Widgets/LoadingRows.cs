namespace Vexmoor.Client;

/// <summary>Lets the grey rows of "Widgets/Lists/Loading" breathe. They appear late, so that a quick answer shows no flicker.</summary>
public sealed class LoadingRows : Component, IUpdate
{
    private const float DelaySeconds = 0.2f, FadeSeconds = 0.15f, BreathSeconds = 1.4f, BreathDepth = 0.3f;

    public CanvasGroup Group = null!;

    private float _time;

    public void Update()
    {
        _time += Time.UnscaledDelta;
        float breath = Motion.IsReduced ? 0 : 0.5f - 0.5f * MathF.Cos(_time * MathF.Tau / BreathSeconds);
        Group.Alpha = Mathf.Clamp01(_time / FadeSeconds) * (1 - BreathDepth * breath);
    }

    protected override void OnEnable()
    {
        _time = -DelaySeconds;
        Group.Alpha = 0;
    }
}
