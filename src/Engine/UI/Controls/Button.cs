namespace Vexmoor.Engine;

/// <summary>Raises its event when it is pressed and released without the pointer leaving it or dragging a list.</summary>
public class Button : Selectable, IPointerClickHandler
{
    private const float SpinnerSize = 32;

    /// <summary>Enter presses it while nothing else has the keyboard and nothing covers it.</summary>
    public bool IsDefault;

    private SceneObject? _spinner;

    public Signal OnClick { get; } = new();

    /// <summary>A click on the disabled button, for telling the player why it does nothing.</summary>
    public Signal OnRefusedClick { get; } = new();

    /// <summary>A busy button keeps its width, shows a spinner in place of its children and takes no clicks.</summary>
    [Runtime]
    public bool IsBusy
    {
        get => _spinner is not null;
        set
        {
            if (value == IsBusy)
            {
                return;
            }

            _spinner?.DestroyNow();
            foreach (Transform child in Transform.Children)
            {
                child.LocalScale = value ? Vector3.Zero : Vector3.One;
            }

            _spinner = value ? CreateSpinner() : null;
        }
    }

    public void OnPointerClick(PointerEvent pointer) => Submit();

    protected internal override void Submit()
    {
        if (!IsBusy)
        {
            ReportUse();
            (IsInteractable ? OnClick : OnRefusedClick).Raise();
        }
    }

    private SceneObject CreateSpinner()
    {
        var spinner = SceneObject.CreateRect("Spinner", Transform);
        spinner.RectTransform.Size = new Vector2(SpinnerSize);
        spinner.AddComponent<LayoutElement>().Ignore = true;
        spinner.AddComponent<Image>().Sprite = Assets.Load<Sprite>("spinner");
        Motion turning = spinner.AddComponent<Motion>();
        turning.Loop = true;
        turning.Play = "spinner";
        return spinner;
    }
}
