/*
 * Takes one purchase from the tap to the delivery. StartPay creates the PaymentInfo and starts two
 * routines on it: Pay moves it through its phases, and WatchTime ends it when a phase lasts too
 * long. RspPayRoder fills in the server's order id, and OnPlatformPayResult takes the host's
 * result, notes a paid order on disk and reports it. ClearPayInfo is the common end, reached by
 * delivery, failure, timeout or logout. OnLogin reports again the paid orders that the server has
 * not answered.
 */
using System.Collections;
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>Runs one purchase at a time: the server's order id, the host's payment, the report, and the server's delivery.</summary>
[AutoCreateSingleton]
public sealed partial class PayManager : MonoSingleton<PayManager>, IAccountData
{
    public const float GenPayOrderTimeOut = 10f;
    public const string PaymentLockKey = "Payment";

    private const float StartLockSeconds = 20f;
    private const float PhaseSeconds = 30f;
    /// <summary>
    /// Frames of this many seconds or more are not counted by WatchTime, which is how a long stay
    /// in the background is left out.
    /// </summary>
    private const float LongestCountedFrame = 1f;
    private const int ReconnectsToGiveUp = 3;

    /// <summary>
    /// Moves the payment forward, while the watcher limits its time. Both work on the same
    /// PaymentInfo, and ClearPayInfo stops both.
    /// </summary>
    private Routine? _payment;
    private Routine? _watcher;

    /// <summary>The store's prices have arrived.</summary>
    public event Action? SkusRefreshCallback;

    public static bool PayOpened => GlobalConfig.Instance.GetChannelConfig().PayOpen;

    /// <summary>The running payment.</summary>
    public PaymentInfo? PayInfo { get; private set; }

    /// <summary>Price texts by store product id; none before the store has answered.</summary>
    public Dictionary<string, string>? SkusInfos { get; private set; }

    private static PlatformBridge Bridge => PlatformBridge.Instance;

    private static HallConnector Hall => HallConnector.Instance;

    public override void Initialize()
    {
        // The methods marked with CsTcpMsgCallback, such as RspPayRoder and NtfDeliver, receive
        // their messages through this registration.
        Hall.Network.RegisterMsgCallback(this);
        Bridge.QuerySkusCallback += OnQuerySkusDone;
    }

    public override void Uninitialize()
    {
        Hall.Network.UnregisterMsgCallback(this);
        Bridge.QuerySkusCallback -= OnQuerySkusDone;
    }

    public void OnLogin(CSRspLogin login)
    {
        // All builds a new list from the preferences, so an answer that removes an order cannot
        // disturb this loop. Success is the right result for each, since only paid orders are
        // noted.
        foreach (string orderId in new PaidOrders(login.Id).All)
        {
            ReportOrder(login.Id, orderId, PayResult.Success, "", () => EndDelivered(orderId));
        }

        if (Bridge.NeedVerifyReceipt())
        {
            StartRoutine(ref _pendingCheck, CheckPendingPurchases());
        }
    }

    public void Clear()
    {
        // Drops what belongs to the session. The noted orders stay in the preferences, where the
        // next login of their account finds them.
        ClearPayInfo();
        UnfinishPays.Clear();
        _receiptReport?.Stop();
    }

    /// <summary>Buys a row of the charge table.</summary>
    public void StartPay(ChargeData row) => StartPay(
        row.Id, Utility.GetChargeComment(Localization.GetCfgText(row.Desc)), $"{row.Diamond}", Util.GetChargeProductId(row),
            $"{row.Price}");

    public void StartPay(uint productId, string productName, string productCnt, string channel_cfg, string amount)
    {
        // The first obstacle that applies is the one shown: a refused product asks for a new login
        // even while another payment runs.
        string? obstacle = !PayOpened ? "Pay_Closed"
            : UnfinishPays.Contains(channel_cfg) ? "Pay_NeedRelogin"
            : PayInfo != null ? "Pay_WaittingResult"
            : null;
        if (obstacle != null)
        {
            UIPopupTips.ShowLocalized(obstacle);
            return;
        }

        UIScreenLock.Add(PaymentLockKey, StartLockSeconds);
        _paymentStateCheckItvl = PaymentStateInitCheckItvl;
        PayInfo = new PaymentInfo
        {
            OrderTime = Util.GetSvrDateTime().ToString("yyyyMMddhhmmss", CultureInfo.InvariantCulture),
            Amount = amount,
            ProductId = productId,
            ProductName = productName,
            ProductCnt = productCnt,
            ChannelCfg = channel_cfg,
        };
        // Both routines are given the order itself, not the PayInfo property, which may be null or
        // hold a later purchase by the time they or the host's callbacks use it.
        StartRoutine(ref _watcher, WatchTime(PayInfo));
        StartRoutine(ref _payment, Pay(PayInfo));
    }

