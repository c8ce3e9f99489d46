namespace Vexmoor.Client;

/// <summary>Being in the lobby. It holds the stack of the lobby's pages, and looks for matches.</summary>
public sealed partial class HallState : OnlineStateSingleton<HallState>
{
    private const float MusicFadeSeconds = 2;

    /// <summary>The player still has to pass one of the pages that <see cref="EnterDefaultState"/> puts before the town.</summary>
    public static bool IsBeforeTown =>
        HallBirthdayState.IsInstanceActive || HallSetUserNameState.IsInstanceActive || HallFirstGuideCheckState.IsInstanceActive;

    public StackFsm Fsm { get; private set; } = null!;

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    /// <summary>Closes the page on top, and enters the one below it again.</summary>
    public static void GoBack()
    {
        if (IsInstanceActive)
        {
            Instance.Fsm.GoBack();
        }
    }

    public static void PlayBgm(bool play)
    {
        if (!play)
        {
            AudioManager.Instance.SetBgm("");
        }
        else if (GlobalConfig.Instance.HallBgm is { Count: > 0 } pieces)
        {
            AudioManager.Instance.SetBgmFadeIn(pieces[EngineRandom.Range(0, pieces.Count)], MusicFadeSeconds);
        }
    }

    public override void Initialize() => Fsm = StackFsm.CreateSingleton<HallStateAttribute>(HallMainState.Name);

    public override void OnEnterState(object? arg)
    {
        MarqueeMgr.Instance.IsShowMarquee = true;
        HallConnector.Instance.Network.RegisterMsgCallback(this);
        HallConnector.Instance.ConnectionStateChangeCallback += OnConnectionChanged;
        GameSettings.Instance.ApplySettings();
        AudioManager.Instance.Warmup("Sound/UI");
        PlayBgm(true);
        UIPopupBulletScreen.Show(ChatMgr.Instance.TagShowBulletScreen);
        if (HallRequest.IsOnline)
        {
            BagDataMgr.Instance.ReqGoodsShowRandom();
            ResumePayments();
            ChatConnector.Instance.Login();
        }

        EnterDefaultState();
    }

    public override void OnLeaveState()
    {
        _isTakenBack = false;
        Scheduler.Instance.StopCoroutine(ref _matchFound);
        Self.MatchingInfo.StopMatching();
        PlayBgm(false);
        LateAnswers.Instance.KeepUnseen();
        Fsm.LeaveCurrentState();
        HallConnector.Instance.Network.UnregisterMsgCallback(this);
        HallConnector.Instance.ConnectionStateChangeCallback -= OnConnectionChanged;
        MarqueeMgr.Instance.IsShowMarquee = false;
        ChatMgr.Instance.CleraData();

        // No window of the lobby outlives it. A tip may still say why it was left.
        UIPopupManager.Instance.ClearActions();
        UIMenuManager.CloseAllExcept(window => window is UIPopupTips);
        UIScreenLock.Reset();
        MainCityManager.Instance.UnloadSence();
        CityModelCamera.DestroyInstance();
        CityLight.DestroyInstance();
    }

    /// <summary>Enters the first page that the player still has to pass, and else the main page.</summary>
    public void EnterDefaultState()
    {
        if (!Active)
        {
            return;
        }

        if (!Self.Offline && Self.CheckFuncState(eFunctionSwitchType.AgeLimit) && !Self.CheckAgeOk())
        {
            HallBirthdayState.Enter();
            return;
        }

        if (!Self.Offline && Self.PlayerInfo.UserName == "")
        {
            HallSetUserNameState.Enter();
            return;
        }

        switch (GuideManager.GetGuideProgress())
        {
            case GuideManager.GuideProgressState.Guiding:
                GuideManager.EnterGuideBattle();
                return;
            case GuideManager.GuideProgressState.First:
                HallFirstGuideCheckState.Enter();
                return;
        }

        if (GuideMgr.IsExitGuideCache)
        {
            GuideMgr.Instance.StartUpdateCoroutine(isAutoDes: true);
        }

        HallMainState.Enter();
    }

    private static void ResumePayments()
    {
        PlatformBridge host = PlatformBridge.Instance;
        if (host.NeedQuerySkus())
        {
            host.QuerySkus();
        }

        host.GetPayUnitId();
        if (host.NeedVerifyReceipt())
        {
            host.CheckPaymentState();
        }
    }
}
