namespace Vexmoor.Simulation;

/// <summary>Lets the cooldown of the skill that runs this sequence begin, while the sequence plays on by itself.</summary>
[ResMeta(typeof(FunctionClipTickMeta))]
public sealed class FcSkillCooldown : FunctionClipTick<FunctionClipTickMeta>
{
    public override void OnTick()
    {
        if (Param.GetEntity(0)?.Skill != null && Param.GetObject<SkillFunctionSeq>(0) is { } skill)
        {
            skill.DetachFuncionSeq();
            skill.BeginCoolDown();
        }
    }
}
