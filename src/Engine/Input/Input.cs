using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>
/// Pointers, keys and typed text as they stand in this frame. A key may go down and up in one frame; a pointer goes up in a later one,
/// unless its press is cancelled.
/// Tests and tools <see cref="Post"/> the same events that the window does.
/// </summary>
public static class Input
{
    private static readonly Queue<InputEvent> Posted = [];
    private static readonly List<Pointer> PointerList = [new Pointer(Pointer.MouseId)];
    private static readonly List<KeyStroke> StrokeList = [];
    private static ulong _held;
    private static ulong _wentDown;
    private static ulong _wentUp;
    private static bool _isTouched;

    static Input() => FrameLoop.Add(FramePhase.Input, BeginFrame);

    /// <summary>The mouse, then the fingers in the order in which they came down. A finger stays for the frame in which it lifts.</summary>
    public static ReadOnlySpan<Pointer> Pointers => CollectionsMarshal.AsSpan(PointerList);

    /// <summary>The first finger, or else the mouse.</summary>
    public static Pointer Primary => PointerList[PointerList.Count > 1 ? 1 : 0];

    /// <summary>The wheel's notches in this frame; y is positive away from the person.</summary>
    public static Vector2 Scroll { get; private set; }

    /// <summary>Where the mouse was at the last of those notches. It may have moved on since.</summary>
    internal static Vector2 ScrollPosition { get; private set; }

    /// <summary>This frame's key presses, with their repeats, and typed texts, in order: what a text field works through.</summary>
    public static ReadOnlySpan<KeyStroke> Strokes => CollectionsMarshal.AsSpan(StrokeList);

    /// <summary>The unfinished text of the system's input method.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>
    /// Where the typed text goes, in screen pixels; none while it goes nowhere. The input method shows its candidates beside it, and forgets
    /// what it has begun when it is taken away.
    /// </summary>
    public static Rect? TypingArea
    {
        get;
        internal set
        {
            Composition = value is null ? "" : Composition;
            if (value != field)
            {
                field = value;
                Application.Window?.SetTextInput(value);
            }
        }
    }

    /// <summary>Whether the player can type as things stand. Who only touches the screen would first have to call up a keyboard on it.</summary>
    public static bool HasKeyboard => !_isTouched || Application.Window is { HasKeyboard: true };

    /// <summary>Whether any key, button or finger is down. It is not in the frame of its release.</summary>
    public static bool AnyHeld => _held != 0 || PointerList.Exists(static pointer => pointer.IsHeld);

    public static bool AnyWentDown => _wentDown != 0 || PointerList.Exists(static pointer => pointer.WentDown);

    /// <summary>The back key: Escape, unless it is the input method's or closes a drop-down.</summary>
    public static bool BackPressed { get; private set; }

    public static bool IsHeld(Key key) => (_held & Bit(key)) != 0;

    public static bool WentDown(Key key) => (_wentDown & Bit(key)) != 0;

    public static bool WentUp(Key key) => (_wentUp & Bit(key)) != 0;

    /// <summary>The event counts from the next frame on.</summary>
    public static void Post(InputEvent input) => Posted.Enqueue(input);

    /// <summary>Forgets everything that is held or posted.</summary>
    public static void Reset()
    {
        Posted.Clear();
        PointerList.Clear();
        PointerList.Add(new Pointer(Pointer.MouseId));
        _held = 0;
        TypingArea = null;
        _isTouched = false;
        ClearEdges();
    }

    /// <summary>The toolkit has answered this frame's back key, so nothing behind it may.</summary>
    internal static void UseUpBack() => BackPressed = false;

    private static ulong Bit(Key key) => 1UL << (int)key;

    private static void BeginFrame()
    {
        if (Application.Mode == DisplayMode.Window)
        {
            WindowEvents.Pump(Application.Window!);
        }

        ClearEdges();
        while (Posted.TryPeek(out InputEvent input) && !MustWait(input))
        {
            Apply(Posted.Dequeue());
        }
    }

