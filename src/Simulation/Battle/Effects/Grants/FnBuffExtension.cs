namespace Vexmoor.Simulation;

public sealed class FnBuffExtensionMeta : BuffFunctionMeta
{
    public int ExtensionTimeMs;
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
