namespace Vexmoor.Client;

/// <summary>One card or chest on the bag's props page.</summary>
public sealed class BagPropsData
{
    public GoodsData goodsData = null!;
    public bool isChoose;
    public bool isNew;

    /// <summary>It may be opened from where it is shown.</summary>
    public bool param;

    /// <summary>Whole days of its effect, at least 1.</summary>
    public int time => (int)Math.Max(1, CfgDataMgr.Instance.GetPropEffectIndate(goodsData.ID) / TimeSpan.SecondsPerDay);

    public static BagPropsData CreatItem(GoodsData goodsData, bool isChoose, bool isNew, bool param) =>
        new() { goodsData = goodsData, isChoose = isChoose, isNew = isNew, param = param };
}
