namespace Vexmoor.Client;

/// <summary>Greys the label on its object while its button is not interactable.</summary>
public sealed class ButtonTextGray : Component, IUpdate
{
    /// <summary>By default the one on the same object or on its parent.</summary>
    public Button? Btn;

    public Color DisableCol = new(0.75f, 0.75f, 0.75f);
    public Color OutDisCol = new(0.5f, 0.5f, 0.5f);

    /// <summary>Turns black with it.</summary>
    public Image? Img;

    private Text? _text;
    private Shadow? _effect;
    private Color _textColor;
    private Color _effectColor;
    private bool _isEnabled;

    public void Refrsh()
    {
        _isEnabled = Btn is { Interactable: true };
        _text?.Color = _isEnabled ? _textColor : DisableCol;
        _effect?.Color = _isEnabled ? _effectColor : OutDisCol;
        Img?.Color = _isEnabled ? Color.White : Color.Black;
    }

    public void Update()
    {
        if (Btn != null && Btn.Interactable != _isEnabled)
        {
            Refrsh();
        }
    }

    protected override void OnCreate()
    {
        Btn ??= GetComponent<Button>() ?? Transform.Parent?.GetComponent<Button>();
        (_text, _effect) = (GetComponent<Text>(), GetComponent<Shadow>());
        (_textColor, _effectColor) = (_text?.Color ?? default, _effect?.Color ?? default);
        Refrsh();
    }
}
