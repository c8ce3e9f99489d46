namespace Vexmoor.Simulation;

public class FcPlayAduioLoopMeta
{
    /// <summary>The sound's key.</summary>
    [ResourcePath] public string AudioRes;

    /// <summary>How loud, from 0 to 1.</summary>
    public float Volume = 1;

    /// <summary>The slot of the entity that it comes from; -1 plays it without a place.</summary>
    public FsParamIndex Pos;

    /// <summary>Whether it follows the entity.</summary>
    public bool Attach;

    /// <summary>The sound's handle; 0 when nothing plays.</summary>
    internal uint Play(FunctionClip clip, bool loop)
    {
        Entity entity = clip.Param.GetEntity(Pos);
        return entity == null && Pos != FsParamIndex.Invalid
            ? 0
            : clip.Area.ArtBase.PlaySound(AudioRes, entity?.Performer, clip.Sequnece.SkinId, Volume, Attach, loop);
    }
}

/// <summary>Loops a sound while it runs and the board is shown; the sound starts over when the board is shown again.</summary>
[ResMeta(typeof(FcPlayAduioLoopMeta))]
public sealed class FcPlayAduioLoop : FunctionClip<FcPlayAduioLoopMeta>
{
    private uint? _sound;

    protected override void Warmup(FcPlayAduioLoopMeta meta, uint skinId) => Warmupper.WarmupAudio(meta.AudioRes, skinId);

    protected override void OnStart() => OnUpdate(0);

    protected override void OnUpdate(int timeMs)
    {
        if (Area.ArtBase.Visible)
        {
            _sound ??= Meta.Play(this, loop: true);
        }
        else
        {
            OnStop();
        }
    }

    protected override void OnStop()
    {
        if (_sound > 0)
        {
            Area.ArtBase.StopSound(_sound.Value);
        }

        _sound = null;
    }
}
