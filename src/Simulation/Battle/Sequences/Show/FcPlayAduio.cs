namespace Vexmoor.Simulation;

public sealed class FcPlayAduioMeta : FcPlayAduioLoopMeta, ITickMeta
{
    /// <summary>Whether the sound comes at the clip's start; otherwise it comes when the clip stops.</summary>
    public bool Start = true;

    bool ITickMeta.FiresAtStart => Start;
}

/// <summary>Plays a sound once, if the board is shown.</summary>
[ResMeta(typeof(FcPlayAduioMeta))]
public sealed class FcPlayAduio : FunctionClipTick<FcPlayAduioMeta>
{
    public override void OnTick()
    {
        if (Area.ArtBase.Visible)
        {
            Meta.Play(this, loop: false);
        }
    }

    protected override void Warmup(FcPlayAduioMeta meta, uint skinId) => Warmupper.WarmupAudio(meta.AudioRes, skinId);
}
