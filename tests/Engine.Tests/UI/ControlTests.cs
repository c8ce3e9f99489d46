/*
 * Drives buttons, tabs, sliders, dropdowns and lists with pointer, wheel and key input and checks
 * what they show and report. A test shows a control, lets its listeners write into the shared list
 * _raised, plays the input, and compares that list with the expected values in order. Changes that
 * must stay silent are thus proven by their absence from it. Time passes through FrameLoop, so
 * motions have to be given time before a place is measured.
 */
namespace Vexmoor.Engine.Tests;

public sealed class ControlTests : UITest
{
    private readonly List<object> _raised = [];

    [Fact]
    public void AButtonShowsItsStateAndRefusesClicksWhileDisabledOrBusy()
    {
        Show("""<Use template="Widgets/Button" name="A" rect="0 0 160 52"/>""");
        (Button button, Image image) = (Find<Button>("A"), Find<Image>("A"));
        button.OnClick.Add(() => _raised.Add("click"));
        button.OnRefusedClick.Add(() => _raised.Add("refused"));

        // The press is sent without its release, so that the pressed picture can be seen in
        // between.
        Do(InputEvent.Press(At(20, 20)));
        Assert.Equal("btn-plate-m-pressed", image.ActiveSprite!.Name);
        Do(InputEvent.Release(At(20, 20)));
        button.IsBusy = true;
        Click(20, 20);
        (button.IsBusy, button.Interactable) = (false, false);
        Click(20, 20);

        Assert.Equal("btn-plate-m-disabled", image.ActiveSprite!.Name);
        // The first click goes through. The two that follow, one while busy and one while not
        // interactable, raise a single refusal between them and no further click.
        Assert.Equal(["click", "refused"], _raised);
    }

    [Fact]
    public void ExactlyOneTabStaysChosen()
    {
        Show("""
            <Use template="Widgets/Tabs/Tabs" rect="0 0 300 46">
              <Use template="Widgets/Tabs/Tab" name="A" value="true"/><Use template="Widgets/Tabs/Tab" name="B"/>
            </Use>
            """);
        (Toggle first, Toggle second) = (Find<Toggle>("A"), Find<Toggle>("B"));
        first.OnValueChanged.Add(on => _raised.Add($"A {on}"));
        second.OnValueChanged.Add(on => _raised.Add($"B {on}"));

        // The second click hits a tab that is already chosen and must neither turn it off nor
        // raise anything.
        Click(200, 20);
        Click(200, 20);
        // Nothing is raised, yet the group still turns the other tab off, so that one stays
        // chosen.
        first.SetSilently(true);

        Assert.Equal(["A False", "B True"], _raised);
        Assert.Equal((true, false), (first.WhenOn!.ActiveSelf, second.Value));
    }

    [Fact]
    public void ASliderFollowsThePointerAndRaisesOnlyRealChanges()
    {
        Show("""<Slider name="A" rect="100 0 200 44" value="15" min="10" max="20" wholeNumbers="true"/>""");
        Slider slider = Find<Slider>("A");
        slider.OnValueChanged.Add(value => _raised.Add(value));

        // The slider spans x 100 to 300 for 10 to 20. At 203 the value would be 15.15, which
        // rounds to the 15 it already has, so nothing is raised. At 142 it is 12.1 and becomes 12.
        // The drag goes on outside the slider and is held at 20.
        Do(InputEvent.Press(At(203, 20)), InputEvent.Move(At(142, 20)), InputEvent.Move(At(900, 300)), InputEvent.Release(At(900, 300)));
        // Is held at 20, the value it already has, and so raises nothing.
        slider.Value = 99;
        slider.SetSilently(13);
        slider.Value = 11;

        Assert.Equal([12f, 20f, 11f], _raised);
    }

