/*
 * Checks which sound a press makes, and that it is heard once. Heard listens to UISounds while an
 * action and two more frames run, then joins the names it caught, so a sound played twice would
 * read as two words and fail the comparison.
 */
namespace Vexmoor.Client.Tests;

public sealed class PressSoundTests : WindowTest
{
    [Theory]
    [InlineData("""<Use template="Widgets/Button" name="It" size="200 52"/>""", "commonbtn")]
    [InlineData("""<Use template="Widgets/Button" name="It" size="200 52" interactable="false"/>""", "invalid")]
    [InlineData("""<Use template="Widgets/Tabs/SideTab" name="It" size="200 60"/>""", "click")]
    [InlineData("""<Use template="Widgets/Inputs/Toggle" name="It"/>""", "click")]
    [InlineData("""<Use template="Widgets/Inputs/Slider" name="It" width="200"/>""", "click")]
    [InlineData("""<Use template="Widgets/Inputs/Dropdown" name="It" width="200" options="A, B"/>""", "click")]
    [InlineData("""<Button name="It"><With.Image color="ink"/></Button>""", "")]
    public void AClickSoundsOnce(string control, string sound)
    {
        Show(control);
        Vector2 middle = MiddleOf(Find<Transform>("It"));
        // The pointer is moved there first, as a real one would be, before it is pressed and
        // released in the middle of the control.
        Assert.Equal(sound, Heard(() => Do(InputEvent.Move(middle), InputEvent.Press(middle), InputEvent.Release(middle))));
    }

    [Fact]
    public void AButtonWithASoundOfItsOwnDoesNotClick()
    {
        Show("""<Use template="Widgets/Button" name="It" size="200 52"/>""").AddClickEvent("It", () => UISounds.Play("Sound/UI:buy"));
        // The sound played by the handler replaces the button's usual one; both together would
        // give two names.
        Assert.Equal("buy", Heard(() => Click(Find<Button>("It"))));
    }

    [Theory]
    [InlineData(Key.Enter, "commonbtn")]
    [InlineData(Key.Escape, "click")]
    public void AKeyThatClosesAWindowSounds(Key key, string sound)
    {
        UIPopupDialog.Open1("", "Hello");
        // The dialog gets 0.3 s to open before the key is sent.
        FrameLoop.Advance(0.3);
        Assert.Equal(sound, Heard(() => Do(InputEvent.KeyDown(key), InputEvent.KeyUp(key))));
        Assert.False(UIPopupDialog.HasInstance);
    }

    private static string Heard(Action action)
    {
        List<string> sounds = [];
        // Keeps what follows the colon, so "Sound/UI:buy" becomes "buy"; a key without a colon
        // would throw here.
        void Hear(string key) => sounds.Add(key.Split(':')[1]);

        UISounds.Played += Hear;
        try
        {
            action();
            Frames(2);
        }
        finally
        {
            // The event is static, so the listener must go even if the action throws, or it would
            // stay attached during later tests.
            UISounds.Played -= Hear;
        }

        return string.Join(' ', sounds);
    }
}
