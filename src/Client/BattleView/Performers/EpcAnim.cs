namespace Vexmoor.Client;

public enum EpcAnimType
{
    Play,
    Stop,
}

/// <summary>Plays or stops an animation.</summary>
public sealed class EpcAnim : EntityPerformerCommand<EpcAnim>
{
    public EpcAnimType AnimType;
    public string Anim = "";
    public int Priority;

    /// <summary>Seconds that the clip is to fill; with 0 its own length.</summary>
    public float AnimDuration;
}
