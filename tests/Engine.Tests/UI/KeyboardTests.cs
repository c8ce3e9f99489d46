/*
 * Checks who gets typed text and Enter when windows open in front of a form, and how Tab, held
 * keys and vanishing buttons act on that. Tests show a form or a few buttons, open windows over it
 * with ShowInFront, send input and then compare Keyboard.Owner, the field values and _raised.
 * Listen writes the name of each pressed button into _raised, and field B of the form adds
 * "submit", so the joined list tells what Enter did and how often.
 */
namespace Vexmoor.Engine.Tests;

public sealed class KeyboardTests : UITest
{
    private const string Sheet = """<Image name="Sheet" color="clear"/>""";
    private const string Yes = """<Button name="Yes" isDefault="true" rect="600 300 100 50"><With.Image/></Button>""";

    private readonly List<string> _raised = [];

    /// <summary>A window that comes in front of the field B, who then has the keyboard, and what Enter does.</summary>
    public static TheoryData<string, string, string> Fronts => new()
    {
        { "", "B", "submit" },
        { Sheet + Yes, "", "Yes" },
        { Sheet + Yes + """<Use template="Widgets/Inputs/Field" name="Code" rect="600 200 200 50"/>""", "Code", "Yes" },
        { Sheet, "B", "" },
        { """<Button name="Toast" rect="0 95 400 60"><With.Image/></Button>""", "B", "submit" },
    };

    [Theory]
    [MemberData(nameof(Fronts))]
    public void TheKeyboardIsForWhatLiesInFrontAndThenComesBack(string children, string owner, string answer)
    {
        // The toast covers B completely and the bare sheet lies in front as well, yet in both
        // cases B keeps the keyboard. They differ in Enter: behind the toast it still submits,
        // behind the sheet it does nothing.
        ShowForm();
        Click(250, 125);
        Do(InputEvent.Type("half"));
        SceneObject front = ShowInFront(children);
        // The first frames may allocate while the window settles. The same stretch of time again
        // must not allocate a single byte on this thread.
        FrameLoop.Advance(8 / 60.0);
        long before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.Advance(8 / 60.0);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        Do(InputEvent.Type("?"));
        Hit(Key.Enter);
        Assert.Equal((owner, answer), (Keyboard.Owner?.Name ?? "", string.Join(' ', _raised)));

        // With the window gone, typing must find its way back to B, the field used last, and not
        // to A, the first one. The "?" from above is in B only if B had kept the keyboard.
        front.DestroyNow();
        Click(900, 500);
        Do(InputEvent.Type(" a line"));
        Assert.Equal(("", owner == "B" ? "half? a line" : "half a line"), (Find<InputField>("A").Value, Find<InputField>("B").Value));
    }

    [Fact]
    public void WhoSendsByEnterTypesOnBehindTheLockButNotBehindAQuestion()
    {
        ShowForm();
        // The sheet that the first Enter opens lets B type on but stops the second Enter, so
        // "submit" is raised once. The question with its Yes button takes typing away as well,
        // even with another bare sheet on top of it, and the "?" is lost.
        Find<InputField>("B").OnSubmit.Add(_ => ShowInFront(Sheet));
        Click(250, 125);
        Do(InputEvent.Type("half"));
        Hit(Key.Enter);
        Do(InputEvent.Type(" a line"));
        Hit(Key.Enter);
        ShowInFront(Sheet + Yes);
        ShowInFront(Sheet);
        FrameLoop.Advance(2 / 60.0);
        Do(InputEvent.Type("?"));
        Assert.Equal(("half a line", "submit"), (Find<InputField>("B").Value, string.Join(' ', _raised)));
    }

    [Fact]
    public void AnOpenListClosesForAWindowInFront()
    {
        Show("""<Use template="Widgets/Inputs/Dropdown" name="A" left="0" top="0" width="200" options="a, b, c"/>""");
        Click(50, 20);
        ShowInFront(Sheet + Yes);
        FrameLoop.Advance(2 / 60.0);
        Assert.Null(Find<Dropdown>("A").OpenList);
        Hit(Key.Enter);
        Assert.Equal(["Yes"], _raised);
    }

