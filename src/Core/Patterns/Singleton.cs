using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Core;

/// <summary>
/// The base of a manager with one instance a thread, which is reachable already during its set-up and still during its teardown.
/// </summary>
public abstract class Singleton<T> : IInitializable where T : Singleton<T>, new()
{
    private static readonly bool AutoCreate = AutoCreateSingletonAttribute.Check<T>();

    [ThreadStatic]
    private static T? _instance;

    /// <summary>Null until created, unless the class carries <see cref="AutoCreateSingletonAttribute"/>.</summary>
    public static T Instance => _instance ?? (AutoCreate ? CreateInstance() : null!);

    public static bool HasInstance => _instance is not null;

    public static implicit operator bool([NotNullWhen(true)] Singleton<T>? singleton) => singleton is not null;

    public static T CreateInstance()
    {
        if (_instance is null)
        {
            _instance = new T();
            try
            {
                _instance.Initialize();
            }
            finally
            {
                Singletons.Created(DestroyInstance);
            }
        }

        return _instance;
    }

    public static void DestroyInstance()
    {
        try
        {
            _instance?.Uninitialize();
        }
        finally
        {
            _instance = null;
            Singletons.Destroyed(DestroyInstance);
        }
    }

    public virtual void Initialize()
    {
    }

    public virtual void Uninitialize()
    {
    }
}
