namespace Vexmoor.Client;

/// <summary>Gives its rectangle the size of a label's text whenever that text changes.</summary>
[NeedsRect]
public sealed class QuillarkRectFitter : Component, ILateUpdate
{
    /// <summary>By default the one on the same object.</summary>
    public Text? Label;

    private string? _lastTxt;

    public void RefreshRect()
    {
        if (Label == null || Label.Value == _lastTxt)
        {
            return;
        }

        _lastTxt = Label.Value;
        RectTransform.Size = RectTransform.Size with { X = Label.PreferredWidth };
        RectTransform.Size = RectTransform.Size with { Y = Label.PreferredHeight };
    }

    public void LateUpdate() => RefreshRect();

    protected override void OnAuthored() => Label = GetComponent<Text>();

    protected override void OnCreate() => RefreshRect();
}