    /// <summary>Abandons the running payment. If the host still reports it as paid, it is delivered all the same.</summary>
    public void ClearPayInfo()
    {
        // Without a running payment nothing happens. Otherwise a needless call would release the
        // lock that a receipt report may hold under the same key.
        if (PayInfo != null)
        {
            PayInfo = null;
            UIScreenLock.Remove(PaymentLockKey);
            _payment?.Stop();
            _watcher?.Stop();
        }
    }

    /// <summary>The store's price text for one of its product ids; empty without one.</summary>
    public string GetCurrencyStrByCandies(string candies) => SkusInfos?.GetValueOrDefault(candies) ?? "";

    /// <summary>An order that is paid stays noted until the server has answered its report.</summary>
    private static void ReportOrder(string userId, string orderId, PayResult result, string text, Action? answered = null)
    {
        // The result is sent as its number, and a msg member is added only when the host gave a
        // text.
        string info = text == ""
            ? Utility.KeyValueToJson("result", $"{(int)result}")
            : Utility.KeyValueToJson("result", $"{(int)result}", "msg", text);
        HallRequest.Send(
            new CSTcpMsg(CSMsgID.REQ_REPORT_ORDER_INFO) { Req = { ReportOrderInfo = new() { OrderId = orderId, Info = info } } },
            _ =>
            {
                // Any answer removes the note, whatever it says. For a failed or cancelled order
                // there is no note, and the removal changes nothing.
                new PaidOrders(userId).Remove(orderId);
                answered?.Invoke();
            },
            options: HallRequestOptions.CanRepeat | HallRequestOptions.NoTimeOut);
    }

    private static void TellResultUnknown() =>
        UIPopupDialog.Open1(Localization.GetText("Prompt"), Localization.GetText("Pay_Sdk_UnknownResult"), Localization.GetText("Ok"));

    private void OnQuerySkusDone(string paramStr)
    {
        // An unreadable text gives an empty dictionary, not null, so Pay stops waiting and goes on
        // without price texts.
        SkusInfos = PlatformBridge.ParaseAuthParam(paramStr);
        SkusRefreshCallback?.Invoke();
    }

    /// <summary>The server knows the order. If it had delivered it before the login, no further notice comes.</summary>
    private void EndDelivered(string orderId)
    {
        // A payment may still be waiting for its delivery after a reconnection. It is matched by
        // order id, so a newer payment is left alone.
        if (PayInfo?.OrderName == orderId)
        {
            ClearPayInfo();
        }

        UIPopupTips.ShowLocalized("Pay_PaySuccess", positiveFeedbackAudio: true);
    }

    private void GiveUp(string tipKey)
    {
        UIPopupTips.ShowLocalized(tipKey);
        ClearPayInfo();
    }

    /// <summary>Starts a login unless one runs; the third that is needed ends the payment instead.</summary>
    private void Reconnect(ref int attempts)
    {
        // Acts only when fully offline, so the frames during a running login do not count. The
        // counter belongs to the caller: its first two attempts start a login, the third gives up.
        // Pay and WatchTime each bring their own.
        if (Hall.State != ConnectionState.Offline)
        {
            return;
        }

        if (++attempts < ReconnectsToGiveUp)
        {
            Hall.Login(isLogin_Reconnect: true);
        }
        else
        {
            GiveUp("Pay_NetworkError");
        }
    }

    private IEnumerator Pay(PaymentInfo order)
    {
        // The prices are asked for once; later purchases find them and skip this wait. It has no
        // deadline of its own and relies on WatchTime to end it.
        if (Bridge.NeedQuerySkus() && SkusInfos == null)
        {
            order.Phase = PayPhase.QuerySkus;
            Bridge.QuerySkus();
            yield return Wait.Until(() => SkusInfos != null);
        }

        Bridge.GetPayUnitId();
        order.Phase = PayPhase.KeepOnline;
        // The loop has no step of its own because Reconnect raises the counter, and only when it
        // finds the connection offline.
        for (int attempts = 0; !HallRequest.IsOnline;)
        {
            yield return null;
            Reconnect(ref attempts);
        }

        // The phase must be set before the request leaves, since RspPayRoder ignores an answer in
        // any other phase.
        order.Phase = PayPhase.GenerateOrder;
        var request = new CSReqApplyOrderId
        {
            ChannelType = (CHANELTYPE)Bridge.GetPayChannelId(),
            GoodsId = order.ProductId,
            Data = Bridge.GetPaySignData(order) ?? "",
        };
        // No callback is passed here. RspPayRoder receives the answer by its message id and sets
        // OrderName, which the wait below looks for.
        HallConnector.SendMsg(
            new CSTcpMsg(CSMsgID.REQ_APPLY_ORDER_ID) { Req = { ApplyOrderId = request } }, canRepeat: true, checkTimeout: false);
        // This wait ends after 10 seconds, well within the 30 that WatchTime allows a phase, so
        // the player gets the specific message for a missing order id.
        double deadline = Time.Real + GenPayOrderTimeOut;
        yield return Wait.Until(() => order.OrderName != "" || Time.Real > deadline);
        if (order.OrderName == "")
        {
            GiveUp("Pay_GenOrderTimeout");
            yield break;
        }

        order.Phase = PayPhase.Paying;
        // Taken now because another account may be logged in when the host's result arrives; the
        // order must be noted for the one that paid.
        string userId = SelfPlayerInfo.Instance.UserId;
        Bridge.Pay(order, (result, text) => OnPlatformPayResult(userId, order, result, text), OnPaymentDone);
        // OnPlatformPayResult moves the phase on. After a failure it also clears the payment,
        // which stops this routine, so WaitDeliver follows only a success. NtfDeliver or
        // EndDelivered then ends the payment.
        yield return Wait.Until(() => order.Phase != PayPhase.Paying);
        order.Phase = PayPhase.WaitDeliver;
    }

