namespace Vexmoor.Client;

/// <summary>Lets the canvas group on its object pulse between full and half opacity.</summary>
public sealed class UIBlinker : Component, IUpdate
{
    private const float FaintestAlpha = 0.5f;

    /// <summary>Seconds of fading; it stays faint just as long.</summary>
    public float Interval = 0.1f;

    private CanvasGroup? _group;
    private float _ratio;

    /// <summary>Without a duration it goes on until <see cref="RemoveBlink"/>.</summary>
    public static void AddBlink(SceneObject node, float interval, float duration = 0)
    {
        UIBlinker blinker = node.GetOrAddComponent<UIBlinker>();
        blinker.Interval = interval;
        if (duration > 0)
        {
            blinker.WaitStop(duration);
        }
    }

    public static void RemoveBlink(SceneObject node) => node.GetComponent<UIBlinker>()?.DoStop();

    public void WaitStop(float delay)
    {
        CancelInvoke();
        Invoke(DoStop, delay);
    }

    public void DoStop() => DestroyNow();

    public void Update() => Show(Interval > 0 ? Mathf.Repeat(_ratio + Time.Delta / Interval, 2) : 0);

    protected override void OnEnable()
    {
        _group = GetComponent<CanvasGroup>();
        Show(0);
    }

    protected override void OnDisable() => Show(0);

    private void Show(float ratio)
    {
        _ratio = ratio;
        _group?.Alpha = Mathf.Lerp(1, FaintestAlpha, ratio);
    }
}
