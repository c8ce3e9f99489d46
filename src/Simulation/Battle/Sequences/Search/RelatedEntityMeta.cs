namespace Vexmoor.Simulation;

/// <summary>Names an entity, and the slot for another that is found through it.</summary>
public abstract class RelatedEntityMeta : FunctionClipTickMeta
{
    /// <summary>The slot of the entity that is asked.</summary>
    public FsParamIndex Target;

    /// <summary>The slot that gets the other.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Param1;
}
