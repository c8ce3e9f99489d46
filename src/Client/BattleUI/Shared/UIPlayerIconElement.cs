/*
 * Turns an icon id into a sprite through the shared battle helper and keeps nothing else, so
 * clearing the sprite empties it.
 */
namespace Vexmoor.Client;

/// <summary>A player's portrait without a frame.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Common/UIPlayerIconElement", true)]
public sealed class UIPlayerIconElement : PrefabInstance<UIPlayerIconElement>
{
    public Image Image_Icon = null!;

    public void FreshView(uint iconId) => Image_Icon.Sprite = UIBattleHelper.GetPlayerIcon(iconId);

    public void ClearView() => Image_Icon.Sprite = null;
}
