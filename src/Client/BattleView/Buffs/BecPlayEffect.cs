namespace Vexmoor.Client;

/// <summary>Three effects, each with its seconds and its place on the owner; an empty key shows nothing.</summary>
public sealed class BecPlayEffectMeta
{
    /// <summary>The effect as the buff begins.</summary>
    [ResourcePath] public string AddRes = "";

    /// <summary>How many seconds it stays.</summary>
    public float AddTime = 1;

    /// <summary>Where on the figure.</summary>
    public EffectAttachPos AddPos;

    /// <summary>The effect each time that the buff acts.</summary>
    [ResourcePath] public string EffectRes = "";

    /// <summary>How many seconds it stays.</summary>
    public float EffectTime = 1;

    /// <summary>Where on the figure.</summary>
    public EffectAttachPos EffectPos;

    /// <summary>The effect as the buff ends.</summary>
    [ResourcePath] public string RmvRes = "";

    /// <summary>How many seconds it stays.</summary>
    public float RmvTime = 1;

    /// <summary>Where on the figure.</summary>
    public EffectAttachPos RmvPos;
}

/// <summary>Shows an effect when the buff begins, one each time that it acts, and one when it ends.</summary>
[ResMeta(typeof(BecPlayEffectMeta))]
public sealed class BecPlayEffect : BuffEffectCtrl<BecPlayEffect, BecPlayEffectMeta>
{
    private readonly Action _onEffect;

    public BecPlayEffect() => _onEffect = () => Show(Meta.EffectRes, Meta.EffectTime, Meta.EffectPos);

    protected override void Warmup(BecPlayEffectMeta meta, uint skinId) =>
        Warmupper.WarmupArtRes([meta.AddRes, meta.EffectRes, meta.RmvRes], skinId);

    protected override void OnInitialize()
    {
        Show(Meta.AddRes, Meta.AddTime, Meta.AddPos);
        Buff.EffectCallback += _onEffect;
    }

    protected override void OnUninitialize()
    {
        Buff.EffectCallback -= _onEffect;
        Show(Meta.RmvRes, Meta.RmvTime, Meta.RmvPos);
    }

    private void Show(string key, float seconds, EffectAttachPos pos)
    {
        if (View.Art.ShowEffect(SkinUtility.GetSkinnedResPath(key, Buff.SkinId), seconds, View.GetAttachNode(pos, View.ScaleNode))
            is { } effect)
        {
            BattleEffect.Tie(effect, View.Entity);
        }
    }
}
