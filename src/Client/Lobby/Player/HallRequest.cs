namespace Vexmoor.Client;

[Flags]
public enum HallRequestOptions
{
    None = 0,

    /// <summary>Locks the screen until the answer comes.</summary>
    Lock = 1,

    /// <summary>Tells the player when no answer comes.</summary>
    TimeOutTip = 2,

    /// <summary>Sends the request even while another of its kind is awaited. Without this it is dropped, and nobody is called.</summary>
    CanRepeat = 4,

    /// <summary>
    /// Waits as long as the line holds. For what the game asks by itself at every login: a time-out would bring the next login.
    /// </summary>
    NoTimeOut = 8,
}

/// <summary>The usual way in which the lobby asks the hall server.</summary>
public static class HallRequest
{
    private const float LockSeconds = 5;

    /// <summary>Requests that the player did not ask for wait for this, so that they start no login.</summary>
    public static bool IsOnline => HallConnector.Instance.State == ConnectionState.Online;

    public static bool IsAwaited(CSMsgID request) => HallConnector.Instance.Network.IsWaittingMsg(MessageRegistry.ResponseTo(request));

    /// <param name="onSuccess">Runs for an answer with result 0.</param>
    /// <param name="then">Runs last, also for a refusal; with null after a time-out.</param>
    /// <param name="lockSeconds">The longest that <see cref="HallRequestOptions.Lock"/> holds.</param>
    public static void Send(
        CSTcpMsg request, Action<CSRspBody>? onSuccess = null, CSTcpMsg.Callback? then = null, HallRequestOptions options = default,
        float lockSeconds = LockSeconds)
    {
        CSMsgID id = request.Head.MsgId;
        if (options.HasFlag(HallRequestOptions.Lock))
        {
            UIScreenLock.Add(id, lockSeconds);
        }

        bool isAsked = !options.HasFlag(HallRequestOptions.NoTimeOut);
        HallConnector.SendMsg(request, OnAnswer, options.HasFlag(HallRequestOptions.CanRepeat), checkTimeout: isAsked);

        void OnAnswer(CSTcpMsg? answer)
        {
            // Before the lock is released, so that the screen stays locked without a gap.
            bool isTakenOver = answer == null && LateAnswers.Instance.TakeOver(id, isAsked);
            if (options.HasFlag(HallRequestOptions.Lock))
            {
                UIScreenLock.Remove(id);
            }

            if (answer?.Rsp.ErrCode == RESULT.SUCCESS)
            {
                onSuccess?.Invoke(answer.Rsp);
            }
            else if (answer?.Rsp.ErrCode == RESULT.RESOURCEVERSION_NOT_MATCH && id != CSMsgID.REQ_PVP)
            {
                UpdateOffer.Show("Common_ChangedOffer");
            }
            else if (answer == null && !isTakenOver && options.HasFlag(HallRequestOptions.TimeOutTip))
            {
                UIPopupTips.ShowTimeOut("Common_TimeOut");
            }

            then?.Invoke(answer);
        }
    }
}
