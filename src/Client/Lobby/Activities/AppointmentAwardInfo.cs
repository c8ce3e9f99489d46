/*
 * Follows the state of a one-time gift and claims it. Login brings the period, while the state
 * comes from the server's notices or from a successful claim. Every such change ends in
 * NotifyChange, as does a change of the account's channel binding, so a screen needs only the one
 * event and then reads the properties.
 */
using static Vexmoor.Protocol.ALPHA_ACTIVITY_STATE;

namespace Vexmoor.Client;

/// <summary>The gift for early guests: whether it waits, and from when to when it can be claimed.</summary>
public sealed class AppointmentAwardInfo : AccountManager<AppointmentAwardInfo>
{
    private long _tsStart;
    private long _tsEnd;

    /// <summary>The state, the account or its binding has changed.</summary>
    public event Action? StateChangeCallback;

    public ALPHA_ACTIVITY_STATE State { get; private set; }

    /// <summary>
    /// Both ends count as inside. After Clear both are 0, so the current time lies outside.
    /// </summary>
    public bool InValidTime => _tsStart <= Util.GetSvrUtcTime() && Util.GetSvrUtcTime() <= _tsEnd;

    public bool HasBindPldAccount => ChannelBindInfo.Instance.CheckBinded(CHANELTYPE.CHANELTYPE_PLD);

    public bool CanBindPldAccount => HallConnector.Instance.GetSupportLoginChannels().Contains((int)CHANELTYPE.CHANELTYPE_PLD);

    public override void Initialize()
    {
        base.Initialize();
        // Taken back in Uninitialize, so the two calls have to stay paired.
        ChannelBindInfo.Instance.BindChannelChangeCallback += NotifyChange;
    }

    public override void Uninitialize()
    {
        base.Uninitialize();
        ChannelBindInfo.Instance.BindChannelChangeCallback -= NotifyChange;
    }

    public override void OnLogin(CSRspLogin login)
    {
        _tsStart = login.AlphaActivityBeginTime;
        _tsEnd = login.AlphaActivityEndTime;
        NotifyChange();
    }

    /// <summary>
    /// Raises no event; listeners hear of the reset with the next login or notice.
    /// </summary>
    public override void Clear()
    {
        State = ALPHA_ACTIVITY_STATE_NOT_PARTICIPATE;
        _tsStart = _tsEnd = 0;
    }

    public void ReqGetAward() =>
        HallRequest.Send(new(CSMsgID.REQ_GET_ALPHA_ACTIVITY_AWARD) { Req = { GetAlphaActivityAward = new() } }, then: RspGetAward,
            options: HallRequestOptions.Lock | HallRequestOptions.TimeOutTip);

    [CsTcpMsgCallback(CSMsgID.NTF_ALPHA_ACTIVITY)]
    public void NtfAppointmentState(CSTcpMsg msg)
    {
        if (msg.Ntf.AlphaActivity is { } notice)
        {
            State = notice.State;
            NotifyChange();
        }
    }

    private void RspGetAward(CSTcpMsg? answer)
    {
        // Without an answer the state stays as it was, and the gift can be asked for again.
        if (answer == null)
        {
            return;
        }

        if (answer.Rsp.ErrCode == RESULT.SUCCESS)
        {
            // Set here at once, without waiting for a notice from the server.
            State = ALPHA_ACTIVITY_STATE_AWARDED;
            UIPopupTips.ShowLocalized("AppointmentAward_GotAward");
        }
        else
        {
            UIPopupTips.Show(GameUtil.GetErrorCodeMsg((uint)answer.Rsp.ErrCode));
        }

        // Raised after a refusal too, though the state hasn't changed then.
        NotifyChange();
    }

    private void NotifyChange() => Guarded.Call(StateChangeCallback);
}
