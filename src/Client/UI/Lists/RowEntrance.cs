namespace Vexmoor.Client;

/// <summary>Lets the rows of a list's first screen fade and slide in, one after another. A row does so at most once.</summary>
public sealed class RowEntrance : Component, IUpdate
{
    private const float StaggerSeconds = 0.1f;
    private const float Seconds = 0.4f;

    /// <summary>The distance from which the row comes in from the right.</summary>
    public float Slide;

    private bool _wasFilled;
    private float _time = Seconds;

    /// <summary>From 0 to 1.</summary>
    public float Progress => Mathf.Clamp01(_time / Seconds);

    /// <summary>Call it at every fill.</summary>
    public void Play(int index)
    {
        if (_wasFilled)
        {
            return;
        }

        _wasFilled = true;
        if (!Motion.IsReduced && index < (GetComponentInParent<ScrollViewFiller>()?.CurShowItemCount ?? int.MaxValue))
        {
            Show(-(index + 1) * StaggerSeconds);
        }
    }

    public void Update()
    {
        if (_time < Seconds)
        {
            Show(_time + Time.UnscaledDelta);
        }
    }

    protected override void OnAuthored() => SceneObject.GetOrAddComponent<CanvasGroup>();

    protected override void OnDisable() => Show(Seconds);

    private void Show(float time)
    {
        _time = time;
        CanvasGroup group = GetComponent<CanvasGroup>()!;
        group.Alpha = Progress;
        group.Shift = new Vector2(Slide * (1 - Theme.Motion("listRow").Ease(Progress)), 0);
    }
}
