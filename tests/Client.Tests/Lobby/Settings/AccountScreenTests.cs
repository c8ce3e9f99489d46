/*
 * Drives the windows around an account: login and first name, renaming, gift codes, settings, and
 * the details a server may demand. The tests work through the real windows and then compare the
 * client's data with the server's, often after a restart, to show that a change was stored and not
 * merely displayed. Small helpers hold the steps that recur, such as SignOut, BindPhone and
 * RenameTo. Publisher stands in for the profile service, so that a submitted form can be read
 * back.
 */
using System.Net;
using System.Reflection;

namespace Vexmoor.Client.Tests;

public sealed class AccountScreenTests : HallTest
{
    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    [Fact]
    public void ANewAccountChoosesNameAndPortraitAndIsFoundAgainAfterALogout()
    {
        Server.Join("Bob");
        LiveGame.PressLogin(Driver);
        Driver.WaitFor<UIHallSetUserName>();
        // Write names no field, so this works only if the name field has the focus as soon as the
        // window opens.
        Driver.Write("Ann");
        Assert.Equal("Ann", UIHallSetUserName.Instance.NameField.inputName.Value);
        Driver.Tap("UIHallSetUserName/14502");
        // Each name is refused for a reason of its own, except that "<>" gets the same one as a
        // blank. Since Bob has joined, "bob" shows that letter case does not make a name free.
        foreach ((string name, string reason) in
            new[] { (" ", "SetName_2"), ("888", "SetName_3"), ("an asshole", "SetName_4"), ("bob", "SetName_5"), ("<>", "SetName_2") })
        {
            Driver.Type("UIHallSetUserName/inputName", name);
            Driver.Tap("UIHallSetUserName/BtnConfirm");
            AssertTip(reason);
        }

        // The field keeps 16 characters, so the text is cut after "Are".
        Driver.Write("TwentyLettersAreTooMany");
        Assert.Equal("TwentyLettersAre", UIHallSetUserName.Instance.NameField.inputName.Value);
        LiveGame.ChooseName(Driver, "Twenty letters");
        string id = Game.Id;
        SignOut();
        Driver.WaitFor("UILogin/TransLoginBtns/1");
        Driver.Tap("UILogin/TransLoginBtns/1");
        Driver.WaitUntil(() => HallMainState.IsInstanceActive);
        // The space in the chosen name is dropped, and the portrait picked before the refused
        // names is still there after the new login.
        Assert.Equal((id, "Twentyletters", 14502u), (Game.Id, Self.PlayerInfo.UserName, Self.PlayerInfo.headIconId));
    }

    [Fact]
    public void WhoSignsInTheWrongWayFindsBackToTheirAccount()
    {
        Game.LogIn();
        string id = Game.Id;
        SignOut();
        Driver.WaitFor("UILogin/TransLoginBtns/0");
        // Button 0 leads to a new account, which shows by its asking for a name. Going back from
        // there must return to the login, where button 1 finds the first account again.
        Driver.Tap("UILogin/TransLoginBtns/0");
        Driver.WaitFor<UIHallSetUserName>();
        Driver.Back();
        Driver.WaitFor("UILogin/TransLoginBtns/1");
        Driver.Tap("UILogin/TransLoginBtns/1");
        Driver.WaitUntil(() => HallMainState.IsInstanceActive);
        Assert.Equal(id, Game.Id);
    }

    [Fact]
    public void ANewPlayerIsToldThatTheFirstNameGotNoAnswer()
    {
        Server.Join("Bob");
        LiveGame.PressLogin(Driver);
        Driver.WaitFor<UIHallSetUserName>();
        // The answer comes late and is a refusal, as the name is taken. The tip must therefore say
        // that nothing was done, unlike the late renaming further down, which succeeds.
        Game.Delay(7);
        Driver.Type("UIHallSetUserName/inputName", "bob");
        Driver.Tap("UIHallSetUserName/BtnConfirm");
        Driver.WaitFor("UIPopupTips/@Late_Nothing");
    }

