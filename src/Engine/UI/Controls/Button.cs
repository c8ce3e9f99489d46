namespace Vexmoor.Engine;

/// <summary>Raises its event when it is pressed and released without the pointer leaving it or dragging a list.</summary>
public class Button : Selectable, IPointerClickHandler
{
    /// <summary>Enter presses it while nothing else has the keyboard and nothing covers it.</summary>
    public bool IsDefault;

    /// <summary>What gives way to <see cref="Spinner"/> while the button is busy.</summary>
    public SceneObject? Content;

    public SceneObject? Spinner;

    public Signal OnClick { get; } = new();

    /// <summary>A click on the disabled button, for telling the player why it does nothing.</summary>
    public Signal OnRefusedClick { get; } = new();

    /// <summary>A busy button keeps its width, shows its spinner and takes no clicks.</summary>
    [Runtime]
    public bool IsBusy
    {
        get;
        set
        {
            if (!Setting.Change(ref field, value))
            {
                return;
            }

            Spinner?.SetActive(value);
            if (Content is not null)
            {
                Content.Transform.LocalScale = value ? Vector3.Zero : Vector3.One;
            }
        }
    }

    public void OnPointerClick(PointerEvent pointer) => Submit();

    protected internal override void Submit()
    {
        if (!IsBusy)
        {
            (IsInteractable ? OnClick : OnRefusedClick).Raise();
        }
    }
}
