/*
 * Packs two unsigned coordinates into one uint and back, with x in the low 16 bits and y in the
 * high 16, so different cells never share a key.
 */
namespace Vexmoor.Core;

/// <summary>A cell of unsigned 16-bit coordinates; its arithmetic wraps, and it converts to and from one key.</summary>
public record struct UshortVec2(ushort x, ushort y)
{
    public static readonly UshortVec2 MinValue = new(ushort.MinValue, ushort.MinValue);
    public static readonly UshortVec2 MaxValue = new(ushort.MaxValue, ushort.MaxValue);

    public ushort x = x;
    public ushort y = y;

    public static explicit operator UshortVec2(uint key) => new((ushort)key, (ushort)(key >> 16));

    /// <summary>
    /// x is never negative, so adding it leaves the half of y alone: (3, 2) gives 2 * 65536 + 3 =
    /// 131075.
    /// </summary>
    public static explicit operator uint(UshortVec2 v) => ((uint)v.y << 16) + v.x;

    public static UshortVec2 operator +(UshortVec2 a, UshortVec2 b) => new((ushort)(a.x + b.x), (ushort)(a.y + b.y));

    public static UshortVec2 operator -(UshortVec2 a, UshortVec2 b) => new((ushort)(a.x - b.x), (ushort)(a.y - b.y));

    public override readonly string ToString() => FormattableString.Invariant($"<{x},{y}>");
}