    /// <summary>
    /// A list of 256 opened at 154 ends at 410 and fits. Below a dropdown at 680 it would start at
    /// 734 and run past the 750 rows of the screen, so it opens above and ends at 676.
    /// </summary>
    [Theory]
    [InlineData(100, 154)]
    [InlineData(680, 420)]
    public void ADropdownOpensWhereThereIsRoomAndTakesAChoice(int top, int listTop)
    {
        Show($"""<Use template="Widgets/Inputs/Dropdown" name="A" left="0" top="{top}" width="200" options="a, b, c, d, e, f, g, h"/>""");
        Dropdown dropdown = Find<Dropdown>("A");
        dropdown.OnValueChanged.Add(value => _raised.Add(value));

        Click(50, top + 20);
        // A click beside the open list closes it without a choice.
        Click(900, 300);
        Assert.Null(dropdown.OpenList);

        Click(50, top + 20);
        // Lets the opening motion end, since the rectangle is compared exactly.
        FrameLoop.Advance(0.3);
        Assert.Equal(new Rect(0, listTop, 200, 256), Box(dropdown.OpenList!.Name));
        // The two clicks near the right edge neither choose nor close. Only the one at x 50 does,
        // and it raises 2, the index of c.
        Click(192, listTop + 240);
        Click(192, listTop + 10);
        Click(50, listTop + 110);

        Assert.Equal([2], _raised);
        Assert.Equal(("c", null), (dropdown.Caption!.Value, dropdown.OpenList));
    }

    /// <summary>
    /// The arrow changes the value while the list stays open, so its toggles, named after the
    /// options, can still be found. The list uses up the Escape key: BackPressed stays false and
    /// the same key does not also lead back.
    /// </summary>
    [Fact]
    public void AnOpenDropdownTakesTheArrowsAndTheBackKey()
    {
        Show("""<Use template="Widgets/Inputs/Dropdown" name="A" left="0" top="0" width="200" options="a, b, c"/>""");
        Dropdown dropdown = Find<Dropdown>("A");
        Click(50, 20);
        Hit(Key.Down);
        Assert.Equal((1, false, true), (dropdown.Value, Find<Toggle>("a").Value, Find<Toggle>("b").Value));

        Do(InputEvent.KeyDown(Key.Escape));
        Assert.Equal((null, false), (dropdown.OpenList, Input.BackPressed));
    }

    /// <summary>
    /// The options are toggles too, and the dropdown sits inside a foreign group. Choosing b must
    /// not make that group turn Tab off.
    /// </summary>
    [Fact]
    public void ChoosingInADropdownLeavesTheTogglesAroundItAlone()
    {
        Show("""
            <ToggleGroup>
              <Toggle name="Tab" rect="500 0 50 50" value="true"/>
              <Use template="Widgets/Inputs/Dropdown" name="A" left="0" top="0" width="200" options="a, b, c"/>
            </ToggleGroup>
            """);
        Click(50, 20);
        FrameLoop.Advance(0.3);
        Click(50, 120);
        Assert.Equal((1, true), (Find<Dropdown>("A").Value, Find<Toggle>("Tab").Value));
    }

    [Fact]
    public void AListStretchesPastItsEndAndSpringsBackWithoutClickingARow()
    {
        ScrollView list = ShowList();
        Find<Button>("Row0").OnClick.Add(() => _raised.Add("click"));

        // The pointer moves 120 down, but the row follows by 70 at most, as the list resists
        // beyond its end. A normalized position of 1 is the top, so more than 1 is past it.
        Do(InputEvent.Press(At(50, 20)), InputEvent.Move(At(50, 40)), InputEvent.Move(At(50, 140)));
        Assert.True(list.NormalizedPosition.Y > 1);
        Assert.InRange(Box("Row0").Y, 20, 70);

        // The release is over Row0 again, yet the drag keeps it from being a click. The velocity
        // is cleared so that the spring alone brings the list back.
        Do(InputEvent.Move(At(50, 45)), InputEvent.Release(At(50, 45)));
        list.Velocity = default;
        FrameLoop.Advance(1.5);
        Assert.Equal(1, list.NormalizedPosition.Y, 0.0001f);
        Assert.Empty(_raised);
    }

