namespace Vexmoor.Simulation;

public enum FsParamType
{
    /// <summary>Numbers, counts, angles and ids.</summary>
    Long,

    /// <summary>Points and directions.</summary>
    Vector,

    Entity,

    /// <summary>What clips show in the scene.</summary>
    GameObject,

    /// <summary>What code hands over, such as the skill that runs the sequence.</summary>
    Object,
}

/// <summary>
/// The numbered slots that a sequence's starter fills and its clips read and write; each kind has slots of its own. By convention
/// entity 0 is the starter and entity 1 its target. Reading a missing slot gives a default, writing a negative one does nothing.
/// </summary>
public sealed class FsParam
{
    /// <summary>Slots from here on do not exist.</summary>
    public const int MaxSlots = 4096;

    private readonly FsSlots<PoolObjectHandle<Entity>> _entities = new();
    private readonly FsSlots<Vector2d> _vectors = new();
    private readonly FsSlots<long> _longs = new();
    private readonly FsSlots<object> _objects = new();
    private readonly FsSlots<IEffectObject> _gameObjects = new();

    /// <summary>An empty block that behaves exactly like a new one.</summary>
    public static FsParam Allocate()
    {
        FsParam param = ObjectPool<FsParam>.Default.Alloc();
        param._entities.Clear();
        param._vectors.Clear();
        param._longs.Clear();
        param._objects.Clear();
        param._gameObjects.Clear();
        return param;
    }

    /// <summary>A block with the usual two entities.</summary>
    public static FsParam Allocate(Entity starter, Entity target)
    {
        FsParam param = Allocate();
        param.SetEntity(0, starter);
        param.SetEntity(1, target);
        return param;
    }

    public static void Free(FsParam param) => ObjectPool<FsParam>.Default.Recycle(param);

    /// <summary>Null for an unknown kind.</summary>
    public IFsSlots? GetSlots(FsParamType type) => type switch
    {
        FsParamType.Long => _longs,
        FsParamType.Vector => _vectors,
        FsParamType.Entity => _entities,
        FsParamType.GameObject => _gameObjects,
        FsParamType.Object => _objects,
        _ => null,
    };

    /// <summary>Copies the listed slots of another block into consecutive slots of this one.</summary>
    public void CopyFrom(FsParam source, FsParamType type, ReadOnlySpan<FsParamIndex> slots, int first)
    {
        for (int i = 0; i < slots.Length; i++)
        {
            GetSlots(type).Copy(source.GetSlots(type), (int)slots[i], first + i);
        }
    }

    public Entity? GetEntity(int idx) => _entities.Get(idx).Value;

    public Entity? GetEntity(FsParamIndex slot) => GetEntity((int)slot);

    public void SetEntity(int idx, Entity entity) => _entities.Set(idx, entity);

    public void SetEntity(FsParamIndex slot, Entity entity) => SetEntity((int)slot, entity);

    public Vector2d GetVector(int idx, Vector2d def = default) => _vectors.Get(idx, def);

    public Vector2d GetVector(FsParamIndex slot, Vector2d def = default) => GetVector((int)slot, def);

    public bool TryGetVector(FsParamIndex slot, out Vector2d vec)
    {
        vec = GetVector(slot);
        return _vectors.Has((int)slot);
    }

    public void SetVector(int idx, Vector2d vec) => _vectors.Set(idx, vec);

    public void SetVector(FsParamIndex slot, Vector2d vec) => SetVector((int)slot, vec);

    public long GetLong(int idx, long def = 0) => _longs.Get(idx, def);

    public long GetLong(FsParamIndex slot, long def = 0) => GetLong((int)slot, def);

    public bool TryGetLong(FsParamIndex slot, out long value)
    {
        value = GetLong(slot);
        return _longs.Has((int)slot);
    }

    public void SetLong(int idx, long value) => _longs.Set(idx, value);

    public void SetLong(FsParamIndex slot, long value) => SetLong((int)slot, value);

    public object GetObject(int idx) => _objects.Get(idx);

    public T? GetObject<T>(int idx)
        where T : class => GetObject(idx) as T;

    public void SetObject(int idx, object obj) => _objects.Set(idx, obj);

    public IEffectObject GetGameObject(FsParamIndex slot) => _gameObjects.Get((int)slot);

    public void SetGameObject(FsParamIndex slot, IEffectObject sceneObject) => _gameObjects.Set((int)slot, sceneObject);
}