    [Fact]
    public void TheSecondRenamingAsksForItsPriceAndTakesIt()
    {
        Game.LogIn(prepare: player => player.Grant(Inventory.Candy, 250));
        Driver.Tap("UIHallMain/CityMainPlayerButton/TextName");
        Driver.Tap("UIHallMain/UICityBtnMainPlayer");
        Driver.Tap("btnChangeName");
        // The name has not been changed at this point, so confirming it brings a tip and uses up
        // nothing.
        Driver.Tap("UIHallModifyName/BtnSure");
        AssertTip("SetName_6");
        RenameTo("Wren");
        Assert.False(UIHallModifyName.HasInstance);

        Driver.Tap("btnChangeName");
        RenameTo("Finch");
        Driver.Tap("UIPopupCandyTips/First");
        Assert.Equal("Finch", Driver.Read("textPlayerName"));
        // The first renaming was free and the second cost 200, which leaves 50 of the 250 on both
        // sides.
        Assert.Equal((50, 50), (BagDataMgr.Instance.GetGoodsCount(Inventory.Candy), Server.CountOf(Game.Id, "candy")));
    }

    [Fact]
    public void ARenamingWhoseAnswerIsLateShowsTheNewNameEverywhere()
    {
        Game.LogIn();
        PlayerLinks.OpenProfile(Game.Id);
        Driver.Tap("btnChangeName");
        Game.Delay(7);
        RenameTo("Wren");
        Driver.WaitFor("UIPopupTips/@Late_Done");
        // The late answer has to reach the open profile as well as the name plate behind it.
        Assert.Equal(("Wren", "Wren"), (Driver.Read("textPlayerName"), Driver.Read("NamePlate/PlayerName")));
    }

    [Fact]
    public void TheWelcomeNoticeLeadsToAGiftCodeThatPaysOnce()
    {
        Game.LogIn();
        Driver.Tap("UIHallMain/CityNoticeButton");
        Driver.Scroll("UIHallActNotice/Page", 10);
        Redeem();
        Driver.WaitFor<UIPopupAward>().Close();
        Redeem();
        AssertTip("Get_Code_Award_Fail");
        Assert.Equal((300, 300), (BagDataMgr.Instance.GetGoodsCount(Inventory.Candy), Server.CountOf(Game.Id, "candy")));

        void Redeem()
        {
            Driver.Tap("UIHallActNotice/Enter a gift code");
            Driver.Type("UIPopupCodeAward/InputField", "lantern");
            // The double tap sends the button two presses in quick succession, and still the code
            // may pay just once. The second call of Redeem tries the used code again, and the
            // total stays at 300.
            Driver.DoubleTap("UIPopupCodeAward/First");
        }
    }

    [Fact]
    public void SettingsHoldAtOnceAndAfterARestart()
    {
        Game.LogIn();
        Driver.Tap("UIHallMain/CitySettingButton");
        // A tap on the track sets the volume to about the middle, hence the tolerance around 0.5
        // below.
        Driver.Tap("UISettings/AudioSlider/Track");
        Driver.Tap("UISettings/Bgm");
        // Pausing and resuming must not switch the music back on.
        Minimise(true);
        Minimise(false);
        // Two qualities are chosen in a row, so that the stored value must be the last one and not
        // the first.
        Driver.Tap("UISettings/PictureQuality/@BattleSettings_Middle");
        Driver.Tap("UISettings/PictureQuality/@BattleSettings_Low");
        Assert.False(AudioManager.Instance.BgmEnable || UISettings.Instance.BgmSlider.Interactable);
        Assert.Equal(0.5f, AudioManager.Instance.SoundVolume, tolerance: 0.02f);

        Driver.Tap("UISettings/@Account_TabControls");
        Driver.Tap("UISettings/SetSellPosBtn");
        Driver.Tap("UISettings/@Account_TabPrivacy");
        Driver.Tap("UISettings/AllowInvateOptBtn/@Account_Friends");
        Driver.Tap("UISettings/AllowPrivateTalkBtn");
        Driver.Tap("UISettings/PvpPermissionsBtn/@Account_Nobody");
        Assert.Equal(2, UISettings.Instance.PvpPermissionsBtn.CurIndex);

        Driver.Tap("UISettings/@Account_TabGeneral");
        Driver.Tap("UISettings/ObjLanguage/Language[1]");
        Driver.Tap("UIPopupChangeLanguage/*中文");
        Driver.Back();
        // The open window changes its language at once, without a restart.
        Assert.Contains("语言", Driver.Read("UISettings/ObjLanguage"));
        Driver.Back();

        Game.Restart();
        GameSettings settings = GameSettings.Instance;
        // One assertion covers several switches: it fails if any of them is on.
        Assert.False(AudioManager.Instance.BgmEnable || settings.BarrageOn || settings.ShieldPrivate);
        Assert.Equal(0.5f, AudioManager.Instance.SoundVolume, tolerance: 0.02f);
        Assert.Equal((RenderLevel.Low, true, AllowInviteOptionType.Friends),
            (settings.PictureQuality, settings.SellPosOn, settings.AllowInviteOption));
        Assert.Equal(HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_DENIED, Self.PlayerInfo.permission.ShowPvpHistory);

        Driver.Tap("UIHallMain/CitySettingButton");
        // The second half turns the music, private talk and history permission back, since a
        // setting that can be stored in just one direction would pass the first half.
        Driver.Tap("UISettings/Bgm");
        Assert.True(AudioManager.Instance.BgmEnable && UISettings.Instance.BgmSlider.Interactable);
        Driver.Tap("UISettings/@Account_TabPrivacy");
        Assert.Equal(2, UISettings.Instance.PvpPermissionsBtn.CurIndex);
        Driver.Tap("UISettings/AllowPrivateTalkBtn");
        Driver.Tap("UISettings/PvpPermissionsBtn/@Account_Everybody");
        Driver.Back();

        Game.Restart();
        Assert.True(AudioManager.Instance.BgmEnable && settings.ShieldPrivate);
        Assert.Equal(HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_ALL, Self.PlayerInfo.permission.ShowPvpHistory);
    }

