/*
 * Checks which element a pointer hits and in which order events reach their handlers, also when a
 * handler throws or destroys its own window. One test asks UIRaycast directly; the others play
 * input through Do, Click or Hit and let listeners write into the shared list _events. That list
 * is then compared with the expected names, so a missing, extra or misplaced event shows. Some
 * tests depend on which events share a frame, and so choose between posting input and stepping.
 */
namespace Vexmoor.Engine.Tests;

public sealed class EventTests : UITest
{
    private readonly List<string> _events = [];

    /// <summary>
    /// What comes later in the tree lies on top unless a canvas order says otherwise. A clear
    /// colour is still hit. In the last two rows the tested point is 4 pixels in from the corner of
    /// the round sprite, where it is too transparent to be hit, and then at its centre, where it is
    /// hit.
    /// </summary>
    [Theory]
    [InlineData("""<Image name="A"/><Image name="B"/>""", "B")]
    [InlineData("""<Image name="A"/><Image name="B" color="clear"/>""", "B")]
    [InlineData("""<Image name="A"/><Image name="B" raycastTarget="false"/><Text value="over"/>""", "A")]
    [InlineData("""<Image name="A"/><CanvasGroup blocksRaycasts="false"><Image name="B"/></CanvasGroup>""", "A")]
    [InlineData("""<Image name="A"/><Image name="B" scale="0"/>""", "A")]
    [InlineData("""<Image name="A"/><Mask size="10"><Image name="B" size="2000"/></Mask>""", "A")]
    [InlineData("""<Canvas overrideSorting="true" sortingOrder="1"><Image name="A"/></Canvas><Image name="B"/>""", "A")]
    [InlineData("""<Image name="A"/><Canvas overrideSorting="true" sortingOrder="-1"><Image name="B"/></Canvas>""", "A")]
    [InlineData("""<Image name="A"/><Canvas receivesPointer="false"><Image name="B"/></Canvas>""", "A")]
    [InlineData("""<Image name="A"/><Button name="B" rect="110 90 20 20"/>""", "B")]
    [InlineData("""<Image name="A"/><Image name="B" rect="96 96 80 80" sprite="round" minimumHitAlpha="0.5"/>""", "A")]
    [InlineData("""<Image name="A"/><Image name="B" rect="60 60 80 80" sprite="round" minimumHitAlpha="0.5"/>""", "B")]
    public void TheTopmostTargetIsHit(string children, string hit)
    {
        Show(children);

        Assert.Equal(hit, UIRaycast.First(At(100, 100))?.Name);
    }

    /// <summary>
    /// The images have no handler, so their events rise to the trigger above. The first move, 5
    /// pixels, begins no drag; the second does, after the pointer has left A and entered B. A drag
    /// that ends on B gives a Drop there before the EndDrag on A, and no click.
    /// </summary>
    [Fact]
    public void EventsComeInOrderAndRiseToTheHandler()
    {
        Show("""
            <EventTrigger name="A" rect="0 0 100 100"><Image/></EventTrigger>
            <EventTrigger name="B" rect="200 0 100 100"><Image/></EventTrigger>
            """);
        Record("A");
        Record("B");

        Click(50, 50);
        Do(InputEvent.Press(At(50, 50)), InputEvent.Move(At(55, 50)), InputEvent.Move(At(250, 50)), InputEvent.Release(At(250, 50)));

        Assert.Equal(
            "A.PointerEnter A.PointerDown A.PointerUp A.PointerClick " +
            "A.PointerDown A.PointerExit B.PointerEnter A.BeginDrag A.Drag A.PointerUp B.Drop A.EndDrag",
            string.Join(' ', _events));
    }

    /// <summary>
    /// The gesture is long enough to pass through each listed event, and whichever destroys the
    /// window, the rest of it must run on without its target.
    /// </summary>
    [Theory]
    [InlineData(EventTriggerType.PointerEnter)]
    [InlineData(EventTriggerType.PointerDown)]
    [InlineData(EventTriggerType.Select)]
    [InlineData(EventTriggerType.BeginDrag)]
    [InlineData(EventTriggerType.Drag)]
    [InlineData(EventTriggerType.PointerUp)]
    [InlineData(EventTriggerType.PointerClick)]
    [InlineData(EventTriggerType.PointerExit)]
    public void AHandlerMayDestroyItsOwnWindow(EventTriggerType during)
    {
        Show("""
            <Button name="Behind"/>
            <Rect name="Window"><EventTrigger name="A" rect="0 0 100 100"><With.Button/><With.InputField readOnly="true"/><Image/></EventTrigger></Rect>
            """);
        SceneObject window = Find<Transform>("Window").SceneObject;
        Find<EventTrigger>("A")[during].Add(_ => window.DestroyNow());
        Find<InputField>("A").ReadOnly = false;
        Find<Button>("Behind").OnClick.Add(() => _events.Add("behind"));

        Do(InputEvent.Press(At(10, 10)), InputEvent.Move(At(60, 60)), InputEvent.Release(At(60, 60)), InputEvent.Move(At(500, 500)));
        Assert.False(window.IsAlive);
        // Behind becomes the topmost button once the window is gone, but it did not receive the
        // press and must not get the click. A fresh click then reaches it.
        Assert.Empty(_events);

        Click(10, 10);
        Assert.Equal(["behind"], _events);
    }

