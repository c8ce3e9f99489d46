/*
 * Runs the login screen against a real server, from the first start to the hall, including
 * logouts, guests, regions and a server that is missing or goes away. PressStartAndAgree and
 * EnterAsGuest both answer the consent dialog, so they belong to a first start; once a player has
 * agreed, the tests tap the login buttons alone. Game.Id names the account that is logged in, so
 * tests keep it in a local and compare it after the next login to tell the same player from a new
 * one.
 */
namespace Vexmoor.Client.Tests;

public sealed class LoginTests : LiveGameTest
{
    [Fact]
    public void TwoPressesLogInAndLaterStartsNeedNone()
    {
        Game.Start();
        PressStartAndAgree();
        Game.WaitUntilOnline();
        string first = Game.Id;
        Assert.False(UILogin.HasInstance);
        Assert.True(EngineResLoader.GetResHandle("Sound/UI:eggmachine") is { IsLoading: false, Asset: AudioClip });
        Assert.True(Server.Read(first, player => player.IsOnline));

        // No button is pressed this time: the restart has to find the same account by itself.
        Game.Restart();
        Assert.Equal(first, Game.Id);
    }

    [Fact]
    public void ALogoutLeadsToTheButtonsWhereAGuestGetsAnAccountOfTheirOwn()
    {
        Game.LogIn();
        string owner = Game.Id;
        OnlineState.Instance.ProcessLogout(platformLogout: true);
        Driver.WaitFor("UILogin/@Login_Guest");
        Assert.Equal("", HallConnector.Instance.LoginSessionId);

        Driver.Tap("UILogin/@Login_Guest");
        Game.WaitUntilOnline();
        Assert.NotEqual(owner, Game.Id);
    }

    [Fact]
    public void NothingStartsWithoutConsentAndTheDocumentsAreServed()
    {
        Game.Start();
        Driver.WaitFor("UILogin/@Login_Start");
        Assert.EndsWith($"(r{ResManager.TellBuild()})", Driver.Read("UILogin/TxtVersion"));
        Driver.Tap("UILogin/Service/Check");
        Driver.Tap("UILogin/@Login_Start");
        Driver.Tap("UIPopupDialog/@Region_Back");
        // Twenty seconds give a login that ignored the refusal time to show; the button must still
        // be there and the hall's line must never have been opened.
        Driver.Pass(20);
        Assert.True(Driver.IsShown("UILogin/@Login_Start"));
        Assert.Equal(NetworkState.Disconnected, HallConnector.Instance.Network.State);

        using var browser = new HttpClient();
        // A change of language has to reach the text and both links of the open screen, and each
        // link is then really fetched from the server.
        foreach (SystemLanguage language in new[] { SystemLanguage.ChineseSimplified, SystemLanguage.English })
        {
            Localization.Instance.SetLanguage(language);
            Assert.Equal(Localization.GetText("Login_42"), UILogin.Instance.TxtProcess.Value);
            Assert.All([UILogin.Instance.uiUrlItemService.Url, UILogin.Instance.uiUrlItemPrivacy.Url],
                url => Assert.True(browser.Send(new HttpRequestMessage(HttpMethod.Get, url)).IsSuccessStatusCode, url));
        }
    }

    [Fact]
    public void AMissingServerGivesOneDialogAndTheLoginGoesOnWhenItIsBack()
    {
        // Read while the server still runs, because the dialog that appears after the stop must
        // name this address.
        string address = $"{Server.Host!.Invitation.Address}";
        Server.Stop();
        Game.Start();
        Driver.WaitFor<UIPopupDialog>();
        Assert.Contains(address, Driver.Read("UIPopupDialog"));

        Server.Start();
        Driver.Tap("UIPopupDialog/@NetExp_1");
        Driver.WaitFor("UILogin/@Login_Start");
    }

