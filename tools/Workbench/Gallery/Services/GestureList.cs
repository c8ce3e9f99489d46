/*
 * Keeps a short log of gestures and writes it to the Text on its own object. Watch registers
 * callbacks for an object under a name and a priority; each callback ends in Add, which updates
 * the lines and rewrites the whole text.
 */
namespace Vexmoor.Workbench;

/// <summary>Lists on its text, newest first, what the input manager tells of the watched objects.</summary>
internal sealed class GestureList : Component
{
    private const int Shown = 11;

    private readonly List<(string What, int Times)> _lines = [];

    public void Watch(SceneObject target, string name, InputListenerManager.PriorityType priority) =>
        InputListenerManager.RegisterInputEvent(
            target,
            new InputCallback
            {
                PressCallBack = () => Add($"{name}: press"),
                ClickCallBack = () => Add($"{name}: <color=wisp>tap</color>"),
                DoubleClickCallBack = () => Add($"{name}: <color=wisp>double tap</color>"),
                LongPressCallBack = () => Add($"{name}: <color=lantern>long press</color>"),
                DragCallBack = () => Add($"{name}: <color=sky>drag</color>"),
            },
            priority);

    private void Add(string what)
    {
        // A repeat of the newest line raises its count, so a long drag does not push out the rest:
        // three in a row show as "× 3". The same gesture after another one starts a new line.
        if (_lines is [var last, ..] && last.What == what)
        {
            _lines[0] = (what, last.Times + 1);
        }
        else
        {
            _lines.Insert(0, (what, 1));
        }

        // One call adds at most one line, so removing one is enough to keep the limit.
        if (_lines.Count > Shown)
        {
            _lines.RemoveAt(Shown);
        }

        GetComponent<Text>()!.Value = string.Join('\n', _lines.Select(line => line.Times == 1 ? line.What : $"{line.What} × {line.Times}"));
    }
}
