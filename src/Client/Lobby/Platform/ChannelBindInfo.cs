/*
 * Keeps the list of login channels bound to the account and binds further ones. BindAccount locks
 * the screen and starts a binding login on the host; its result comes back to OnSDKBind, which
 * sends the authorisation to the server, and OnAnswer records the channel. Each ending of that
 * path goes through Finish, which releases the lock. The server can also replace the whole list by
 * a notice.
 */
namespace Vexmoor.Client;

/// <summary>The login channels that the account is bound to, and the binding of a further one.</summary>
public sealed class ChannelBindInfo : AccountManager<ChannelBindInfo>
{
    public const string BindLockKey = "AccountBindKey";

    private const float LockSeconds = 20f;

    private readonly List<CHANELTYPE> _channels = [];

    public event Action? BindChannelChangeCallback;

    public IReadOnlyList<CHANELTYPE> BindChannels => _channels;

    public override void Initialize()
    {
        base.Initialize();
        PlatformBridge.Instance.BindCallBack += OnSDKBind;
    }

    public override void Uninitialize()
    {
        PlatformBridge.Instance.BindCallBack -= OnSDKBind;
        base.Uninitialize();
    }

    public override void Clear() => _channels.Clear();

    public bool CheckBinded(CHANELTYPE channelType) => _channels.Contains(channelType);

    public void BindAccount(CHANELTYPE channelType)
    {
        if (CheckBinded(channelType))
        {
            UIPopupTips.ShowLocalized("Bind_Already");
            return;
        }

        UIScreenLock.Add(BindLockKey, LockSeconds);
        PlatformBridge.Instance.Login((int)channelType, isBinding: true);
    }

    /// <summary>
    /// A null tip releases the lock silently, as for a login result other than success, failure or
    /// cancel.
    /// </summary>
    private static void Finish(string? tip)
    {
        UIScreenLock.Remove(BindLockKey);
        if (tip != null)
        {
            UIPopupTips.Show(tip);
        }
    }

    private void OnSDKBind(eSDKLoginResult result, string paramStr)
    {
        if (result == eSDKLoginResult.Success)
        {
            ReqBindAccount(PlatformBridge.ParaseAuthParam(paramStr));
            return;
        }

        Finish(result switch
        {
            eSDKLoginResult.Failed => Localization.GetText("Bind_Failed") + paramStr,
            eSDKLoginResult.Cancel => Localization.GetText("Bind_Cancel"),
            _ => null,
        });
    }

    private void ReqBindAccount(Dictionary<string, string> authorisation)
    {
        // The channel is read from the authorisation, not from the one requested. Without a
        // readable id it becomes the host's first supported channel. A guest login cannot be
        // bound, so it ends as a failure before anything is sent.
        var channel = (CHANELTYPE)PlatformBridge.Instance.GetChannelIdFromAuthDict(authorisation);
        if (channel == CHANELTYPE.CHANELTYPE_GUEST)
        {
            Finish(Localization.GetText("Bind_Failed"));
            return;
        }

        var request = new CSReqBindAccount { ChannelType = channel, AuthSDKCode = { authorisation } };
        HallConnector.SendMsg(new CSTcpMsg(CSMsgID.REQ_BIND_ACCOUNT) { Req = { BindAccount = request } },
            answer => OnAnswer(channel, answer?.Rsp));
    }

    private void OnAnswer(CHANELTYPE channel, CSRspBody? answer)
    {
        if (answer is { ErrCode: RESULT.SUCCESS, BindAccount: not null })
        {
            // The channel is added before the event is raised, so listeners that read BindChannels
            // already find it.
            _channels.Add(channel);
            Finish(Localization.GetText("Bind_Sucess"));
            BindChannelChangeCallback?.Invoke();
            return;
        }

        // A null code means that no answer came, hence the timeout text. A success without a
        // BindAccount body falls through to the general failure. The Facebook case must stand
        // before the general one for the same code, or it would never be reached.
        Finish(answer?.ErrCode switch
        {
            null => Localization.GetText("NetworkMsgTimeOut"),
            RESULT.BIND_ACCOUNT_USED when channel == CHANELTYPE.CHANELTYPE_FACEBOOK =>
                Localization.GetText("Bind_Account_Used") + Localization.GetText("Bind_Already_Facebook"),
            RESULT.BIND_ACCOUNT_USED => Localization.GetText("Bind_Account_Used"),
            _ => Localization.GetText("Bind_Failed"),
        });
    }

    [CsTcpMsgCallback(CSMsgID.NTF_BIND_ACCOUNTS)]
    private void NtfBindAccount(CSTcpMsg msg)
    {
        if (msg.Ntf.BindAccounts is { } bound)
        {
            // The notice carries the full list, so it replaces the old entries instead of adding
            // to them.
            _channels.Clear();
            _channels.AddRange(bound.Channels);
            BindChannelChangeCallback?.Invoke();
        }
    }
}