    [Fact]
    public void AServerThatAsksForAllGetsBirthdayPhoneAndDetailsOnce()
    {
        File.WriteAllText(Path.Combine(Folders.Persistent, "host.txt"),
            """getBaseConfig = {"profileService": "https://publisher.example", "profileSecret": "s3cret"}""");
        // The host is cleared after the file is written, so that the settings in the file are
        // used. The address in the submitted form at the end shows that they were.
        AppUtil.Host = null;
        var service = new Publisher();
        // The stub replaces the connection, so the form does not leave the process. It has to be
        // in place before the login that leads to the form.
        ProfileService.Connect = () => service;
        Array.ForEach(["AgeLimit", "PhoneBinding", "InfoForm"], setting => Server.Command($"set {setting} true"));
        Game.LogIn();

        // The year is confirmed untouched first and refused. Taking off twelve then gives the age
        // of 12 that is still known after the restart.
        Driver.Tap("UIPopupBirthday/btnConfirm");
        AssertTip("Login_44");
        UIPopupBirthday.Instance.DDYear.Value -= 12;
        Driver.Tap("UIPopupBirthday/btnConfirm");

        Driver.WaitFor<UIPopupPhoneNumBind>();
        BindPhone("13845674567");
        AssertTip("PhoneBind_Tip_BindSuccess");

        Driver.WaitUntil(() => UIPopupManager.Instance.HasPopup);
        // Other popups may come before the details, and the next one may take a moment. Each is
        // closed, and the loop waits for another until the right one is there.
        while (!UIPopupUserInfo.HasInstance)
        {
            Driver.Back();
            Driver.WaitUntil(() => UIPopupManager.Instance.HasPopup);
        }

        // Each box first gets a "?" and loses the focus by the tap beside it. The right text is
        // then written without choosing the box again, so the focus must have come back to it.
        foreach ((string box, string text) in new[]
            { ("NameItem", "A B"), ("IDItem", "12345678 "), ("EmailItem", "a@b.cd"), ("PhoneItem", "0123456789"), ("AddrItem", "Moor") })
        {
            Driver.Type($"UIPopupUserInfo/{box}", "?");
            Driver.Tap("at:20,20");
            Driver.Write(text);
        }

        Driver.Tap("UIPopupUserInfo/First");
        Driver.WaitUntilGone("UIPopupUserInfo");
        // The time is not known beforehand, so it is cut out of the form. The signature is the
        // lower-case MD5 of the configured secret, the app's id, that time and the player's id,
        // joined without separators.
        string time = service.Form.Split("timestamp=")[1].Split('&')[0];
        string signature = Utility.GetMd5($"s3cretvexmoor{time}{Game.Id}").ToLowerInvariant();
        // Values are escaped for a form, so "@" becomes %40. The ID has lost its trailing space,
        // and the name sent is Tester, not the "A B" that was typed.
        Assert.Equal($"https://publisher.example/profile/extinfo/submit appID=vexmoor&userID={Game.Id}&sig={signature}&timestamp={time}"
            + "&name=Tester&ppID=12345678&email=a%40b.cd&phone=0123456789&address=Moor", service.Form);

        Game.Restart();
        // The details were given once, so the hall must open without asking for them again.
        AssertQuietHall();
        // After the restart just the first three digits show, while the settings in the next test,
        // read right after binding, show the last four too.
        Assert.Equal((12u, "138XXXXXXXX", true), (Self.CurAge, MobileNumber.Masked(Self.PhoneNumber), Self.TagInfoReported));
    }

