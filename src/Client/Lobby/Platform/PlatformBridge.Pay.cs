/*
 * Passes payments and store queries to the host and turns its later messages into results. Pay
 * stores two callbacks and makes the call; OnPayMessage then routes the outcome to OnPayResult and
 * the purchase record to OnPurchaseRecord, each of which uses up its own callback. Price and
 * currency queries come back the same way, ending in QuerySkusCallback and unitId.
 */
namespace Vexmoor.Client;

public enum PayResult
{
    Success,
    Fail,
    Cancel,
    Unknown,
}

public sealed partial class PlatformBridge
{
    private Action<PayResult, string>? _payResultCallback;
    private Action<PayResult, string>? _paymentDoneCallback;

    /// <summary>The store's prices have arrived: a JSON object of product ids and price texts.</summary>
    public event Action<string>? QuerySkusCallback;

    /// <summary>The currency of the player's store, a <see cref="CURRENCYTYPE"/>.</summary>
    public uint unitId { get; private set; } = 2;

    /// <summary>
    /// An answer that is not an integer gives 0, which counts as neither store in the checks below.
    /// </summary>
    public int GetPayChannelId() => Number(Call("doGetPayChannelId"), 0);

    public bool IsGooglePay() => GetPayChannelId() is 23 or 30;

    public bool IsIosPay() => GetPayChannelId() is 24 or 29;

    public bool NeedQuerySkus() => IsGooglePay() || IsIosPay();

    public bool NeedVerifyReceipt() => IsGooglePay() || IsIosPay();

    /// <summary>The answer sets <see cref="unitId"/>.</summary>
    public void GetPayUnitId() => Call("doGetPayUnitId");

    public void QuerySkus() => Call("doQuerySkus", ShopMgr.Instance.GetSkusProductIdListStr());

    /// <summary>Has the store tell again of purchases that were paid and never consumed.</summary>
    public void CheckPaymentState() => Call("doCheckPaymentState");

    public void ConsumePurechase(string order_id, string token) =>
        Call("doConsumePurechase", Utility.KeyValueToJson("token", token, "order_id", order_id));

    /// <summary>None when the host signs no orders.</summary>
    public string? GetPaySignData(PaymentInfo order, string ext = "") => AppUtil.TryAsk("doGetPaySignData", Utility.KeyValueToJson(
        "order_time", order.OrderTime, "amount", order.Amount,
        "product_id", $"{order.ProductId}", "product_name", order.ProductName, "product_cnt", order.ProductCnt,
        "user_name", UserName, "user_id", UserId, "channel_uid", ChannelUserId, "ext", ext));

    /// <summary>Each callback runs at most once, and replaces that of an earlier payment.</summary>
    public void Pay(PaymentInfo order, Action<PayResult, string> callback, Action<PayResult, string> paymentDoneCallback, string ext = "")
    {
        // Set before the call, so that an answer arriving while it still runs finds them.
        _payResultCallback = callback;
        _paymentDoneCallback = paymentDoneCallback;
        Call("doPay", Utility.KeyValueToJson(
            "app_order_id", order.OrderName, "order_time", order.OrderTime, "amount", order.Amount, "notify_url", order.CallbackUrl,
            "product_id", $"{order.ProductId}", "product_name", order.ProductName, "product_cnt", order.ProductCnt,
            "channel_cfg", order.ChannelCfg, "user_name", UserName, "user_id", UserId, "channel_uid", ChannelUserId,
            "pay_info", order.PayInfo, "ext", ext));
    }

    /// <summary>
    /// Matches upper-case codes exactly: TW gives 4, while tw, an empty text or an unlisted region
    /// gives 2, the value unitId starts with.
    /// </summary>
    private static uint CurrencyOf(string region) => region switch
    {
        "ID" => 3,
        "TW" => 4,
        "VN" => 5,
        "TH" => 6,
        "PH" => 7,
        "MY" => 8,
        _ => 2,
    };

    /// <summary>
    /// Receives every message that OnHostMessage does not handle itself, account and social ones
    /// included, so an unknown name is passed over in silence.
    /// </summary>
    private void OnPayMessage(string message, string text)
    {
        switch (message)
        {
            case "onGetPayUnitId":
                unitId = CurrencyOf(text);
                break;
            case "onQuerySkusDone":
                QuerySkusCallback?.Invoke(text);
                break;
            case "onPaySuccess":
                OnPayResult(PayResult.Success, text);
                break;
            case "onPayFailed":
                OnPayResult(PayResult.Fail, text);
                break;
            case "onPayCancel":
                OnPayResult(PayResult.Cancel, text);
                break;
            case "onPayUnknown":
                OnPayResult(PayResult.Unknown, text);
                break;
            case "onPaymentSuccess":
                OnPurchaseRecord(text);
                break;
        }
    }

    private void OnPayResult(PayResult result, string text)
    {
        // The field is emptied before the callback runs, so a callback that starts another payment
        // keeps the one it has just set. A second result for the same payment finds null and does
        // nothing.
        Action<PayResult, string>? callback = _payResultCallback;
        _payResultCallback = null;
        callback?.Invoke(result, text);
    }

    private void OnPurchaseRecord(string record)
    {
        // The first record after Pay goes to its callback, even when empty. Later ones, or one
        // that arrives before any Pay, go to PayManager to be reported, unless they are empty.
        if (_paymentDoneCallback is { } callback)
        {
            _paymentDoneCallback = null;
            callback(PayResult.Success, record);
        }
        else if (record != "")
        {
            PayManager.Instance.ReqReportPayResponse(record);
        }
    }
}
