/*
 * Tests a virtual list, which keeps objects only for the rows in view and fills them again as it
 * scrolls. ShowList builds a view 450 high with rows of 100, gaps of 10 and a border of 20, so row
 * i starts at 20 + 110 * i. ItemsParams holds one entry per row, and RefreshItems must follow a
 * change to it. The list hands each entry and its index to a ProbeRow, whose Shown and Index the
 * tests then read.
 */
namespace Vexmoor.Client.Tests;

/// <summary>
/// Both values are stored before an action runs, so a refresh started by that action can fill this
/// row again without the outer call overwriting it.
/// </summary>
public sealed class ProbeRow : Component, IScrollViewFillItem
{
    /// <summary>A parameter that is an action is run instead of shown.</summary>
    public void SetFillParam(object? p, int idx)
    {
        (Shown, Index) = (p, idx);
        (p as Action)?.Invoke();
    }

    public object? Shown { get; private set; }

    public int Index { get; private set; }
}

public sealed class ListTests : WindowTest
{
    private ScrollViewFiller List => Find<ScrollViewFiller>("List");

    private RectTransform Content => List.ScrollView!.Content!;

    /// <summary>
    /// Copied into an array, so a row taken from it stays at hand while the list fills its rows
    /// anew.
    /// </summary>
    private ProbeRow[] Rows => [.. List.ActiveItems.Cast<ProbeRow>()];

    [Fact]
    public void OnlyVisibleRowsHaveObjectsAndThoseAreUsedAgain()
    {
        ShowList(10);
        ProbeRow first = Rows[0];
        // Ten rows, nine gaps and two borders make 1000 + 90 + 40 = 1130. Row 3 ends exactly at
        // 450, so four rows fit.
        Assert.Equal((1130, -350, 4), (Content.Rect.Height, Rows[3].RectTransform.AnchoredPosition.Y, List.CurShowItemCount));
        Assert.Equal([0, 1, 2, 3], Rows.Select(row => row.Index));

        ScrollTo(130);
        Assert.Equal([1, 2, 3, 4, 5], Rows.Select(row => row.Shown));
        // Row 0 ends at 120 and is free once the list is scrolled to 130, so its object serves row
        // 4, the first new one needed.
        Assert.Equal("item_4", first.Name);

        List.ItemsParams = null;
        List.RefreshItems();
        // Without parameters the rows are put away with index -1, but the content keeps its
        // height.
        Assert.Equal((1130, -1, false), (Content.Rect.Height, first.Index, first.SceneObject.ActiveSelf));
        List.ClearFreeItem();
        Assert.Equal(1, Content.ChildCount);
    }

    [Fact]
    public void RowsAreRightAfterAnyJumpAndAnyChangeOfLength()
    {
        ShowList(0);
        // The fixed seed makes a failing round repeatable.
        var dice = new Random(3);
        for (int i = 0; i < 300; i++)
        {
            List.ItemsParams = Numbers(dice.Next(40));
            // The range goes past both ends of the content, so rows are also checked where few or
            // none are in view.
            Content.AnchoredPosition = new Vector2(0, dice.Next(-600, 4000));
            List.RefreshItems();

            // EndIdx is exclusive and may lie below StartIdx; Range would throw on a negative
            // count.
            Assert.Equal(Enumerable.Range(List.StartIdx, Math.Max(0, List.EndIdx - List.StartIdx)), Rows.Select(row => (int)row.Shown!));
            Assert.All(Rows, row => Assert.Equal(-20 - 110 * row.Index, row.RectTransform.AnchoredPosition.Y));
        }
        Assert.InRange(Content.ChildCount, 1, 7);
    }

    /// <summary>
    /// Row 2 ends at 340 and is in view already. For row 5, which spans 570 to 670, a scroll of 240
    /// shows 240 to 690.
    /// </summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(5, 240)]
    [InlineData(9, 670)]
    public void SkippingBringsARowIntoView(int index, float scrolled)
    {
        ShowList(10);
        List.SkipToIndex(index);
        Frames();
        Assert.Equal(scrolled, Content.AnchoredPosition.Y);
        Assert.Contains(Rows, row => row.Index == index);
    }

