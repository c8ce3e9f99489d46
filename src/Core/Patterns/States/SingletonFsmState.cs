namespace Vexmoor.Core;

/// <summary>A state with one instance a thread. It outlives its machine, and a newer machine takes it over.</summary>
public abstract class SingletonFsmState<T> : FsmState<T>, IInitializable where T : SingletonFsmState<T>, new()
{
    /// <summary>Null until it is created, as a rule by its machine; see <see cref="HasInstance"/>.</summary>
    [field: ThreadStatic]
    public static T Instance { get => field!; private set; }

    public static bool HasInstance => Instance is not null;

    public static bool IsInstanceActive => HasInstance && Instance.Active;

    public static T CreateInstance()
    {
        if (!HasInstance)
        {
            Instance = new T();
            Instance.Initialize();
        }

        return Instance;
    }

    public static void DestroyInstance()
    {
        Instance?.Uninitialize();
        Instance = null!;
    }

    public virtual void Initialize()
    {
    }

    public virtual void Uninitialize()
    {
    }
}
