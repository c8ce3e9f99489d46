namespace Vexmoor.Core;

/// <summary>The base of the per-instance records that a creator hands to an entity's components.</summary>
[TypeRegister(typeof(DynMeta), true)]
public class DynMeta
{
    public virtual void ShowDebugInfo(Vector3 position)
    {
    }

    /// <summary>Loads ahead what the record will need.</summary>
    public virtual void Warmup(uint skinId)
    {
    }
}
