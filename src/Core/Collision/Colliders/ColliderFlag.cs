namespace Vexmoor.Core;

/// <summary>How a collider is placed and pushed.</summary>
[Flags]
public enum ColliderFlag
{
    None = 0,

    /// <summary>Stored in records; the world does not read it.</summary>
    Trigger = 1,

    /// <summary>Never pushed.</summary>
    Static = 2,

    /// <summary>A push across the line to the contact turns it instead of moving it.</summary>
    Rotatable = 4,

    /// <summary>Keeps its size when the entity grows.</summary>
    IgnoreScale = 8,

    /// <summary>Doesn't turn with the entity.</summary>
    IgnoreRotation = 16,
}
