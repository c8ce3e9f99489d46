/*
 * Drives buttons, switches, inputs, swipes and drags through simulated pointer events and compares
 * what their callbacks wrote to _calls. Show builds a page from markup, Find fetches its
 * components, and Do feeds the events in. Because effects such as shrinking and the delayed click
 * need time, the tests advance the frame loop between events.
 */
namespace Vexmoor.Client.Tests;

public sealed class ButtonTests : WindowTest
{
    private readonly List<string> _calls = [];

    [Fact]
    public void AButtonThatIsNotInteractableShrinksAndClicksAfterItsRelease()
    {
        Show("""<Button name="Card" size="100" scale="2" interactable="false"/>""").AddClickEvent("Card", () => _calls.Add("click"));
        Transform card = Find<Transform>("Card");
        Do(InputEvent.Move(MiddleOf(card)), InputEvent.Press(MiddleOf(card)));
        FrameLoop.Advance(0.2);
        // Pressing takes the card to nine tenths of its own scale, here from 2 to 1.8.
        Assert.Equal(1.8f, card.LocalScale.X, 0.001f);

        Do(InputEvent.Release(MiddleOf(card)), InputEvent.Move(Vector2.One));
        // The release alone does not click; the callback comes while the next 0.2 seconds pass,
        // even though the pointer has left by then.
        Assert.Empty(_calls);
        FrameLoop.Advance(0.2);
        // This second press is released away from the card, so it must add no click to the one
        // already counted.
        Do(InputEvent.Press(MiddleOf(card)), InputEvent.Move(Vector2.One), InputEvent.Release(Vector2.One));
        FrameLoop.Advance(0.2);

        Assert.Equal(["click"], _calls);
        Assert.Equal(2, card.LocalScale.X);
    }

    [Fact]
    public void ACardSpringsBackWhenItsListIsDragged()
    {
        // The card is taller than its list, so there is something to scroll, and a move of 30
        // while pressed becomes a drag.
        Show("""<Use template="Widgets/Lists/List" size="300"><Image name="Card" height="400"><With.ButtonClickScale/></Image></Use>""");
        Vector2 start = MiddleOf(Find<Image>("Card"));
        Do(InputEvent.Press(start), InputEvent.Move(start + new Vector2(0, 30)));
        FrameLoop.Advance(0.3);
        Assert.Equal(Vector3.One, Find<Transform>("Card").LocalScale);
    }

    [Fact]
    public void ASwitchStepsThroughItsStates()
    {
        Show("""<SwitchButton name="S" btns="#A, #B, #C"><Button name="A"/><Button name="B"/><Button name="C"/></SwitchButton>""");
        Find<SwitchButton>("S").StateChangeCallback += state => _calls.Add($"{state}{IsShown("A")}");
        for (int i = 0; i < 3; i++)
        {
            Click(Find<SwitchButton>("S"));
        }

        // A is shown only in state 0, which the third click reaches by wrapping round from 2.
        Assert.Equal(["1False", "2False", "0True"], _calls);
    }

    [Fact]
    public void TheClearButtonShowsWithTextAndEndsTheEdit()
    {
        Show("""
            <Use template="Widgets/Inputs/Field" name="F" width="300" value="x">
              <InputClearBtn size="30"><Button name="Clear"/></InputClearBtn>
            </Use>
            """);
        Find<InputField>("F").OnEndEdit.Add(_calls.Add);
        Click(Find<Button>("Clear"));
        Assert.Equal([""], _calls);
        Assert.False(IsShown("Clear"));
    }

    /// <summary>
    /// Only the last slash turns into a colon, and not if the name already has a colon or the slash
    /// is its first character.
    /// </summary>
    [Theory]
    [InlineData("Sound/UI/click", "Sound/UI:click")]
    [InlineData("Sound:UI/click", "Sound:UI/click")]
    [InlineData("/click", "/click")]
    public void ASoundPathBecomesAKey(string name, string key) => Assert.Equal(key, AudioManager.ToKey(name));

    /// <summary>
    /// Y grows upwards. In the third case the finger goes 40 left and then ends 30 to the right, so
    /// the sideways part is void and only "Bottom" remains. In the last, 19 on each axis is too
    /// short to count.
    /// </summary>
    [Theory]
    [InlineData(-30, -60, 3, "Left")]
    [InlineData(25, 50, 50, "RightTop")]
    [InlineData(-40, 30, -30, "Bottom")]
    [InlineData(-40, 30, 0, "")]
    [InlineData(12, 19, -19, "")]
    public void ASwipeGoesOneWay(float firstX, float lastX, float lastY, string direction)
    {
        Show("""<Image name="Pad"><With.UISlideEventHandler/></Image>""");
        Find<UISlideEventHandler>("Pad").EventHandler.Add(way => _calls.Add($"{way}"));
        Vector2 start = new(600, 300), end = start + new Vector2(lastX, lastY);
        Do(InputEvent.Press(start), InputEvent.Move(start + new Vector2(firstX, 0)), InputEvent.Move(end), InputEvent.Release(end));
        Assert.Equal(direction, string.Concat(_calls));
    }

    [Fact]
    public void OneDragAtATimeAndNoneIsHeldByAHiddenList()
    {
        SingleDragHandler Listen(string name)
        {
            SingleDragHandler list = new SceneObject(name).AddComponent<SingleDragHandler>();
            list.eventBeginDragData += _ => _calls.Add($"{name}<");
            list.eventDragData += _ => _calls.Add(name);
            list.eventEndDragData += _ => _calls.Add($"{name}>");
            return list;
        }

        SingleDragHandler a = Listen("a");
        SingleDragHandler b = Listen("b");
        var pointer = new PointerEvent();
        // While a holds the drag, b's begin and move are swallowed, but its end event is still
        // raised, hence "b>".
        Array.ForEach<Action<PointerEvent>>([a.OnBeginDrag, b.OnBeginDrag, b.OnDrag, a.OnDrag, b.OnEndDrag], step => step(pointer));
        a.SceneObject.SetActive(false);
        a.SceneObject.SetActive(true);
        b.OnBeginDrag(pointer);

        // Hiding a raises no "a>", and b can begin a drag afterwards.
        Assert.Equal("a< a b> b<", string.Join(' ', _calls));
    }
}
