namespace Vexmoor.Simulation;

/// <summary>Something shown or heard while a cast winds up.</summary>
public sealed class SkillPreCastEffectItem
{
    [ResourcePath] public string Res;

    /// <summary>On the target instead of the caster.</summary>
    public bool IsTarget;
    public bool Attach;
    public EffectAttachPos AttachPos;
    [ResourcePath] public string AudioRes;

    /// <summary>Goes at once when the wind-up is broken off.</summary>
    public bool RemoveOnBreak;
    public float ShowTime = 2;
}
