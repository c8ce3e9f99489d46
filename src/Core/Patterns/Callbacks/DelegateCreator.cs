/*
 * Wraps a method found by reflection in a compiled delegate that takes objects, casts them to the
 * parameter types and calls the method. Both public methods look the method up and leave the rest
 * to Create, which picks one of the nested delegate types by family name and argument count.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Vexmoor.Core;

/// <summary>Binds a public method, found by name, as a callable of untyped arguments. An instance is the first of them.</summary>
public static class DelegateCreator
{
    /// <summary>
    /// Must equal the highest number among the delegate types below, which Create finds by name;
    /// renaming one breaks that lookup.
    /// </summary>
    public const int SupprotParamCount = 8;

    public delegate void Action();
    public delegate void Action1(object? p1);
    public delegate void Action2(object? p1, object? p2);
    public delegate void Action3(object? p1, object? p2, object? p3);
    public delegate void Action4(object? p1, object? p2, object? p3, object? p4);
    public delegate void Action5(object? p1, object? p2, object? p3, object? p4, object? p5);
    public delegate void Action6(object? p1, object? p2, object? p3, object? p4, object? p5, object? p6);
    public delegate void Action7(object? p1, object? p2, object? p3, object? p4, object? p5, object? p6, object? p7);
    public delegate void Action8(object? p1, object? p2, object? p3, object? p4, object? p5, object? p6, object? p7, object? p8);

    public delegate object? Func();
    public delegate object? Func1(object? p1);
    public delegate object? Func2(object? p1, object? p2);
    public delegate object? Func3(object? p1, object? p2, object? p3);
    public delegate object? Func4(object? p1, object? p2, object? p3, object? p4);
    public delegate object? Func5(object? p1, object? p2, object? p3, object? p4, object? p5);
    public delegate object? Func6(object? p1, object? p2, object? p3, object? p4, object? p5, object? p6);
    public delegate object? Func7(object? p1, object? p2, object? p3, object? p4, object? p5, object? p6, object? p7);
    public delegate object? Func8(object? p1, object? p2, object? p3, object? p4, object? p5, object? p6, object? p7, object? p8);

    /// <summary>One of <see cref="Action"/> to <see cref="Action8"/>; null without such a method or with too many arguments.</summary>
    public static Delegate? CreateActionDelegate(Type classType, string methodName, bool isStatic, params Type[] paramTypes) =>
        Create(nameof(Action), classType.GetMethod(methodName, paramTypes), isStatic);

    /// <summary>One of <see cref="Func"/> to <see cref="Func8"/>; null without such a method or with too many arguments.</summary>
    public static Delegate? CreateFuncDelegate(Type classType, string methodName, bool isStatic, params Type[] paramTypes) =>
        Create(nameof(Func), classType.GetMethod(methodName, paramTypes), isStatic);

    /// <summary>
    /// A missing method or too many arguments give null, while a wrong isStatic throws. The count
    /// is checked first, so an instance method that is over the limit gives null.
    /// </summary>
    private static Delegate? Create(string family, MethodInfo? method, bool isStatic)
    {
        if (method is null)
        {
            return null;
        }

        IEnumerable<Type> own = method.GetParameters().Select(parameter => parameter.ParameterType);
        // The types come from the method found, since the lookup may accept one with wider
        // parameters than were asked for. The instance counts too, so an instance method may have
        // seven parameters of its own.
        Type[] types = isStatic ? [.. own] : [method.ReflectedType!, .. own];
        if (types.Length > SupprotParamCount)
        {
            return null;
        }

        if (method.IsStatic != isStatic)
        {
            throw new ArgumentException($"{method.Name} is {(method.IsStatic ? "" : "not ")}static.", nameof(isStatic));
        }

        ParameterExpression[] untyped = Array.ConvertAll(types, _ => Expression.Parameter(typeof(object)));
        // These casts run at each call and only unbox: a boxed int passed for a long parameter
        // throws InvalidCastException.
        UnaryExpression[] typed = untyped.Zip(types, Expression.Convert).ToArray();
        Expression call = isStatic ? Expression.Call(method, typed) : Expression.Call(typed[0], method, typed[1..]);
        // An instance method with two parameters has three types, so the Action family gives
        // Action3; with no types the name has no number.
        Type shape = typeof(DelegateCreator).GetNestedType(types.Length == 0 ? family : family + types.Length)!;
        // Func boxes a value result as object, so a void method fails here; Action drops any
        // result. Compiling is slow compared with a call, so a delegate is worth keeping for
        // reuse.
        return Expression.Lambda(shape, family == nameof(Func) ? Expression.Convert(call, typeof(object)) : call, untyped).Compile();
    }
}
