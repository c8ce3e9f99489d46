namespace Vexmoor.Client;

// The packs for the first purchase. A pack is named by the PrivatePara of its row.
public sealed partial class ActivitiesDataMgr
{
    public const int KNIGHT_PACKAGE = 1;
    public const int KNIGHT_PACKAGE_PLUS = 2;

    /// <summary>Makes up the difference between the other two, for those who bought the smaller.</summary>
    public const int KNIGHT_PACKAGE_SUPPLY = 3;

    /// <summary>The packs that the player has bought, by the id of their row.</summary>
    public Dictionary<uint, uint> FirstChargeInfo { get; private set; } = [];

    public List<ChargeData> FirstChargeDatas => ShopMgr.Instance.GetFirstChargeDatas().FindAll(row => row.Type == CHARGETYPE.CHARGE_FIRST);

    public bool IsFirstChargeActivityAvaliable => _groups.Contains(ACTIVITYTYPE.ACTIVITY_FIRST_CHARGE) && PayManager.PayOpened
        && BoughtPackages is not ([KNIGHT_PACKAGE_PLUS] or [_, .., KNIGHT_PACKAGE_SUPPLY]);

    /// <summary>The smallest first.</summary>
    private int[] BoughtPackages =>
        [.. FirstChargeDatas.Where(row => FirstChargeInfo.ContainsKey(row.Id)).Select(row => (int)row.PrivatePara).Order()];

    public bool IsKnightPackageSupplyAvaliable() => BoughtPackages is [KNIGHT_PACKAGE, ..];

    public ChargeData? GetChargeDataByPrivatePara(int privatePara) => FirstChargeDatas.Find(row => row.PrivatePara == privatePara);

    [CsTcpMsgCallback(CSMsgID.NTF_PAY)]
    private void NtfDeliver(CSTcpMsg msg)
    {
        if (msg.Ntf.Pay is not { } delivery)
        {
            return;
        }

        if (FirstChargeDatas.Exists(row => row.Id == delivery.GoodsId))
        {
            FirstChargeInfo.TryAdd(delivery.GoodsId, 1);
        }

        Guarded.Call(OnPaySuccess);
    }
}
