/*
 * Gives screen tests their common tools. Show builds a page from markup inside a UILink with a
 * canvas, and Find and IsShown look names up in the page shown last. Do runs frames after each
 * input event, so that a press and its release are not met together.
 */
namespace Vexmoor.Client.Tests;

/// <summary>A test of screens that are used as a player would use them, frame by frame: no time passes after an action.</summary>
public abstract class WindowTest : ClientTest
{
    /// <summary>
    /// Set by Show, which must therefore be called before Find and IsShown.
    /// </summary>
    private UILink _page = null!;

    protected WindowTest()
    {
        Driver.SettleSeconds = 0;
        Driver.ReachSeconds = 0;
    }

    protected static void Do(params InputEvent[] inputs)
    {
        foreach (InputEvent input in inputs)
        {
            Input.Post(input);
            Frames();
        }
    }

    protected static Vector2 MiddleOf(Component target) => target.RectTransform.LocalToScreen(target.RectTransform.Rect.Center);

    protected void Click(Component target) => Driver.Tap(target);

    protected static void Escape() => Do(InputEvent.KeyDown(Key.Escape), InputEvent.KeyUp(Key.Escape));

    protected static SceneObject Make(string markup) => new Template(MarkupXml.Parse(markup)).Instantiate();

    protected UILink Show(string children)
    {
        _page = Make($"<UILink><With.Canvas/>{children}</UILink>").GetComponent<UILink>()!;
        // Lets the new page start up and be laid out before a test measures or taps it.
        Frames(2);
        return _page;
    }

    protected T Find<T>(string name)
        where T : class => _page.Get<T>(name)!;

    protected bool IsShown(string name) => _page.Get(name)!.ActiveSelf;
}
