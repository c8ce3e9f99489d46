/*
 * Plays gestures as posted input events and compares the callbacks they cause. Play turns each
 * letter into one event and one frame; listeners made by Listen append their name and callback to
 * _heard, so its order is the order of hearing. The constructor sets up a camera and a cell that
 * any press in the middle reaches, and tests add screen elements in front of it or destroy the
 * cell.
 */
namespace Vexmoor.Client.Tests;

public sealed class InputTests : ClientTest
{
    /// <summary>
    /// The screen point at which the camera set up below sees the cell.
    /// </summary>
    private static readonly Vector2 Middle = new(667, 375);

    private readonly List<string> _heard = [];
    private readonly SceneObject _cell = new("Cell");

    public InputTests()
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        (camera.IsMain, camera.Transform.Position) = (true, new Vector3(0, 0, -2));
        _cell.AddComponent<BoxCollider>();
        // Registered for the collider type and not for the cell, so any other object with a
        // BoxCollider is also heard as "cell".
        InputListenerManager.RegisterInputEvent(typeof(BoxCollider), Listen("cell"), InputListenerManager.PriorityType.SceneTrigger);
    }

    // Down, up, and a step of 6 pixels to the right or the left each take a frame; "w" waits half a second.
    [Theory]
    [InlineData("du", "press click end:Click")]
    [InlineData("dwu", "press long end:LongPress")]
    [InlineData("dru", "press click end:Click")]
    [InlineData("drlwu", "press drag drag end:Drag")]
    [InlineData("dwrru", "press long end:LongPress drag end:Drag")]
    [InlineData("dudu", "press click end:Click press double end:Double")]
    [InlineData("duwdu", "press click end:Click press click end:Click")]
    public void AGestureIsToldApart(string gesture, string expected)
    {
        Play(gesture);
        // A single step of 6 pixels is still a click. "drlwu" ends where it began and is a drag
        // nevertheless, so the distance between press and release alone does not decide.
        Assert.Equal(expected, string.Join(' ', _heard).Replace("cell ", ""));
    }

    // "R" is a step off the element; "C" loses the window, and "U" lets go off the element within one frame.
    [Theory]
    [InlineData("button", "drrwu", "press click end:Click")]
    [InlineData("button", "drrRu", "press end:Drag")]
    [InlineData("button", "dU", "press end:Drag")]
    [InlineData("button", "dC", "press end:None")]
    [InlineData("button in a list", "drru", "press end:Drag")]
    [InlineData("card", "drru", "press click end:Click")]
    [InlineData("card", "drrwu", "press drag end:Drag")]
    [InlineData("card", "dRLu", "press drag drag end:Drag")]
    [InlineData("card", "dU", "press drag end:Drag")]
    public void APressThatThePlayerEndsOnItsElementIsAClickUnlessItDragsSomething(string kind, string gesture, string expected)
    {
        var screen = SceneObject.CreateRect("Screen");
        screen.AddComponent<Canvas>();
        if (kind == "button in a list")
        {
            // The list needs moves for scrolling: the same 12 pixels that leave a lone button
            // clicked end as a drag here.
            screen.AddComponent<ScrollView>();
        }

        var element = SceneObject.CreateRect("Element", screen.Transform);
        element.AddComponent<Image>().RaycastTarget = true;
        // Half of 100 is 50, so a step of 60 from the middle leaves the element, while two steps
        // of 6 stay on it.
        element.RectTransform.Size = new Vector2(100);

        InputCallback listener = Listen("it");
        // Without these callbacks a held press is not taken for a long press, so "drrwu" on a
        // button can still end as a click.
        listener.LongPressCallBack = listener.DoubleClickCallBack = null;
        listener.DragCallBack = kind == "card" ? listener.DragCallBack : null;
        InputListenerManager.RegisterInputEvent(element, listener);
        Frames();
        Play(gesture);
        Assert.Equal(expected, string.Join(' ', _heard).Replace("it ", ""));
    }

    [Fact]
    public void QuickClicksOnTwoObjectsAreNoDoubleClick()
    {
        Play("du");
        _cell.SetActive(false);
        // The new object is heard under the same name, so a second "cell click" instead of "cell
        // double" shows that the clicked objects are compared.
        new SceneObject("Other").AddComponent<BoxCollider>();
        Play("du");

        Assert.Equal(2, _heard.Count(heard => heard == "cell click"));
    }

    [Fact]
    public void AScreenElementTakesThePressFromTheBoardOnlyIfItIsRegisteredOrBlocks()
    {
        var panel = SceneObject.CreateRect("Panel");
        panel.AddComponent<Canvas>();
        panel.AddComponent<Image>().RaycastTarget = true;
        // The panel can be hit but has no listener and no block, so the press goes through to the
        // cell.
        Assert.Equal("cell press", FirstHeard());
        Assert.Same(_cell, InputListenerManager.Instance.GetSelectObject(typeof(BoxCollider), typeof(Image)));
        panel.AddComponent<UIInputBlock>();
        // The block alone takes the press away from the cell, although nobody hears it.
        Assert.Null(FirstHeard());
        InputListenerManager.RegisterInputEvent(panel, Listen("panel"), InputListenerManager.PriorityType.UITigger);
        Assert.Equal("panel press", FirstHeard());
    }

    [Fact]
    public void AClickWithinOneFrameThatClosesAPanelIsNotHeardBehindIt()
    {
        var panel = SceneObject.CreateRect("Panel");
        panel.AddComponent<Canvas>();
        panel.AddComponent<Image>().RaycastTarget = true;
        panel.AddComponent<UIInputBlock>();
        // The click closes the panel, which leaves the cell uncovered for the rest of the same
        // press.
        panel.AddComponent<Button>().OnClick.Add(() => panel.SetActive(false));
        Frames();

        // Both events are posted before a frame runs, so press and release are handled together;
        // the frames after that would show a late press on the cell.
        Input.Post(InputEvent.Press(Middle));
        Input.Post(InputEvent.Release(Middle));
        Frames(3);
        Assert.Equal((false, 0), (panel.ActiveSelf, _heard.Count));
    }

    [Fact]
    public void AFailingListenerAndADestroyedObjectDoNotKeepTheOthersFromHearing()
    {
        var failing = new InputCallback { PressCallBack = () => throw new InvalidOperationException() };
        InputListenerManager.RegisterInputEvent(_cell, failing, InputListenerManager.PriorityType.SceneObj);
        InputListenerManager.RegisterTouchUpEvent(HearUp);
        // Registering the same method twice must still give one "up".
        InputListenerManager.RegisterTouchUpEvent(HearUp);
        Play("d");
        _cell.DestroyNow();
        Play("u");
        // The listener for the type hears the press although the one for the object throws. The
        // destroyed cell gets no click and no end, but the touch-up still arrives.
        Assert.Equal(["cell press", "up"], _heard);
        Assert.Single(Errors);
    }

    [Fact]
    public void ClosingTheInputEndsThePressWithoutATouchUp()
    {
        InputListenerManager.RegisterTouchUpEvent(HearUp);
        Play("d");
        InputListenerManager.Instance.IsOpenAllInput = false;
        Play("wudu");
        // The held press ends as a click, without a long press and without "up", and the second
        // press is not heard at all.
        Assert.Equal(["cell press", "cell click", "cell end:Click"], _heard);
    }

    /// <summary>
    /// Characters have a weight by coding type, and the text is cut before the one that exceeds the
    /// limit. For Unicode with limit 3, é weighs 1 and € 2, so the last é no longer fits. The emoji
    /// is dropped whole and not split into halves, and an unknown type keeps nothing.
    /// </summary>
    [Theory]
    [InlineData(CodingType.UTF8, 8, "abc一二三", "abc一二")]
    [InlineData(CodingType.UTF8, 3, "a😀", "a")]
    [InlineData(CodingType.ASCII, 3, "a?b", "a?")]
    [InlineData(CodingType.Unicode, 3, "é€é", "é€")]
    [InlineData((CodingType)9, 3, "a", "")]
    public void AFieldIsCutToItsWeight(CodingType type, int limit, string typed, string kept)
    {
        InputField field = SceneObject.CreateRect("Field").AddComponent<InputField>();
        InputFieldFliter filter = field.SceneObject.AddComponent<InputFieldFliter>();
        (filter.codingType, filter.BYTE_LIMIT) = (type, limit);
        filter.onChangeValueCallBack += _heard.Add;
        field.Value = typed;
        // The callback is called once, with the cut text; the text as typed is never reported.
        Assert.Equal((kept, kept), (field.Value, Assert.Single(_heard)));
    }

    private static void Play(string gesture)
    {
        Vector2 at = Middle;
        foreach (char step in gesture)
        {
            // The position adds up over the gesture. "U" moves and releases in a single event, so
            // no frame sees the pointer off the element before the release.
            at.X += step switch { 'r' => 6, 'l' => -6, 'R' or 'U' => 60, 'L' => -60, _ => 0 };
            Input.Post(step switch
            {
                'd' => InputEvent.Press(at),
                'u' or 'U' => InputEvent.Release(at),
                'C' => InputEvent.ReleaseAll,
                _ => InputEvent.Move(at),
            });
            // A waiting step posts a move to the same place and lasts 0.5 seconds; the others last
            // 0.02.
            Frames(1, step == 'w' ? 0.5 : 0.02);
        }
    }

    private string? FirstHeard()
    {
        _heard.Clear();
        // Waits first, so that this press cannot join the previous one into a double click; null
        // means that nobody heard it.
        Play("wdu");
        return _heard.FirstOrDefault();
    }

    private void HearUp() => _heard.Add("up");

    private InputCallback Listen(string name) => new()
    {
        PressCallBack = () => _heard.Add($"{name} press"),
        ClickCallBack = () => _heard.Add($"{name} click"),
        LongPressCallBack = () => _heard.Add($"{name} long"),
        DragCallBack = () => _heard.Add($"{name} drag"),
        DoubleClickCallBack = () => _heard.Add($"{name} double"),
        CancelCallBack = state => _heard.Add($"{name} end:{state}"),
    };
}
