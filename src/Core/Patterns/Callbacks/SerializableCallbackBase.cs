using System.Reflection;

namespace Vexmoor.Core;

/// <summary>A method call stored as data. It is bound on its first call, and again after any change.</summary>
public abstract class SerializableCallbackBase
{
    private const int MaxArgs = 4;

    private object?[]? _values;

    /// <summary>The full name of a class whose static method is called; it wins over the target.</summary>
    public string? typeName { get; set => Change(ref field, value); }

    public object? target { get; set => Change(ref field, value); }

    public string? methodName { get; set => Change(ref field, value); }

    /// <summary>The caller supplies the arguments, and the stored ones are not used.</summary>
    public bool dynamic { get; set => Change(ref field, value); }

    public Arg[] StoredArgs { get; set => Change(ref field, value); } = [];

    public object?[] Args => _values ??= Array.ConvertAll(StoredArgs, arg => arg.GetValue());

    public Type?[] ArgTypes => Array.ConvertAll(StoredArgs, arg => Arg.RealType(arg.argType));

    public void SetMethod(string? typeName, object? target, string? methodName, bool dynamic, params Arg[] args) =>
        (this.typeName, this.target, this.methodName, this.dynamic, StoredArgs) = (typeName, target, methodName, dynamic, args);

    public virtual void ClearCache() => _values = null;

    /// <summary>Null when the record names no method, or nothing that owns it. Throws when the owner has no such callable method.</summary>
    protected MethodInfo? FindMethod(Type?[] parameters, Type result)
    {
        if (string.IsNullOrEmpty(methodName))
        {
            return null;
        }

        if (parameters.Length > MaxArgs)
        {
            throw new ArgumentException($"{parameters.Length + 1}args");
        }

        bool isStatic = !string.IsNullOrEmpty(typeName);
        var owner = isStatic ? FindClass() : target?.GetType();
        if (owner is null)
        {
            return null;
        }

        var flags = BindingFlags.Public | BindingFlags.NonPublic | (isStatic ? BindingFlags.Static : BindingFlags.Instance);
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
