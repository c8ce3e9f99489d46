namespace Vexmoor.Engine;

/// <summary>One thing that a person did. A pointer is the mouse unless a finger's number, 0 or more, is given.</summary>
public readonly record struct InputEvent
{
    private InputEvent(InputKind kind) => Kind = kind;

    /// <summary>Lets go of every key and pointer.</summary>
    public static InputEvent ReleaseAll => new(InputKind.ReleaseAll);

    internal InputKind Kind { get; }

    internal int PointerId { get; private init; }

    internal Vector2 Position { get; private init; }

    internal Key Key { get; private init; }

    internal KeyModifiers Modifiers { get; private init; }

    internal string Text { get; private init; } = "";

    public static InputEvent Move(Vector2 to, int pointer = Pointer.MouseId) => new(InputKind.Move) { Position = to, PointerId = pointer };

    public static InputEvent Press(Vector2 at, int pointer = Pointer.MouseId) =>
        new(InputKind.Press) { Position = at, PointerId = pointer };

    public static InputEvent Release(Vector2 at, int pointer = Pointer.MouseId) =>
        new(InputKind.Release) { Position = at, PointerId = pointer };

    /// <summary>The system took the pointer away: it goes up without a click.</summary>
    public static InputEvent Cancel(int pointer = Pointer.MouseId) => new(InputKind.Cancel) { PointerId = pointer };

    public static InputEvent Scroll(Vector2 notches) => new(InputKind.Scroll) { Position = notches };

    /// <summary>For a key that is held already it is a repeat.</summary>
    public static InputEvent KeyDown(Key key, KeyModifiers modifiers = default) =>
        new(InputKind.KeyDown) { Key = key, Modifiers = modifiers };

    public static InputEvent KeyUp(Key key) => new(InputKind.KeyUp) { Key = key };

    public static InputEvent Type(string text) => new(InputKind.Type) { Text = text };

    /// <summary>Replaces the unfinished text of the input method.</summary>
    public static InputEvent Compose(string text) => new(InputKind.Compose) { Text = text };
}

internal enum InputKind
{
    Move,
    Press,
    Release,
    Cancel,
    Scroll,
    KeyDown,
    KeyUp,
    Type,
    Compose,
    ReleaseAll,
}
