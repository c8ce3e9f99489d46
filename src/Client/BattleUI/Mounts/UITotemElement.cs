/*
 * Shows the synergy given to FreshView; null empties the text and hides the picture, which is all
 * that Close does.
 */
namespace Vexmoor.Client;

/// <summary>One synergy in a line: sign, name and number of pieces.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UITotemElement", true)]
public sealed class UITotemElement : PrefabInstance<UITotemElement>
{
    public Image Image_Icon = null!;
    public Text Text_Des = null!;

    public IdentityBattleData? Data { get; private set; }

    public void FreshView(IdentityBattleData? data)
    {
        Data = data;
        Image_Icon.SceneObject.SetActive(data != null);
        Image_Icon.Sprite = data == null ? null : UIBattleHelper.GetTotemIcon(data.Res.ResId);
        // Name and number share one text, grey and white, with an em space between them.
        Text_Des.Value = data == null ? "" : $"<color=#8c8c8c>{data.Res.LocalizedName}</color>\u2003<color=#ffffff>{data.Count}</color>";
    }

    public void Close() => FreshView(null);
}
