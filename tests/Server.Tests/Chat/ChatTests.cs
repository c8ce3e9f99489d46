/*
 * Sends chat lines, invitations and reports from scripted players to a test server and checks both
 * the answer and what the other side hears. Requests about the world, a team or one player go over
 * the hall, while lines at the table go through the player's match connection, so a match must be
 * entered first. Refusals are read with Try as a result code, and what was heard is read with Take
 * or from the match's notices. Operator commands mute players and list reports, and moving the
 * server's clock ends the pauses between lines.
 */
namespace Vexmoor.Server.Tests;

public class ChatTests : ServerTest
{
    /// <summary>
    /// Bob has joined the chat and Ann has not, yet both must hear the line once: Single fails on
    /// no notice as well as on two.
    /// </summary>
    [Fact]
    public void AWorldLineReachesEverybodyOnceAndStartsAPause()
    {
        ScriptedPlayer ann = Server.Join("Ann"), bob = Server.Join("Bob");
        bob.JoinChat();
        ann.Do(new CSReqWorldChat { Content = "Hello" });
        Assert.All([ann, bob], player => Assert.Equal("Ann", player.Take<CSNtfWorldChat>().Single().WorldChat.BaseInfo.UsrName));

        // Text and emotes share the pause. The emote right after "Hello" is refused, and the very
        // same request passes once the clock is 3 seconds further.
        var emote = new CSReqWorldChat { Emotion = Server.ItemId("emote-hello") };
        Assert.Equal(RESULT.FAIL, ann.Try(emote));
        Server.MoveClock(TimeSpan.FromSeconds(3));
        Assert.Equal(RESULT.SUCCESS, ann.Try(emote));
    }

