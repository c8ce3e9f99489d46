namespace Vexmoor.Simulation;

/// <summary>Something shown or heard while a cast winds up.</summary>
public sealed class SkillPreCastEffectItem
{
    /// <summary>The effect's key.</summary>
    [ResourcePath] public string Res;

    /// <summary>Whether it is shown on the target instead of the caster.</summary>
    public bool IsTarget;

    /// <summary>Whether it follows the figure.</summary>
    public bool Attach;

    /// <summary>Where on the figure.</summary>
    public EffectAttachPos AttachPos;

    /// <summary>The sound's key.</summary>
    [ResourcePath] public string AudioRes;

    /// <summary>Whether it goes at once when the wind-up is broken off.</summary>
    public bool RemoveOnBreak;

    /// <summary>Seconds that the effect stays.</summary>
    public float ShowTime = 2;
}
