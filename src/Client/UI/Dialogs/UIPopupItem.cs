namespace Vexmoor.Client;

/// <summary>A paragraph of <see cref="UIPopupRules"/>.</summary>
public sealed class UIPopupItem : UILink
{
    public Text uiPopupText = null!;

    public void Set(string comment) => uiPopupText.Value = comment;
}
