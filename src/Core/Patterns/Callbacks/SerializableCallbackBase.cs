using System.Linq.Expressions;
using System.Reflection;

namespace Vexmoor.Core;

/// <summary>A method call stored as data. It is bound on its first call, and again after any change.</summary>
public abstract class SerializableCallbackBase
{
    private const int MaxArgs = 4;

    private object?[]? _values;
    private Delegate? _invoker;

    /// <summary>The full name of a class whose static method is called; it wins over the target.</summary>
    public string? typeName { get; set => Change(ref field, value); }

    public object? target { get; set => Change(ref field, value); }

    public string? methodName { get; set => Change(ref field, value); }

    /// <summary>The caller supplies the arguments, and the stored ones are not used.</summary>
    public bool dynamic { get; set => Change(ref field, value); }

    public Arg[] StoredArgs { get; set => Change(ref field, value); } = [];

    public object?[] Args => _values ??= Array.ConvertAll(StoredArgs, arg => arg.GetValue());

    public Type?[] ArgTypes => Array.ConvertAll(StoredArgs, arg => Arg.RealType(arg.argType));

    public void SetMethod(string? typeName, object? target, string? methodName, bool dynamic, params Arg[] args)
    {
        this.typeName = typeName;
        this.target = target;
        this.methodName = methodName;
        this.dynamic = dynamic;
        StoredArgs = args;
    }

    public void ClearCache() => (_values, _invoker) = (null, null);

    protected TInvoker Bound<TInvoker>() where TInvoker : Delegate => (TInvoker)(_invoker ??= Bind(typeof(TInvoker)));

    protected virtual Type? FindOwner(out bool isStatic)
    {
        isStatic = !string.IsNullOrEmpty(typeName);
        return isStatic ? FindClass() : target?.GetType();
    }

    private Delegate Bind(Type invoker)
    {
        MethodInfo signature = invoker.GetMethod(nameof(Action.Invoke))!;
        Type[] own = Array.ConvertAll(signature.GetParameters(), parameter => parameter.ParameterType);
        MethodInfo? method = FindMethod(dynamic ? own : ArgTypes, signature.ReturnType);
        object? instance = method is { IsStatic: false } ? target : null;
        if (method is not null && (dynamic || own.Length + Args.Length == 0))
        {
            return method.CreateDelegate(invoker, instance);
        }

        IEnumerable<ConstantExpression> stored = Args.Zip(ArgTypes, (value, type) => Expression.Constant(value, type!));
        Expression body = method is null
            ? Expression.Default(signature.ReturnType)
            : Expression.Call(instance is null ? null : Expression.Constant(instance), method, stored);
        return Expression.Lambda(invoker, body, own.Select(Expression.Parameter)).Compile();
    }

    // Null when the record names no method, or nothing that owns it. Throws when the owner has no such callable method.
    private MethodInfo? FindMethod(Type?[] parameters, Type result)
    {
        if (string.IsNullOrEmpty(methodName))
        {
            return null;
        }

        if (parameters.Length > MaxArgs)
        {
            throw new ArgumentException($"{parameters.Length + (result == typeof(void) ? 0 : 1)}args");
        }

        if (FindOwner(out bool isStatic) is not { } owner)
        {
            return null;
        }

        BindingFlags flags = BindingFlags.Public | BindingFlags.NonPublic | (isStatic ? BindingFlags.Static : BindingFlags.Instance);
        return Array.Find(owner.GetMethods(flags), method => method.Name == methodName && Fits(method, parameters, result))
            ?? throw new ArgumentException($"{owner.Name} has no method {methodName} of this signature marked [SerializableCallback].");
    }

    private static bool Fits(MethodInfo method, Type?[] parameters, Type result) =>
        method.HasAttr<SerializableCallbackAttribute>() && method.ReturnType == result
        && method.GetParameters().Select(parameter => parameter.ParameterType).SequenceEqual(parameters);

    // Compares names instead of asking the platform, whose lookup would load any module that the text names.
    private Type? FindClass() => TypeFactory.Modules.SelectMany(module => module.GetTypes()).FirstOrDefault(t => t.FullName == typeName);

    private void Change<T>(ref T stored, T value)
    {
        stored = value;
        ClearCache();
    }
}
