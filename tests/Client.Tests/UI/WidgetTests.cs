/*
 * Tests widgets, tweens and text helpers as they behave on a running screen. A typical test builds
 * its widget from markup with Show, looks it up by name with Find, acts on it through Driver,
 * input events or its own members, and lets Frames pass where the result needs time. Where no
 * frame is run before an assertion, the change has to be visible at once. Language and server time
 * are shared state, reached through Localization and Util. GridProbe is the cell with which the
 * grid test sees what item a cell holds.
 */
namespace Vexmoor.Client.Tests;

public sealed class WidgetTests : WindowTest
{
    /// <summary>
    /// Digits are cut off, not rounded: 128,999 gives 128k instead of 129k. Negative amounts are
    /// cut towards zero in the same way, so -4,294,967,295 gives -4,294M.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(99_999, "99,999")]
    [InlineData(128_999, "128k")]
    [InlineData(99_999_999, "99,999k")]
    [InlineData(-4_294_967_295, "-4,294M")]
    public void AmountsAreGroupedAndNeverRoundedUp(long amount, string expected) => Assert.Equal(expected, NumberText.Of(amount));

    /// <summary>
    /// Smaller units drop out as the time grows: 11,520 s are 3 hours and 12 minutes, and 194,400 s
    /// are 2 days and 6 hours. A time already past counts as zero.
    /// </summary>
    [Theory]
    [InlineData(-5, "00:00")]
    [InlineData(3599, "59:59")]
    [InlineData(11_520, "3 h 12")]
    [InlineData(194_400, "2 d 06 h")]
    public void TimesGetCoarserAsTheyGrow(long seconds, string expected) => Assert.Equal(expected, NumberText.TimeLeft(seconds));

    [Fact]
    public void ACountdownEndsAndFollowsTheLanguage()
    {
        Show("""<Text name="Time"><With.Countdown runningKey="MeleeMode_6" endedKey="GoodsSet_VT_1"/></Text>""");
        // 200,000 s are 2 days, 7 hours and 33 minutes. The minutes are not shown, so a second
        // passing during the test does not change the text.
        Find<Countdown>("Time").EndsAt = Util.GetSvrUtcTime() + 200_000;
        Assert.Equal("Ends in 2 d 07 h", Find<Text>("Time").Value);

        Localization.Instance.SetLanguage(SystemLanguage.ChineseSimplified);
        Frames();
        Assert.Equal(Localization.GetText("MeleeMode_6", "2天07小时"), Find<Text>("Time").Value);

        long now = Util.GetSvrUtcTime();
        Util.SetSvrUtcTime(now + 200_001);
        Frames(3);
        // The clock is set back before the assertion, so that a failure there cannot leave the
        // shared server time ahead for later tests.
        Util.SetSvrUtcTime(now);
        Assert.Equal(Localization.GetText("GoodsSet_VT_1"), Find<Text>("Time").Value);
    }

    [Fact]
    public void ACurrencyShowsItsFirstAmountAtOnceAndCountsToTheNext()
    {
        Show("""<Use template="Widgets/Items/Currency" name="Candy"/>""");
        Find<CurrencyView>("Candy").Amount.Value = 1000;
        Find<CurrencyView>("Candy").Amount.Value = 2000;
        Assert.Equal("1,000", Find<Text>("Amount").Value);
        Frames(4);
        // Between 1,100 and 1,999: four frames on, the number has clearly moved but has not
        // arrived.
        Assert.Matches(@"^1,[1-9]\d\d$", Find<Text>("Amount").Value);
        Frames(30);
        Assert.Equal("2,000", Find<Text>("Amount").Value);
    }

