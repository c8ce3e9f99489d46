namespace Vexmoor.Client;

/// <summary>The state of a client that can play. It holds the stack on which a match lies above the hall.</summary>
public sealed class OnlineState : GameStateSingleton<OnlineState>
{
    public StackFsm Fsm { get; private set; } = null!;

    public override void Initialize() => Fsm = StackFsm.CreateSingleton<OnlineStateAttribute>(HallState.Name);

    public override void OnEnterState(object? arg)
    {
        EnterHall();
        PlatformBridge.Instance.LogoutCallback += OnPlatformLogoutResult;
        PlatformBridge.Instance.SwitchAccountDlg += OnPlatformSwitchAccount;
        SelfPlayerInfo.Instance.playerProperty.OnIPropertyChange += OnPlayerLvlChanged;
        Upload(UserInfoUploadScene.Login);
    }

    public override void OnLeaveState()
    {
        Upload(UserInfoUploadScene.Logout);
        SelfPlayerInfo.Instance.playerProperty.OnIPropertyChange -= OnPlayerLvlChanged;
        PlatformBridge.Instance.LogoutCallback -= OnPlatformLogoutResult;
        PlatformBridge.Instance.SwitchAccountDlg -= OnPlatformSwitchAccount;
        Fsm.LeaveCurrentState();
        HallConnector.Instance.Disconnect();
    }

    /// <summary>Goes back to the login screen. With <paramref name="platformLogout"/> the host forgets the account's login too.</summary>
    public void ProcessLogout(bool platformLogout)
    {
        if (platformLogout)
        {
            Upload(UserInfoUploadScene.Logout);
            PlatformBridge.Instance.Logout();
        }

        if (Active)
        {
            Boot.Instance.Fsm.EnterState(LogoutState.Name);
        }
    }

    /// <summary>A client that has never been at the login, such as a tool that shows local matches, has no hall.</summary>
    public void EnterHall()
    {
        if (SelfPlayerInfo.Instance is { UserId: not "" } or { Offline: true })
        {
            Fsm.EnterState(HallState.Name);
        }
        else
        {
            Fsm.LeaveCurrentState();
        }
    }

    private static void Upload(UserInfoUploadScene scene) => SelfPlayerInfo.Instance.TryUploadPlatformUserInfo(scene);

    private static void OnPlayerLvlChanged(int type, long oldValue, long newValue)
    {
        if (type == PropertyType.PROPERTY_LEVEL && newValue > oldValue)
        {
            Upload(UserInfoUploadScene.LevelUp);
        }
    }

    private void OnPlatformLogoutResult(bool ok)
    {
        if (ok)
        {
            PlatformBridge.Instance.AccountAutoLogin = false;
            ProcessLogout(platformLogout: false);
        }
    }

    private void OnPlatformSwitchAccount(string text) => ProcessLogout(platformLogout: false);
}
