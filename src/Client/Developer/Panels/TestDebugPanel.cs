/*
 * Switches the object of UIHeroSelectPanel off and on, asking HasInstance first so that a press
 * without that panel changes nothing.
 */
namespace Vexmoor.Client;

/// <summary>Hides and shows the shop of a match.</summary>
public sealed class TestDebugPanel : DebugPanel
{
    public override void Init()
    {
        AddButton("关闭场景", "h001s1", _ => { });
        AddButton("关闭角色信息界面", "", _ => ShowShop(false));
        AddButton("打开角色信息界面", "", _ => ShowShop(true));
    }

    private static void ShowShop(bool isShown)
    {
        if (UIHeroSelectPanel.HasInstance)
        {
            UIHeroSelectPanel.Instance.SceneObject.SetActive(isShown);
        }
    }
}
