/*
 * Holds one pooled board object: its identity, camp, owner and the components that give it
 * behaviour. EntityManager takes it from the pool, gives it an ID and calls Initialize, which
 * fills the fields, builds the components and only then switches the entity on. DestroySelf
 * switches it off and has the manager mark it, and the manager's later pass calls Uninitalize
 * before the object goes back to the pool. The same object then serves another entity, so state
 * added here must be reset in Initialize or Uninitalize.
 */
namespace Vexmoor.Simulation;

/// <summary>A pooled thing on a board: a piece, a cell, a bullet. Keep a handle to it, not a reference, beyond the current call.</summary>
public sealed class Entity : PoolObject
{
    public readonly EntityAttr Attr;
    public readonly EntityAbnormity Abnormity = new();
    public readonly BuffContainer Buff;
    public readonly IEntityView Performer = Presenter.Current.CreateEntityView();

    public Callbacks<Action<Entity, uint>> CampChangeCallback;

    /// <summary>Raised when the entity is marked for destruction.</summary>
    public Callbacks<Action<Entity>> DestroyCallback;

    /// <summary>Raised with the old and the new direct owner.</summary>
    public Callbacks<Action<Entity, Entity>> OwnerChangeCallback;

    // Each of these components enters itself here for as long as it is initialised.
    public ComTransform Trans;
    public ComPhysics2D? Physics2D;
    public ComUnit? Unit;
    public ComSkill? Skill;
    public ComWeaponCtrl? WeaponCtrl;
    public ComBullet? Bullet;

    private readonly List<ComBase> _components = new(8);
    private PoolObjectHandle<Entity> _owner;
    private uint _campId;
    private bool _enabled;
    private bool _destroyed;

    public Entity()
    {
        Attr = new EntityAttr(this);
        Buff = new BuffContainer(this);
    }

    /// <summary>Unique within the board; 0 while the entity lies in the pool.</summary>
    public uint ID { get; internal set; }

    public EntityRes Res { get; private set; }

    public uint ResID => Res.ResID;

    public uint GroupId => Res.GroupId;

    public uint SkinId { get; private set; }

    public BattleArea BattleArea { get; private set; }

    public BattlePlayer? OwnerPlayer { get; private set; }

    public int CreateFrame { get; private set; }

    public bool Initialized { get; private set; }

    /// <summary>
    /// Counts whole frames since creation, so it is 0 throughout the first frame; with frames of 50
    /// ms, ten frames later gives 500.
    /// </summary>
    public int LifeTimeMs => BattleArea.MsPerFrame * (BattleArea.CurrentFrame - CreateFrame);

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
            {
                return;
            }

