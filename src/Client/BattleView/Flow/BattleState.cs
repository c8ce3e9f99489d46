/*
 * Frames a whole match: OnEnterState opens the screens and, for a network match, takes the server
 * line, then hands over to an inner state machine for loading, running and ending. Those states
 * call UpdateLogic; the simulation answers through the callbacks hooked up in Follow, and the
 * server through the Ntf and On handlers. Both may ask to end or leave the match in the middle of
 * a step, so such requests pass through AfterStep and run once the step is over. OnLeaveState
 * undoes the setup in an order that matters.
 */
namespace Vexmoor.Client;

/// <summary>
/// Being in a match; it is entered with a <see cref="BattleCreateInfo"/>. It runs the match's loading, running and ending, talks to
/// the battle server, and takes back everything that the match has set up when it is left.
/// </summary>
public sealed class BattleState : OnlineStateSingleton<BattleState>
{
    private const int QualityBias = 5;

    private bool _keptAwake;
    private bool _isStepping;
    /// <summary>
    /// Requests made during a step, in the order they came; UpdateLogic runs them, and leaving the
    /// match drops them.
    /// </summary>
    private Action? _afterStep;

    /// <summary>None outside a match.</summary>
    public static MatchScreens? Screens { get; private set; }

    public StackFsm Fsm { get; private set; } = null!;

    /// <summary>The standings of the match that was left last, as far as it had come.</summary>
    public BattleResultData? LastResult { get; internal set; }

    /// <summary>None in a local match.</summary>
    internal IBattleServer? Server { get; private set; }

    public override bool CanGoBack => false;

    public override void Initialize() => Fsm = StackFsm.CreateSingleton<BattleStateAttribute>();

    public override void OnEnterState(object? arg)
    {
        SetQualityBias(QualityBias);
        _keptAwake = Screen.KeepAwake;
        Screen.KeepAwake = true;
        LastResult = null;
        // A local match, or a connection of another type, leaves Server null, and the Server?.
        // calls below then do nothing.
        bool isOnline = (arg as BattleCreateInfo)?.FrameSynchrType == typeof(NetworkFrameSynchr);
        Server = isOnline ? BattleServices.Connection as IBattleServer : null;
        Screens = new MatchScreens();
        Fsm.EnterState(BattleLoadingState.Name, arg);
    }

    public override void OnLeaveState()
    {
        SetQualityBias(0);
        Screen.KeepAwake = _keptAwake;
        Server?.Disconnect();
        // The inner state goes first, because its own OnLeaveState still needs Screens and the
        // world. BattleEndState also stores its result in LastResult there, which must happen
        // before SetBattleContext gets it.
        Fsm.LeaveCurrentState();
        // Loading turns the marquee on when it is left, so this has to follow the inner state.
        MarqueeMgr.Instance.IsShowMarquee = false;
        ChatMgr.Instance.CleraData();
        if (Server != null)
        {
            PvpStatusManager.Instance.SetBattleContext(LastResult);
        }

        if (Screens is { } screens)
        {
            // A failing Close must not stop the rest of the clean-up.
            Guarded.Call(screens.Close);
        }

        Server = null;
        Screens = null;
        _afterStep = null;
        if (BattleWorld.HasInstance)
        {
            BattleWorld.Instance.Unload();
            BattleWorld.DestroyInstance();
        }

        ClearEnvironment();
        SharedSpriteMaterial.Clear();
        AudioManager.Instance.StopAllSound();
        AudioManager.Instance.Clear();
        EngineResLoader.UnloadAllAsset();
        ABLoader.Instance.UnloadUnusedAssets();
    }

    /// <summary>Leaves the match for the hall; asked from inside a step of the simulation, after that step.</summary>
    public void ProcessLeaveBattle() => AfterStep(() =>
    {
        // A second request from the same step may find the match already left.
        if (!Active)
        {
            return;
        }

        // A world that is not loaded has no standings to collect, and LastResult stays as it was.
        if (BattleWorld.HasInstance && BattleWorld.Instance.IsLoaded)
        {
            LastResult = BattleStuff.BattleContext?.CollectResultData();
        }

        OnlineState.Instance.EnterHall();
    });

    public void ReqPvpChat(SendChatData sendData) => ChatMgr.Instance.ReqPvpChat(sendData);

    public void ReqPvPCampChat(string str, uint expressionId) => ChatMgr.Instance.ReqPvPCampChat(str, expressionId);

    public void ReqPvPCampChat(uint indexId, IEnumerable<BattleChatCampInfo> listInfo, bool isInitiativeRequest) =>
        ChatMgr.Instance.ReqPvPCampChat(indexId, listInfo, isInitiativeRequest);