    [Fact]
    public void AFailingListenerIsLoggedAndTheNextRuns()
    {
        Button button = ShowButton();
        button.OnClick.Add(() => throw new InvalidOperationException());
        button.OnClick.Add(() => _events.Add("after"));

        Click(50, 50);

        Assert.Equal(["click", "after"], _events);
        // Counts the logged exception and takes it out of the log in one go.
        Assert.Equal(1, Logged.Entries.RemoveAll(entry => entry.Type == LogType.Exception));
    }

    /// <summary>
    /// Three ways to lose a press: releasing elsewhere, releasing everything at once, and switching
    /// the event system off in between.
    /// </summary>
    [Fact]
    public void APressThatLeavesOrIsCancelledDoesNotClick()
    {
        ShowButton();

        Do(InputEvent.Press(At(50, 50)), InputEvent.Release(At(500, 50)));
        Do(InputEvent.Press(At(50, 50)), InputEvent.ReleaseAll);
        Do(InputEvent.Press(At(50, 50)));
        EventSystem.Enabled = false;
        // The frame is needed for the event system to be off while the press is held. Without it,
        // the switch would be back on before anything had noticed.
        FrameLoop.Step(0.01);
        EventSystem.Enabled = true;
        Do(InputEvent.Release(At(50, 50)));

        Assert.Empty(_events);
    }

    [Fact]
    public void AFingerThatTapsWithinOneFrameClicksInTheNextAndThenLeaves()
    {
        Button button = ShowButton();

        // Post only queues the press, and Do adds the release, so both fall into one frame. The
        // press is handled in that frame, the click comes in the second, and in the third the
        // finger no longer hovers.
        Input.Post(InputEvent.Press(At(50, 50), pointer: 3));
        Do(InputEvent.Release(At(50, 50), pointer: 3));
        Assert.Empty(_events);
        FrameLoop.Step(0.01);
        Assert.Equal(["click"], _events);
        Assert.True(EventSystem.IsPointerOverUI(3));
        FrameLoop.Step(0.01);

        Assert.False(button.IsHovered || EventSystem.IsPointerOverUI(3));
    }

    [Fact]
    public void KeysReachOnlyWhatNoVeilCovers()
    {
        Show("""
            <Use template="Widgets/Button" name="Covered" kind="ticket" left="0" top="0"/>
            <Image/>
            <Use template="Widgets/Button" name="Stay" kind="ticket" left="300" top="100"/>
            <Use template="Widgets/Button" name="Leave" left="100" top="100"/>
            """);
        Root.SceneObject.GetComponentsInChildren<Button>().ForEach(button => button.OnClick.Add(() => _events.Add(button.Name)));

        // Enter presses Stay. Tab goes on to Leave, which Space presses, and two more Tabs pass
        // Stay and come round to Leave for the last Enter. Covered, which lies behind the full
        // image, is left out of the round.
        Array.ForEach([Key.Enter, Key.Tab, Key.Space, Key.Tab, Key.Tab, Key.Enter], key => Hit(key));

        Assert.Equal(["Stay", "Leave", "Leave"], _events);
    }

    /// <summary>
    /// The button comes with a listener that writes click, so listeners added by a test run after
    /// it.
    /// </summary>
    private Button ShowButton()
    {
        Show("""<Button name="A" rect="0 0 100 100"/>""");
        Find<Button>("A").OnClick.Add(() => _events.Add("click"));
        return Find<Button>("A");
    }

    /// <summary>
    /// Listens to all event types, so one that was not expected also shows up in the list. The loop
    /// variable is new in each round, which lets every listener keep its own type.
    /// </summary>
    private void Record(string name)
    {
        foreach (EventTriggerType type in Enum.GetValues<EventTriggerType>())
        {
            Find<EventTrigger>(name)[type].Add(_ => _events.Add($"{name}.{type}"));
        }
    }
}
