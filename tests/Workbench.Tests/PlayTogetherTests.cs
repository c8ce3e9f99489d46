/*
 * Drives two games through one long evening: Tester's runs in the DriveSession, Bob's is opened by
 * the script and reached through Companions. The single test alternates between scripts, which
 * Play runs and turns into assertions, and direct looks at the server's teams and matches. Its
 * stages build on each other: friendship, a team match, a second one joined from the chat, then a
 * room match that survives a restart. The order can't be changed freely, since each script starts
 * on the screens where the one before it stopped.
 */
using Vexmoor.Protocol;
using Vexmoor.Server;

namespace Vexmoor.Workbench.Tests;

/// <summary>Two people from their first meeting to the second match together, in two games and only by taps.</summary>
[FailsOnLoggedErrors]
public sealed class PlayTogetherTests : IDisposable
{
    private readonly DriveSession _session = new(DisplayMode.None, ScreenOptions.UsualSize, hasServer: true);
    private readonly Companions _companions;
    private readonly DriveScript _script;

    public PlayTogetherTests()
    {
        // The session is made by its field initializer, which runs before this body. The script
        // gets the companions so that it can pass on the lines that begin with a name.
        _companions = new Companions(_session.Driver, _session.Game!, TextWriter.Null);
        _script = new DriveScript(_session.Driver, TextWriter.Null, _session.Game, _companions);
    }

    private RelayMatch Match
    {
        get
        {
            // Looked up anew at each read, because Tester's match changes during the test: first
            // the team's, later the room's.
            Matches matches = _session.Game!.Server.Get<Matches>();
            string id = _session.Game.Id;
            return _session.Game.Server.Run(_ => matches.Of(id)!);
        }
    }

    public void Dispose()
    {
        // Companions were built on the session's driver and game, so they go first.
        _companions.Dispose();
        _session.Dispose();
    }

    [Fact]
    public void TwoPeopleMeetPlayTheWeeklyGameAsOneCampAndThenEachOtherInARoom()
    {
        _session.Game!.LogIn(level: 4);
        Play("""
            game Bob 4
            health 1
            """);
        Meet();

        Play("""
            tap ModeArrow
            tap PnlModeList/MELEE
            tap CityTeamPanle/BtnFold
            tap CityTeamPanle/BtnInvite
            Bob: tap UIPopupTeamInvites/BtnAccept
            Bob: wait PlayButton/@Hall_ReadyCancel
            tap CityTeamPanle/BtnTeam
            wait Members/item_1/ImgReady
            tap PlayButton
            wait Button_Store 60
            """);
        Assert.Equal((PVPMODE.MELEE, 6u), (Match.Mode, Match.MeleeRule));
        Assert.Equal(2, Match.Players.Count(seat => seat.Camp == 1 && !seat.IsRobot));
        // The refused vote has to leave the match running, because PlayToTheEnd then waits for its
        // finish.
        LendAndTalk();
        Vote("Button_Cancel", "@Battle_VoteRefused");
        PlayToTheEnd();

        // Bob leaves the team first, so that he can come back by the other way: an invitation that
        // Tester sends to the chat and Bob answers with its join button.
        Play("""
            Bob: tap CityTeamPanle/BtnQuit
            Bob: tap UIPopupDialog/First
            tap CityTeamPanle/BtnFold
            tap CityTeamPanle/BtnChatInvited
            tap UIPopupWorldInvite/Send
            Bob: tap CityChatOpenBtn/ButtonClick
            Bob: tap UIChat/@Chat_Channel_3
            Bob: tap UIChat/JoinBtn
            Bob: wait PlayButton/@Hall_ReadyCancel
            wait Members/item_1/ImgReady
            tap PlayButton
            wait Button_Store 60
            """);
        Vote("Button_Confire", "@Battle_VoteAccepted");
        PlayToTheEnd();

        Play("""
            Bob: tap CityTeamPanle/BtnQuit
            Bob: tap UIPopupDialog/First
            Bob: tap CityCreateRoomBtn
            """);
        // The number of the room is known only to the server until Tester types it. Single also
        // fails the test if there is no room, or more than one.
        uint room = _session.Game.Server.Get<Teams>().All.Single(team => team.Mode == PVPMODE.CUSTOM).Id;
        Play($"""
            tap CityCreateRoomBtn
            tap UICreateRoom/BtnFind
            type UICreateRoomFindPopup/InputField {room}
            key Enter
            wait UICreateRoomFindPopup/Bob
            tap UICreateRoomFindPopup/BtnYes
            wait UICreateRoom/@Hall_ReadyCancel
            Bob: wait Seat2/ImgReady
            Bob: tap BtnAddAi
            Bob: tap BtnAddAi
            Bob: tap BtnStartChess
            wait Button_Store 60
            """);
        // Four seats: Tester, Bob and one robot for each of the two taps on BtnAddAi.
        Assert.Equal((PVPMODE.CUSTOM, 4, 2), (Match.Mode, Match.Players.Count, Match.Players.Count(seat => seat.IsRobot)));

        // An update waits for the end, so that a game that comes back still computes the same match.
        string update = _session.Game.Server.WriteUpdate("2.0", (MatchBuild.Records[0], [1]));
        // The restart must not come before the server has taken notice of the update, or it would
        // prove nothing about an update that waits.
        _session.Driver.WaitUntil(() => _session.Game.Server.Said.Any(line => line.StartsWith("Update 2.0 waits ", StringComparison.Ordinal)));
        Play("""
            restart
            wait Button_Store 60
            """);
        Directory.Delete(update, recursive: true);
        PlayToTheEnd();

        // Bob made the room and started its first match. Once he is gone from his seat, Tester
        // gets the start button and can begin the next match with it.
        Play("""
            wait UICreateRoom
            kill Bob
            wait BtnStartChess/@Hall_StartChess 70
            gone Seat1/Bob
            tap BtnStartChess
            wait Button_Store 60
            """);
    }

