/*
 * Checks tab strips, folding sub tabs, a sliding panel, tab icons and a dropdown, mostly on
 * widgets built from markup. A click on a tab only reports its index; the choice changes when the
 * listener or the test sets CurIndex. The tests therefore look at reported clicks and at the
 * chosen tab separately.
 */
namespace Vexmoor.Client.Tests;

public sealed class TabTests : WindowTest
{
    [Fact]
    public void AClickIsReportedOnceAndChoosesNothing()
    {
        TabButtonGroup tabs = ShowStrip(3);
        List<int> clicks = [];
        tabs.TabClickEvent.Add(clicks.Add);
        // Setting the strip up again must not attach the buttons a second time, or the click below
        // would be reported twice.
        tabs.ReInit();

        Click(tabs.Btns[2]);
        Assert.Equal([2], clicks);
        // No tab is chosen yet, so the index is -1 and the clicked tab's image stays transparent.
        Assert.Equal((-1, 0), (tabs.CurIndex, tabs.Btns[2].TabImage!.Alpha));

        tabs.CurIndex = 2;
        Assert.Equal([0, 0, 1], tabs.Btns.Select(tab => tab.TabImage!.Alpha));
        Assert.Equal(("strip-chip", Color.White), (tabs.Btns[2].TabImage!.Sprite!.Name, tabs.Btns[2].Label!.Color));
    }

    /// <summary>
    /// The last tab gives way to the one before it and the first to the one after. A lone tab stays
    /// chosen, hiding another tab changes nothing, and an index beyond the strip, 7 of 5, is
    /// ignored.
    /// </summary>
    [Theory]
    [InlineData(5, 4, 4, 3)]
    [InlineData(5, 0, 0, 1)]
    [InlineData(1, 0, 0, 0)]
    [InlineData(5, 2, 1, 2)]
    [InlineData(5, 2, 7, 2)]
    public void HidingTheChosenTabChoosesItsNeighbour(int count, int chosen, int hidden, int then)
    {
        TabButtonGroup tabs = ShowStrip(count);
        tabs.CurIndex = chosen;
        tabs.Hide(hidden);
        Assert.Equal(then, Array.FindIndex(tabs.Btns, tab => tab.Active));
    }

    [Fact]
    public void SubTabsUnfoldWithTheirTab()
    {
        Show("""
            <TabButtonGroup name="Tabs">
              <Use template="Widgets/Tabs/FoldingTab" name="A">
                <Use template="Widgets/Tabs/SubTab"/><Use template="Widgets/Tabs/SubTab" name="Second"/>
              </Use>
            </TabButtonGroup>
            """);
        TabButtonChildGroup subTabs = Find<TabButtonChildGroup>("SubTabs");
        // The group does not choose by itself, so without this listener the click on Second would
        // leave CurIndex unchanged.
        subTabs.TabClickEvent.Add(index => subTabs.CurIndex = index);
        Assert.Equal((60, false), (Find<RectTransform>("A").Rect.Height, IsShown("SubTabs")));

        Find<TabButtonGroup>("Tabs").CurIndex = 0;
        Click(Find<Button>("Second"));
        Assert.Equal((64 + 88 + 4, 1), (Find<RectTransform>("A").Rect.Height, subTabs.CurIndex));

        // The refresh comes while the sub tabs are open and must not keep the tab from folding
        // back to 60 afterwards.
        subTabs.RefreshTab();
        Find<TabButtonGroup>("Tabs").CurIndex = -1;
        Frames();
        Assert.Equal(60, Find<RectTransform>("A").Rect.Height);
    }

    [Fact]
    public void APanelJumpsToOneEndAndSlidesToTheOther()
    {
        Show("""
            <Rect name="A" x="-100" size="1"/><Rect name="B" x="100" size="1"/>
            <TabMoveAnim name="P" size="1" originPoint="#A" targetPoint="#B" moveSpeed="1"/>
            """);
        TabMoveAnim panel = Find<TabMoveAnim>("P");
        panel.Show(false);
        Assert.Equal(100, panel.Transform.LocalPosition.X);
        FrameLoop.Advance(0.75);
        // The panel jumped to B at 100 and covers the 200 units to A in one second: after 0.75 it
        // has gone 150 and stands at -50.
        Assert.Equal(-50, panel.Transform.LocalPosition.X, 0.1f);
    }

    [Fact]
    public void EveryTabIconExists()
    {
        // Two states and two kinds of name for 38 tabs give 152 names. Tabs without an icon return
        // an empty one, which is dropped.
        string[] names = [.. from tab in Enumerable.Range(0, 38) from chosen in new[] { true, false }
                             from name in new[]
                             {
                                 UIAttachButton.GetIconNameByTab((uint)tab, chosen),
                                 UIAttachButton.GetBattleIconNameByTab((uint)tab, chosen),
                             }
                             where name != "" select name];

        // The fixed count guards the check below, which would also pass if the names came back
        // empty. It has to change whenever a tab gains or loses an icon.
        Assert.Equal(52, names.Distinct().Count());
        Assert.All(names, name => Assert.NotNull(UIAtlasManager.Instance.LoadSprite(name)));
        Assert.Equal(("BagSell", ""), (UIAttachButton.GetSystemNameByTab(34), UIAttachButton.GetSystemNameByTab(37)));
    }

    [Fact]
    public void ADropdownUsesItsEntriesAgain()
    {
        Show("""<Use template="Widgets/Tabs/PageDropdown" name="Shop" left="0" top="0" width="200"/>""");
        UIAttachDropdown dropdown = Find<UIAttachDropdown>("Shop");
        List<uint> clicks = [];
        List<UIAttachDropdownTab> Fill(int count)
        {
            // The ids start at the count, so each filling has its own: 5 to 9 for five entries, 2
            // and 3 for two. The last callback records 0, which is no entry's id here.
            dropdown.InitUI([.. Enumerable.Range(count, count).Select(id => new AttachDropdown { attchTab = (uint)id })],
                entry => clicks.Add(entry.attchTab), () => clicks.Add(0));
            Driver.Pass(0.3);
            return dropdown.SceneObject.GetComponentsInChildren<UIAttachDropdownTab>();
        }

        List<UIAttachDropdownTab> five = Fill(5);
        // The same two objects must come back, now with new data, and the other three must no
        // longer be found.
        Assert.Equal(five[..2], Fill(2));
        // This entry held id 6 in the first filling and holds 3 now, so a stale callback or stale
        // data would show in the clicks.
        Click(five[1]);
        Assert.Empty(Fill(0));
        // With no entries left, a click on the dropdown itself runs the last callback, which adds
        // the 0.
        Click(Find<Button>("clickArea"));

        Assert.Equal([3u, 0u], clicks);
    }

    private TabButtonGroup ShowStrip(int count) =>
        Show($"""
            <Use template="Widgets/Tabs/TabStrip" name="Tabs">
              {string.Concat(Enumerable.Repeat("""<Use template="Widgets/Tabs/TabButton"/>""", count))}
            </Use>
            """)
            .Get<TabButtonGroup>("Tabs")!;
}
