using System.Globalization;

namespace Vexmoor.Client;

/// <summary>How often a row of the charge table has been bought.</summary>
public sealed record ChargeDataItem(uint id, uint count);

/// <summary>What is sold for money on this payment channel, and at what price. Lists keep the table's order.</summary>
[AutoCreateSingleton]
public sealed class ShopMgr : Singleton<ShopMgr>
{
    private static readonly string[] CurrencyCodes = ["CNY", "USD", "INR", "IDR", "TWD", "VND", "THB", "PHP", "MYR"];

    private List<ChargeDataItem> _listCharge = [];

    /// <summary>The store has named its prices.</summary>
    public event Action? OnShopDataChange;

    private static CHANELTYPE Channel => (CHANELTYPE)PlatformBridge.Instance.GetPayChannelId();

    private static IEnumerable<ChargeData> ChannelRows => CfgDataMgr.Instance.ChargeDatas.Where(row => row.ChannelType == Channel);

    /// <summary>Hundredths as a decimal number without trailing zeros.</summary>
    public static string PriceText(uint price) => (price / 100m).ToString("0.##", CultureInfo.InvariantCulture);

    /// <summary>"USD4.99"; empty for an unknown currency.</summary>
    public static string GetUnitStrByUnit(CURRENCYTYPE unit, uint price) =>
        CurrencyCodes.ElementAtOrDefault((int)unit) is { } code ? code + PriceText(price) : "";

    public override void Initialize() => PayManager.Instance.SkusRefreshCallback += ShopDataChange;

    public override void Uninitialize() => PayManager.Instance.SkusRefreshCallback -= ShopDataChange;

    /// <summary>With <paramref name="isForStore"/> only the plain packs of donuts. One channel chooses by the store's currency.</summary>
    public List<ChargeData> GetChargeDatas(bool isForStore = false)
    {
        IEnumerable<ChargeData> rows = Channel == CHANELTYPE.CHANELTYPE_OPPO_OVERSEAS
            ? CfgDataMgr.Instance.ChargeDatas.Where(row => (uint)row.Unit == PlatformBridge.Instance.unitId)
            : ChannelRows;
        return [.. rows.Where(row => !isForStore || row.PrivatePara == 0)];
    }

    public ChargeData? GetChargeDataById(uint id) => GetChargeDatas().Find(row => row.Id == id);

    /// <summary>Takes the purchase counts by row id; without any, the old ones stay.</summary>
    public void InitLogin(IDictionary<uint, uint>? counts)
    {
        if (counts != null)
        {
            _listCharge = [.. counts.Select(entry => new ChargeDataItem(entry.Key, entry.Value))];
        }
    }

    /// <summary>Finds a count that <see cref="InitLogin"/> was given.</summary>
    public bool GetChargeDataById(uint id, out ChargeDataItem? item)
    {
        item = _listCharge.Find(listed => listed.id == id);
        return item != null;
    }

    /// <summary>All rows that are no plain pack of donuts.</summary>
    public List<ChargeData> GetFirstChargeDatas() => [.. ChannelRows.Where(row => row.PrivatePara != 0)];

    public List<ChargeData> GetPassportChargeDatas(int privatePara) => [.. ChannelRows.Where(row => row.PrivatePara == privatePara)];

    /// <summary>The price to show: the store's own text, else the table's.</summary>
    public string GetChannelInfoByChargeData(ChargeData row) =>
        PayManager.Instance.GetCurrencyStrByCandies(Util.GetChargeProductId(row)) is { Length: > 0 } storePrice ? storePrice
        : GetChargeDatas().FindLast(other => other.Id == row.Id) is { } listed ? GetUnitStrByUnit(listed.Unit, listed.Price)
        : "";

    public string GetSkusProductIdListStr() => string.Join(';', ChannelRows.Select(Util.GetChargeProductId));

    private void ShopDataChange() => OnShopDataChange?.Invoke();
}
