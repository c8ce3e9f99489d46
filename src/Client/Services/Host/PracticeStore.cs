using System.Text.Json.Nodes;

namespace Vexmoor.Client;

/// <summary>The desktop's stand-in for a store's payment sheet. It says that no money is taken, and answers as a store would.</summary>
[ResourceConfig("Host/PracticeStore", useBundle: false)]
public sealed class PracticeStore : PrefabSingleton<PracticeStore>
{
    public Text Product = null!;

    private Action<string, string>? _answer;
    private string _order = "";

    /// <summary>An order that is still open is cancelled.</summary>
    public static void Offer(string orderJson, Action<string, string> answer)
    {
        string product = JsonNode.Parse(orderJson)?["product_name"]?.ToString() ?? "";
        DestroyInstance();
        CreateInstance();
        Instance._answer = answer;
        Instance._order = orderJson;
        Instance.Product.Value = product;
    }

    /// <summary>Product id to price, written as a store writes it. The table's rows in other currencies keep their code.</summary>
    public static string Prices()
    {
        JsonObject prices = [];
        foreach (ChargeData row in CfgDataMgr.Instance.ChargeDatas.Where(row => row.Unit == CURRENCYTYPE.CURRENCY_DOLLAR))
        {
            prices[Util.GetChargeProductId(row)] = "$" + ShopMgr.PriceText(row.Price);
        }

        return prices.ToJsonString();
    }

    public void Confirm()
    {
        Answer("onPaySuccess");
        DestroyInstance();
    }

    public void Cancel() => DestroyInstance();

    public override void Uninitialize() => Answer("onPayCancel");

    private void Answer(string message)
    {
        _answer?.Invoke(message, _order);
        _answer = null;
    }
}
