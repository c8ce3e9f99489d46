namespace Vexmoor.Client.Tests;

[ResourceConfig("Gallery/LiveWidgets", false)]
public sealed class SecondScreen : UIMenu<SecondScreen>
{
    protected override void OnInitialize() => CanvasList = [GetComponent<Canvas>()];
}

[ResourceConfig("Widgets/Row", false)]
public sealed class UIHallEggActivity : CountingPage;

[ResourceConfig("Widgets/Row", false)]
public sealed class UIEggSpeclal : CountingPage;

public abstract class CountingPage : UIAttach
{
    public int Fills { get; private set; }

    public override void InitUI(object? arg) => Fills++;
}

public sealed class ScreenOrderTests : WindowTest
{
    [Fact]
    public void WhatStandsInAScreenStaysInItsRangeAndShowingItAgainBringsAllToTheFront()
    {
        UIRanking.ShowUI();
        SceneObject model = Util.CreateRoleObj("role/prefabs/p001:p001_q2", 0, UIRanking.Instance.Transform)!;
        Drawable figure = model.GetComponent<ModelRenderer>()!, first = UIRanking.Instance.CanvasList[0]!;
        SecondScreen.IsVisable = true;
        Drawable second = SecondScreen.Instance.CanvasList[0]!;
        Assert.InRange(figure.SortingOrder, first.SortingOrder + 1, second.SortingOrder - 1);

        UIRanking.ShowUI();
        Assert.InRange(first.SortingOrder, second.SortingOrder + 1, figure.SortingOrder - 1);
        Escape();
        Assert.False(UIRanking.HasInstance);
    }

    [Fact]
    public void AHiddenDialogLeavesTheBackKeyToTheScreen()
    {
        UIRanking.ShowUI();
        UIPopupDialog.Open1("", "Hello");
        UIPopupRating.Show(null);
        UIPopupDialog.IsVisable = false;
        UIPopupRating.IsVisable = false;
        Escape();
        Assert.False(UIRanking.HasInstance);
    }

    [Theory]
    [InlineData("TabStrip", "TabButton", "RedPoint", false, 1)]
    [InlineData("List", "PageTab", "goRedPoint", true, 2)]
    public void AHostMakesEachPageOnceAndKeepsTabsAndRedPointsInStep(string group, string tab, string point, bool refills, int fills)
    {
        Show($"""
            <Use template="Widgets/{group}" name="Tabs" left="0" width="400">
              <Use template="Widgets/{tab}" name="A"/><Use template="Widgets/{tab}" name="B"/><Use template="Widgets/{tab}" name="C"/>
            </Use>
            <PageHost name="Pages" left="400" right="0" tabs="#Tabs" pages="EggActivity, EggSpeclal, None" refillsPages="{refills}"/>
            """);
        PageHost host = Find<PageHost>("Pages");
        bool hasNews = false;
        RedPoints.Register(AttachTab.EggSpeclal, () => hasNews);
        var first = (CountingPage)host.Show(AttachTab.EggActivity)!;

        Click(Find<RectTransform>("B"));
        Click(Find<RectTransform>("C"));
        Assert.IsType<UIEggSpeclal>(host.Current);
        Assert.False(first.IsShow());

        Click(Find<RectTransform>("A"));
        Assert.Equal((true, fills, 2), (first.IsShow(), first.Fills, host.Transform.ChildCount));

        hasNews = true;
        Frames(20);
        Assert.True(Find<RectTransform>("B").Find(point)!.SceneObject.ActiveSelf);
    }
}
