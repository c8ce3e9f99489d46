namespace Vexmoor.Simulation;

/// <summary>Names an entity, and the slot for another that is found through it.</summary>
public abstract class RelatedEntityMeta : FunctionClipTickMeta
{
    public FsParamIndex Target;
    public FsParamIndex StoreIndex = FsParamIndex.Param1;
}