            // Stored before the refresh, so that a component reading Enabled during it sees the
            // new value.
            _enabled = value;
            RefreshComState();
        }
    }

    public uint CampId
    {
        get => _campId;
        set
        {
            if (_campId == value)
            {
                return;
            }

            _campId = value;
            // Listeners get the new camp only. The starting camp raises nothing, because
            // Initialize writes the field directly.
            CampChangeCallback.Invoke(this, value);
        }
    }

    public bool Destroyed
    {
        get => _destroyed;
        internal set
        {
            if (_destroyed == value)
            {
                return;
            }

            _destroyed = value;
            // Only marking raises the callback. Uninitalize sets true again, but for an entity
            // that the manager has already marked the check above ends there, so listeners hear of
            // it once.
            if (value)
            {
                DestroyCallback.Invoke(this);
            }
        }
    }

    /// <summary>Null once the owner has been reclaimed. An owner that would close a circle of owners is refused.</summary>
    public Entity? DirectOwner
    {
        get => _owner.Value;
        set
        {
            Entity old = _owner.Value;
            // With A owned by B, making A the owner of B walks from A up to B and is refused, as
            // is an entity owning itself. Null passes and clears the owner. Loops that climb the
            // owners, such as GetOwnerEntity, would not end on a circle.
            if (old == value || IsInOwnerChainOf(value))
            {
                return;
            }

            _owner = value;
            OwnerChangeCallback.Invoke(old, value);
        }
    }

    public T? GetComponent<T>() where T : class
    {
        // The first match in list order wins: the record's components, then the dynamic ones. T
        // may also be a base class or an interface.
        foreach (ComBase component in _components)
        {
            if (component is T found)
            {
                return found;
            }
        }

        return null;
    }

    public ComBase? GetComponent(Type type)
    {
        if (type == null)
        {
            return null;
        }

        foreach (ComBase component in _components)
        {
            if (type.IsInstanceOfType(component))
            {
                return component;
            }
        }

        return null;
    }

    public ComBase? GetComponent(string className) => GetComponent(TypeFactory.GetTypeByName(className));

    public ComBase? AddComponent(Type type, bool enable, object resMeta, EntityCreateInfo createInfo)
    {
        ComBase component = ComManager.AllocCom(this, type);
        if (component == null)
        {
            return null;
        }

        // Listed before it is initialised, so its own set-up can already look up itself and
        // earlier components, but not later ones.
        _components.Add(component);
        component.Initialize(resMeta, createInfo);
        if (!enable)
        {
            component.ModifySelfEnable(false);
        }

        return component;
    }

    /// <summary>
    /// Switches the entity off at once; it is taken apart at the end of the board's frame. Cells go only with their board.
    /// </summary>
    public void DestroySelf()
    {
        if (GetComponent<ComGrid>() != null)
        {
            return;
        }

        // Comes before the marking, so the destroy callbacks see an entity that is already off. A
        // repeated call does no more, since the manager skips marked entities.
        Enabled = false;
        BattleArea.EntityMgr.DestroyEntity(this);
    }

    public void RefreshComState()
    {
        // Goes by index because a refresh may add a component; foreach over a List changed
        // meanwhile would throw.
        for (int i = 0; i < _components.Count; i++)
        {
            _components[i].RefreshState();
        }
    }

    public void UpdatePresentation() => Performer.UpdatePresentation();

    internal void Initialize(BattleArea area, EntityRes res, EntityCreateInfo createInfo)
    {
        if (Initialized)
        {
            return;
        }

        Initialized = true;
        Res = res;
        BattleArea = area;
        SkinId = createInfo.SkinId;
        OwnerPlayer = createInfo.OwnerPlayer;
        CreateFrame = area.CurrentFrame;
        // This and the next lines write fields, not properties, so listeners left from the
        // previous use are not called.
        _campId = createInfo.CampId;
        _owner = createInfo.Owner;
        _destroyed = false;
        _enabled = false;
        // The callbacks are emptied before any component is built; doing it later would drop what
        // components subscribe during their own set-up.
        DestroyCallback.Clear();
        OwnerChangeCallback.Clear();
        CampChangeCallback.Clear();

        Performer.PreInitialize(this, res, createInfo);
        foreach (ComResData entry in res.ComMetas)
        {
            AddComponent(entry.Type, entry.Enable, entry.Meta, createInfo);
        }

        // A null list makes the comparison false, so the loop is skipped. These components get no
        // record of their own.
        for (int i = 0; i < createInfo.DynamicComs?.Count; i++)
        {
            AddComponent(createInfo.DynamicComs[i], true, null, createInfo);
        }

        Performer.Initialize();

        // Set once all components exist, so one refresh covers the whole set. If creation asks for
        // a disabled entity, the value is unchanged and no refresh runs.
        Enabled = createInfo.Enabled;
        // A unit component has entered itself by now. Units are announced last, so listeners meet
        // a fully built one.
        if (Unit == null)
        {
            return;
        }

        area.AddBattleModelBuff(this);
        area.UnitAddCallback.Invoke(Unit);
    }

    internal void Uninitalize()
    {
        Destroyed = true;
        Performer.Uninitialize();
        if (!Initialized)
        {
            return;
        }

        // Switches the components off while all of them are still in place, before any is taken
        // apart.
        Enabled = false;
        Initialized = false;
        Buff.Clear();
        // Runs backwards so that a component goes before the earlier ones it may rely on.
        for (int i = _components.Count - 1; i >= 0; i--)
        {
            ComBase component = _components[i];
            component.Uninitialize();
            ComManager.RecycleCom(component);
            _components.RemoveAt(i);
        }

        Buff.Reset();
        Abnormity.Reset();
        Attr.Reset();
        Performer.PostUninitialize();
    }

    private bool IsInOwnerChainOf(Entity entity)
    {
        while (entity != null && entity != this)
        {
            entity = entity.DirectOwner;
        }

        return entity != null;
    }
}
