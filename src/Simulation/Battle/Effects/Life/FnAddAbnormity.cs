/*
 * Run from a function list through the base class, which passes on the typed parameter record; the
 * override picks one entity by selection and adds each listed flag to it.
 */
namespace Vexmoor.Simulation;

public sealed class FnAddAbnormityMeta
{
    /// <summary>Who gets the states.</summary>
    public EntitySelection Tgt = EntitySelection.Executer;

    /// <summary>The states, such as ForbidMove.</summary>
    public EntityAbnormityType[] Abns = [];
}

/// <summary>Sets status flags for good.</summary>
[ResMeta(typeof(FnAddAbnormityMeta))]
public sealed class FnAddAbnormity : Function<FnAddAbnormityMeta>
{
    protected override bool Exec(FnAddAbnormityMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity entity = BattleCommon.GetEntity(meta.Tgt, executor, target);
        if (entity == null)
        {
            return false;
        }

        // An empty list changes nothing and still answers true, since false stands for a missing
        // entity.
        foreach (EntityAbnormityType flag in meta.Abns)
        {
            entity.Abnormity.Add(flag);
        }

        return true;
    }
}
