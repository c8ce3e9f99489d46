using System.Text;

namespace Vexmoor.Driving;

/// <summary>
/// The real game against a fresh real server on free loopback ports. The server's time moves with the game's frames, and before each
/// frame all that either side has sent has arrived.
/// </summary>
public sealed class LiveGame : IDisposable
{
    public const string PlayerName = "Tester";

    private const int OwnChannel = 1;
    private const int MostPopups = 120;

    private static readonly string OwnLogin = $"UILogin/TransLoginBtns/{OwnChannel}";

    private readonly Driver _driver;
    private readonly Invitation _invitation;
    private readonly Lockstep _lockstep;

    /// <summary>
    /// Starts the server and invites the player's folder to it. The game waits for <see cref="Start"/> or <see cref="LogIn"/>.
    /// </summary>
    public LiveGame(Driver driver, TestServerOptions? options = null)
    {
        _driver = driver;
        Server = new TestServer((options ?? new TestServerOptions()) with { HasSockets = true });
        _invitation = Server.Host!.Invitation;
        _invitation.WriteTo(Folders.Persistent);
        _lockstep = new Lockstep(Server, stallsInFrames: options?.IsRepeatable == true);
        driver.IsServerStalled = () => IsDelayed;
        Application.QuitAsked += NoteQuit;
    }

    public TestServer Server { get; }

    /// <summary>A <see cref="Delay"/> lasts. Any call to the <see cref="Server"/> ends it.</summary>
    public bool IsDelayed => _lockstep.IsDelayed;

    /// <summary>Called whenever the game has been started again, before its first frame: it has read its files anew.</summary>
    public Action? Reopened { get; set; }

    /// <summary>The game has ended itself. Its frames still run, but a player would have to <see cref="Reopen"/> it.</summary>
    public bool HasQuit { get; private set; }

    /// <summary>Of the account that the game has logged in to.</summary>
    public string Id =>
        SelfPlayerInfo.Instance.UserId is { Length: > 0 } id ? id : throw new DriverException("The game has not logged in.");

    public static bool IsOnline => OnlineState.IsInstanceActive && HallConnector.Instance.State == ConnectionState.Online;

    /// <summary>As a player's very first start: the splash, then the login screen.</summary>
    public void Start() => Boot.StartGame();

    /// <summary>Makes an account named <see cref="PlayerName"/>, starts the game, logs in and closes the hall's popups.</summary>
    /// <param name="prepare">Runs on the server before that login: goods, a rating, any feature's records.</param>
    public void LogIn(uint level = 1, Action<Player>? prepare = null)
    {
        MakeAccount(PlayerName, level, prepare);
        EnterHall(_driver);
    }

    /// <summary>Starts the game, logs in to the account whose secret it keeps, and closes the hall's popups.</summary>
    public static void EnterHall(Driver driver)
    {
        PressLogin(driver);
        WaitUntilOnline(driver);
        ClosePopups(driver);
    }

    /// <summary>Logs out if need be, and logs in to an account that is made now. The hall's popups stay open.</summary>
    public void SwitchAccount(string name, uint level, Action<Player> prepare)
    {
        if (OnlineState.IsInstanceActive)
        {
            OnlineState.Instance.ProcessLogout(platformLogout: true);
        }

        MakeAccount(name, level, prepare);
        _driver.WaitFor(OwnLogin);
        _driver.Tap(OwnLogin);
        _driver.WaitUntil(() => IsOnline || _driver.IsShown("@Region_Enter"));
        if (!IsOnline)
        {
            _driver.Tap("@Region_Enter");
        }

        WaitUntilOnline();
    }

    /// <summary>Starts the game without its splash, and makes the presses of a first login.</summary>
    public static void PressLogin(Driver driver)
    {
        Boot.Launch();
        Boot.Instance.Fsm.EnterState(LoginState.Name);
        driver.WaitFor(OwnLogin);
        driver.Tap(OwnLogin);
        driver.Tap("@Region_Enter");
    }

    /// <summary>Has the next login go to the account of this secret.</summary>
    public static void KeepSecret(Invitation invitation, string secret) =>
        SafeFile.WritePrivate(DesktopAccounts.FileOf(invitation, OwnChannel), Encoding.ASCII.GetBytes(secret));

    /// <summary>Passes the page on which a new account gets its name, and answers the offer of the tutorial.</summary>
    public static void ChooseName(Driver driver, string name, bool playsTutorial = false)
    {
        driver.WaitFor<UIHallSetUserName>();
        driver.Type("UIHallSetUserName/inputName", name);
        driver.Tap("UIHallSetUserName/BtnConfirm");
        driver.WaitFor<UIFirstGuideCheckView>();
        driver.Tap(playsTutorial ? "UIFirstGuideCheckView/Button_Enter" : "UIFirstGuideCheckView/Button_Leave");
        if (!playsTutorial)
        {
            driver.WaitFor("UIFirstGuideCheckView/Button_Close");
            driver.Tap("UIFirstGuideCheckView/Button_Close");
        }
    }

