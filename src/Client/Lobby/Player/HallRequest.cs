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

    /// <summary>Drops an answer that comes after the time-out: for what opens a window, as the player has gone on by then.</summary>
    InTimeOnly = 16,
}

/// <summary>The usual way in which the lobby asks the hall server.</summary>
public static class HallRequest
{
    private const float LockSeconds = 5;

    /// <summary>Requests that the player did not ask for wait for this, so that they start no login.</summary>
    public static bool IsOnline => HallConnector.Instance.State == ConnectionState.Online;

    public static bool IsAwaited(CSMsgID request) => HallConnector.Instance.Network.IsWaittingMsg(MessageRegistry.ResponseTo(request));

    /// <param name="onSuccess">Runs for an answer with result 0, however late it is.</param>
    /// <param name="then">
    /// Runs last, also for a refusal; with null after a time-out, and again if the answer comes after all. Without it, who waits under a
    /// lock is told of a refusal here.
    /// </param>
    /// <param name="lockSeconds">The longest that <see cref="HallRequestOptions.Lock"/> holds.</param>
    public static void Send(
        CSTcpMsg request, Action<CSRspBody>? onSuccess = null, CSTcpMsg.Callback? then = null, HallRequestOptions options = default,
        float lockSeconds = LockSeconds)
    {
        CSMsgID id = request.Head.MsgId;
        if (!options.HasFlag(HallRequestOptions.CanRepeat) && IsAwaited(id))
        {
            return;
        }

        if (options.HasFlag(HallRequestOptions.Lock))
        {
            UIScreenLock.Add(id, lockSeconds);
        }

        bool isAsked = !options.HasFlag(HallRequestOptions.NoTimeOut);
        bool isTakenOver = false;
        HallConnector.SendMsg(request, OnAnswer, canRepeat: true, checkTimeout: isAsked, OnLateAnswer);

        void OnAnswer(CSTcpMsg? answer)
        {
            // Before the lock is released, so that the screen stays locked without a gap.
            isTakenOver = answer == null && LateAnswers.Instance.TakeOver(id, isAsked);
            if (options.HasFlag(HallRequestOptions.Lock))
            {
                UIScreenLock.Remove(id);
            }

            if (answer == null && !isTakenOver && options.HasFlag(HallRequestOptions.TimeOutTip))
            {
                UIPopupTips.ShowTimeOut("Common_TimeOut");
            }

            Book(answer);
        }

        void OnLateAnswer(CSTcpMsg answer)
        {
            if (!isTakenOver && !options.HasFlag(HallRequestOptions.InTimeOnly))
            {
                Book(answer);
            }
        }

        void Book(CSTcpMsg? answer)
        {
            if (answer?.Rsp.ErrCode == RESULT.SUCCESS)
            {
                onSuccess?.Invoke(answer.Rsp);
            }
            else if (answer?.Rsp.ErrCode == RESULT.RESOURCEVERSION_NOT_MATCH && id != CSMsgID.REQ_PVP)
            {
                UpdateOffer.Show("Common_ChangedOffer");
            }

            if (then != null)
            {
                then(answer);
            }
            else if (options.HasFlag(HallRequestOptions.Lock))
            {
                TellRefusal(answer);
            }
        }
    }

    /// <summary>Tells the player of a refusal, by its code; of nothing else.</summary>
    public static void TellRefusal(CSTcpMsg? answer)
    {
        // For other files the player is offered an update.
        if (answer?.Rsp.ErrCode is { } code and not (RESULT.SUCCESS or RESULT.RESOURCEVERSION_NOT_MATCH))
        {
            UIPopupTips.Show(GameUtil.GetErrorCodeMsg((uint)code));
        }
    }
}
