namespace Vexmoor.Simulation;

/// <summary>A skill that switches itself on as soon as it is ready, and works for as long as it is in use.</summary>
public abstract class PassiveSkill : Skill
{
    public override bool IsActiveSkill => false;

    protected override void UpdateReady() => ChangeState(SkillState.Using);
}
