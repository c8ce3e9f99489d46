namespace Vexmoor.Engine;

/// <summary>The mouse with its left button, or one finger. Places are screen pixels from the bottom left.</summary>
public readonly record struct Pointer(int Id)
{
    public const int MouseId = -1;

    internal static Vector2 OffScreen => new(-10000);

    public bool IsMouse => Id == MouseId;

    /// <summary>Off the screen for a mouse that is not over the window.</summary>
    public Vector2 Position { get; init; } = OffScreen;

    /// <summary>How far it moved in this frame.</summary>
    public Vector2 Delta { get; init; }

    public bool IsHeld { get; init; }

    public bool WentDown { get; init; }

    public bool WentUp { get; init; }

    /// <summary>It went up because the window lost the focus or the system took the finger: that is no click.</summary>
    public bool WasCancelled { get; init; }
}
