namespace Vexmoor.Engine;

/// <summary>On or off. Toggles below a <see cref="ToggleGroup"/> exclude each other.</summary>
public class Toggle : Selectable, IPointerClickHandler
{
    /// <summary>For the target image; with neither of the two its sprite is left alone.</summary>
    public Sprite? OnSprite;

    public Sprite? OffSprite;

    /// <summary>Shown only while the toggle is on.</summary>
    public SceneObject? WhenOn;

    public SceneObject? WhenOff;

    /// <summary>These take one of the two colours.</summary>
    public List<Graphic> Tinted = [];

    public Color OnColor = Color.White;
    public Color OffColor = Color.White;

    private bool _value;

    public Signal<bool> OnValueChanged { get; } = new();

    /// <summary>A change raises the event.</summary>
    public bool Value
    {
        get => _value;
        set => Set(value, raises: true);
    }

    public void SetSilently(bool value) => Set(value, raises: false);

    public void OnPointerClick(PointerEvent pointer) => Submit();

    protected internal override void Submit()
    {
        ReportUse();
        if (IsInteractable && (!_value || GetComponentInParent<ToggleGroup>() is not { AllowsNone: false }))
        {
            Value = !_value;
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    private void Set(bool value, bool raises)
    {
        // Before creation a template or a copy is being filled in, which is no change.
        if (!Setting.Change(ref _value, value) || !IsCreated)
        {
            return;
        }

        Show();
        if (value && GetComponentInParent<ToggleGroup>() is { } group)
        {
            foreach (Toggle other in group.Toggles.Where(other => other != this))
            {
                other.Set(false, raises);
            }
        }

        if (raises)
        {
            OnValueChanged.Raise(value);
        }
    }

    private void Show()
    {
        WhenOn?.SetActive(_value);
        WhenOff?.SetActive(!_value);
        foreach (Graphic graphic in Tinted)
        {
            graphic.Color = _value ? OnColor : OffColor;
        }

        if ((OnSprite ?? OffSprite) is not null && (Target ?? GetComponent<Image>()) is { } image)
        {
            image.Sprite = _value ? OnSprite : OffSprite;
        }
    }
}