    [Fact]
    public void APhoneNumberThatWasPutOffIsGivenAndChangedInTheSettings()
    {
        Server.Command("set PhoneBinding true");
        Game.LogIn();
        Driver.Tap("UIHallMain/CitySettingButton");
        Driver.Tap("UISettings/tabBtns/@Setting_Account");
        Driver.Tap("UISettings/PhoneBind");
        BindPhone("13812345678");
        Assert.Equal("138XXXX5678", Driver.Read("UISettings/TxtPhoneNumBindStatus"));

        Driver.Tap("UISettings/PhoneBind");
        Driver.Tap("UIPopupDialog/@Common_Ok");
        // A bound number can be changed once the cooling time from the common table is over, so
        // the clock is moved by exactly that much.
        Server.MoveClock(TimeSpan.FromSeconds(CfgDataMgr.Instance.CommonCfgInfo.BindPhoneNumberCoolingTime));
        Game.Restart();
        Game.ClosePopups();
        Driver.Tap("UIHallMain/CitySettingButton");
        Driver.Tap("UISettings/tabBtns/@Setting_Account");
        Driver.Tap("UISettings/PhoneBind");
        // A change has two steps: the old number must be confirmed before the new one can be
        // bound.
        Driver.Type("UIPopupPhoneNumBind/phoneConfirmInput", "13812345678");
        Driver.Tap("UIPopupPhoneNumBind/First");
        BindPhone("13900001111");
        AssertTip("PhoneBind_Tip_ChangeSuccess");
    }

    /// <summary>
    /// SetPaused is not public, so it is called by reflection. If it is renamed, GetMethod returns
    /// null and the call throws.
    /// </summary>
    private static void Minimise(bool isMinimised) =>
        typeof(Application).GetMethod("SetPaused", BindingFlags.Static | BindingFlags.NonPublic)!.Invoke(null, [isMinimised]);

    private void SignOut()
    {
        // Popups would cover the hall, so they are closed before the way through the settings to
        // the logout begins.
        Game.ClosePopups();
        Driver.Tap("UIHallMain/CitySettingButton");
        Driver.Tap("UISettings/tabBtns/@Setting_Account");
        Driver.Tap("UISettings/AccountPage/Account");
        Driver.Tap("UIAccountBind/@Setting_LogOut");
    }

    private void BindPhone(string number)
    {
        Driver.Type("UIPopupPhoneNumBind/phoneNumInput", number);
        Driver.Tap("UIPopupPhoneNumBind/SendCode");
        // The code is the last six characters of the newest thing the server has said, so it has
        // to be read after SendCode and before the server says anything else. Write relies on the
        // code field having the focus, and Enter confirms.
        Driver.Write(Server.Said.Last()[^6..]);
        Driver.PressKey(Key.Enter);
    }

    private void AssertTip(string key) => Assert.Equal(Localization.GetText(key), Tip);

    /// <summary>
    /// The rename window must be open already. What follows the press, such as a price to confirm,
    /// is left to the caller.
    /// </summary>
    private void RenameTo(string name)
    {
        Driver.Type("UIHallModifyName/inputName", name);
        Driver.Tap("UIHallModifyName/BtnSure");
    }

    /// <summary>
    /// Keeps the address and body of a request as one line of text and answers with return code 0.
    /// Form is overwritten by each request, so it holds the latest one, and it is empty until the
    /// first.
    /// </summary>
    private sealed class Publisher : HttpMessageHandler
    {
        public string Form { get; private set; } = "";

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // A request without a body would throw here.
            Form = $"{request.RequestUri} {await request.Content!.ReadAsStringAsync(cancellationToken)}";
            return new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent("""{"returnCode": 0}""") };
        }
    }
}
