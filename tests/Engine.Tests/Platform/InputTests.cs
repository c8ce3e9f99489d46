/*
 * Checks how posted input events are spread over frames and what the static Input then reports.
 * Frame posts a list of events and runs one step; a call without events lets those still waiting
 * come through. When events in one step would hide each other, such as a press and its release,
 * the later ones wait for following frames. The application runs without a display and is started
 * anew for each test, and Input is reset afterwards.
 */
namespace Vexmoor.Engine.Tests;

public sealed class InputTests : IDisposable
{
    private static readonly Vector2 Here = new(10, 20);
    private static readonly Vector2 There = new(300, 20);

    private readonly IDisposable _application = Application.Start(new ApplicationOptions(DisplayMode.None));

    public void Dispose()
    {
        Input.Reset();
        _application.Dispose();
    }

    [Fact]
    public void AClickWithinOneFrameIsReleasedInTheNext()
    {
        Frame(InputEvent.Press(Here), InputEvent.Release(Here));
        Assert.Equal((true, false, true), (Input.Primary.WentDown, Input.Primary.WentUp, Input.AnyHeld));
        // The first press at (10, 20) must not count as a movement from the origin.
        Assert.Equal(Vector2.Zero, Input.Primary.Delta);
        Frame();
        Assert.Equal((false, true, false), (Input.Primary.WentDown, Input.Primary.WentUp, Input.AnyHeld));
        Frame();
        Assert.Equal((false, false, Here), (Input.Primary.WentDown, Input.Primary.WentUp, Input.Primary.Position));
    }

    [Fact]
    public void ASlowFrameLosesNeitherThePlaceOfAPressNorASecondClick()
    {
        // The five events need four frames: down at the first place, then the move with the
        // release, then the second press, then its release. The move waits because applying it at
        // once would report the press at the wrong place.
        Frame(InputEvent.Press(Here), InputEvent.Move(There), InputEvent.Release(There), InputEvent.Press(There),
            InputEvent.Release(There));
        Assert.Equal((true, true, Here), (Input.Primary.WentDown, Input.Primary.IsHeld, Input.Primary.Position));
        Frame();
        Assert.Equal((false, true, There - Here), (Input.Primary.WentDown, Input.Primary.WentUp, Input.Primary.Delta));
        Frame();
        Assert.Equal((true, false), (Input.Primary.WentDown, Input.Primary.WentUp));
        Frame();
        Assert.Equal((false, true), (Input.Primary.WentDown, Input.Primary.WentUp));
    }

    [Fact]
    public void AFingerIsPrimaryUntilTheFrameAfterItLifts()
    {
        Frame(InputEvent.Press(Here, 7), InputEvent.Press(There, 8));
        // Three pointers for two fingers: the fingers stand after an entry that is there without
        // them, so finger 8 is at index 2.
        Assert.Equal((7, 3), (Input.Primary.Id, Input.Pointers.Length));
        Frame(InputEvent.Release(Here, 7));
        // The lifted finger stays primary for this frame so that its release can be seen; finger 8
        // takes over in the next.
        Assert.Equal((7, true), (Input.Primary.Id, Input.Primary.WentUp));
        Frame();
        Assert.Equal(8, Input.Primary.Id);
    }

    [Fact]
    public void ARepeatIsAStrokeButNoNewPress()
    {
        Frame(InputEvent.KeyDown(Key.Escape));
        Assert.True(Input.BackPressed && Input.WentDown(Key.Escape));
        // No key-up came in between, so this is a repeat: it counts as a stroke for text fields,
        // but not as a new press or a second step back.
        Frame(InputEvent.KeyDown(Key.Escape));
        Assert.Equal((false, false, 1), (Input.BackPressed, Input.WentDown(Key.Escape), Input.Strokes.Length));
    }

    [Fact]
    public void TypingKeepsItsOrderAndTheBackKey()
    {
        Frame(InputEvent.Compose("ni"), InputEvent.KeyDown(Key.Escape), InputEvent.KeyUp(Key.Escape));
        // While text is being composed, Escape belongs to the composition and gives neither a
        // stroke nor a step back. Once the text is typed, the composition is empty and the key
        // works again.
        Assert.Equal((0, false), (Input.Strokes.Length, Input.BackPressed));
        Frame(InputEvent.Type("你"), InputEvent.KeyDown(Key.Escape));
        Assert.Equal([new KeyStroke(Key.None, default, "你"), new KeyStroke(Key.Escape, default, "")], Input.Strokes.ToArray());
        Assert.Equal(("", true), (Input.Composition, Input.BackPressed));
    }

    [Fact]
    public void LosingTheFocusLetsGoOfEverything()
    {
        Frame(InputEvent.Press(Here), InputEvent.KeyDown(Key.A));
        // No release is posted; losing the focus alone must end the press, marked as cancelled so
        // that it does not pass for a click.
        Application.SetFocus(false);
        Frame();
        Assert.Equal((false, true), (Input.AnyHeld, Input.Primary.WasCancelled));
    }

    [Fact]
    public void AFingerThatTheSystemTakesAwayIsCancelledAlone()
    {
        Frame(InputEvent.Press(Here, 7), InputEvent.Press(There, 8));
        Frame(InputEvent.Cancel(7));
        // A cancelled finger also reports going up, so code that waits for the end of a touch
        // still gets it, and the other finger remains held.
        Assert.Equal((true, true, true), (Input.Primary.WentUp, Input.Primary.WasCancelled, Input.Pointers[2].IsHeld));
    }

    [Fact]
    public void InASlowFrameTextAndWheelReachWhatTheyWereMeantFor()
    {
        // The press waits a frame because text came before it and could otherwise land in whatever
        // the press selects. The wheel stays with the press, and the last move waits in turn, so
        // both are seen at the first place.
        Frame(InputEvent.Move(Here), InputEvent.Type("a"), InputEvent.Press(Here), InputEvent.Scroll(Vector2.UnitY),
            InputEvent.Move(There));
        Assert.Equal((1, false), (Input.Strokes.Length, Input.Primary.WentDown));
        Frame();
        Assert.Equal((true, Vector2.UnitY, Here), (Input.Primary.WentDown, Input.Scroll, Input.Primary.Position));
    }

    private static void Frame(params InputEvent[] events)
    {
        Array.ForEach(events, Input.Post);
        FrameLoop.Step(0.01);
    }
}
