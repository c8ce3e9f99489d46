namespace Vexmoor.Client;

/// <summary>A section of the manual. Its text is "title|body", and its picture is named like the text's key.</summary>
[NeedsRect]
public sealed class UIGameManualItem : Component
{
    public Image Picture = null!;
    public Text textGameTitle = null!;
    public Text textGameDes = null!;

    public void InitUI(string key)
    {
        string text = ManualTexts.Section(key);
        Picture.Sprite = UIAtlasManager.Instance.LoadSprite(key);
        textGameTitle.Value = ManualTexts.Part(text, 0);
        textGameDes.Value = ManualTexts.Part(text, 1);
    }
}
