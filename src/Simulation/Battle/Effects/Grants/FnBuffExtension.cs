namespace Vexmoor.Simulation;

public sealed class FnBuffExtensionMeta : BuffFunctionMeta
{
    /// <summary>What is added to the source's time.</summary>
    public int ExtensionTimeMs;

    /// <summary>The most that the time can become in all. 0: no limit.</summary>
    public int MaxTimeMs;
}

/// <summary>Lengthens a source's part of a buff.</summary>
[ResMeta(typeof(FnBuffExtensionMeta))]
public sealed class FnBuffExtension : BuffFunction<FnBuffExtensionMeta>
{
    protected override bool Apply(FnBuffExtensionMeta meta, BattleArea area, Entity source, Entity carrier)
    {
        carrier.Buff.ExtensionBuffTime(meta.BuffResId, source, meta.ExtensionTimeMs, meta.MaxTimeMs);
        return true;
    }
}
