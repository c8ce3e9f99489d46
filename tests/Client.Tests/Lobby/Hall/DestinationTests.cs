/*
 * Walks through the tabs and screens that are named in code and checks that each name leads to
 * something that can be made or opened. Tabs are read from the fields of AttachTab by reflection
 * and screens from the FuncSkip enum, so a new member of either is tested without a change here.
 */
using System.Reflection;

namespace Vexmoor.Client.Tests;

/// <summary>Screens and pages are found by name, so the compiler misses one that is gone.</summary>
public sealed class DestinationTests : HallTest
{
    [Fact]
    public void EveryTabHasItsPage()
    {
        Game.LogIn();
        var shelf = new SceneObject("Shelf");
        shelf.SetActive(false);
        foreach (FieldInfo tab in typeof(AttachTab).GetFields().Where(field => field.Name != nameof(AttachTab.None)))
        {
            // A field X is looked up as UIHallX first and as UIX only if that finds nothing.
            Type? page = ContentTypes.Find("UIHall" + tab.Name, typeof(UIAttach)) ?? ContentTypes.Find("UI" + tab.Name, typeof(UIAttach));
            Assert.True(page != null, tab.Name);
            SceneObject made = EngineResLoader.LoadAsset(ResourceConfigAttribute.GetResouceKey(page))!.Instantiate(shelf.Transform);
            // The page must also carry its own tab's constant in param, so a prefab with another
            // tab's value fails.
            Assert.Equal((page, tab.GetRawConstantValue()),
                (made.GetComponent<UIAttach>()!.GetType(), made.GetComponent<UIAttach>()!.param));
        }
    }

    [Fact]
    public void EveryScreenThatATaskCanNameOpensAndCloses()
    {
        Game.LogIn();
        foreach (FuncSkip screen in Enum.GetValues<FuncSkip>().Where(screen => screen != FuncSkip.None))
        {
            // The main player's screen is given a player to show, the others no tab.
            FunctionSkip.OpenUI(screen, screen == FuncSkip.UIHallMainPlayer ? SelfPlayerInfo.Instance.PlayerInfo : AttachTab.None);
            Driver.WaitFor(screen.ToString());
            Driver.Pass(1);
            Driver.Back();
            Driver.WaitUntilGone(screen.ToString());
            AssertQuietHall();
        }
    }
}
