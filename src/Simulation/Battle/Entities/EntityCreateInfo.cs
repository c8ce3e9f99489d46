namespace Vexmoor.Simulation;

/// <summary>What a new entity starts with. Build it with <c>new()</c>: <c>default</c> has scale 0 and is disabled.</summary>
public struct EntityCreateInfo()
{
    public static readonly EntityCreateInfo Null = new();

    public BattlePlayer? OwnerPlayer;
    public PoolObjectHandle<Entity> Owner;
    public uint ResId;
    public uint SkinId;
    public uint CampId;
    public Vector2d Pos;
    public long HeightPos;
    public long Scale = FixedMath.One;
    public long Angle;
    public bool Enabled = true;

    /// <summary>Records for this one entity, which its components look up with <see cref="GetMeta{T}"/>.</summary>
    public List<object>? DynamicMetas;

    /// <summary>Component classes added after those of the record.</summary>
    public List<Type>? DynamicComs;

    public void AddMeta(object meta) => (DynamicMetas ??= []).Add(meta);

    public void AddMetas(object[] metas)
    {
        if (metas is { Length: > 0 })
        {
            (DynamicMetas ??= []).AddRange(metas);
        }
    }

    public void AddCom(Type type) => (DynamicComs ??= []).Add(type);

    public void AddComs(Type[] types)
    {
        if (types is { Length: > 0 })
        {
            (DynamicComs ??= []).AddRange(types);
        }
    }

    public readonly T? GetMeta<T>() where T : class
    {
        for (int i = 0; i < DynamicMetas?.Count; i++)
        {
            if (DynamicMetas[i] is T found)
            {
                return found;
            }
        }

        return null;
    }
}