    [Fact]
    public void OnlyTheLoginWaitsForAServerThatStartsBesideTheGame()
    {
        // Stands for a server whose start is still under way; the test ends that start itself by
        // completing the task.
        var start = new TaskCompletionSource();
        DesktopHost.ServerStart = start.Task;
        Invitation.RemoveFrom(Folders.Persistent);
        Driver.WaitsForAnswers = false;
        Game.Start();
        Driver.WaitFor<UILogin>();
        Driver.Pass(10);
        // While the start is pending the screen is there, but neither an error nor a button that
        // could not work yet.
        Assert.False(UIPopupDialog.HasInstance || Driver.IsShown("UILogin/@Login_Start"));

        // The invitation must be in place before the task completes, since that lets the login go
        // on and look for it.
        Server.Host!.Invitation.WriteTo(Folders.Persistent);
        start.SetResult();
        Driver.WaitsForAnswers = true;
        Driver.WaitFor("UILogin/@Login_Start");
        Assert.StartsWith(Server.Host!.Invitation.ContentUrl, UILogin.Instance.uiUrlItemService.Url);
    }

    [Fact]
    public void ADownloadShowsItsMegabytesAndItsShare()
    {
        Game.Start();
        Driver.WaitFor("UILogin/@Login_Start");
        // 3 << 20 bytes are 3M and 3 << 19 are half of that, 1.5M, so the bar must stand at 0.5.
        UILogin.Instance.OnResourceUpdate(eResUpdateState.Downloading, total: 3 << 20, cur: 3 << 19);
        Assert.Equal((Localization.GetText("Login_27", "1.5M/3M"), 0.5f),
            (UILogin.Instance.TxtProcess.Value, UILogin.Instance.ImgProcess.FillAmount));
    }

    /// <summary>
    /// Only the key differs from the real invitation. The address still holds, so the server can be
    /// reached, and the dialog must speak of the invitation and not of the line.
    /// </summary>
    [Fact]
    public void AnInvitationThatTheServerDoesNotKnowIsNoFaultOfTheNetwork()
    {
        (Server.Host!.Invitation with { Key = "abcdefghijkmnpqr" }).WriteTo(Folders.Persistent);
        Game.Start();
        PressStartAndAgree();
        Driver.WaitFor("UIPopupDialog/@Login_WrongInvitation");
    }

    [Fact]
    public void AServerThatGoesDuringTheLoginGivesADialogToo()
    {
        Game.Start();
        // A short settling time returns control while the login is still under way. With a longer
        // one the player could be online already, and the stop would test a lost line instead.
        Driver.SettleSeconds = 0.1;
        PressStartAndAgree();
        Assert.True(LoginState.Instance.LoginStage.HasFlag(eLoginStage.SDKLogined));
        Server.Stop();
        Driver.WaitFor("UIPopupDialog/@Login_12");

        Server.Start();
        Driver.Tap("UIPopupDialog/@Common_Yes");
        Game.WaitUntilOnline();
    }

    [Fact]
    public void TheGuestsButtonNeverLeadsToTheAccountOfTheLastLogin()
    {
        Game.LogIn();
        string owner = Game.Id;
        OnlineState.Instance.ProcessLogout(platformLogout: false);
        // No button is tapped here: after a logout that spares the platform, the old account signs
        // in again by itself. The server stops at this point, so the owner's sign-in is done but
        // not the login to the hall.
        Driver.WaitUntil(() => LoginState.Instance.LoginStage.HasFlag(eLoginStage.SDKLogined));
        Server.Stop();
        Driver.WaitFor("UIPopupDialog/@Login_12");
        Driver.Tap("UIPopupDialog/@Common_No");

        Server.Start();
        // The owner's sign-in from before must not be reused, or the guest would land in the
        // owner's account.
        Driver.Tap("UILogin/@Login_Guest");
        Game.WaitUntilOnline();
        Assert.NotEqual(owner, Game.Id);
    }

