namespace Vexmoor.Client;

/// <summary>The point of a rectangle that stands on its object's origin.</summary>
public enum Pivot
{
    LeftBottom,
    Bottom,
    RightBottom,
    Left,
    Center,
    Right,
    LeftTop,
    Top,
    RightTop,
}

internal static class Pivots
{
    /// <summary>Where the middle of a rectangle of that size lies.</summary>
    public static Vector2 MiddleOf(this Pivot pivot, Vector2 size) => new Vector2(1 - (int)pivot % 3, 1 - (int)pivot / 3) * size / 2;
}
