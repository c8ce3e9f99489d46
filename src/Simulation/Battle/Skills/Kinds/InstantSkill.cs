namespace Vexmoor.Simulation;

public abstract class InstantSkillMeta
{
    /// <summary>How far it reaches, in cells. 0 is everywhere, but for a skill that takes all units around the caster.</summary>
    [FixedNumber] public long Distance;

    /// <summary>What is done to each target.</summary>
    public FunctionRes[] Fn = [];
}

/// <summary>An active skill that does all it does in the moment of the cast, and of whose shape only the distance can be changed.</summary>
public abstract class InstantSkill<TMeta> : Skill where TMeta : InstantSkillMeta
{
    public override bool IsActiveSkill => true;

    public override long CastRadius => 0;

    public override long CastAngle => 0;

    public override int CastCount => 1;

    protected TMeta Meta => (TMeta)Res.Meta!;

    public override void WarmupSkillRes(SkillRes res, uint skinId) => Warmupper.WarmupFunction(((TMeta)res.Meta).Fn, skinId);

    protected override void OnInitialize() => SetBase(SkillAttrType.CastDistance, Meta.Distance);

    protected void ApplyTo(Entity target) => Function.ExecFunction(Meta.Fn, BattleArea, Entity, target);
}