    [Fact]
    public void AStepperStaysInItsRangeWhateverIsPressedOrTyped()
    {
        Show("""<Use template="Widgets/Inputs/Stepper" name="Amount"/>""");
        Stepper stepper = Find<Stepper>("Amount");
        List<int> heard = [];
        stepper.OnValueChanged.Add(heard.Add);
        stepper.SetRange(1, 12);

        // From 1, Less changes nothing and is not heard; More gives 2, Most gives 12, More is
        // stopped by the limit, and Less gives 11. Below, the empty text is ignored, 7 is taken as
        // it is, and 77 is held to 12.
        Array.ForEach([stepper.Less, stepper.More, stepper.Most, stepper.More, stepper.Less], Driver.TapAnyway);
        stepper.Number.Value = "";
        stepper.Number.Value = "7";
        stepper.Number.Value = "77";
        Assert.Equal([2, 12, 11, 7, 12], heard);
        Assert.Equal("12", stepper.Number.Value);

        // What is typed takes the place of what a button has set.
        Driver.Tap(stepper.Less);
        Do(InputEvent.Type("9"));
        // Added behind the 11 that the button left, the 9 would make 119 and end as 12.
        Assert.Equal(9, stepper.Value);

        // With the upper bound below the lower, the lower one holds.
        stepper.SetRange(1, 0);
        Assert.Equal(1, stepper.Value);
    }

    [Fact]
    public void AGridHasCellsOnlyForWhatIsSeenAndColumnsByItsWidth()
    {
        Show("""
            <Use template="Widgets/Lists/VirtualGrid" name="Grid" size="434 300" cellTemplate="#Cell">
              <GridProbe name="Cell" active="false"/>
            </Use>
            """);
        ScrollViewFiller grid = Find<ScrollViewFiller>("Grid");
        grid.ItemsParams = new object[1001];
        grid.RefreshItems();
        // Twelve cells in four columns are the three rows that the height can show, though there
        // are 1001 items.
        Assert.Equal((4, 12), (grid.Columns, grid.ActiveItems.Count));

        grid.SkipToIndex(1000);
        grid.RectTransform.Size = new Vector2(330, 300);
        Frames(60);
        // Narrowing from four columns to three makes 334 rows out of 251, so the end has moved and
        // has to be sought again.
        grid.SkipToIndex(1000);
        Frames(60);
        var last = (GridProbe)grid.ActiveItems[^1];
        Assert.Equal((3, 1000), (grid.Columns, last.Index));
        // Index 1000 is 333 * 3 + 1: the second column, at 330 / 3 = 110, in the row with index
        // 333. Rows are 109 apart and run downwards, hence the minus.
        Assert.Equal(new Vector2(110, -333 * 109), last.RectTransform.AnchoredPosition);
    }

    /// <summary>
    /// A colour alone makes a plain area. Naming a sprite, even an empty one, asks for a picture,
    /// and without that picture nothing is drawn despite the colour.
    /// </summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("color=\"lantern\"", true)]
    [InlineData("color=\"lantern\" sprite=\"\"", false)]
    public void AnImageWithoutASpriteIsDrawnOnlyAsAPlainArea(string attributes, bool isDrawn)
    {
        Show($"""<Image name="Picture" {attributes}/>""");
        Assert.Equal(isDrawn, !Find<Image>("Picture").GetMesh().Indices.IsEmpty);
    }

    [Fact]
    public void ADropdownOfKeysFollowsTheLanguage()
    {
        Show("""<Use template="Widgets/Inputs/Dropdown" options="Common_Yes, Common_No" optionsAreKeys="true" value="1"/>""");
        Localization.Instance.SetLanguage(SystemLanguage.ChineseSimplified);
        Assert.Equal(Localization.GetText("Common_No"), Find<Text>("Caption").Value);
    }

    [Fact]
    public void WhatIsMissingKeepsItsFallbackAndIsReportedOnce()
    {
        UILink link = Show("");
        Missing.Forget();
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal("", Localization.GetText("No_Such"));
            // The text wants two values and gets one, so it comes back unfilled instead of
            // failing.
            Assert.Equal("{0}: {1}", Localization.GetText("UseGoods_5", 1));
            Assert.Null(UIAtlasManager.Instance.LoadSprite("nowhere"));
            Assert.Null(UIAtlasManager.Instance.LoadSprite(""));
            Assert.Null(link.Get("Nobody"));
            Assert.Null(link.Find("Optional"));
        }

