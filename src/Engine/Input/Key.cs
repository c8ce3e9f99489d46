namespace Vexmoor.Engine;

/// <summary>The keys that can be told apart; at most 64.</summary>
public enum Key
{
    None,
    Other,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Space, Enter, Escape, Tab, Backspace, Delete,
    Left, Right, Up, Down, Home, End, PageUp, PageDown,
    MouseRight, MouseMiddle,
}

[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,

    /// <summary>The key of shortcuts: Command on a Mac.</summary>
    Control = 2,
    Alt = 4,
}

/// <summary>A key that was pressed or repeated, or, with <see cref="Key.None"/>, a text that was typed.</summary>
public readonly record struct KeyStroke(Key Key, KeyModifiers Modifiers, string Text, bool IsRepeat = false);
