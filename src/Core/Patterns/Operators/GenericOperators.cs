/*
 * Applies arithmetic to a type parameter through delegates that the operator classes look up once
 * per type, and reinterprets the bits of numbers. The ref overloads go through the by-value ones
 * and store the result.
 */
namespace Vexmoor.Core;

/// <summary>Arithmetic on a type that is not known where the code is written. A type without the operator raises an error.</summary>
public static class GenericOperators
{
    public static T Add<T>(T a, T b) => (AdditionOperator<T>.Operator ?? throw Missing<T>("+"))(a, b);

    /// <summary>
    /// The inner call passes a without ref, so it picks the by-value overload and does not call
    /// itself.
    /// </summary>
    public static T Add<T>(ref T a, T b) => a = Add(a, b);

    public static T Sub<T>(T a, T b) => (SubtractionOperator<T>.Operator ?? throw Missing<T>("-"))(a, b);

    public static T Sub<T>(ref T a, T b) => a = Sub(a, b);

    public static T Inc<T>(T a) => (IncrementOperator<T>.Operator ?? throw Missing<T>("++"))(a);

    public static T Inc<T>(ref T a) => a = Inc(a);

    public static T Dec<T>(T a) => (DecrementOperator<T>.Operator ?? throw Missing<T>("--"))(a);

    public static T Dec<T>(ref T a) => a = Dec(a);

    /// <summary>
    /// Keeps the bits, not the value: 1065353216 gives 1.0.
    /// </summary>
    public static float IntAsFloat(int bits) => BitConverter.Int32BitsToSingle(bits);

    public static int FloatAsInt(float value) => BitConverter.SingleToInt32Bits(value);

    public static double LongAsDouble(long bits) => BitConverter.Int64BitsToDouble(bits);

    public static long DoubleAsLong(double value) => BitConverter.DoubleToInt64Bits(value);

    private static InvalidOperationException Missing<T>(string symbol) => new($"{typeof(T).Name} has no operator {symbol}.");
}
