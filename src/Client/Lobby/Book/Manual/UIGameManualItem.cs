namespace Vexmoor.Client;

/// <summary>A section of the manual. Its text is "title|body".</summary>
[NeedsRect]
public sealed class UIGameManualItem : Component
{
    public Text textGameTitle = null!;
    public Text textGameDes = null!;

    public void InitUI(string key)
    {
        string text = ManualTexts.Section(key);
        textGameTitle.Value = ManualTexts.Part(text, 0);
        textGameDes.Value = ManualTexts.Part(text, 1);
    }
}
