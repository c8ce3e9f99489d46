namespace Vexmoor.Core;

/// <summary>A cell of signed 16-bit coordinates; its arithmetic wraps, and it converts to and from one key.</summary>
public record struct ShortVec2(short x, short y)
{
    public static readonly ShortVec2 MinValue = new(short.MinValue, short.MinValue);
    public static readonly ShortVec2 MaxValue = new(short.MaxValue, short.MaxValue);

    public short x = x;
    public short y = y;

    public static explicit operator ShortVec2(int key) => new((short)key, (short)(key >> 16));

    /// <summary>A negative x borrows from the half that holds y.</summary>
    public static explicit operator int(ShortVec2 v) => (v.y << 16) + v.x;

    public static ShortVec2 operator +(ShortVec2 a, ShortVec2 b) => new((short)(a.x + b.x), (short)(a.y + b.y));

    public static ShortVec2 operator -(ShortVec2 a, ShortVec2 b) => new((short)(a.x - b.x), (short)(a.y - b.y));

    public static ShortVec2 operator -(ShortVec2 v) => default(ShortVec2) - v;

    public override readonly string ToString() => FormattableString.Invariant($"<{x},{y}>");
}
