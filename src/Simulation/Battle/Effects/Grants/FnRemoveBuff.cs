namespace Vexmoor.Simulation;

public sealed class FnRemoveBuffMeta : BuffFunctionMeta
{
    /// <summary>Without a buff id: the kinds of removable buffs that go.</summary>
    public BuffTypeMask Type;

    /// <summary>With kinds: stop only the actions that carry one of these flags.</summary>
    public BuffActionFlag Flag;

    /// <summary>Runs when something was removed.</summary>
    public FunctionRes[] FnRmv = [];
}

/// <summary>Removes one buff, one source's part of it, or all removable buffs of a kind.</summary>
[ResMeta(typeof(FnRemoveBuffMeta))]
public sealed class FnRemoveBuff : Function<FnRemoveBuffMeta>
{
    protected override bool Exec(FnRemoveBuffMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity carrier = BattleCommon.GetEntity(meta.TargetType, executor, target);
        if (carrier == null)
        {
            return false;
        }

        if (Remove(meta, carrier.Buff, BattleCommon.GetEntity(meta.SourceType, executor, target)))
        {
            ExecFunction(meta.FnRmv, area, executor, target);
        }

        return true;
    }

    private static bool Remove(FnRemoveBuffMeta meta, BuffContainer buffs, Entity source)
    {
        if (meta.BuffResId != 0)
        {
            return meta.SourceType == EntitySelection.None ? buffs.RemoveBuff(meta.BuffResId) : buffs.RemoveBuff(meta.BuffResId, source);
        }

        if (meta.Type == 0)
        {
            return false;
        }

        return (meta.Flag != 0 ? buffs.StopRemovableBuffActions(meta.Type, meta.Flag) : buffs.ClearRemovableBuffs(meta.Type)) > 0;
    }
}