        // Six lookups run twice, yet four lines are logged: a repeated miss stays silent, and two
        // of the six are not reported at all.
        Assert.Equal(4, Logged.Entries.Count(entry => entry.Text.StartsWith("Missing", StringComparison.Ordinal)));
    }

    [Fact]
    public void AFigureTurnsByDragAndLeavesNoStageBehind()
    {
        Show("""<ModelView name="Figure" size="300" model="role/prefabs/p001:p001_q2"/>""");
        ModelView view = Find<ModelView>("Figure");
        SceneObject figure = view.Shown!;
        Vector2 middle = MiddleOf(view);
        // The pointer is not released, so the view is switched off below in the middle of a drag.
        Do(InputEvent.Press(middle), InputEvent.Move(middle + new Vector2(50, 0)), InputEvent.Move(middle + new Vector2(100, 0)));
        Assert.True(view.Yaw < view.StartYaw - 20);

        view.SceneObject.SetActive(false);
        Assert.False(figure.ActiveSelf);
        Assert.Equal(Layers.Default, figure.Layer);
        Assert.DoesNotContain(Camera.All, camera => camera.TargetTexture != null);

        view.SceneObject.SetActive(true);
        // The figure was put back on the default layer and hidden, not destroyed, so the view can
        // show the same object again.
        Assert.Same(figure, view.Shown);
    }

    [Fact]
    public void AnInvisibleFigureIsNotDrawn()
    {
        Show("""<ModelView name="Figure" size="300" model="role/prefabs/p001:p001_q2"/>""");
        ModelView view = Find<ModelView>("Figure");
        view.Alpha = 0;
        Frames(1);
        Assert.DoesNotContain(Camera.All, camera => camera.TargetTexture != null);

        view.Alpha = 1;
        Frames(1);
        Assert.Contains(Camera.All, camera => camera.TargetTexture != null);
    }

    /// <summary>
    /// The first pair is where the row stands just after the start, the second where it ends. Left
    /// comes in from -100 to 0, while TOLeft leaves from 0 to -100.
    /// </summary>
    [Theory]
    [InlineData(MoveType.Left, -100, 0, 0, 0)]
    [InlineData(MoveType.Up, 0, 100, 0, 0)]
    [InlineData(MoveType.TOLeft, 0, 0, -100, 0)]
    [InlineData(MoveType.ToDown, 0, 0, 0, -100)]
    [InlineData(MoveType.None, 0, 0, 0, 0)]
    public void AMoveComesFromASideOrLeavesToOne(MoveType type, float firstX, float firstY, float lastX, float lastY)
    {
        Transform row = Show("""<Rect name="Row"/>""").Get("Row")!.Transform;
        UITweenMove.Play(row.SceneObject, 100, 0.2f, 0.1f, LoopKind.Restart, type);
        Frames(2);
        Assert.Equal(new Vector3(firstX, firstY, 0), row.LocalPosition);
        Frames(30);
        Assert.Equal(new Vector3(lastX, lastY, 0), row.LocalPosition);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFadeReplacesTheLastAndADisabledOneEndsVisibleOrPauses(bool isPush)
    {
        SceneObject row = Show("""<CanvasGroup name="Row"/>""").Get("Row")!;
        List<int> done = [];
        UITweenAlphaCanvasGroup.Play(row, 1, 0, 0.1f, action: () => done.Add(1));
        var fade = UITweenAlphaCanvasGroup.Play(row, 0, 0.8f, 0.5f, isPush: isPush, action: () => done.Add(2));
        Frames(10);
        row.SetActive(false);
        Frames(40);
        // A pushed fade stops where it was when its row was disabled, below 0.8. The other jumps
        // to a visible end.
        Assert.Equal(isPush, Find<CanvasGroup>("Row").Alpha < 0.8f);

        fade.ReStart();
        Frames(40);
        // The paused fade can still finish and then calls its action; the ended one does not. The
        // 1 is absent in both cases, because the second Play replaced the first fade before its
        // end.
        Assert.Equal(isPush ? [2] : [], done);
    }

    [Fact]
    public void AnImageSwitchKeepsItsSpriteBeyondTheListAndHidesAllObjects()
    {
        Show("""
            <Image name="Sign" sprite="dot"><With.UIImageSwitch sprites="row, well" imageObjs="#A, #B"/>
              <Rect name="A"/><Rect name="B"/>
            </Image>
            """);
        (string, bool, bool) After(int index)
        {
            Find<UIImageSwitch>("Sign").SetImage(index);
            return (Find<Image>("Sign").Sprite!.Name, IsShown("A"), IsShown("B"));
        }

        // The calls run from left to right, so index 2, which lies beyond both lists, still has
        // the sprite that index 1 set, while both objects are hidden.
        Assert.Equal([("dot", true, false), ("well", false, true), ("well", false, false)], [After(0), After(1), After(2)]);
    }

    [Theory]
    [InlineData("Create_Room_Tips_Content", 4)]
    [InlineData("HallStore_DesTitle", 1)]
    [InlineData("HallStore_Nothing", 0)]
    public void ATipsButtonShowsATextOrAllThatBeginWithItsKey(string content, int rows)
    {
        Show($"""<Button name="Help"><With.UITipsButton title="Prompt" content="{content}" showDialog="true"/></Button>""");
        Click(Find<Button>("Help"));
        Assert.Equal(rows > 0, UIPopupRules.HasInstance);
        if (rows == 0)
        {
            return;
        }

        Assert.Equal(rows, UIPopupRules.Instance.SceneObject.GetComponentsInChildren<UIPopupItem>().Count);
        // Showing again while the window is open replaces its rows, and the empty line gets none.
        UIPopupRules.Show("", ["a", "", "c"]);
        Assert.Equal(["a", "c"],
            UIPopupRules.Instance.SceneObject.GetComponentsInChildren<UIPopupItem>().Select(row => row.uiPopupText.Value));
        Escape();
        Assert.False(UIPopupRules.HasInstance);
    }

    [Theory]
    [InlineData("Press", true, true, false)]
    [InlineData("LongPress", false, true, false)]
    [InlineData("Click", false, false, true)]
    [InlineData("None", false, false, false)]
    public void ATextTipOpensOnItsTrigger(string trigger, bool atOnce, bool whileHeld, bool afterwards)
    {
        Show($"""<Image name="Sign" size="60" sprite="row"><With.UITextTipTrigger showText="Prompt" trigger="{trigger}"/></Image>""");
        bool IsOpenAfter(double seconds)
        {
            Driver.Pass(seconds);
            return UIBubbleTips.HasInstance && UIBubbleTips.Instance.CheckAcitve(BubbleTipType.Text);
        }

        Driver.Press("Sign");
        // The waits add up: the second look comes 1.05 s after the press. That is late enough for
        // LongPress, while Click needs the release.
        Assert.Equal((atOnce, whileHeld), (IsOpenAfter(0.05), IsOpenAfter(1)));
        Driver.Release();
        Assert.Equal(afterwards, IsOpenAfter(0.1));
    }

    [Fact]
    public void ATapEndsOnlyThePauseInWhichItComes()
    {
        var pause = new SkippablePause();
        IWaitable first = pause.Seconds(60);
        pause.Skip();
        Assert.False(first.KeepWaiting);
        // The skip is not remembered: a pause begun after it waits its full time.
        Assert.True(pause.Seconds(60).KeepWaiting);
    }

    [Fact]
    public void ATextTakesTheSizeOfItsLanguage()
    {
        Show("""
            <Text name="Words" fontSize="20">
              <With.UITextLocSize><languageNodes><item language="Chinese" fontSize="26"/></languageNodes></With.UITextLocSize>
            </Text>
            """);
        // The list has an entry for Chinese alone, so until the switch the text keeps its own
        // size.
        Assert.Equal(20, Find<Text>("Words").FontSize);
        Localization.Instance.SetLanguage(SystemLanguage.ChineseSimplified);
        Assert.Equal(26, Find<Text>("Words").FontSize);
    }
}

public sealed class GridProbe : UIComponent, IScrollViewFillItem
{
    public int Index { get; private set; }

    /// <summary>
    /// The grid test fills its items with nulls, so the index is what tells the cells apart.
    /// </summary>
    public void SetFillParam(object? p, int idx) => Index = idx;
}
