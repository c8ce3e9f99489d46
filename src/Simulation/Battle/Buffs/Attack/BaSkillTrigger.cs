namespace Vexmoor.Simulation;

public sealed class BaSkillTriggerMeta
{
    /// <summary>The skills that count; without any, all do.</summary>
    [ResId(typeof(SkillRes))] public uint[] SkillIds = [];

    /// <summary>Run on the owner, from the buff's main source.</summary>
    public FunctionRes[] Fn = [];
}

/// <summary>Runs functions on the owner when it casts a skill.</summary>
[ResMeta(typeof(BaSkillTriggerMeta))]
public sealed class BaSkillTrigger : BuffAction<BaSkillTriggerMeta>
{
    private readonly Action<Skill> _onCast;

    public BaSkillTrigger() => _onCast = OnCast;

    protected override void Warmup(BaSkillTriggerMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fn, skinId);

    protected override void OnStart()
    {
        if (Owner.Skill is { } skills)
        {
            skills.SkillCastCallback += _onCast;
        }
    }

    protected override void OnStop()
    {
        if (Owner.Skill is { } skills)
        {
            skills.SkillCastCallback -= _onCast;
        }
    }

    private void OnCast(Skill skill)
    {
        if (IsActive && (Meta.SkillIds.Length == 0 || Array.IndexOf(Meta.SkillIds, skill.Res.ResId) >= 0))
        {
            RunOnOwner(Meta.Fn);
        }
    }
}
