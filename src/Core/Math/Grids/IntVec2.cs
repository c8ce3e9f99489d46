namespace Vexmoor.Core;

/// <summary>A cell of signed 32-bit coordinates; its arithmetic wraps, and it converts to and from one key.</summary>
public record struct IntVec2(int x, int y)
{
    public static readonly IntVec2 MinValue = new(int.MinValue, int.MinValue);
    public static readonly IntVec2 MaxValue = new(int.MaxValue, int.MaxValue);

    public int x = x;
    public int y = y;

    public static explicit operator IntVec2(long key) => new((int)key, (int)(key >> 32));

    /// <summary>A negative x borrows from the half that holds y.</summary>
    public static explicit operator long(IntVec2 v) => ((long)v.y << 32) + v.x;

    public static IntVec2 operator +(IntVec2 a, IntVec2 b) => new(a.x + b.x, a.y + b.y);

    public static IntVec2 operator -(IntVec2 a, IntVec2 b) => new(a.x - b.x, a.y - b.y);

    public static IntVec2 operator -(IntVec2 v) => default(IntVec2) - v;

    public override readonly string ToString() => FormattableString.Invariant($"<{x},{y}>");
}