    /// <summary>Every phase may last 30 seconds, in which time in the background and off line does not count.</summary>
    private IEnumerator WatchTime(PaymentInfo order)
    {
        // A new phase sets the seconds back to zero, so five phases of 20 seconds each do not time
        // out. The reconnection attempts are not reset and add up over the whole payment.
        PayPhase watched = order.Phase;
        float seconds = 0f;
        int attempts = 0;
        while (seconds <= PhaseSeconds)
        {
            yield return null;
            if (!HallRequest.IsOnline)
            {
                Reconnect(ref attempts);
            }
            else if (order.Phase != watched)
            {
                watched = order.Phase;
                seconds = 0f;
            }
            else if (Time.UnscaledDelta < LongestCountedFrame)
            {
                seconds += Time.UnscaledDelta;
            }
        }

        // Only here has the host reported success, so the player is told that the delivery is
        // late. In the other phases the payment ends without a message.
        if (watched == PayPhase.WaitDeliver)
        {
            UIPopupTips.ShowLocalized("Pay_TimeOut");
        }

        ClearPayInfo();
    }

    [CsTcpMsgCallback(CSMsgID.RSP_APPLY_ORDER_ID)]
    private void RspPayRoder(CSTcpMsg msg)
    {
        // An answer that comes after the payment was given up, or after its order id was used, is
        // dropped here.
        if (PayInfo is not { Phase: PayPhase.GenerateOrder } order)
        {
            return;
        }

        if (msg.Rsp is not { ErrCode: RESULT.SUCCESS, ApplyOrderId: { } answer })
        {
            GiveUp("Pay_GenOrderFail");
            if (msg.Rsp?.ErrCode == RESULT.RESOURCEVERSION_NOT_MATCH)
            {
                UpdateOffer.Show("Common_ChangedOffer");
            }
        }
        else if (answer.GoodsId == order.ProductId)
        {
            // Setting the order id lets Pay continue. An answer for another product sets nothing,
            // so Pay waits on until its deadline.
            order.OrderName = answer.OrderId;
            order.CallbackUrl = answer.PayCallBackURI;
            order.PayInfo = answer.Data;
        }
    }

    /// <summary>The payment may have been abandoned while the host's sheet stood open, and the account may have left.</summary>
    private void OnPlatformPayResult(string userId, PaymentInfo order, PayResult result, string text)
    {
        if (result == PayResult.Success)
        {
            // Noted before anything else, so that the order survives if the game ends before the
            // report is answered.
            new PaidOrders(userId).Add(order.OrderName);
        }

        UIScreenLock.Remove(PaymentLockKey);
        order.Phase = PayPhase.PayFinish;
        order.PayResult = result;
        order.PayResultParam = text;
        // If the account has changed or is offline, nothing is sent now; a paid order is reported
        // from its note at that account's next login.
        if (SelfPlayerInfo.Instance is { Offline: false } self && self.UserId == userId)
        {
            ReportOrder(userId, order.OrderName, result, text);
        }

        if (result != PayResult.Success)
        {
            TellFailure(result, text);
            // The player may have begun another purchase while the host's sheet stood open; a late
            // failure must not end that one.
            if (PayInfo == order)
            {
                ClearPayInfo();
            }
        }
    }

    private static void TellFailure(PayResult result, string text)
    {
        if (result == PayResult.Unknown)
        {
            TellResultUnknown();
        }

        UIPopupTips.Show(result switch
        {
            PayResult.Fail => Localization.WithNote(Localization.GetText("Pay_PayFail"), text),
            PayResult.Cancel => Localization.GetText("Pay_PayCancel"),
            _ => Localization.GetText("Pay_PayUnknown"),
        });
    }
}
