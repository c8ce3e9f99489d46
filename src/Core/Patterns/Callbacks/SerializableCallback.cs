using System.Reflection;

namespace Vexmoor.Core;

/// <summary>A stored call without arguments of its own. Unconfigured, it gives the default value; errors reach the caller.</summary>
public class SerializableCallback<TReturn> : SerializableCallbackBase
{
    private Func<TReturn>? _func;

    public TReturn Invoke() => (_func ??= Bind())();

    public override void ClearCache()
    {
        base.ClearCache();
        _func = null;
    }

    private Func<TReturn> Bind()
    {
        var parameters = dynamic ? [] : ArgTypes;
        if (FindMethod(parameters, typeof(TReturn)) is not { } method)
        {
            return static () => default!;
        }

        object? instance = method.IsStatic ? null : target;
        return parameters.Length == 0
            ? method.CreateDelegate<Func<TReturn>>(instance)
            : () => (TReturn)method.Invoke(instance, BindingFlags.DoNotWrapExceptions, null, Args, null)!;
    }
}
