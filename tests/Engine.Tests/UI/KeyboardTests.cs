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
        ShowForm();
        Click(250, 125);
        Do(InputEvent.Type("half"));
        SceneObject front = new Template(MarkupXml.Parse($"""<Canvas sortingOrder="5">{children}</Canvas>""")).Instantiate();
        Listen(front);
        FrameLoop.Advance(8 / 60.0);
        long before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.Advance(8 / 60.0);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        Do(InputEvent.Type("?"));
        Hit(Key.Enter);
        Assert.Equal((owner, answer), (Keyboard.Owner?.Name ?? "", string.Join(' ', _raised)));

        front.DestroyNow();
        Click(900, 500);
        Do(InputEvent.Type(" a line"));
        Assert.Equal(("", owner == "B" ? "half? a line" : "half a line"), (Find<InputField>("A").Value, Find<InputField>("B").Value));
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

        static void Hold(Key key) => Do([InputEvent.KeyDown(key), InputEvent.KeyDown(key), InputEvent.KeyDown(key), InputEvent.KeyUp(key)]);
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

    private void Listen(SceneObject window)
    {
        foreach (Button button in window.GetComponentsInChildren<Button>())
        {
            button.OnClick.Add(() => _raised.Add(button.Name));
        }
    }
}
