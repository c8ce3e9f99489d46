/*
 * Shows one line of cup text as picture and caption. The line is split at '|' and the caller picks
 * the fields; a missing one gives no picture or an empty caption.
 */
namespace Vexmoor.Client;

public sealed class UICupItem : Component
{
    public Image picCup = null!;
    public Text textCupComment = null!;

    public void Show(string atlas, string line, int pictureField, int nameField)
    {
        string[] fields = line.Split('|');
        picCup.Sprite = pictureField < fields.Length ? UIAtlasManager.Instance.LoadSprite(atlas + fields[pictureField]) : null;
        textCupComment.Value = fields.ElementAtOrDefault(nameField) ?? "";
    }
}
