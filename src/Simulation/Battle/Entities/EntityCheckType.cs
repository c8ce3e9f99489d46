namespace Vexmoor.Simulation;

public enum EntityCheckType
{
    Valid,

    /// <summary>An entity without a unit counts as alive.</summary>
    Alive,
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
