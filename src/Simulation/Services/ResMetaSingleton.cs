namespace Vexmoor.Simulation;

/// <summary>A settings record that exists once a thread, is read from its file on first use and again after a resource update.</summary>
public abstract class ResMetaSingleton<T> where T : ResMetaSingleton<T>, new()
{
    private static readonly bool AutoCreate = AutoCreateSingletonAttribute.Check<T>();
    private static readonly string Key = ResourceConfigAttribute.GetResouceKey(typeof(T));

    [ThreadStatic]
    private static T _instance;

    private IRecordFiles _files;

    public static T Instance => _instance ?? (AutoCreate ? CreateInstance() : null!);

    public static bool HasInstance => _instance != null;

    public static T CreateInstance()
    {
        if (_instance != null)
        {
            return _instance;
        }

        _instance = new T();
        _instance.Initialize();
        Singletons.Created(DestroyInstance);
        return _instance;
    }

    /// <summary>Makes a record that was built in code the one instance; it follows no file.</summary>
    public static void Use(T record)
    {
        DestroyInstance();
        _instance = record;
        record.OnReload();
    }

    public static void DestroyInstance()
    {
        _instance?.Uninitialize();
        _instance = null;
        Singletons.Destroyed(DestroyInstance);
    }

    public void Reload()
    {
        string json = _files?.ReadText(Key);
        if (!string.IsNullOrEmpty(json))
        {
            JsonMapper.FromJsonOverwrite(json, this);
        }

        OnReload();
    }

    protected virtual void Initialize()
    {
        _files = BattleServices.Records;
        _files.Updated += OnFilesUpdated;
        Reload();
    }

    protected virtual void Uninitialize()
    {
        if (_files != null)
        {
            _files.Updated -= OnFilesUpdated;
        }

        _files = null;
    }

    protected virtual void OnReload()
    {
    }

    private void OnFilesUpdated() => Reload();
}
