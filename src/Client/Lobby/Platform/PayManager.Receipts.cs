/*
 * Reports store purchase records to the server and closes the purchase in the store once the
 * server accepts it. A record arrives through OnPaymentDone, waits in ReportWhenOnline for a
 * connection, and is sent by ReqReportPayResponse; OnVerified then consumes the purchase or treats
 * it as refused. Separately, CheckPendingPurchases keeps asking the host about the payment state,
 * at growing intervals. Refused products land in UnfinishPays, which StartPay checks before a new
 * purchase.
 */
using System.Collections;

namespace Vexmoor.Client;

// For stores that hand out a record of each purchase, which the server verifies before the store may close it.
public sealed partial class PayManager
{
    public const float PaymentStateInitCheckItvl = 4f;

    private const float ReceiptLockSeconds = 30f;

    /// <summary>
    /// Seconds until the next check. It doubles with each check, giving 4, 8, 16 and so on, and
    /// StartPay sets it back to 4. A wait already running keeps its old length.
    /// </summary>
    private float _paymentStateCheckItvl = PaymentStateInitCheckItvl;
    private Routine? _pendingCheck;
    private Routine? _receiptReport;

    /// <summary>Store products whose purchase the server refused. They cannot be bought again before the next login.</summary>
    public HashSet<string> UnfinishPays { get; } = [];

    /// <summary>Hands a store's purchase record to the server.</summary>
    public void ReqReportPayResponse(string paramStr)
    {
        if (!Bridge.NeedVerifyReceipt())
        {
            return;
        }

        Dictionary<string, string> record = PlatformBridge.ParaseAuthParam(paramStr);
        // The record has two shapes. Google's carries purchaseData and dataSignature; the other
        // carries content and env. The purchaseData text is itself JSON, parsed again below
        // because OnVerified needs its order id and token.
        bool isBilling = Bridge.IsGooglePay();
        var request = new CSReqReportPayResponse
        {
            ChannelType = (CHANELTYPE)Bridge.GetPayChannelId(),
            Signature = isBilling ? record.GetValueOrDefault("dataSignature", "") : "",
            Env = isBilling ? "" : record.GetValueOrDefault("env", ""),
            Response = record.GetValueOrDefault(isBilling ? "purchaseData" : "content", ""),
        };
        Dictionary<string, string> purchase = isBilling ? PlatformBridge.ParaseAuthParam(request.Response) : [];
        HallConnector.SendMsg(new CSTcpMsg(CSMsgID.REQ_REPORT_PAY_RESPONSE) { Req = { ReportPayResponse = request } },
            answer => OnVerified(answer?.Rsp, purchase), canRepeat: true, checkTimeout: false);
    }

    /// <summary>
    /// Needs a payload that is not empty, since it reads the first character; OnRefused checks this
    /// before calling.
    /// </summary>
    private static string RegionKeyOf(string developerPayload) => developerPayload[0] switch
    {
        'M' => "Region_Servername_1",
        'Y' => "Region_Servername_2",
        'O' => "Region_Servername_3",
        _ => "Region_Servername_5",
    };

    private IEnumerator CheckPendingPurchases()
    {
        while (true)
        {
            yield return Wait.Seconds(_paymentStateCheckItvl);
            if (HallRequest.IsOnline)
            {
                // Only checks made online lengthen the interval; an offline round is skipped and
                // repeated after the same wait.
                _paymentStateCheckItvl *= 2f;
                Bridge.CheckPaymentState();
            }
        }
    }

    private void OnPaymentDone(PayResult result, string record)
    {
        if (result == PayResult.Unknown)
        {
            TellResultUnknown();
        }
        else if (result == PayResult.Success && record != "")
        {
            // Uses the same lock key as the payment itself, so removing the payment's lock also
            // removes this one.
            UIScreenLock.Add(PaymentLockKey, ReceiptLockSeconds);
            StartRoutine(ref _receiptReport, ReportWhenOnline(record));
        }
    }

    private IEnumerator ReportWhenOnline(string record)
    {
        while (!HallRequest.IsOnline)
        {
            Hall.Login(isLogin_Reconnect: true);
            yield return null;
        }

        ReqReportPayResponse(record);
    }

    private void OnVerified(CSRspBody? answer, Dictionary<string, string> purchase)
    {
        // Without a usable answer nothing is consumed, so the purchase is not closed here. The
        // player sees the server's message if it has one, else the general text.
        if (answer is not { ErrCode: RESULT.SUCCESS, ReportPayResponse: { } verdict })
        {
            UIPopupTips.Show(answer?.ErrMsg is { Length: > 0 } reason ? reason : Localization.GetText("Pay_PayUnknown"));
        }
        else if (verdict.Result != PAYRESULT.PAYRESULT_SUCCESS)
        {
            OnRefused(purchase);
        }
        else if (Bridge.IsGooglePay())
        {
            // Consuming comes only after the server's success, because it closes the purchase in
            // the store. Google's ids come from the purchase data, another store's from the
            // server's verdict; if that is empty, nothing is consumed.
            Bridge.ConsumePurechase(purchase.GetValueOrDefault("orderId", ""), purchase.GetValueOrDefault("purchaseToken", ""));
        }
        else if (verdict.Info != "")
        {
            Bridge.ConsumePurechase(verdict.Info, "");
        }
    }

    private void OnRefused(Dictionary<string, string> purchase)
    {
        // The first letter of the payload chooses the region named in the tip. Only Google's
        // records fill this dictionary, so for other stores neither step here applies.
        if (purchase.GetValueOrDefault("developerPayload") is { Length: > 0 } payload)
        {
            UIPopupTips.Show(Localization.WithNote(Localization.GetText("Pay_NeedRelogin"), Localization.GetText(RegionKeyOf(payload))));
        }

        if (purchase.TryGetValue("productId", out string? product))
        {
            UnfinishPays.Add(product);
        }
    }
}
