/*
 * Asks the hall two questions before the login and turns each answer into states for a stored
 * callback. ProcessApkUpdate leads to RspVersionCheck, which finishes, starts the package routine
 * or passes a refusal to OnVersionRefused. ProcessResUpdate leads to RspResourceCheck, which the
 * answer and the timeout both call, and which starts CheckResources if the version is usable.
 * AskIfUpdateFits sends the second question too, but reports only to its own caller and leaves the
 * fields alone.
 */
namespace Vexmoor.Client;

// The two questions to the hall: is the application current, and are the resources?
public sealed partial class ResManager
{
    private const float ResourceCheckSeconds = 10;
    private const float RefusalPauseStep = 2;
    private const int RefusalsBeforeAsking = 5;

    private Action<eResUpdateState, long, long, object?>? _apkUpdateCallback;
    private Action<eResUpdateState, long, long>? _resUpdateCallback;
    /// <summary>
    /// True from the start of a resource check until its answer or its timeout, whichever comes
    /// first, clears it.
    /// </summary>
    private bool _versionChecking;
    private int _versionRefusals;
    private int _resourceRefusals;

    /// <summary>The callback gets the state, the bytes in all and so far, and the address of a <c>NewAddress</c>.</summary>
    public void ProcessApkUpdate(Action<eResUpdateState, long, long, object?> callback)
    {
        _apkUpdateCallback = callback;
        if (HallConnector.Instance.Network.State == NetworkState.Disconnected)
        {
            ApkUpdate(eResUpdateState.Disconnect);
            return;
        }

        var request = new CSReqVersionCheck
        {
            PlatformType = PLATFORMTYPE.PLATFORMTYPE_ANDROID,
            ApkVersion = AppUtil.GetAppVersionFull(),
            ChannelId = PlatformBridge.Instance.GetChannelID(),
        };
        ApkUpdate(eResUpdateState.Checking);
        HallConnector.SendPreLoginMsg(new CSTcpMsg(CSMsgID.REQ_VERSION_CHECK) { Req = { VersionCheck = request } }, RspVersionCheck);
    }

    /// <summary>The callback gets the state, and the bytes in all and so far.</summary>
    public void ProcessResUpdate(Action<eResUpdateState, long, long> callback)
    {
        _resUpdateCallback = callback;
        if (HallConnector.Instance.Network.State == NetworkState.Disconnected)
        {
            ResourceUpdate(eResUpdateState.Disconnect);
            return;
        }

        // Set before the question goes out, because RspResourceCheck ignores whatever arrives
        // while it is false.
        _versionChecking = true;
        UIScreenLock.Add(CSMsgID.REQ_RESOURCE_VERSION_CHECK, ResourceCheckSeconds);
        ResourceUpdate(eResUpdateState.Checking);
        // An answer does not remove the timeout, so one left from an earlier check would cut this
        // one short.
        Scheduler.Instance.RemoveTask(OnVersionCheckTimeOut);
        Scheduler.Instance.AddSingleTask(OnVersionCheckTimeOut, ResourceCheckSeconds);
        AskForResources(RspResourceCheck);
    }

    /// <summary>Whether the login would install what the server offers now. It counts as likely if that cannot be found out.</summary>
    public static void AskIfUpdateFits(Action<bool> callback) => AskForResources(answer =>
    {
        if (answer?.Rsp.ResourceVersionCheck is { } verdict && IsUpdate(verdict.ResourceVersion))
        {
            // A list for this code fits without a look at the stored files. For other code
            // NeededOf has to compare them, and null from it means that the update would not be
            // installed.
            new ResDownloadRetryTask([verdict.Cdn, verdict.SlaveCdn], verdict.ResourceVersion)
                .FetchList(list => callback(list == null || IsForThisCode(list) || NeededOf(list) != null), isNeeded: false);
        }
        else
        {
            callback(true);
        }
    });

    private static void AskForResources(CSTcpMsg.Callback callback)
    {
        var request = new CSReqResourceVersionCheck { ApkVersion = AppUtil.GetAppVersion() };
        HallConnector.SendPreLoginMsg(new CSTcpMsg(CSMsgID.REQ_RESOURCE_VERSION_CHECK) { Req = { ResourceVersionCheck = request } }, callback);
    }

