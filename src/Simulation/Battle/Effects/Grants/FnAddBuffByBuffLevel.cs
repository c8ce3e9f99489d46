namespace Vexmoor.Simulation;

public sealed class FnAddBuffByBuffLevelMeta : BuffFunctionMeta
{
    public EntitySelection Checker = EntitySelection.Target;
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
