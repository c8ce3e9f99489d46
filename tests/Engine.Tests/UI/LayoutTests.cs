/*
 * Shows small pieces of markup and compares the boxes that layout gives them with sizes worked out
 * by hand. Most tests read a box once, change children, text, time or screen size, step the frame
 * loop and read it again, because a change takes effect with a later frame. The exception is
 * Layout.RebuildNow, which measures at once. Boxes come from Box by name, so the child of interest
 * carries a name in the markup.
 */
namespace Vexmoor.Engine.Tests;

public sealed class LayoutTests : UITest
{
    private const string Three =
        """<Rect size="50 20"/><Rect size="90" active="false"/><Rect size="30 40"/><Rect name="C" size="20 10"/>""";

    /// <summary>
    /// C is the third active child, as the inactive 90 takes no room. The x of the first row is 5 +
    /// 50 + 10 + 30 + 10 = 105, of the second 50 - 26 + 30 - 26 = 28. Expanding shares 300 among
    /// three, so C starts at 200. In the first grid two cells and a gap fill 140 + 20 + 140 = 300,
    /// which sends C to the next row at 30 + 5. With two rows the grid fills downwards first, so C
    /// opens the second column.
    /// </summary>
    [Theory]
    [InlineData("HorizontalLayout", """padding="5" spacing="10" """, 105, 5, 20, 10)]
    [InlineData("HorizontalLayout", """spacing="-26" """, 28, 0, 20, 10)]
    [InlineData("HorizontalLayout", """align="BottomRight" """, 280, 90, 20, 10)]
    [InlineData("HorizontalLayout", """expand="Both" """, 200, 0, 100, 100)]
    [InlineData("HorizontalLayout", """expand="Both" control="None" """, 80, 0, 20, 10)]
    [InlineData("VerticalLayout", """spacing="2" expand="Width" """, 0, 64, 300, 10)]
    [InlineData("GridLayout", """cell="140 30" spacing="20 5" """, 0, 35, 140, 30)]
    [InlineData("GridLayout", """cell="40" columns="1" """, 0, 80, 40, 40)]
    [InlineData("GridLayout", """cell="40" rows="2" """, 40, 0, 40, 40)]
    public void GroupsPlaceTheirActiveChildren(string group, string settings, float x, float y, float width, float height)
    {
        Show($"""<{group} rect="0 0 300 100" {settings}>{Three}</{group}>""");

        Assert.Equal(new Rect(x, y, width, height), Box("C"));
    }

    [Fact]
    public void AGroupWithoutASizeFollowsEveryChangeOfItsChildren()
    {
        Show($"""
            <VerticalLayout name="Outer" left="0" top="0" padding="1">
              <HorizontalLayout name="Row">{Three}</HorizontalLayout>
            </VerticalLayout>
            """);
        Transform row = Find<Transform>("Row");
        // The width is 50 + 30 + 20 and the padding of 1 on both sides, the height that of the
        // tallest child, 40 + 2. Waking the 90 square gives 192 by 92; at the end 10 + 30 + 20 + 2
        // makes 62.
        Assert.Equal(new Rect(0, 0, 102, 42), Box("Outer"));

        row.GetChild(1).SceneObject.SetActive(true);
        FrameLoop.Step(0.01);
        Assert.Equal(new Rect(0, 0, 192, 92), Box("Outer"));

        row.GetChild(0).RectTransform.Size = new Vector2(10);
        row.GetChild(1).SceneObject.DestroyNow();
        row.Find("C")!.SiblingIndex = 0;
        FrameLoop.Step(0.01);
        Assert.Equal((new Rect(0, 0, 62, 42), new Rect(1, 1, 20, 10)), (Box("Outer"), Box("C")));
    }

    [Fact]
    public void AChildThatCodeMovesIsLeftThereUntilSomethingChanges()
    {
        Show($"""<VerticalLayout rect="0 0 300 100">{Three}</VerticalLayout>""");

        // The group would put C at x 0, so 150 shows that frames without a change do not lay it
        // out again.
        Find<RectTransform>("C").AnchoredPosition += new Vector2(150, 0);
        FrameLoop.Advance(0.1);

        Assert.Equal(150, Box("C").X);
    }

