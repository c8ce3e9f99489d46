namespace Vexmoor.Simulation;

public sealed class FnPlayAudioMeta
{
    /// <summary>From whose place it sounds. None: from everywhere alike.</summary>
    public EntitySelection Pos = EntitySelection.Target;

    /// <summary>The sound's key, such as Sound/UI:click.</summary>
    [ResourcePath] public string Res;
}

/// <summary>Plays a sound, on a board that is shown.</summary>
[ResMeta(typeof(FnPlayAudioMeta))]
public sealed class FnPlayAudio : Function<FnPlayAudioMeta>
{
    protected override bool Exec(FnPlayAudioMeta meta, BattleArea area, Entity executor, Entity target)
    {
        if (!area.ArtBase.Visible)
        {
            return true;
        }

        Entity place = BattleCommon.GetEntity(meta.Pos, executor, target);
        if (place == null && meta.Pos != EntitySelection.None)
        {
            return false;
        }

        area.ArtBase.PlaySound(meta.Res, place?.Performer);
        return true;
    }

    protected override void Warmup(FnPlayAudioMeta meta, uint skinId) => Warmupper.WarmupAudio(meta.Res, skinId);
}
