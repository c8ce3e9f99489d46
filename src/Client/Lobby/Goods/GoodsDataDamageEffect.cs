namespace Vexmoor.Client;

public sealed class GoodsDataDamageEffect(ItemData baseData, int count) : GoodsData(baseData, count)
{
    /// <summary>What is shown where the hit lands; empty when the effect has no such part.</summary>
    public string HitEffectModelPath => BaseData!.HitEffectModelPath();
}
