namespace Vexmoor.Simulation;

/// <summary>How much must be left of an entity.</summary>
public enum EntityCheckType
{
    /// <summary>It exists.</summary>
    Valid,

    /// <summary>It exists, and is no dead unit.</summary>
    Alive,

    /// <summary>It exists and is switched on.</summary>
    Enable,
}

public static class EntityCheckTypeExtensions
{
    /// <summary>A missing entity passes no check.</summary>
    public static bool Holds(this EntityCheckType check, Entity entity) => check switch
    {
        EntityCheckType.Valid => entity != null,
        EntityCheckType.Alive => entity.IsLiveEntity(),
        EntityCheckType.Enable => entity.IsActiveEntity(),
        _ => false,
    };
}