    [Fact]
    public void AFlickGlidesOnAndComesToRest()
    {
        ScrollView list = ShowList();

        Do(InputEvent.Press(At(50, 190)), InputEvent.Move(At(50, 170)), InputEvent.Move(At(50, 150)), InputEvent.Release(At(50, 130)));
        FrameLoop.Advance(5);

        // The finger moved only 60, so -100 or beyond proves that the list glided on; -800 is its
        // end.
        Assert.InRange(Box("Row0").Y, -800, -100);
        Assert.Equal(Vector2.Zero, list.Velocity);
    }

    /// <summary>
    /// Row5 ends at 300 and the view is 200 high, so it needs a scroll of 100; Row9 ends at 500 and
    /// needs 300. The bar at 0 means the end, 800. Row2 starts at 100 and is reached from below.
    /// </summary>
    [Fact]
    public void EveryMoveOfAListIsReportedOnce()
    {
        ScrollView list = ShowList();
        list.OnValueChanged.Add(_ => _raised.Add(Box("Row0").Y));

        list.ScrollIntoView(Find<RectTransform>("Row5"));
        FrameLoop.Advance(0.1);
        // Even a tiny move made directly on the content is reported, which gives the second -100.
        list.Content!.LocalPosition += new Vector3(0, 0.001f, 0);
        FrameLoop.Advance(0.1);
        list.ScrollIntoView(Find<RectTransform>("Row9"));
        FrameLoop.Advance(0.1);
        list.Bar!.Value = 0;
        FrameLoop.Advance(0.1);
        list.ScrollIntoView(Find<RectTransform>("Row2"));
        FrameLoop.Advance(0.1);

        Assert.Equal([-100f, -100f, -300f, -800f, -100f], _raised);
    }

    /// <summary>
    /// A notch is worth 66, so two make 132. Right after the first one the list has gone just part
    /// of the way. A hundred notches stop at 800, the whole range.
    /// </summary>
    [Fact]
    public void TheWheelGlidesARowForEachNotchAndStopsAtTheEnd()
    {
        ScrollView list = ShowList();
        Do(InputEvent.Move(At(50, 50)), InputEvent.Scroll(new Vector2(0, -1)));
        Assert.InRange(Box("Row0").Y, -30, -1);

        Do(InputEvent.Scroll(new Vector2(0, -1)));
        FrameLoop.Advance(0.2);
        Assert.Equal(-132, Box("Row0").Y, 0.01f);

        Do(InputEvent.Scroll(new Vector2(0, -100)));
        FrameLoop.Advance(0.2);
        Assert.Equal(-800, Box("Row0").Y, 0.01f);

        Do(InputEvent.Scroll(new Vector2(0, 3)));
        // Must end the upward glide that the wheel has just started, or the list would leave its
        // end.
        list.ScrollIntoView(Find<RectTransform>("Row19"));
        FrameLoop.Advance(0.2);
        Assert.Equal(-800, Box("Row0").Y, 0.01f);
    }

    [Fact]
    public void AWheelThatSpinsWhileTheMouseMovesHoldsNothingUp()
    {
        ShowList();
        Do(InputEvent.Move(At(50, 50)));
        // Twenty tenths make two notches, hence 132. All the events are queued first and handled
        // by the one Do that follows, which the pointer's final position proves.
        for (int i = 0; i < 20; i++)
        {
            Input.Post(InputEvent.Scroll(new Vector2(0, -0.1f)));
            Input.Post(InputEvent.Move(At(50 + i % 2, 50)));
        }

        Do(InputEvent.Move(At(500, 50)));
        Assert.Equal(At(500, 50), Input.Primary.Position);

        FrameLoop.Advance(0.2);
        Assert.Equal(-132, Box("Row0").Y, 0.01f);
    }

    /// <summary>
    /// Twenty rows of 50 without spacing make 1000 in a view of 200, so the list can scroll by 800.
    /// The list starts at the top of the screen, so the Y of Row0 is the negative scroll distance.
    /// </summary>
    private ScrollView ShowList()
    {
        string rows = string.Concat(Enumerable.Range(0, 20).Select(i => $"""<Button name="Row{i}" height="50"/>"""));
        Show($"""<Use template="Widgets/Lists/List" name="List" rect="0 0 300 200" spacing="0">{rows}</Use>""");
        return Find<ScrollView>("List");
    }
}
