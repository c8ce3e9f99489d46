/*
 * Chooses one pair of conversions per closed type T when the class is first used, so that
 * interpolation can run on a Vector4 without boxing values.
 */
namespace Vexmoor.Engine;

/// <summary>Turns the types that can be animated into four numbers and back, so that one interpolation serves them all.</summary>
internal static class Numbers<T>
{
    /// <summary>
    /// Must stay above Pack and Unpack, as static initializers run in textual order. On the way
    /// back an int is rounded, so 2.6 gives 3, and a bool is true from 0.5 up.
    /// </summary>
    private static readonly (Delegate Pack, Delegate Unpack) Pair = default(T) switch
    {
        float => Of<float>(value => new Vector4(value), numbers => numbers.X),
        int => Of<int>(value => new Vector4(value), numbers => (int)MathF.Round(numbers.X)),
        bool => Of<bool>(value => value ? Vector4.One : Vector4.Zero, numbers => numbers.X >= 0.5f),
        Vector2 => Of<Vector2>(value => value.AsVector4(), numbers => numbers.AsVector2()),
        Vector3 => Of<Vector3>(value => value.AsVector4(), numbers => numbers.AsVector3()),
        Color => Of<Color>(value => value.ToVector(), Color.FromVector),
        _ => throw new NotSupportedException($"A {typeof(T).Name} cannot be animated."),
    };

    public static Func<T, Vector4> Pack { get; } = (Func<T, Vector4>)Pair.Pack;

    public static Func<Vector4, T> Unpack { get; } = (Func<Vector4, T>)Pair.Unpack;

    private static (Delegate, Delegate) Of<TValue>(Func<TValue, Vector4> pack, Func<Vector4, TValue> unpack) => (pack, unpack);
}
