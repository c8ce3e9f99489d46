/*
 * Adds the listed flags to an entity on Attach and removes the same ones on Detach, for the slots
 * that the meta names.
 */
namespace Vexmoor.Simulation;

public sealed class FcAbnormityMeta : EntityListMeta
{
    /// <summary>The flags.</summary>
    public EntityAbnormityType[] Abnormities = [];
}

/// <summary>Holds status flags on a run of entities.</summary>
[ResMeta(typeof(FcAbnormityMeta))]
public sealed class FcAbnormity : EntityListClip<FcAbnormityMeta>
{
    protected override FsParamIndex FirstSlot => Meta.OwnerIndex;

    protected override FsIntParam SlotCount => Meta.Cnt;

    protected override void Attach(Entity entity, int index)
    {
        foreach (EntityAbnormityType type in Meta.Abnormities)
        {
            entity.Abnormity.Add(type);
        }
    }

    protected override void Detach(Entity entity, int index)
    {
        // Mirrors Attach call for call: a flag listed twice is added twice, so it is removed
        // twice.
        foreach (EntityAbnormityType type in Meta.Abnormities)
        {
            entity.Abnormity.Remove(type);
        }
    }
}