    [Fact]
    public void AGuestComesBackAsThemselvesWhenTheServerHasStopped()
    {
        string guest = EnterAsGuest();

        // The kick gives the server's stopping as its reason, after which the client has to return
        // from the login screen without a tap, and as the same guest.
        Server.Change(guest, player => player.Session!.Hall.Kick(REASON.SERVER_STOPING));
        Driver.WaitFor<UILogin>();
        Game.WaitUntilOnline();
        Assert.Equal(guest, Game.Id);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheLastWayIntoAnotherServerMakesNobodyAStranger(bool isGuest)
    {
        if (isGuest)
        {
            EnterAsGuest();
        }
        else
        {
            Game.LogIn();
        }

        string id = Game.Id;
        // The remembered channel is overwritten by hand, 1 for the guest and 0 for the account,
        // and the restart must still lead to the id from before.
        PlatformBridge.Instance.LastLoginChannelId = isGuest ? 1 : 0;
        Game.Restart();
        Assert.Equal(id, Game.Id);
    }

    [Fact]
    public void AGuestWhoLinksAnAccountFindsItBehindTheOwnButton()
    {
        string guest = EnterAsGuest();
        Assert.Empty(ChannelBindInfo.Instance.BindChannels);
        ChannelBindInfo.Instance.BindAccount(CHANELTYPE.CHANELTYPE_PLD);
        Driver.WaitFor("UIPopupTips/@Bind_Sucess");

        // After the full logout the start button, not the guest's, must lead to the guest's id,
        // because the account is now linked to it.
        OnlineState.Instance.ProcessLogout(platformLogout: true);
        Driver.WaitFor("UILogin/@Login_Start");
        Driver.Tap("UILogin/@Login_Start");
        Game.WaitUntilOnline();
        Assert.Equal(guest, Game.Id);
    }

    [Fact]
    public void SeveralRegionsOfferAChoiceThatIsRemembered()
    {
        string hall = $"127.0.0.1:{Server.Host!.Ports[(int)LineKind.Hall]}";
        // Only the second region carries the address of this server's hall, and the first is
        // preselected below, so coming online proves that the choice took effect.
        Server.Get<PublicFiles>().Write("gatesvr/regions.txt", System.Text.Encoding.UTF8.GetBytes($$"""
            [{"region": "Region_Servername_2", "serverurl": "gateway:1", "flag": "Region_Servername_1"},
             {"region": "Next door", "serverurl": "{{hall}}", "flag": "Region_Servername_1"}]
            """));
        Preferences.SetString("SelectRegion", "Region_Servername_2");
        Game.Start();
        Driver.WaitFor("UILogin/@Region_Servername_2");
        Driver.Tap("UILogin/@Region_Servername_2");
        Driver.Tap("RegionsView/Next door");
        Driver.Tap("RegionsView/Confirm");

        PressStartAndAgree();
        Game.WaitUntilOnline();
        Game.Restart();
        Assert.Equal("Next door", HallConnector.Instance.svrRegion!.region);
    }

    /// <summary>
    /// The cases are an empty answer, a list without entries, an entry that is null, a web page in
    /// place of the list, and an address without a port. Each has to end in the same dialog as a
    /// download that failed.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("[null]")]
    [InlineData("<html>Sign in to this network</html>")]
    [InlineData("""[{"region": "a", "serverurl": "no port"}]""")]
    public void AnUnusableRegionListCountsAsAFailedDownload(string list)
    {
        Server.Get<PublicFiles>().Write("gatesvr/regions.txt", System.Text.Encoding.UTF8.GetBytes(list));
        Game.Start();
        Driver.WaitFor("UIPopupDialog/@Login_12");
    }

    /// <summary>
    /// The id is read only after the player is online, since the guest's account is made on the
    /// way.
    /// </summary>
    private string EnterAsGuest()
    {
        Game.Start();
        Driver.WaitFor("UILogin/@Login_Guest");
        Driver.Tap("UILogin/@Login_Guest");
        Driver.Tap("UIPopupDialog/@Region_Enter");
        Game.WaitUntilOnline();
        return Game.Id;
    }

    private void PressStartAndAgree()
    {
        Driver.WaitFor("UILogin/@Login_Start");
        Driver.Tap("UILogin/@Login_Start");
        Driver.Tap("UIPopupDialog/@Region_Enter");
    }
}
