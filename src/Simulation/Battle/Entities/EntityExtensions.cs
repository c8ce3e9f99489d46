namespace Vexmoor.Simulation;

/// <summary>Queries about entities and their owners. All accept null.</summary>
public static class EntityExtensions
{
    public static bool IsValidEntity(this Entity entity) => entity != null;

    public static bool IsValidEntity(this PoolObjectHandle<Entity> handle) => handle.HasValue;

    public static bool IsActiveEntity(this Entity entity) => entity is { Enabled: true };

    public static bool IsActiveEntity(this PoolObjectHandle<Entity> handle) => handle.Value.IsActiveEntity();

    public static bool IsValidCom(this ComBase component) => component?.Entity != null;

    public static bool IsValidCom<T>(this PoolObjectHandle<T> handle) where T : ComBase => handle.Value.IsValidCom();

    public static bool IsActiveCom(this ComBase component) => component is { Enabled: true };

    public static bool IsActiveCom<T>(this PoolObjectHandle<T> handle) where T : ComBase => handle.Value.IsActiveCom();

    /// <summary>The direct owner, or the entity itself when it has none.</summary>
    public static Entity? GetDirectOwnerEntity(this Entity entity) => entity?.DirectOwner ?? entity;

    /// <summary>The top of the chain of owners.</summary>
    public static Entity? GetOwnerEntity(this Entity entity)
    {
        while (entity?.DirectOwner is { } owner)
        {
            entity = owner;
        }

        return entity;
    }

    /// <summary>The nearest unit up the chain of owners, the entity's own first.</summary>
    public static ComUnit? GetOwnerUnit(this Entity entity)
    {
        while (entity is { Unit: null })
        {
            entity = entity.DirectOwner;
        }

        return entity?.Unit;
    }

    /// <summary>The farthest unit up the chain of owners.</summary>
    public static ComUnit? GetRootOwnerUnit(this Entity entity)
    {
        ComUnit unit = null;
        for (; entity != null; entity = entity.DirectOwner)
        {
            unit = entity.Unit ?? unit;
        }

        return unit;
    }

    /// <summary>True for an existing entity, unless it is a dead unit.</summary>
    public static bool IsLiveEntity(this Entity entity) => entity is { Unit: null or { IsAlive: true } };

    public static void ShowEffect(this Entity entity, PlayEffectConfig config) =>
        entity.BattleArea.ArtBase.ShowEffect(config, entity.Performer);
}
