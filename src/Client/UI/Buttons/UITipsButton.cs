namespace Vexmoor.Client;

/// <summary>Makes the button on its object open the rules popup.</summary>
public sealed class UITipsButton : Component
{
    [Names("text key")]
    public string Title = "";

    /// <summary>A text key, or the common start of keys that go on with "_1", "_2": one row each.</summary>
    public string Content = "";

    public bool ShowDialog;

    public void OnClick()
    {
        if (!ShowDialog)
        {
            return;
        }

        string title = Localization.GetText(Title);
        if (Localization.GetTextSimple(Content, out string? text) && text != "")
        {
            UIPopupRules.Show(title, [text]);
        }
        else
        {
            UIPopupRules.ShowLocalized(title, Content);
        }
    }

    protected override void OnCreate() => GetComponent<Button>()?.OnClick.Add(OnClick);
}
