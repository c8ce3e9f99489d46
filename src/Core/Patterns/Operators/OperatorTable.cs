/*
 * Looks up an operator by name for a type parameter and keeps it as a delegate. Each generic
 * holder class runs Find once per T, so later uses only read a property, and a missing operator
 * stays null for the caller to handle.
 */
using System.Reflection;

namespace Vexmoor.Core;

public static class AdditionOperator<T>
{
    public static Func<T, T, T>? Operator { get; } = OperatorTable.Find<T, Func<T, T, T>>("Addition");
}

public static class SubtractionOperator<T>
{
    public static Func<T, T, T>? Operator { get; } = OperatorTable.Find<T, Func<T, T, T>>("Subtraction");
}

/// <summary>Of floating-point numbers it combines the bit patterns.</summary>
public static class ExclusiveOrOperator<T>
{
    public static Func<T, T, T>? Operator { get; } = OperatorTable.Find<T, Func<T, T, T>>("ExclusiveOr");
}

public static class IncrementOperator<T>
{
    public static Func<T, T>? Operator { get; } = OperatorTable.Find<T, Func<T, T>>("Increment");
}

public static class DecrementOperator<T>
{
    public static Func<T, T>? Operator { get; } = OperatorTable.Find<T, Func<T, T>>("Decrement");
}

/// <summary>Finds an operator of a built-in number, which wraps, or the one that a type defines.</summary>
internal static class OperatorTable
{
    public static TOperator? Find<T, TOperator>(string name) where TOperator : Delegate
    {
        const BindingFlags Static = BindingFlags.Public | BindingFlags.Static;
        // bool is primitive but does not meet the IBinaryNumber constraint, so MakeGenericType
        // would throw for it; below, it finds no operator and gives null.
        if (typeof(T).IsPrimitive && typeof(T) != typeof(bool))
        {
            // The name must match a method of BuiltIn exactly, or GetMethod gives null.
            return typeof(BuiltIn<>).MakeGenericType(typeof(T)).GetMethod(name, Static)!.CreateDelegate<TOperator>();
        }

        MethodInfo[] overloads = Array.FindAll(typeof(T).GetMethods(Static), method => method.Name == "op_" + name);
        // A type may overload the operator, for example vector * number beside vector * vector;
        // the overload that takes only T is preferred.
        MethodInfo? fitting =
            Array.Find(overloads, method => method.GetParameters().All(parameter => parameter.ParameterType == typeof(T)));
        return (fitting ?? overloads.FirstOrDefault())?.CreateDelegate<TOperator>();
    }

    private static class BuiltIn<T> where T : IBinaryNumber<T>
    {
        public static T Addition(T a, T b) => a + b;

        public static T Subtraction(T a, T b) => a - b;

        public static T ExclusiveOr(T a, T b) => a ^ b;

        /// <summary>
        /// Wraps at the end of the range: a byte of 255 becomes 0.
        /// </summary>
        public static T Increment(T a) => a + T.One;

        public static T Decrement(T a) => a - T.One;
    }
}