    /// <summary>The login asks again as soon as it hears of a failure, so the report waits, and every fifth time for the player.</summary>
    private static void AfterRefusal(ref int refusals, Action report)
    {
        // The count runs 1, 2, 3, 4, 0. The first four refusals delay the report by 2, 4, 6 and 8
        // seconds, and the fifth opens the dialog, where any button but Button2 reports at once.
        refusals = (refusals + 1) % RefusalsBeforeAsking;
        if (refusals > 0)
        {
            Scheduler.Instance.AddSingleTask(report, refusals * RefusalPauseStep);
            return;
        }

        UIPopupDialog.OpenYesNo(Localization.GetText("Login_11"), Localization.GetText("Login_12"), button =>
        {
            if (button == ButtonType.Button2)
            {
                AppUtil.ForceExit();
            }
            else
            {
                report();
            }
        });
    }

    private void ApkUpdate(eResUpdateState state, long total = 0, long current = 0, object? extra = null) =>
        _apkUpdateCallback?.Invoke(state, total, current, extra);

    private void ResourceUpdate(eResUpdateState state, long total = 0, long current = 0) =>
        _resUpdateCallback?.Invoke(state, total, current);

    private void RspVersionCheck(CSTcpMsg? answer)
    {
        if (answer?.Rsp is not { } response)
        {
            ApkUpdate(eResUpdateState.CheckTimeOut);
            return;
        }

        if (response.VersionCheck != null)
        {
            // Done before the result code is looked at, so a refusal that carries a version part
            // updates the list as well.
            ServerLocalizationManager.Instance?.UpdateMd5List(response.VersionCheck.LanMd5List);
        }

        if (response is not { ErrCode: RESULT.SUCCESS, VersionCheck: { } verdict })
        {
            OnVersionRefused(response);
            return;
        }

        _versionRefusals = 0;
        CdnConfig.ZoneCdns = verdict is { ZoneCdn: "", ZoneSlaveCdn: "" } ? null : [verdict.ZoneCdn, verdict.ZoneSlaveCdn];
        if (verdict.UpgradeType is VERSIONUPGRADETYPE.VERSIONUPGRADETYPE_FORCE or VERSIONUPGRADETYPE.VERSIONUPGRADETYPE_OPTIONAL)
        {
            // The routine builds its addresses from this field, so it has to be filled first.
            _upgrade = verdict;
            StartRoutine(ref _packageRoutine, CheckRemoteResource());
            return;
        }

        Utility.SafeDeleteFile(LocalApkPath);
        ApkUpdate(eResUpdateState.Finish);
    }

    private void OnVersionRefused(CSRspBody response)
    {
        HallConnector hall = HallConnector.Instance;
        string? gate = response.ErrCode == RESULT.VERIFY_GATE_ADDR ? response.VersionCheck?.VerifyGateAddr : null;
        // The mere presence of a gate address sets this, even if the address proves unusable
        // below. Every other refusal clears it.
        hall.TagPackageCheckSkip = gate != null;
        if (response.ErrMsg != "")
        {
            UIPopupTips.Show(response.ErrMsg, hideTime: 2);
        }

        // A missing gate, or one without a host or with port 0, is not valid. The address already
        // in use is passed over too, since it would lead back to the same server. Both cases count
        // as plain refusals.
        if (new UrlPort(gate?.Trim()) is { IsValid: true } address && address != hall.Network.ServerAddr)
        {
            ApkUpdate(eResUpdateState.NewAddress, extra: gate);
        }
        else
        {
            AfterRefusal(ref _versionRefusals, () => ApkUpdate(eResUpdateState.CheckTimeOut));
        }
    }

    private void OnVersionCheckTimeOut() => RspResourceCheck(null);

    private void RspResourceCheck(CSTcpMsg? answer)
    {
        // Of the answer and the timeout of one check, the second finds the flag cleared and does
        // nothing, so the state is reported once.
        if (!_versionChecking)
        {
            return;
        }

        _versionChecking = false;
        UIScreenLock.Remove(CSMsgID.REQ_RESOURCE_VERSION_CHECK);
        if (answer == null)
        {
            UIPopupTips.ShowLocalized("Common_TimeOut");
            ResourceUpdate(eResUpdateState.CheckTimeOut);
        }
        else if (answer.Rsp is { ErrCode: RESULT.SUCCESS, ResourceVersionCheck: { } verdict }
            && GetResVerClient(verdict.ResourceVersion) != 0)
        {
            _resourceRefusals = 0;
            CdnConfig.ResCdns = [verdict.Cdn, verdict.SlaveCdn];
            StartRoutine(ref _resourceRoutine, CheckResources(verdict));
        }
        else
        {
            // A version that reads as 0 ends here as well, like an error code or an answer without
            // a body.
            AfterRefusal(ref _resourceRefusals, () => ResourceUpdate(eResUpdateState.CheckTimeOut));
        }
    }
}
