namespace Vexmoor.Client;

/// <summary>
/// For buttons that come up unasked. Those at and below its object rest for a second, so that a touch or a key already on its way
/// presses none.
/// </summary>
public sealed class UnaskedButtons : Component
{
    public const float RestSeconds = 1;

    private const float RestingAlpha = 0.5f;

    public bool IsResting => !GetComponent<CanvasGroup>()!.Interactable;

    protected override void OnAuthored() => SceneObject.GetOrAddComponent<CanvasGroup>();

    protected override void OnEnable()
    {
        SetResting(true);
        Invoke(() => SetResting(false), RestSeconds);
    }

    protected override void OnDisable() => CancelInvoke();

    private void SetResting(bool rests)
    {
        CanvasGroup group = GetComponent<CanvasGroup>()!;
        group.Interactable = !rests;
        group.Alpha = rests ? RestingAlpha : 1;
    }
}
