namespace Vexmoor.Simulation;

public sealed class FnAddBuffByBuffLevelMeta : BuffFunctionMeta
{
    /// <summary>Whose other buff is looked at. Without that buff nothing is given.</summary>
    public EntitySelection Checker = EntitySelection.Target;

    /// <summary>The other buff, whose level the new one gets.</summary>
    [ResId(typeof(BuffRes))] public uint CheckBuffResId;
}

/// <summary>Gives a buff at the level that another buff has on somebody.</summary>
[ResMeta(typeof(FnAddBuffByBuffLevelMeta))]
public sealed class FnAddBuffByBuffLevel : Function<FnAddBuffByBuffLevelMeta>
{
    protected override bool Exec(FnAddBuffByBuffLevelMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity checker = BattleCommon.GetEntity(meta.Checker, executor, target);
        Entity source = BattleCommon.GetEntity(meta.SourceType, executor, target);
        Entity carrier = BattleCommon.GetEntity(meta.TargetType, executor, target);
        if (checker == null || source == null || carrier == null)
        {
            return false;
        }

        if (checker.Buff.GetBuff(meta.CheckBuffResId) is { } model)
        {
            carrier.Buff.AddBuff(meta.BuffResId, source.SkinId, source, model.Lvl, 0);
        }

        return true;
    }

    protected override void Warmup(FnAddBuffByBuffLevelMeta meta, uint skinId) => Warmupper.WarmupBuff(meta.BuffResId, skinId);
}