    [Fact]
    public void AWindowThatEnterOpensBeginsWithItsFirstField()
    {
        Show(Yes);
        Listen(Root.SceneObject);
        Find<Button>("Yes").OnClick.Add(() => ShowInFront(Sheet + Yes + """
            <VerticalLayout rect="100 100 400 200" expand="Width">
              <Use template="Widgets/Inputs/Field" name="Phone"/>
              <Rect height="50"><Use template="Widgets/Inputs/Field" name="Code" left="0" right="200"/></Rect>
            </VerticalLayout>
            """));
        // The first Enter opens the window and the second follows directly. The new window has a
        // Yes button that is listened to as well, so a second press of either button would show up
        // as another "Yes".
        Input.Post(InputEvent.KeyDown(Key.Enter));
        Input.Post(InputEvent.KeyUp(Key.Enter));
        Hit(Key.Enter);
        Assert.Equal(("Phone", "Yes"), (Keyboard.Owner?.Name, string.Join(' ', _raised)));
    }

    [Fact]
    public void AHeldKeyAnswersOnceButGoesOnInAText()
    {
        ShowForm();
        Do(InputEvent.Type("lantern"));
        Hold(Key.Left);
        Hold(Key.Backspace);
        Assert.Equal("lern", Find<InputField>("A").Value);

        Hold(Key.Enter);
        Hit(Key.Tab);
        Hit(Key.Tab);
        Assert.Equal("Main", Keyboard.Owner?.Name);
        Hold(Key.Space);
        Assert.Equal(["Main", "Main"], _raised);

        // Three downs and one up make a held key. Three times Left puts the caret behind "lant",
        // and three times Backspace leaves "lern"; Enter and Space press the button only once
        // each.
        static void Hold(Key key) => Do([InputEvent.KeyDown(key), InputEvent.KeyDown(key), InputEvent.KeyDown(key), InputEvent.KeyUp(key)]);
    }

    [Fact]
    public void AfterAButtonThatGoesAwayEnterPressesNoneThatWasUsedBefore()
    {
        Show("""
            <Button name="Buy" rect="0 0 100 50"><With.Image/></Button>
            <Button name="Play" rect="200 0 100 50"><With.Image/></Button>
            <Button name="Claim" rect="400 0 100 50"><With.Image/></Button>
            """);
        Listen(Root.SceneObject);
        Find<Button>("Claim").OnClick.Add(() => Find<Button>("Claim").SceneObject.SetActive(false));
        Click(50, 25);
        Hit(Key.Tab);
        Hit(Key.Tab);
        Hit(Key.Enter);
        // Claim has just hidden itself, so this Enter must press nothing, neither Buy nor Claim
        // again. The Tab after it starts over at the first button.
        Hit(Key.Enter);
        Assert.Equal((null, "Buy Claim"), (Keyboard.Owner, string.Join(' ', _raised)));
        Hit(Key.Tab);
        Assert.Equal("Buy", Keyboard.Owner?.Name);
    }

    private void ShowForm()
    {
        Show("""
            <Use template="Widgets/Inputs/Field" name="A" rect="0 0 300 50"/>
            <Use template="Widgets/Inputs/Field" name="B" rect="0 100 300 50"/>
            <Button name="Main" isDefault="true" rect="0 200 100 50"><With.Image/></Button>
            """);
        Find<InputField>("B").OnSubmit.Add(_ => _raised.Add("submit"));
        Listen(Root.SceneObject);
    }

    private SceneObject ShowInFront(string children)
    {
        SceneObject front = new Template(MarkupXml.Parse($"""<Canvas sortingOrder="5">{children}</Canvas>""")).Instantiate();
        Listen(front);
        return front;
    }

    /// <summary>
    /// Reaches only the buttons that exist at the time of the call, so ShowInFront has to call it
    /// for each new window.
    /// </summary>
    private void Listen(SceneObject window)
    {
        foreach (Button button in window.GetComponentsInChildren<Button>())
        {
            button.OnClick.Add(() => _raised.Add(button.Name));
        }
    }
}