    [Fact]
    public void RowsThatComeInWithAMotionEndWhereTheGroupPutThem()
    {
        Show("""<VerticalLayout><Rect height="30"/><Rect name="Row" height="30"><With.Motion play="listRow"/></Rect></VerticalLayout>""");
        Assert.True(Find<CanvasGroup>("Row").Alpha < 0.9f);

        FrameLoop.Advance(0.5);

        Assert.Equal((30, 1), (Box("Row").Y, Find<CanvasGroup>("Row").Alpha));
    }

    [Fact]
    public void RewardsWaitUnseenForThoseBeforeThemAndForNothingElse()
    {
        const string Reward = """<With.Motion play="reward"/>""";
        // A plain Rect and an inactive reward stand before First. If either counted in the queue,
        // First would still be unseen after 0.05.
        Show($"""<Rect/><Rect active="false">{Reward}</Rect><Rect name="First">{Reward}</Rect><Rect name="Second">{Reward}</Rect>""");

        FrameLoop.Advance(0.05);

        Assert.True(Find<CanvasGroup>("First").Alpha > 0);
        Assert.Equal(0, Find<CanvasGroup>("Second").Alpha);
    }

    [Fact]
    public void TextsGiveWayAndFlexibleChildrenTakeTheRest()
    {
        Show("""
            <HorizontalLayout rect="0 0 200 30">
              <Text name="Name" value="Al"><With.LayoutElement flexibleWidth="1"/></Text><Rect name="Mark" size="30"/>
            </HorizontalLayout>
            """);
        Assert.Equal(new Rect(170, 0, 30, 30), Box("Mark"));

        Find<Text>("Name").Value = new string('W', 40);
        FrameLoop.Step(0.01);
        Assert.Equal((170, 170), (Box("Name").Width, Box("Mark").X));
    }

    [Fact]
    public void AnInactiveBubbleIsMeasuredAtOnceAndWrapsAtItsLimit()
    {
        Show("""<Use template="Widgets/Bubble" name="Bubble" active="false" left="0" top="0" label="Hi"/>""");
        Text label = Find<Text>("Label");

        label.Value = string.Concat(Enumerable.Repeat("lantern ", 20));
        // The bubble is inactive and no frame is stepped, so its size can only come from this
        // call.
        Layout.RebuildNow(Find<Transform>("Bubble"));

        Assert.Equal(470, Box("Bubble").Width);
        Assert.Equal(3, label.Laid.Lines.Count);
        Assert.Equal(label.PreferredHeight + 18, Box("Bubble").Height, 0.5f);
    }

    [Fact]
    public void ABoundTextFollowsTheLanguageAndResizesItsButton()
    {
        Show("""<Use template="Widgets/Button" name="Go" right="34" top="0" key="Go"/>""");
        // The right edge lies at 1334 - 34 = 1300, and 96 less is 1204. After the longer text the
        // edge must stay and the button grow to the left.
        Assert.Equal(new Rect(1204, 0, 96, 52), Box("Go"));

        Text.Translate = _ => "Off to the fair we go";
        FrameLoop.Advance(2 / 60.0);
        Assert.Equal((1300, MathF.Round(Find<Text>("Label").PreferredWidth + 60)), (Box("Go").XMax, Box("Go").Width));
        // Translate is static and would go on changing the texts of later tests, so it is put
        // back.
        Text.Translate = key => key;
    }

    /// <summary>
    /// The smaller of the two ratios to 1334 by 750 sets the scale. For 2436 by 1125 that is 1125 /
    /// 750 = 1.5, which gives 1624 units across; for 2048 by 1536 it is 2048 / 1334, about 1.535,
    /// which gives 1000.5 units up.
    /// </summary>
    [Theory]
    [InlineData(2668, 1500, 1334, 750)]
    [InlineData(2436, 1125, 1624, 750)]
    [InlineData(2048, 1536, 1334, 1000.5f)]
    public void TheCanvasKeepsTheDesignSizeInSight(int width, int height, float unitsAcross, float unitsUp)
    {
        Show("""<Rect name="Corner" right="0" top="0" size="10"/>""");

        Screen.Resize(width, height);
        FrameLoop.Step(0.01);

        Assert.True(Vector2.Distance(new Vector2(unitsAcross, unitsUp), Root.RectTransform.Size) < 0.1f);
        Assert.True(Find<RectTransform>("Corner").ContainsScreenPoint(new Vector2(width - 2, height - 2)));
    }
}
