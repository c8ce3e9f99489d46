namespace Vexmoor.Simulation;

public sealed class SkillAssembleMeta
{
    /// <summary>Shown when pieces combine.</summary>
    public PlayEffectConfig AssembleEff = new();

    /// <summary>Shown while they could.</summary>
    public PlayEffectConfig CanAssembleEff = new();
}

/// <summary>Does nothing in a fight; the match rules look for it when pieces combine.</summary>
[ResMeta(typeof(SkillAssembleMeta))]
public sealed class SkillAssemble : PassiveSkill;