    private static void ClearEdges()
    {
        PointerList.RemoveAll(static pointer => pointer is { IsMouse: false, IsHeld: false });
        foreach (ref Pointer pointer in CollectionsMarshal.AsSpan(PointerList))
        {
            pointer = pointer with { WentDown = false, WentUp = false, WasCancelled = false, Delta = default };
        }

        StrokeList.Clear();
        _wentDown = 0;
        _wentUp = 0;
        Scroll = default;
        BackPressed = false;
    }

    // In a slow frame a pointer must be seen where it was pressed and where it was released, and two clicks must stay two. All that
    // listens hears of a press before the release changes the screen, or what a click closes would let it through to what lies behind.
    // Keys belong to where the keyboard was before the next press. A wheel that spins while the mouse moves waits for nothing: one notch
    // a frame would hold up all that follows, for seconds.
    private static bool MustWait(in InputEvent input)
    {
        if (input.Kind == InputKind.Press && StrokeList.Count > 0)
        {
            return true;
        }

        if (input.Kind is not (InputKind.Move or InputKind.Press or InputKind.Release)
            || IndexOf(input.PointerId) is not (>= 0 and var index))
        {
            return false;
        }

        Pointer pointer = PointerList[index];
        return pointer.WentUp || (pointer.WentDown && (input.Kind == InputKind.Release || input.Position != pointer.Position));
    }

    private static int IndexOf(int pointerId)
    {
        int index = PointerList.Count - 1;
        while (index >= 0 && PointerList[index].Id != pointerId)
        {
            index--;
        }

        return index;
    }

    private static void Apply(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.Move or InputKind.Press or InputKind.Release:
                ApplyToPointer(input);
                break;
            case InputKind.Cancel when IndexOf(input.PointerId) is >= 0 and var index:
                PointerList[index] = Cancelled(PointerList[index]);
                break;
            case InputKind.Scroll:
                Scroll += input.Position;
                ScrollPosition = PointerList[0].Position;
                break;
            case InputKind.KeyDown:
                TakeKey(input);
                break;
            case InputKind.KeyUp:
                _wentUp |= Bit(input.Key) & _held;
                _held &= ~Bit(input.Key);
                break;
            case InputKind.Type:
                Composition = "";
                StrokeList.Add(new KeyStroke(Key.None, KeyModifiers.None, input.Text));
                break;
            case InputKind.Compose:
                Composition = input.Text;
                break;
            case InputKind.ReleaseAll:
                ReleaseAll();
                break;
        }
    }

    private static void TakeKey(in InputEvent input)
    {
        bool isRepeat = IsHeld(input.Key);
        _wentDown |= isRepeat ? 0 : Bit(input.Key);
        _held |= Bit(input.Key);

        // While the input method composes, its keys are its own.
        if (Composition == "")
        {
            BackPressed |= input.Key == Key.Escape && !isRepeat;
            StrokeList.Add(new KeyStroke(input.Key, input.Modifiers, "", isRepeat));
        }
    }

    private static void ApplyToPointer(in InputEvent input)
    {
        int index = IndexOf(input.PointerId);
        if (index < 0 && input.Kind != InputKind.Press)
        {
            return;
        }

        if (index < 0)
        {
            index = PointerList.Count;
            PointerList.Add(new Pointer(input.PointerId) { Position = input.Position });
        }

        _isTouched = input.Kind == InputKind.Press ? input.PointerId != Pointer.MouseId : _isTouched;
        Pointer old = PointerList[index];
        bool held = input.Kind == InputKind.Move ? old.IsHeld : input.Kind == InputKind.Press;
        PointerList[index] = old with
        {
            Position = input.Position,
            Delta = old.Position == Pointer.OffScreen || input.Position == Pointer.OffScreen
                ? default
                : old.Delta + input.Position - old.Position,
            IsHeld = held,
            WentDown = old.WentDown || (held && !old.IsHeld),
            WentUp = old.IsHeld && !held,
        };
    }

    private static void ReleaseAll()
    {
        _wentUp |= _held;
        _held = 0;
        foreach (ref Pointer pointer in CollectionsMarshal.AsSpan(PointerList))
        {
            pointer = Cancelled(pointer);
        }
    }

    private static Pointer Cancelled(Pointer pointer) =>
        pointer.IsHeld ? pointer with { IsHeld = false, WentUp = true, WasCancelled = true } : pointer;
}
