namespace Vexmoor.Simulation;

/// <summary>One behaviour of an entity. It initialises while its entity is disabled and sees only the components before it.</summary>
[TypeRegister(typeof(ComBase), true)]
public abstract class ComBase : PoolObject, IFrameUpdator
{
    /// <summary>Raised with the new value of <see cref="Enabled"/>.</summary>
    public Callbacks<Action<bool>> StateChangeCallback;

    private int _disableCount;
    private FrameUpdatorNode _updateNode;

    public Entity Entity { get; private set; }

    public BattleArea BattleArea { get; private set; }

    /// <summary>The entity is enabled and nobody holds this component off.</summary>
    public bool Enabled { get; private set; }

    public bool SelfEnabled => _disableCount <= 0;

    public bool IsUpdating => _updateNode != null;

    public static T? GetComMeta<T>(EntityRes res) where T : class
    {
        foreach (ComResData entry in res?.ComMetas ?? [])
        {
            if (entry.Meta is T meta)
            {
                return meta;
            }
        }

        return null;
    }

    public static T? GetComMeta<T>(uint resId) where T : class =>
        resId == 0 ? null : GetComMeta<T>(BattleMetas.Instance.GetEntityRes(resId));

    public static ComResData? GetComRes(uint resId, Type comType)
    {
        foreach (ComResData entry in BattleMetas.Instance.GetEntityRes(resId)?.ComMetas ?? [])
        {
            if (comType.IsAssignableFrom(entry.Type))
            {
                return entry;
            }
        }

        return null;
    }

    /// <summary>Preloads what the record names. Runs on a spare object without an entity.</summary>
    public virtual void Warmup(object resMeta, uint skinId)
    {
    }

    public virtual void UpdateFrame()
    {
    }

    /// <summary>False adds one hold on the component, true takes one off.</summary>
    public void ModifySelfEnable(bool enable)
    {
        _disableCount += enable ? -1 : 1;
        RefreshState();
    }

    public void AddDisable() => ModifySelfEnable(false);

    public void RemoveDisable() => ModifySelfEnable(true);

    public void RefreshState()
    {
        bool enabled = Entity is { Enabled: true } && SelfEnabled;
        if (enabled == Enabled)
        {
            return;
        }

        Enabled = enabled;
        if (enabled)
        {
            OnEnable();
        }
        else
        {
            OnDisable();
        }

        StateChangeCallback.Invoke(enabled);
    }

    /// <summary>A component that already updates keeps its first priority.</summary>
    public void StartFrameUpdate(FrameUpdatePriority priority) => _updateNode ??= BattleArea.AddFrameUpdate(priority, this);

    public void StopFrameUpdate()
    {
        _updateNode?.Removed = true;
        _updateNode = null;
    }

    internal void SetEntity(Entity entity)
    {
        Entity = entity;
        BattleArea = entity?.BattleArea;
    }

    internal void Initialize(object resMeta, EntityCreateInfo createInfo)
    {
        _disableCount = 0;
        _updateNode = null;
        Enabled = false;
        StateChangeCallback.Clear();
        OnInitialize(resMeta, createInfo);
    }

    internal void Uninitialize()
    {
        StopFrameUpdate();
        OnUninitialize();
        StopFrameUpdate(); // Undoing its work may have scheduled the component again.
    }

    protected abstract void OnInitialize(object resMeta, EntityCreateInfo createInfo);

    protected virtual void OnUninitialize()
    {
    }

    protected virtual void OnEnable()
    {
    }

    protected virtual void OnDisable()
    {
    }
}