    private void Play(string lines)
    {
        // The message is put together after Run has returned, as arguments are evaluated from left
        // to right, so it holds the failures that Run wrote.
        using var failures = new StringWriter();
        Assert.True(_script.Run(new StringReader(lines), failures), $"{failures}");
    }

    // Following back greets in private, so Tester's chat opens there.
    private void Meet() => Play(SeveralGamesTests.Befriend + """
        wait CityChatOpenBtn/GoRedPoint
        tap CityChatOpenBtn/ButtonClick
        type UIChat/InputField Ready?
        key Enter
        tap UIChat/@Chat_Channel_2
        Bob: wait CityChatOpenBtn/GoRedPoint
        Bob: tap CityChatOpenBtn/ButtonClick
        Bob: wait UIChat/List/Ready?
        Bob: tap UIChat/@Chat_Channel_2
        Bob: type UIChat/InputField Hello!
        Bob: tap UIChat/SendBtn
        Bob: tap UIChat/CloseBtn
        wait UIChat/List/Hello!
        tap UIChat/CloseBtn
        """);

    /// <summary>
    /// The wait for Button_Detail to go makes sure that the choice of a hero is over before the
    /// store and the hand are touched. Bob then reads of the loan in the chat, and his thanks must
    /// show up in Tester's battle, which proves both directions.
    /// </summary>
    private void LendAndTalk() => Play("""
        wait "UIHeroSelecElement (0)"
        tap "UIHeroSelecElement (0)"
        gone "UIHeroSelecElement (0)/Button_Detail"
        tap Button_Store
        drag hand:0 share:0
        Bob: wait Button_Chat
        Bob: tap Button_Chat
        Bob: tap UIChat/@Chat_Channel_1
        Bob: wait "UIChat/List/I lend*"
        Bob: type UIChat/InputField Thanks!
        Bob: tap UIChat/SendBtn
        Bob: tap UIChat/CloseBtn
        wait UIBattlePlayerPanel/Thanks!
        """);

    /// <summary>Tester asks to give up, and Bob presses this button.</summary>
    private void Vote(string answer, string result) => Play($"""
        tap Button_Set
        tap SurrenderGroup
        tap UIPopupDialog/@Common_Yes
        Bob: tap UIGiveUpTips/{answer}
        wait {result}
        """);

    private void PlayToTheEnd() => Play(SeveralGamesTests.PlayToTheEnd);
}
