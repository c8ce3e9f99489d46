/*
 * Checks how screens stack: who is drawn in front, whose figures are drawn at all, who gets the
 * back key, and how a page host works with its tabs. The tests show the ranking screen, dialogs
 * and SecondScreen, a small screen made from a gallery prefab, in varying order, then read sorting
 * orders, cameras or visibility. Showing a screen again moves it to the front, and several tests
 * rely on that.
 */
namespace Vexmoor.Client.Tests;

[ResourceConfig("Gallery/LiveWidgets", false)]
public sealed class SecondScreen : UIMenu<SecondScreen>
{
    protected override void OnInitialize() => CanvasList = [GetComponent<Canvas>()];
}

public sealed class ScreenOrderTests : WindowTest
{
    [Fact]
    public void WhatStandsInAScreenStaysInItsRangeAndShowingItAgainBringsAllToTheFront()
    {
        UIRanking.ShowUI();
        SceneObject model = SkinUtility.AllocPrefab("role/prefabs/p001:p001_q2", 0, UIRanking.Instance.Transform)!;
        Drawable figure = model.GetComponent<ModelRenderer>()!, first = UIRanking.Instance.CanvasList[0]!;
        model.SetRenderDepth(first.SortingLayerName, first.SortingOrder + 1);
        SecondScreen.IsVisable = true;
        Drawable second = SecondScreen.Instance.CanvasList[0]!;
        // The figure was placed one above its own screen, so the second screen has to start beyond
        // it.
        Assert.InRange(figure.SortingOrder, first.SortingOrder + 1, second.SortingOrder - 1);

        UIRanking.ShowUI();
        // Both orders were assigned anew, and the figure must have moved up along with its screen.
        Assert.InRange(first.SortingOrder, second.SortingOrder + 1, figure.SortingOrder - 1);
        Escape();
        Assert.False(UIRanking.HasInstance);
    }

    [Fact]
    public void AFigureIsNotDrawnWhileAnotherScreenCoversIt()
    {
        static int DrawnFigures()
        {
            Frames();
            // A figure is drawn by a camera of its own into a texture, so counting such cameras
            // after a frame tells how many figures are drawn.
            return Camera.All.Count(camera => camera.TargetTexture != null);
        }

        SecondScreen.IsVisable = true;
        int figures = DrawnFigures();
        // Without a figure to begin with, the zero expected below would prove nothing.
        Assert.NotEqual(0, figures);

        UIRanking.ShowUI();
        Assert.Equal(0, DrawnFigures());
        SecondScreen.ShowPopup();
        Assert.Equal(figures, DrawnFigures());
    }

    [Fact]
    public void AHiddenDialogLeavesTheBackKeyToTheScreen()
    {
        UIRanking.ShowUI();
        UIPopupDialog.Open1("", "Hello");
        UIPopupRating.Show(null);
        // Both dialogs were opened after the screen and still exist, so only their being hidden
        // lets the key through.
        UIPopupDialog.IsVisable = false;
        UIPopupRating.IsVisable = false;
        Escape();
        Assert.False(UIRanking.HasInstance);
    }

    [Theory]
    [InlineData("Tabs/TabStrip", "TabButton", "RedPoint", false, 1)]
    [InlineData("Lists/List", "PageTab", "clickArea/goRedPoint", true, 2)]
    public void AHostMakesEachPageOnceAndKeepsTabsAndRedPointsInStep(string group, string tab, string point, bool refills, int eggShown)
    {
        Show($"""
            <Use template="Widgets/{group}" name="Tabs" left="0" width="400">
              <Use template="Widgets/Tabs/{tab}" name="A"/><Use template="Widgets/Tabs/{tab}" name="B"/>
              <Use template="Widgets/Tabs/{tab}" name="C"/>
            </Use>
            <PageHost name="Pages" left="400" right="0" tabs="#Tabs" pages="EggSpeclal, EggActivity, None" refillsPages="{refills}"/>
            """);
        PageHost host = Find<PageHost>("Pages");
        bool hasNews = false;
        RedPoints.Register(AttachTab.EggActivity, () => hasNews);
        host.Argument = new EggData { Id = 1 };
        var first = (UIHallEggSpeclal)host.Show(AttachTab.EggSpeclal)!;
        // A new argument alone leaves a filled page as it is. Only a host that refills its pages
        // passes it on when the page is shown again, hence 1 or 2 as the egg.
        host.Argument = new EggData { Id = 2 };

        Click(Find<RectTransform>("B"));
        Click(Find<RectTransform>("C"));
        // The third tab has None as its page, so the host keeps the page of the second.
        Assert.IsType<UIHallEggActivity>(host.Current);
        Assert.False(first.IsShow());

        Click(Find<RectTransform>("A"));
        Assert.Equal((true, eggShown, 2), (first.IsShow(), (int)first.Egg!.Id, host.Transform.ChildCount));

        hasNews = true;
        // Nothing announces the changed variable, so frames must run until the red point asks for
        // it again.
        Frames(20);
        Assert.True(Find<RectTransform>("B").Find(point)!.SceneObject.ActiveSelf);
    }
}
