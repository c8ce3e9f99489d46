/*
 * Covers how players get into the server: accounts made from a secret, version checks, bound
 * channels, chat tickets and profile lookups, and whether accounts survive a restart or a copy of
 * the store. A ScriptedPlayer keeps its LoginRequest, so calling LogIn again presents the same
 * secret. Server.Connect opens a separate line instead, for requests from strangers or with
 * altered logins. Answers carry an ErrCode, while notices are collected beside them and read with
 * Take or Notices.
 */
namespace Vexmoor.Server.Tests;

public sealed class LoginTests : ServerTest
{
    [Fact]
    public void ANewSecretIsANewDressedAccountThatOutlastsARestart()
    {
        ScriptedPlayer ann = Server.Join();
        CSRspLogin first = ann.Login;

        // The second Join has a secret of its own and so gets the next number, which shows that
        // the first id was not just a constant.
        Assert.Equal(("V10000001", "V10000002"), (first.Id, Server.Join().Id));
        Assert.All(new object[] { first.Base, first.Stat, first.Extra, first.Activity, first.Melee }, Assert.NotNull);
        Assert.Equal(
            (Server.ItemId("face-hare"), Server.ItemId("moor"), 1u), (first.Base.HeadPic, first.Base.Scene, first.Base.ChessPlayer));
        Assert.Equal(Server.ItemId("hare"), first.Stat.ChessPlayerSkin);
        // Except leaves the shown items that the account does not own, and there must be none.
        Assert.Empty(first.Base.CurShowItems.Values.Except(first.Items.Select(item => item.Id)));
        Assert.Equal((6u, 1u), (first.Extra.WeekIndex, first.Season.CurRankSeason));

        Server.Restart();
        CSRspLogin second = ann.LogIn();
        Assert.Equal((first.Id, first.UsrName, first.Base), (second.Id, second.UsrName, second.Base));
        Assert.Equal(first.Items, second.Items);
    }

    /// <summary>
    /// The login carries the victim's real id and session, and null means that the secret's entry
    /// is left out altogether. None of these may open the account, whatever else is correct.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("abcd")]
    [InlineData("zzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzzz")]
    public void AnIdOrASessionIsNoSecret(string? secret)
    {
        CSRspLogin victim = Server.Join().Login;
        var login = new CSReqLogin { Id = victim.Id, SessionId = victim.SessionId, ChannelUserId = victim.Id };
        if (secret != null)
        {
            login.AuthSDKCode[Invitation.SecretParameter] = secret;
        }

        CSRspBody answer = Server.Connect(LineKind.Hall).Request(login);
        Assert.Equal((RESULT.AUTHENTIC_FAIL, null), (answer.ErrCode, answer.Login));
    }

    [Theory]
    [InlineData("1.0-00000000", RESULT.APKVERSION_NOT_MATCH)]
    [InlineData("1.0", RESULT.APKVERSION_NOT_MATCH)]
    [InlineData("", RESULT.APKVERSION_NOT_MATCH)]
    [InlineData("7.0-00000000", RESULT.SUCCESS)]
    public void AGameOfAnotherBuildIsToldTheServersAndOneWithOldResourcesGetsNoMatch(string version, RESULT expected)
    {
        ScriptedPlayer ann = new(Server);
        // Has to be read before the next line replaces it, because a refused game is told this
        // version in ErrMsg.
        string own = ann.LoginRequest.ResourceVersion;
        ann.LoginRequest.ResourceVersion = version;
        CSRspBody answer = Server.Connect(LineKind.Hall).Request(ann.LoginRequest);
        Assert.Equal((expected, expected == RESULT.SUCCESS ? "" : own), (answer.ErrCode, answer.ErrMsg));

        if (expected == RESULT.SUCCESS)
        {
            // The login above went over a separate line. Ann needs one of her own, still with the
            // old resource version, before she can ask for a match.
            ann.LogIn();
            Assert.Equal(RESULT.RESOURCEVERSION_NOT_MATCH, ann.Try(new CSReqPvp { Mode = PVPMODE.VEXMOOR }));
        }
    }

