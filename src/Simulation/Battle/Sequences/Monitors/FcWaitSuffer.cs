namespace Vexmoor.Simulation;

public sealed class FcWaitSufferMeta : WaitMeta
{
    /// <summary>The unit's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>The kinds of attack that count.</summary>
    public AttackType AtkType = AttackType.All;

    /// <summary>The kinds of damage that count.</summary>
    public DamageType DmgType = DamageType.All;
}

/// <summary>Waits until a unit takes a matching hit; fails at once without a unit.</summary>
[ResMeta(typeof(FcWaitSufferMeta))]
public sealed class FcWaitSuffer : WaitClip<FcWaitSufferMeta>
{
    private readonly SufferCallbackFunction _onSuffer;
    private PoolObjectHandle<ComUnit> _watched;

    public FcWaitSuffer() => _onSuffer = OnSuffer;

    protected override void BeginWaiting()
    {
        _watched = Param.GetEntity(Meta.Ent)?.Unit;
        if (_watched.Value is { } unit)
        {
            unit.SufferCallback += _onSuffer;
        }
        else
        {
            Finish();
        }
    }

    protected override void EndWaiting()
    {
        if (_watched.Value is { } unit)
        {
            unit.SufferCallback -= _onSuffer;
        }
    }

    private void OnSuffer(Entity victim, Entity attacker, ref AttackInfo info)
    {
        if (IsWaiting && info.IsOfType(Meta.AtkType, Meta.DmgType))
        {
            Succeed();
        }
    }
}