    /// <summary>
    /// Each case goes unchanged through the world, team and private channels, which must agree on
    /// the result. 61 letters are already too many here, while a match takes them.
    /// </summary>
    [Theory]
    [InlineData(" ", 1, 0, RESULT.FAIL)]
    [InlineData("a", 61, 0, RESULT.FAIL)]
    [InlineData("ass hole", 1, 0, RESULT.DIRTY_WORD)]
    [InlineData("", 1, 12003, RESULT.FAIL)]
    [InlineData("", 1, 12501, RESULT.FAIL)]
    public void NoChannelTakesABadLine(string piece, int times, uint emotion, RESULT expected)
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 4), bob = Server.Join("Bob");
        // With a team of her own, Ann's team line can be refused for its content and not for want
        // of a team.
        ann.Do(new CSReqTeamGame { Mode = PVPMODE.CUSTOM });
        string text = string.Concat(Enumerable.Repeat(piece, times));
        Assert.Equal(expected, ann.Try(new CSReqWorldChat { Content = text, Emotion = emotion }));
        Assert.Equal(expected, ann.Try(new CSReqTeamMsg { Msg = text, Emotion = emotion }));
        Assert.Equal(expected, ann.Try(new CSReqChat { ReceiverId = bob.Id, Content = text, EmotionId = emotion }));
    }

    [Fact]
    public void ATableHearsNoBadWord_NoEmoteThatItsPlayerHasNot_AndOfTheMutedOnlyTheirOwnSide()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        ann.Do(new CSReqPvp());
        ann.EnterMatch();
        // Lines go to the match connection, so this works only after EnterMatch. Without an emote
        // name the request carries 0.
        RESULT Say(string text, CHATTYPE channel = CHATTYPE.CHATTYPE_BATTLE, string? emote = null) => ann.Battle!.Request(
            new CSReqPvpChat { Content = text, ChatType = channel, Emotion = emote == null ? 0 : Server.ItemId(emote) }).ErrCode;

        // The last line holds a bad word and 5,008 characters, yet the answer is FAIL and not
        // DIRTY_WORD: length is judged before words.
        Assert.Equal(
            [RESULT.SUCCESS, RESULT.SUCCESS, RESULT.FAIL, RESULT.FAIL, RESULT.DIRTY_WORD, RESULT.DIRTY_WORD, RESULT.FAIL],
            [
                Say(new string('a', 61)), Say("", emote: "emote-hello"), Say("", emote: "emote-laugh"), Say("", emote: "hare"),
                Say("ass hole"), Say("ass hole", CHATTYPE.CHATTYPE_CAMP), Say("ass hole" + new string('a', 5000)),
            ]);

        // A muted player is refused text and emotes for the whole table, but a line to the own
        // camp still passes.
        Server.Command($"mute {ann.Id} +5h");
        Assert.Equal([RESULT.WORLD_CHAT_SILENCE, RESULT.WORLD_CHAT_SILENCE, RESULT.SUCCESS],
            [Say("Hello"), Say("", emote: "emote-hello"), Say("Hello", CHATTYPE.CHATTYPE_CAMP)]);
        // Three lines got through so far: the 61 letters, the first emote and the camp line sent
        // while muted. A refused line must leave no notice.
        Assert.Equal(3, ann.Battle!.Notices.Count(notice => notice.Ntf.PvpChat != null));
        // Without a duration the command lifts the mute.
        Server.Command($"mute {ann.Id}");
        Assert.Equal(RESULT.SUCCESS, Say("Hello"));
    }

    /// <summary>
    /// Lines to somebody who is away must outlast a restart and arrive in the order they were sent.
    /// Eve was put on the blacklist before Bob left, so hers is missing from what he gets.
    /// </summary>
    [Fact]
    public void PrivateLinesWaitForTheLoginAndKeepToSettingAndBlacklist()
    {
        ScriptedPlayer ann = Server.Join("Ann"), bob = Server.Join("Bob"), eve = Server.Join("Eve");
        CSReqChat ToBob(string text) => new() { ReceiverId = bob.Id, Content = text };
        bob.Do(new CSReqAddBlacklist { Id = eve.Id });
        bob.LogOut();
        ann.Do(ToBob("one"));
        eve.Do(ToBob("unwanted"));
        ann.Do(ToBob("two"));
        Server.Restart();
        // Read the flag by its effect: while ChatShielding is true private lines arrive, and after
        // Opening = false they are refused.
        Assert.True(bob.LogIn().Extra.ChatShielding);
        Assert.Equal(["one", "two"], bob.Take<CSNtfChat>().Select(line => line.Content));

        bob.Do(new CSReqShieldChat { Opening = false });
        Assert.False(bob.LogIn().Extra.ChatShielding);
        // Ann has not logged in since the restart, so she must do so before she can send again.
        ann.LogIn();
        Assert.Equal(RESULT.FAIL, ann.Try(ToBob("three")));
        Assert.Empty(bob.Take<CSNtfChat>());
    }

    /// <summary>
    /// Of 300 lines sent without a pause, between 5 and 20 may arrive. The answers in the loop are
    /// ignored because refusals are expected there. One second later a line must pass again, so the
    /// brake has to let go quickly.
    /// </summary>
    [Fact]
    public void AFloodReachesAFriendAsAFewLines()
    {
        ScriptedPlayer ann = Server.Join("Ann"), bob = Server.Join("Bob");
        var line = new CSReqChat { ReceiverId = bob.Id, Content = "x" };
        for (int i = 0; i < 300; i++)
        {
            ann.Try(line);
        }

        Assert.InRange(bob.Take<CSNtfChat>().Count, 5, 20);
        Server.Pass(1);
        ann.Do(line);
    }

    /// <summary>
    /// The sender's JSON counts for its description only. Ann claims room 5 with 7 members, and Bob
    /// reads her real team's number and 1 member beside her "Hi". Without a team, or with JSON that
    /// breaks off, nothing is sent.
    /// </summary>
    [Fact]
    public void AnInvitationTellsOfTheSendersOwnTeam()
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 4), bob = Server.Join("Bob");
        var forged = new CSReqWorldInvite { Content = new InviteInfo { RoomId = 5, MemberCount = 7, InviteDes = "Hi" }.ToJson() };
        Assert.Equal(RESULT.FAIL, ann.Try(forged));
        uint team = ann.Ask<CSRspTeamGame>(new CSReqTeamGame { Mode = PVPMODE.CUSTOM }).TeamId;
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqWorldInvite { Content = "{\"RoomId\":\"x" }));

        ann.Do(forged);
        Assert.Equal($$"""{"OwnerId":"","MemberCount":1,"RoomId":{{team}},"RoomType":2,"InviteDes":"Hi","Key":""}""",
            bob.Take<CSNtfWorldInvite>().Single().WorldInvite.Content);
        // The same request passed a moment ago, so it is the repetition that is refused here.
        Assert.Equal(RESULT.FAIL, ann.Try(forged));
    }

    [Fact]
    public void TheOperatorReadsReportsAndMutes()
    {
        ScriptedPlayer ann = Server.Join("Ann"), bob = Server.Join("Bob");
        // The escape character is dropped, since a terminal would obey it and clear the operator's
        // screen. The text is cut to 100 characters: "[2J" and 97 times x.
        ann.Do(new CSReqExpose { Id = bob.Id, Content = "\e[2J" + new string('x', 10_000) });
        Assert.EndsWith($"reports Bob ({bob.Id}): [2J{new string('x', 97)}", Server.Command("reports"), StringComparison.Ordinal);
        // Four players take turns, so none of them files more than 8 of the 31 lines and the bound
        // of ten for one reporter stays out of play.
        ScriptedPlayer[] others = [Server.Join(), Server.Join(), Server.Join(), Server.Join()];
        foreach (int line in Enumerable.Range(1, 31))
        {
            others[line % others.Length].Do(new CSReqExpose { Id = bob.Id, Content = $"line {line}" });
        }

        Assert.Equal(Enumerable.Range(2, 30), ReportedLines());
        foreach (int line in Enumerable.Range(1000, 100))
        {
            bob.Do(new CSReqExpose { Id = ann.Id, Content = $"line {line}" });
        }

        Assert.Equal([.. Enumerable.Range(12, 20), .. Enumerable.Range(1090, 10)], ReportedLines());

        Server.Command($"mute {bob.Id} +5h");
        Assert.Equal(RESULT.WORLD_CHAT_SILENCE, bob.Try(new CSReqWorldChat { Content = "Hello" }));
        Server.Command($"mute {bob.Id}");
        bob.Do(new CSReqWorldChat { Content = "Hello" });
    }

    /// <summary>
    /// Takes the last word of each report as its number. Parsing throws on another ending, so Ann's
    /// first report must have dropped out of the list before this is called.
    /// </summary>
    private IEnumerable<int> ReportedLines() =>
        Server.Command("reports").Split('\n').Select(report => int.Parse(report.Split(' ')[^1], provider: null));
}
