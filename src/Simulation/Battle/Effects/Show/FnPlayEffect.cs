namespace Vexmoor.Simulation;

public sealed class FnPlayEffectMeta
{
    public EntitySelection Pos = EntitySelection.Target;
    [ResourcePath] public string Res;
    public float EffectTime = 2;
    public EffectPosMode PosMode = EffectPosMode.BodyPos;
    public EffectAttachPos AttachPos;
    public float HeightOffset;
    public EffectScaleMode ScaleMode;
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