    [Fact]
    public void AGuestBindsAnAccountOfTheirOwnUnlessItIsTaken()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        Assert.Empty(ann.Take<CSNtfBindAccounts>().Last().Channels);
        Assert.Equal(RESULT.BIND_ACCOUNT_USED, ann.Try(Binding(Server.Join().LoginRequest)));
        Assert.Equal(RESULT.AUTHENTIC_FAIL, ann.Try(Binding(new CSReqLogin())));

        CSReqLogin own = Requests.NewLogin();
        own.ChannelType = CHANELTYPE.CHANELTYPE_PLD;
        // Binding the same account twice succeeds both times, but a different one afterwards
        // fails, since the place is taken.
        Assert.Equal([RESULT.SUCCESS, RESULT.SUCCESS], [ann.Try(Binding(own)), ann.Try(Binding(own))]);
        Assert.Equal(RESULT.FAIL, ann.Try(Binding(Requests.NewLogin())));

        // The bound login now leads to Ann's account from a new line, and her first secret keeps
        // working below.
        Assert.Equal(ann.Id, Server.Connect(LineKind.Hall).Request(own).Login.Id);
        ann.LogIn();
        Assert.Equal([CHANELTYPE.CHANELTYPE_PLD], ann.Take<CSNtfBindAccounts>().Last().Channels);
    }

    [Fact]
    public void AnOlderAccountLearnsItsChannelAtTheNextLogin()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        ann.LoginRequest.ChannelType = CHANELTYPE.CHANELTYPE_PLD;
        ann.LogIn();
        Assert.Equal([CHANELTYPE.CHANELTYPE_PLD], ann.Take<CSNtfBindAccounts>().Last().Channels);
    }

    [Fact]
    public void ACopyOfTheFileThatIsMadeInACalmMomentHasEveryAccount()
    {
        Server.Pass(10);
        Server.WriteUpdate("2.0");
        string id = "";

        // The last one comes right before the server starts anew.
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                // Each try overwrites id, so in the end it names the account that joined last
                // before the new version was seen. That is the one most easily lost if the old
                // server did not finish writing.
                id = Server.Join().Id;
                Server.Pass(0.5);
                return Server.Get<GameContent>().Version == "2.0";
            }, TimeSpan.FromSeconds(20)));
        Server.Pass(5);
        string copy = Directory.CreateDirectory(Path.Combine(Server.Folder, "copy")).FullName;
        File.Copy(Path.Combine(Server.Folder, Store.FileName), Path.Combine(copy, Store.FileName));

        // Opens the copy in a second server with a folder of its own, so the account can be found
        // only if that one file holds it.
        using var restored =
            new GameServer(new ServerOptions(copy, ServerOptions.FindContentFolder()) { Tables = Server.Tables, IsDurable = false });
        string? found = null;
        restored.World.Transact(() => found = restored.World.Find(id)?.Id);
        Assert.Equal(id, found);
    }

    [Fact]
    public void TheFileHoldsNoSecret()
    {
        string secret = Server.Join().LoginRequest.AuthSDKCode[Invitation.SecretParameter];
        Server.Stop();
        // Ignores case, so the secret would also be found if it had been written with other
        // capitals.
        Assert.DoesNotContain(secret, File.ReadAllText(Path.Combine(Server.Folder, Store.FileName)), StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public void EveryRequestIsAnsweredButBeforeALoginOnlyTheChecksSucceed()
    {
        int[] open = [1, 3, 4, 5, 71];
        ScriptedPlayer ann = Server.Join();
        DirectLine stranger = Server.Connect(LineKind.Hall);
        foreach (CSMsgID id in MessageRegistry.Ids.Where(id => MessageRegistry.TypeOf(id) == CSTcpMsgType.Request).Append((CSMsgID)999))
        {
            CSRspBody answer = stranger.Request(new CSTcpMsg(id) { Req = { Seq = 7 } });
            // The id stands on both sides so that a failure names the request. Seq must come back
            // as 7 even with a refusal or for the extra id 999.
            Assert.Equal((id, open.Contains((int)id) ? RESULT.SUCCESS : RESULT.AUTHENTIC_FAIL, 7ul), (id, answer.ErrCode, answer.Seq));

            // An empty body must trip no handler, and only a success has one.
            answer = ann.Hall.Request(id);
            // An answer's id is its request's id plus 1000. A body is due only if that id has a
            // field and the request succeeded; a refusal must come without one.
            bool hasBody = MessageRegistry.FieldOf(id + 1000) != null && answer.ErrCode == RESULT.SUCCESS;
            Assert.Equal((id, hasBody), (id, Requests.BodyOf(id + 1000, answer) != null));
        }

        Assert.Equal(RESULT.FUNCTION_NOT_OPEN, ann.Try(new CSReqDressScene()));
    }

    [Fact]
    public void ASecondLoginThrowsTheFirstOutWithItsChat()
    {
        ScriptedPlayer ann = Server.Join();
        ann.JoinChat();
        (DirectLine hall, DirectLine chat) = (ann.Hall, ann.Chat!);

        ann.LogIn();

        Assert.Equal(REASON.RELOGIN, hall.Notices[^1].Ntf.KickOff.Reason);
        Assert.True(hall.IsClosed && chat.IsClosed);
        // Closing the old lines must not mark the player as offline, since the new login has
        // already taken their place.
        Assert.True(Server.Read(ann.Id, player => player.IsOnline));
    }

    [Fact]
    public void AChatTicketServesItsOwnAccountOnce()
    {
        (ScriptedPlayer ann, ScriptedPlayer bob) = (Server.Join(), Server.Join());
        string ticket = ann.Ask<CSRspApplyChat>(new CSReqApplyChat()).SessionId;

        RESULT Enter(string id, string with) =>
            Server.Connect(LineKind.Chat).Request(new CSReqChatLogin { Id = id, SessionId = with }).ErrCode;
        // The order matters: Bob's failed try must not use up the ticket, or Ann's first entry
        // would fail. Her second entry fails because the first one spent it.
        Assert.Equal(RESULT.AUTHENTIC_FAIL, Enter(bob.Id, ticket));
        Assert.Equal(RESULT.AUTHENTIC_FAIL, Enter(bob.Id, ""));
        Assert.Equal(RESULT.SUCCESS, Enter(ann.Id, ticket));
        Assert.Equal(RESULT.AUTHENTIC_FAIL, Enter(ann.Id, ticket));
    }

    [Fact]
    public void ProfilesAnswerEveryIdAndFindNamesInAnyCase()
    {
        (ScriptedPlayer ann, ScriptedPlayer bob) = (Server.Join(), Server.Join("Bob", level: 5));
        string[] ids = [bob.Id, "NPC1", "nobody"];

        IList<CSDTPlayerBaseInfo> profiles = ann.Ask<CSRspPlayersBaseInfo>(new CSReqPlayersBaseInfo { Ids = { ids } }).Info;
        // Unknown ids are not left out: the answer keeps the order and length of the question,
        // with an empty name and level 1 for "nobody".
        Assert.Equal(ids, profiles.Select(profile => profile.Id));
        Assert.Equal(["Bob", "Heather (bot)", ""], profiles.Select(profile => profile.UsrName));
        Assert.Equal((5u, 1u), (profiles[0].Level, profiles[2].Level));
        Assert.Equal(
            [PLAYERSTATUS.PLAYERSTATUS_HALL, PLAYERSTATUS.PLAYERSTATUS_OFFLINE, PLAYERSTATUS.PLAYERSTATUS_OFFLINE],
            ann.Ask<CSRspPlayersStatusInfo>(new CSReqPlayersStatusInfo { Ids = { ids } }).Info.Select(status => status.PlayerStatus));

        Assert.Equal(bob.Id, ann.Ask<CSRspPlayerDetailInfo>(new CSReqPlayerDetailInfo { IdUsrName = "BOB" }).Base.Id);
        Assert.Equal(bob.Id, ann.Ask<CSRspPlayerDetailInfo>(new CSReqPlayerDetailInfo { IdUsrName = bob.Id.ToLowerInvariant() }).Base.Id);
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqPlayerDetailInfo { IdUsrName = "nobody" }));
        // A lookup takes a name or an id, in any case. A name equal to another player's name or id
        // would make it ambiguous, so both are refused.
        Assert.All(new[] { "bOB", bob.Id }, taken => Assert.False(Server.Read(ann.Id, player => player.TryRename(taken))));
    }

    private static CSReqBindAccount Binding(CSReqLogin login) =>
        new() { ChannelType = CHANELTYPE.CHANELTYPE_PLD, AuthSDKCode = { login.AuthSDKCode } };
}