    /// <summary>Ends the game without a word to the server and starts it again on the same folder. It logs in by itself.</summary>
    /// <param name="whileAway">Runs in between, when there is no game that could connect again.</param>
    public void Restart(Action? whileAway = null)
    {
        Reopen(whileAway);
        WaitUntilOnline();
    }

    /// <summary>A <see cref="Restart"/> that returns at the splash.</summary>
    public void Reopen(Action? whileAway = null)
    {
        HasQuit = false;
        SystemLanguage language = Localization.Instance.CurrentLanguageType;
        GameServices.Stop();
        whileAway?.Invoke();
        Preferences.Reload();
        Boot.StartGame();
        Localization.Instance.SetLanguage(language);
        Reopened?.Invoke();
    }

    /// <summary>A new login to the hall, as after a lost connection. Open screens stay.</summary>
    public void LogInAgain()
    {
        HallConnector.Instance.Disconnect();
        HallConnector.Instance.Login(isLogin_Reconnect: true);
        WaitUntilOnline();
    }

    /// <summary>What the game sends in the next seconds is answered only after them. Its time runs on, so requests can time out.</summary>
    public void Delay(double seconds) => _lockstep.Delay(seconds);

    /// <summary>Has the server deal with all that the game has sent, unless it is delayed. No frame runs.</summary>
    public void CatchUp() => _lockstep.CatchUp();

    /// <summary>Breaks one of the game's lines. In a <see cref="Delay"/> the requests still arrive, and their answers are lost.</summary>
    public static void Cut(LineKind kind)
    {
        TcpNetwork line = kind switch
        {
            LineKind.Hall => HallConnector.Instance.Network,
            LineKind.Chat => ChatConnector.Instance.Network,
            _ => BattleConnector.Instance.Network,
        };
        line.Disconnect(SocketErrorEx.ConnectionLost);
    }

    /// <summary>Changes the running match, in the game and as the server computes it.</summary>
    public void ChangeMatch(Action<BattleContext> change)
    {
        BattleContext match = BattleStuff.BattleContext ?? throw new DriverException("The game is in no match.");
        change(match);
        Server.ChangeMatch(match.BattleId, change);
    }

    /// <summary>Changes the account on the server, and logs in again so that the game knows.</summary>
    public void Change(Action<Player> change)
    {
        Server.Change(Id, change);
        LogInAgain();
    }

    /// <param name="item">As tables name it: "candy", "fox".</param>
    public void Give(string item, uint count = 1) => Change(player => player.Grant(Server.ItemId(item), count));

    /// <summary>A line of the server's console. When it has the game log in again, that is done before this returns.</summary>
    public string Command(string line)
    {
        string? id = IsOnline ? Id : null;
        string reply = Server.Command(line);
        if (id != null && Server.Read(id, player => player.Session?.Hall.IsClosed != false))
        {
            LogInAgain();
        }
        else
        {
            _driver.Pass(_driver.SettleSeconds);
        }

        return reply;
    }

    /// <summary>Lets days go by while the game stays logged in: its clock moves too, and it gets the notices of the turn.</summary>
    public void MoveClock(TimeSpan span)
    {
        _driver.MoveClock(span);
        Server.MoveClock(span);
        _driver.Pass(_driver.SettleSeconds);
    }

    /// <summary>Presses Escape until the hall's main page has gone through its popups.</summary>
    public void ClosePopups() => ClosePopups(_driver);

    public void WaitUntilOnline() => WaitUntilOnline(_driver);

    public static void ClosePopups(Driver driver)
    {
        for (int presses = 0; HallMainState.IsInstanceActive && HallMainState.HavePopupShow; presses++)
        {
            driver.WaitUntil(() => !HallMainState.IsInstanceActive || !HallMainState.HavePopupShow || IsAnythingToClose);
            if (presses == MostPopups)
            {
                throw new DriverException("A popup of the hall does not close at Escape.");
            }

            if (IsAnythingToClose)
            {
                driver.Back();
            }
        }
    }

    // The windows after a match or a season are screens, and take Escape only when they have played to their end.
    private static bool IsAnythingToClose => UIPopupManager.Instance.HasPopup || UIHallSettlement.HasInstance || UIHallLevelUp.HasInstance
        || UIHallCombatSettlement.HasInstance || UIHallSeasonEnd.HasInstance || UIHallSeasonStart.HasInstance;

    public static void WaitUntilOnline(Driver driver)
    {
        driver.WaitUntil(() => IsOnline);
        driver.Pass(driver.SettleSeconds);
    }

    /// <summary>For measuring frames: the server's time stands still from now on, and no frame waits for it.</summary>
    public void StopLockstep() => _lockstep.Dispose();

    /// <summary>Stop the game first, or it sees a server that has crashed.</summary>
    public void Dispose()
    {
        Application.QuitAsked -= NoteQuit;
        _lockstep.Dispose();
        Server.Dispose();
    }

    private void NoteQuit() => HasQuit = true;

    private void MakeAccount(string name, uint level, Action<Player>? prepare)
    {
        ScriptedPlayer owner = Server.Join(name, level);
        owner.LogOut();
        Server.Change(owner.Id, prepare ?? (_ => { }));
        KeepSecret(_invitation, owner.LoginRequest.AuthSDKCode[Invitation.SecretParameter]);
    }
}
