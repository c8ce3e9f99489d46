namespace Vexmoor.Engine;

/// <summary>The state of the mouse or of one finger. The object is reused for every event: copy what you keep.</summary>
public sealed class PointerEvent
{
    public int Id { get; init; } = Pointer.MouseId;

    /// <summary>In pixels from the lower left corner of the screen.</summary>
    public Vector2 Position { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>How far it has moved in this frame.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Notches of the wheel; y is positive away from the player.</summary>
    public Vector2 Scroll { get; set; }

    public bool IsDragging { get; internal set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Hit { get; internal set; }

    public SceneObject? Pressed { get; internal set; }

    public SceneObject? Dragged { get; internal set; }

    /// <summary>The camera of the canvas on which the press began.</summary>
    public Camera? PressCamera { get; internal set; }
}
