namespace Vexmoor.Simulation;

public sealed class FnPlayEffectMeta
{
    /// <summary>At whom it is shown.</summary>
    public EntitySelection Pos = EntitySelection.Target;

    /// <summary>The effect's key, such as Effect/state-stun.</summary>
    [ResourcePath] public string Res;

    /// <summary>How many seconds it stays.</summary>
    public float EffectTime = 2;

    /// <summary>Whether it stands on the ground, at the figure, or moves with it.</summary>
    public EffectPosMode PosMode = EffectPosMode.BodyPos;

    /// <summary>Where on the figure, if not on the ground.</summary>
    public EffectAttachPos AttachPos;

    /// <summary>How much higher it stands, in cells.</summary>
    public float HeightOffset;

    /// <summary>With what its size changes.</summary>
    public EffectScaleMode ScaleMode;

    /// <summary>Its size, as a factor.</summary>
    public float Scale = 1;
}

/// <summary>Shows an effect on or near an entity, when the target's board is shown.</summary>
[ResMeta(typeof(FnPlayEffectMeta))]
public sealed class FnPlayEffect : Function<FnPlayEffectMeta>
{
    protected override bool Exec(FnPlayEffectMeta meta, BattleArea area, Entity executor, Entity target)
    {
        IAreaView view = (target?.BattleArea ?? area).ArtBase;
        if (!view.Visible)
        {
            return true;
        }

        if (BattleCommon.GetEntity(meta.Pos, executor, target) is not { } place)
        {
            return false;
        }

        view.ShowEffect(meta, place, executor?.SkinId ?? 0);
        return true;
    }

    protected override void Warmup(FnPlayEffectMeta meta, uint skinId) => Warmupper.WarmupArtRes(meta.Res, skinId);
}
