namespace Vexmoor.Client;

/// <summary>The limits on items in use. <c>hasCnt</c> is how many of the type are in use now.</summary>
public static class GoodsCtrlCheck
{
    /// <summary>A type with a fixed number in use always takes a new item, which replaces the oldest.</summary>
    public static bool CheckCanEquip(ITEMTYPE tp, int hasCnt) => CfgDataMgr.GetGoodsCfgData(tp) is { } limits
        ? limits.MaxSetCount == limits.MinSetCount || limits.MaxSetCount == 1 || hasCnt < limits.MaxSetCount
        : hasCnt < 1;

    public static bool CheckCanCancelEquip(ITEMTYPE tp, int hasCnt) => hasCnt > (CfgDataMgr.GetGoodsCfgData(tp)?.MinSetCount ?? 1);
}
