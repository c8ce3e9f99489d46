using System.Collections;

namespace Vexmoor.Client;

/// <summary>The values do not follow the order in which the stages run; <see cref="LoginState.DoLogin"/> has that.</summary>
[Flags]
public enum eLoginStage
{
    None = 0,
    ResExtract = 1,
    NetConnected = 2,
    ApkUpdated = 4,
    SDKLogined = 8,
    AccountLogined = 16,
    ResUpdated = 32,
    GetGateAddr = 64,
    ReadyToMain = 128,
    GetAccAddr = 256,
    SelectBetterAddr = 512,
}

/// <summary>
/// The way from the splash to the hall, in stages. A stage that is done says so and calls <see cref="DoLogin"/>, which starts the
/// first one that is missing; a failure takes earlier stages back.
/// </summary>
public sealed partial class LoginState : GameStateSingleton<LoginState>
{
    private const string TitleMusic = "Sound/Bgm:login";
    private const int ConnectsBeforeAsking = 3;
    private const float AddressPollSeconds = 0.3f;
    private const float ReconnectSeconds = 2f;

    private UILogin _login = null!;
    private Routine? _stageRoutine;

    /// <summary>New files wait to be moved into place, which takes a pass through <see cref="LogoutState"/>.</summary>
    private bool _needRelogin;

    /// <summary>This visit follows such a pass, so the player has pressed their button already.</summary>
    private bool _autoLoginThisTime;

    /// <summary>The stages that are done in this visit.</summary>
    public eLoginStage LoginStage { get; private set; }

    private static HallConnector Hall => HallConnector.Instance;

    private static PlatformBridge Bridge => PlatformBridge.Instance;

    /// <summary>Runs no stage: the screen starts them a frame later.</summary>
    public override void OnEnterState(object? arg)
    {
        _autoLoginThisTime = _needRelogin;
        _needRelogin = false;
        LoginStage = eLoginStage.None;
        _sdkLoginDelay = ShortestLoginDelay;
        RegiosInfo = null;
        UILogin.CreateInstance();
        _login = UILogin.Instance;
        AudioManager.Instance.ChangeBgm(TitleMusic);
        Bridge.LoginCallBack += OnSDKLogin;
        Hall.LoginDlg += OnLogin;
    }

    public override void OnLeaveState()
    {
        Bridge.LoginCallBack -= OnSDKLogin;
        Hall.LoginDlg -= OnLogin;
        Scheduler.Instance.RemoveTask(DoLogin);
        Scheduler.Instance.StopCoroutine(ref _stageRoutine);
        UILogin.DestroyInstance();
        LoginStage = eLoginStage.None;
        RegiosInfo = null;
    }

    public void ProcessLogin() => DoLogin();

    public void DoLogin()
    {
        if (Active)
        {
            NextStage()();
        }
    }

    public void OnDisconnect()
    {
        Undo(eLoginStage.NetConnected | eLoginStage.ResUpdated);
        DoLoginAfter(ReconnectSeconds);
    }

    public void ShowProcess(bool bShow) => _login.IfAlive()?.ShowProcess(bShow);

    private Action NextStage() =>
        Lacks(eLoginStage.ResExtract) ? ExtractResources
        : Lacks(eLoginStage.GetGateAddr) ? GetRegions
        : Lacks(eLoginStage.GetAccAddr) ? GetAcceleration
        : Lacks(eLoginStage.SelectBetterAddr) && NetworkProbeMgr.Instance.AccCfg.hallOpen ? SelectBetterAddress
        : Lacks(eLoginStage.NetConnected) ? Connect
        : Lacks(eLoginStage.ApkUpdated) ? UpdateApplication
        : Lacks(eLoginStage.ResUpdated) ? UpdateResources
        : _needRelogin ? PassThroughLogout
        : Lacks(eLoginStage.SDKLogined) ? LogInAtHost
        : Lacks(eLoginStage.ReadyToMain) ? GetReady
        : Lacks(eLoginStage.AccountLogined) ? LogInAtHall
        : GoOnline;

    private bool Lacks(eLoginStage stage) => (LoginStage & stage) == 0;

    private void Complete(eLoginStage stage)
    {
        LoginStage |= stage;
        DoLogin();
    }

    private void Undo(eLoginStage stages) => LoginStage &= ~stages;

    private void Redo(eLoginStage stages)
    {
        Undo(stages);
        DoLogin();
    }

    private void DoLoginAfter(float seconds)
    {
        Scheduler.Instance.RemoveTask(DoLogin);
        Scheduler.Instance.AddSingleTask(DoLogin, seconds);
    }

    private void RunStage(IEnumerator routine) => Scheduler.Instance.StartCoroutine(routine, ref _stageRoutine);

    private void Prompt(string key, string suffix = "") => _login.IfAlive()?.ShowLoginPrompt(key, suffix: suffix);

    private void PassThroughLogout() => Boot.Instance.Fsm.EnterState(LogoutState.Name);

    private void GoOnline() => Boot.Instance.Fsm.EnterState(OnlineState.Name);

    private void Connect()
    {
        if (!Hall.Network.ServerAddr.IsValid)
        {
            DoLoginAfter(AddressPollSeconds);
            return;
        }

        Prompt("Login_43");
        Hall.UpdateSvrAddrInfo();
        Hall.Network.WaitConnectResult(OnConnectResult);
    }

    private void OnConnectResult(bool isConnected)
    {
        if (!Active)
        {
            return;
        }

        if (isConnected)
        {
            Hall.ReportSuccess();
            Complete(eLoginStage.NetConnected);
            return;
        }

        // A line of another first key is damaged to the server, which hangs up.
        bool isKeyWrong = Hall.Network.GetErrorCode() == SocketErrorEx.ReadStreamFail1;
        Hall.ReportFail();
        Hall.Disconnect();
        Undo(eLoginStage.GetGateAddr | eLoginStage.SelectBetterAddr);
        if (Hall.FailedCnt < ConnectsBeforeAsking)
        {
            DoLogin();
            return;
        }

        ShowProcess(false);
        if (isKeyWrong)
        {
            UIPopupDialog.Open1(Localization.GetText("Common_Prompt"), Localization.GetText("Login_WrongInvitation"),
                Localization.GetText("Common_Ok"), _ => OnConnectAnswer(ButtonType.Button2),
                Localization.GetText("Login_NewInvitation", Hall.Network.ServerAddr.Url));
            return;
        }

        UIPopupDialog.OpenYesNo(Localization.GetText("Login_11"), Localization.GetText("Login_12"), OnConnectAnswer,
            Localization.GetText("Login_NoAnswer", Hall.Network.ServerAddr));
    }

    private void OnConnectAnswer(ButtonType button)
    {
        if (button == ButtonType.Button2)
        {
            _login.IfAlive()?.ShowLoginButton(true);
        }
        else
        {
            DoLogin();
        }
    }
}
