namespace Vexmoor.Simulation;

public sealed class FnPlayLineEffectMeta
{
    /// <summary>Where the line begins.</summary>
    public EntitySelection Pos = EntitySelection.Executer;

    /// <summary>Where on that figure.</summary>
    public EffectAttachPos AttachPos = EffectAttachPos.Body;

    /// <summary>Where it ends.</summary>
    public EntitySelection TgtPos = EntitySelection.Target;

    /// <summary>Where on that figure.</summary>
    public EffectAttachPos TgtAttachPos = EffectAttachPos.Body;

    /// <summary>The effect's key.</summary>
    [ResourcePath] public string Res;

    /// <summary>How many seconds it stays.</summary>
    public float EffectTime = 2;

    [NoEffect] public float Scale = 1;
}

/// <summary>Shows a line between two entities, on a board that is shown.</summary>
[ResMeta(typeof(FnPlayLineEffectMeta))]
public sealed class FnPlayLineEffect : Function<FnPlayLineEffectMeta>
{
    protected override bool Exec(FnPlayLineEffectMeta meta, BattleArea area, Entity executor, Entity target)
    {
        if (!area.ArtBase.Visible)
        {
            return true;
        }

        Entity from = BattleCommon.GetEntity(meta.Pos, executor, target);
        Entity to = BattleCommon.GetEntity(meta.TgtPos, executor, target);
        if (from == null || to == null)
        {
            return false;
        }

        area.ArtBase.ShowLineEffect(meta, from.Performer, to.Performer, executor?.SkinId ?? 0);
        return true;
    }

    protected override void Warmup(FnPlayLineEffectMeta meta, uint skinId) => Warmupper.WarmupArtRes(meta.Res, skinId);
}