    public void NtfPlayerReady(CSNtfPvpPlayerReady notification)
    {
        BattleLoadingState loading = BattleLoadingState.Instance;
        loading.AddReadyPlayer(notification.Id);
        loading.UpdateOtherProgress(loading.GetPlayerIdByIdx(notification.Id), 100);
    }

    public void OnPvpBegin() => BattleLoadingState.Instance.AllPlayerReady = true;

    public void NtfPlayerProgress(CSNtfLoadingProgress notification) =>
        BattleLoadingState.Instance.UpdateOtherProgress(notification.Index, notification.Progress);

    public void OnPvpEndNtf(CSNtfPvpEnd? notification)
    {
        if (BattleStuff.BattleContext != null && BattleReports.ResultOf(notification) is { } result)
        {
            EnterEnd(result);
        }
        else
        {
            // Without a context or a usable result there is no end to show, so the match is left
            // at once.
            ProcessLeaveBattle();
        }
    }

    public void OnPlayerFinishNtf(CSNtfPlayerFinish? notification)
    {
        // Only the local player's own record counts, and only while the match loads or runs; once
        // it is ending, a late one is dropped.
        if (notification?.PlayerFinish is not { } record || BattleStuff.HostPlayer is not { } host || record.PlayerIndex != host.ID
            || !(BattleLoadingState.IsInstanceActive || BattleRunState.IsInstanceActive))
        {
            return;
        }

        if (BattleReports.Contradicts(host.Context, record))
        {
            ProcessLeaveBattle();
        }
        else
        {
            Screens?.ShowSelfFinish(BattleReports.PlaceOf(host.Context, (int)record.DeathIndex));
        }
    }

    internal static void ClearEnvironment()
    {
        BattleContext.ClearEnvironment();
        AutoDestroyManager.ClearAll();
        GameObjectPoolMgr.ClearAll();
        SkinUtility.Clear();
        RoleAnimInfo.Clear();
        TouchRaycaster.ClearCache();
    }

    /// <summary>
    /// To be called once per context; a second call would handle, and report, each event twice.
    /// </summary>
    internal void Follow(BattleContext context)
    {
        context.FinishCallback += () => ProcessBattleFinish(context);
        context.PlayerFinishCallback += ProcessPlayerFinish;
        context.RoundFinishCallback += () => ProcessRoundFinish(context);
    }

    /// <summary>Steps the simulation, then ends or leaves the match if the step asked for it; that is unsafe inside a step.</summary>
    public void UpdateLogic()
    {
        _isStepping = true;
        BattleWorld.Instance.UpdateLogic();
        // Taken and cleared before the call, and the flag lowered, so that the request may change
        // states directly, and one that it makes in turn runs at once instead of waiting for
        // another step.
        Action? asked = _afterStep;
        _afterStep = null;
        _isStepping = false;
        Guarded.Call(asked);
    }

    private static void SetQualityBias(int bias) =>
        RenderLevelManager.Instance.GetRenderLevelObject<RenderLevelObject_QualitySetting>()?.SetSettingBias(bias);

    /// <summary>
    /// A network match does not end here: the report goes out, and the end state comes with
    /// OnPvpEndNtf. A local match has nobody to wait for.
    /// </summary>
    private void ProcessBattleFinish(BattleContext context)
    {
        if (context.IsNetworkMatch)
        {
            Server?.SendEnd(BattleReports.End(context), OnEndRefused);
        }
        else
        {
            EnterEnd(context.CollectResultData());
        }
    }

    private void ProcessPlayerFinish(BattlePlayer player)
    {
        BattleContext context = player.Context;
        if (context.IsNetworkMatch)
        {
            Server?.SendPlayerFinish(BattleReports.PlayerFinish(context, player));
        }
        else if (player == BattleStuff.HostPlayer)
        {
            // More may fall in the same step.
            AfterStep(() => Screens?.ShowSelfFinish(BattleReports.PlaceOf(context, BattleReports.DeathIndexOf(context, player))));
        }
    }

    private void ProcessRoundFinish(BattleContext context)
    {
        if (BattleReports.Round(context) is { } report)
        {
            Server?.SendRoundReport(report);
        }
    }

    private void OnEndRefused() =>
        UIPopupDialog.Open1(Localization.GetText("Error"), Localization.GetText("Battle_Error_Sync"),
            Localization.GetText("Common_Ok"), _ => OnlineState.Instance.ProcessLogout(false));

    /// <summary>
    /// Active is checked when this runs, not when it is asked for: if a leave came earlier in the
    /// same step, the end is skipped.
    /// </summary>
    private void EnterEnd(BattleResultData result) => AfterStep(() =>
    {
        if (Active)
        {
            Fsm.EnterState(BattleEndState.Name, result);
        }
    });

    private void AfterStep(Action action)
    {
        if (_isStepping)
        {
            _afterStep += action;
        }
        else
        {
            action();
        }
    }
}