    [Fact]
    public void AHorizontalListRunsFromTheLeft()
    {
        ShowList(10, """sideways="true" """);
        Content.AnchoredPosition = new Vector2(-130, 0);
        Frames();

        // CurShowItemCount stays 0 for a sideways list, unlike the upright one.
        Assert.Equal((new Vector2(1130, 450), 0), (Content.Rect.Size, List.CurShowItemCount));
        Assert.Equal([1, 2, 3], Rows.Select(row => row.Index));
        Assert.Equal(new Vector2(50, 750 - 225), MiddleOf(Rows[0]), (a, b) => Vector2.Distance(a, b) < 0.01f);

        List.SkipToIndex(5);
        Assert.Equal(new Vector2(-350, 0), Content.AnchoredPosition);
    }

    [Fact]
    public void ARowMayEmptyTheListOrDestroyItWhileItIsFilled()
    {
        ShowList(10);
        // Kept in a local because List searches the page, which the second half of the test
        // destroys.
        ScrollViewFiller list = List;
        // A lambda stored as an object gets the type Action, which ProbeRow runs in the middle of
        // the fill. The refresh inside it therefore nests in the outer one, which must then stop
        // adding rows.
        list.ItemsParams![1] = () =>
        {
            list.ItemsParams.Clear();
            list.RefreshItems();
        };
        list.RefreshItems();
        Assert.Empty(Rows);

        list.ItemsParams = new List<object> { 0, new Action(list.Transform.Root.SceneObject.DestroyNow), 2 };
        list.RefreshItems();
        Frames();
        Assert.False(list.IsAlive);
    }

    /// <summary>
    /// The content can scroll by 680. An offset of 8 still counts as the top and 675, with 5 left,
    /// as the bottom, while 12 is far enough to show the upper tip.
    /// </summary>
    [Theory]
    [InlineData(8, false, true)]
    [InlineData(12, true, true)]
    [InlineData(675, true, false)]
    public void EdgeTipsShowWhereThereIsMore(float scrolled, bool top, bool bottom)
    {
        ShowList(10);
        ScrollTo(scrolled);
        Assert.Equal((top, bottom), (IsShown("Up"), IsShown("Down")));
    }

    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(3, 0, 0)]
    [InlineData(4, 0, 110)]
    [InlineData(4, 2, 110)]
    public void ATargetIsScrolledJustIntoView(int row, float speed, float scrolled)
    {
        ShowList(10);
        // A rect of its own stands where the row would be, since row 4 has no object before it is
        // scrolled into view.
        RectTransform target = SceneObject.CreateRect("Target", Content).RectTransform;
        target.SetInsetAndSize(RectEdge.Top, 20 + 110 * row, 100);

        List.ScrollView!.DragTargetToViewPort(target, speed);
        // Row 4 ends at 560, so 560 - 450 = 110. Speed 0 jumps there at once; any other speed
        // starts from 0 and arrives in later frames.
        Assert.Equal(speed == 0 ? scrolled : 0, Content.AnchoredPosition.Y, 0.01f);
        FrameLoop.Advance(0.2);
        Assert.Equal(scrolled, Content.AnchoredPosition.Y, 0.01f);
    }

    private static List<object> Numbers(int count) => [.. Enumerable.Range(0, count).Cast<object>()];

    private void ScrollTo(float scrolled)
    {
        Content.AnchoredPosition = new Vector2(0, scrolled);
        Frames();
    }

    private void ShowList(int count, string settings = "")
    {
        Show($"""
            <Rect name="Up"/><Rect name="Down"/>
            <Use template="Widgets/Lists/VirtualList" name="List" rect="0 0 300 450" row="100" spacing="10" borderSpace="20"
              rowTemplate="#Row" {settings}>
              <With.ScrollRectEdgeTips top="#Up" bottom="#Down"/>
              <ProbeRow name="Row" active="false"/>
            </Use>
            """);
        List.ItemsParams = Numbers(count);
        List.RefreshItems();
    }
}
