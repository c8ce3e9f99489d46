namespace Vexmoor.Core;

/// <summary>A cell of signed 8-bit coordinates; its arithmetic wraps, and it converts to and from one key.</summary>
public record struct SbyteVec2(sbyte x, sbyte y)
{
    public static readonly SbyteVec2 MinValue = new(sbyte.MinValue, sbyte.MinValue);
    public static readonly SbyteVec2 MaxValue = new(sbyte.MaxValue, sbyte.MaxValue);

    public sbyte x = x;
    public sbyte y = y;

    public static explicit operator SbyteVec2(short key) => new((sbyte)key, (sbyte)(key >> 8));

    /// <summary>A negative x borrows from the half that holds y.</summary>
    public static explicit operator short(SbyteVec2 v) => (short)((v.y << 8) + v.x);

    public static SbyteVec2 operator +(SbyteVec2 a, SbyteVec2 b) => new((sbyte)(a.x + b.x), (sbyte)(a.y + b.y));

    public static SbyteVec2 operator -(SbyteVec2 a, SbyteVec2 b) => new((sbyte)(a.x - b.x), (sbyte)(a.y - b.y));

    public static SbyteVec2 operator -(SbyteVec2 v) => default(SbyteVec2) - v;

    public override readonly string ToString() => FormattableString.Invariant($"<{x},{y}>");
}
