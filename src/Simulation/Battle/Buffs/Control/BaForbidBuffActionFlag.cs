namespace Vexmoor.Simulation;

public sealed class BaForbidBuffActionFlagMeta
{
    /// <summary>The kinds that no longer work on it.</summary>
    public BuffActionFlag Flag = BuffActionFlag.Ctrl;
}

/// <summary>Makes the owner immune to kinds of hindrance.</summary>
[ResMeta(typeof(BaForbidBuffActionFlagMeta))]
public sealed class BaForbidBuffActionFlag : BuffAction<BaForbidBuffActionFlagMeta>
{
    protected override void OnStart() => Owner.Buff.AddForbid(Meta.Flag);

    protected override void OnStop() => Owner.Buff.RemoveForbid(Meta.Flag);
}
