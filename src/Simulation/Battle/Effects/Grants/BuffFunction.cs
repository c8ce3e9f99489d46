namespace Vexmoor.Simulation;

/// <summary>Names a buff, who gives it and who carries it.</summary>
public class BuffFunctionMeta
{
    /// <summary>Who gives the buff, or gave it.</summary>
    public EntitySelection SourceType = EntitySelection.ExecuterOwner;

    /// <summary>Who carries it.</summary>
    public EntitySelection TargetType = EntitySelection.Target;

    /// <summary>The buff.</summary>
    [ResId(typeof(BuffRes))] public uint BuffResId;
}

/// <summary>A function that needs both the source and the carrier of a buff.</summary>
public abstract class BuffFunction<TMeta> : Function<TMeta> where TMeta : BuffFunctionMeta
{
    protected override bool Exec(TMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity source = BattleCommon.GetEntity(meta.SourceType, executor, target);
        Entity carrier = BattleCommon.GetEntity(meta.TargetType, executor, target);
        return source != null && carrier != null && Apply(meta, area, source, carrier);
    }

    protected abstract bool Apply(TMeta meta, BattleArea area, Entity source, Entity carrier);
}
