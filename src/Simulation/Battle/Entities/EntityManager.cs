namespace Vexmoor.Simulation;

/// <summary>The entities of one board. Destroying only marks; a pass at the end of the frame takes the marked ones apart.</summary>
public sealed class EntityManager
{
    /// <summary>How many entities a board holds beside its cells. Those that are marked count until the frame ends.</summary>
    public const int MaxEntities = 512;

    /// <summary>Raised when a new entity is complete.</summary>
    public Callbacks<Action<Entity>> EntityCreateCallback;

    /// <summary>Raised when an entity is marked, before its own callback.</summary>
    public Callbacks<Action<Entity>> EntityDestroyCallback;

    private readonly Dictionary<uint, Entity> _byId = [];
    private readonly IdGenerator _ids = new();
    private bool _needDestroy;

    public BattleArea BattleArea { get; private set; }

    /// <summary>For reading; it holds marked entities until the pass, and a removal moves the last entity into the hole.</summary>
    public FastList<Entity> EntityList { get; } = new();

    public void Initialize(BattleArea area)
    {
        BattleArea = area;
        _needDestroy = false;
    }

    public void Uninitialize() => DestroyAllEntities();

    /// <summary>Null when there is no such record, the board is full, or creations set each other off without end.</summary>
    public Entity? CreateEntity(EntityCreateInfo createInfo)
    {
        EntityRes res = BattleMetas.Instance.GetEntityRes(createInfo.ResId);
        if (res == null || !HasRoomFor(res) || !BattleArea.TryEnterNested())
        {
            return null;
        }

        try
        {
            Entity entity = ObjectPool<Entity>.DefaultAlloc();
            entity.ID = _ids.Get();
            EntityList.Add(entity);
            _byId[entity.ID] = entity;
            entity.Initialize(BattleArea, res, createInfo);
            EntityCreateCallback.Invoke(entity);
            return entity;
        }
        finally
        {
            BattleArea.ExitNested();
        }
    }

    public void DestroyEntity(Entity entity)
    {
        if (entity == null || entity.Destroyed)
        {
            return;
        }

        EntityDestroyCallback.Invoke(entity);
        entity.Destroyed = true;
        _needDestroy = true;
    }

    public void DestroyAllEntities()
    {
        for (int i = 0; i < EntityList.Count; i++)
        {
            DestroyEntity(EntityList[i]);
        }

        ProcessEntityDestroy();
    }

    public void PostUpdateFrame()
    {
        if (_needDestroy)
        {
            ProcessEntityDestroy();
        }
    }

    public void ProcessEntityDestroy()
    {
        _needDestroy = false;
        for (int i = EntityList.Count - 1; i >= 0; i--)
        {
            Entity entity = EntityList[i];
            if (!entity.Destroyed)
            {
                continue;
            }

            EntityList.FastRemoveAt(i);
            entity.Uninitalize();
            _ids.Return(entity.ID);
            _byId.Remove(entity.ID);
            entity.ID = 0;
            ObjectPool<Entity>.DefaultRecycle(entity);
        }
    }

    /// <summary>Also finds an entity that is marked but not yet reclaimed.</summary>
    public Entity? GetEntity(uint id) => _byId.GetValueOrDefault(id);

    public Entity? GetEntityByResId(uint resId)
    {
        for (int i = 0; i < EntityList.Count; i++)
        {
            if (EntityList[i] is { Destroyed: false } entity && entity.ResID == resId)
            {
                return entity;
            }
        }

        return null;
    }

    /// <summary>Walks only the entities that exist at its first step.</summary>
    public IEnumerable<Entity> QueryEntityByResId(uint resId)
    {
        int count = EntityList.Count;
        for (int i = 0; i < count && i < EntityList.Count; i++)
        {
            if (EntityList[i] is { Destroyed: false } entity && entity.ResID == resId)
            {
                yield return entity;
            }
        }
    }

    /// <summary>Also visits the entities that the action creates.</summary>
    public void ForeachEntity(Action<Entity> action)
    {
        for (int i = 0; i < EntityList.Count; i++)
        {
            if (!EntityList[i].Destroyed)
            {
                action(EntityList[i]);
            }
        }
    }

    public void UpdatePresentation() => ForeachEntity(static entity => entity.UpdatePresentation());

    private bool HasRoomFor(EntityRes res)
    {
        if (EntityList.Count < BattleArea.AreaWidth * BattleArea.AreaHeight + MaxEntities)
        {
            return true;
        }

        BattleArea.ReportLimit($"entity {res.ResID} was made while the board had {MaxEntities} already");
        return false;
    }
}
