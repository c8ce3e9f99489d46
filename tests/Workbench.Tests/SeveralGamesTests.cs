/*
 * Runs scripts for two games through the drive command, with Tester as the main game and Bob as
 * the one opened by "game Bob", and compares the exit code. The scripts are joined from shared
 * pieces: Befriend, MatchWithBob and PlayToTheEnd, two of which PlayTogetherTests uses as well. A
 * piece that others follow ends with an empty line, because a raw string drops the line break
 * before its closing quotes and the next command would otherwise stick to the last one.
 */
namespace Vexmoor.Workbench.Tests;

/// <summary>Scripts that two real games play at one server.</summary>
[FailsOnLoggedErrors]
public class SeveralGamesTests
{
    /// <summary>Tester and Bob find and follow each other.</summary>
    internal const string Befriend = """
        tap CityFriendButton/ButtonClick
        tap BtnFindFriend/clickArea
        type Panle/InputField bob
        tap BtnFind
        tap Panle/BtnEach
        wait @Friend_FollowSuccess
        back
        Bob: tap CityFriendButton/ButtonClick
        Bob: tap BtnFindFriend/clickArea
        Bob: type Panle/InputField Tester
        Bob: tap BtnFind
        Bob: tap Panle/BtnEach
        Bob: wait @Friend_FollowSuccess
        Bob: back

        """;

    /// <summary>Both wait for the end of their match and go back to the town.</summary>
    internal const string PlayToTheEnd = """
        pace 0.5 0.2
        Bob: pace 0.5 0.2
        wait UIBattlePlayerFinish/Leave 900
        tap UIBattlePlayerFinish/Leave
        Bob: wait UIBattlePlayerFinish/Leave 900
        Bob: tap UIBattlePlayerFinish/Leave
        pace 0.5 0.0333
        Bob: pace 0.5 0.0333
        pass 3
        popups
        Bob: popups

        """;

    /// <summary>
    /// Bob has nothing called Nothing, so the failure of his line must reach the exit code of the
    /// whole script.
    /// </summary>
    [Fact]
    public void ALineForAnotherGameFailsTheScript() => Play(exitCode: 1, "game Bob 4\nBob: tap Nothing");

    /// <summary>
    /// With Bob frozen, the other seven are ready and the count has to stay at "7 of 8" for the
    /// whole pause. Once he thaws, he must still get into the match.
    /// </summary>
    [Fact]
    public void WhoeverLoadsFirstIsReadyAndWaits() => Play(exitCode: 0, "game Bob 4\n" + Befriend + """
        tap ModeArrow
        tap PnlModeList/MELEE
        tap CityTeamPanle/BtnFold
        tap CityTeamPanle/BtnInvite
        Bob: tap UIPopupTeamInvites/BtnAccept
        tap CityTeamPanle/BtnTeam
        wait Members/item_1/ImgReady
        tap PlayButton
        wait UIHallMatching
        freeze Bob 20
        wait "7 of 8 ready"
        pass 10
        expect Text_Ready "7 of 8 ready"
        Bob: wait Button_Store 60
        match
        """);

    /// <summary>
    /// The count of ready players tells the steps apart. After a short break in his line Bob can
    /// still get ready, which gives "2/2"; when his game is killed he is shown as away and it falls
    /// to "1/2". Only his next login frees the seat.
    /// </summary>
    [Fact]
    public void AFriendWhoseGameEndsIsAwayAndLosesTheSeatAtTheNextLogin() => Play(exitCode: 0, "game Bob 4\n" + Befriend + """
        tap CityCreateRoomBtn
        tap CityFollowPanle/BtnFold
        tap CityFollowPanle/BtnInvite
        Bob: tap UIPopupTeamInvites/BtnAccept
        Bob: tap BtnStartChess/@Hall_ReadyCancel
        Bob: cut hall
        Bob: pass 2
        Bob: tap BtnStartChess/@Hall_Ready
        expect TxtStartCount "2/2"
        kill Bob
        wait Seat2/@Friend_State_Away 5
        expect TxtStartCount "1/2"
        game Bob
        wait Seat2/@Room_FreeSeat
        """);

    /// <summary>
    /// Bob's second game lands in the running match, since PlayToTheEnd waits for his finish screen
    /// too. Afterwards he only has to press ready, without a new invitation, which shows that the
    /// team outlived his first game.
    /// </summary>
    [Fact]
    public void WhoseGameIsStartedAgainInTheMatchPlaysTheNextOneWithTheSameTeam() => Play(exitCode: 0, MatchWithBob("MELEE") + """
        kill Bob
        pass 2
        game Bob

        """ + PlayToTheEnd + """
        Bob: tap PlayButton/@Hall_Ready
        tap PlayButton
        Bob: wait Button_Store 60
        """);

    /// <summary>
    /// Bob plays a match alone and is asked while its finish screen is still open. The long pause
    /// before he leaves checks that the invitation keeps until he is back in the town. Then the
    /// captain's line is cut: the first tap on PlayButton must fail with a message, and the second
    /// one, after the team is shown again, must start the match.
    /// </summary>
    [Fact]
    public void AFriendWhoIsOutIsAskedForTheNextMatchAndComesAlongAlthoughTheCaptainsLineBroke() =>
        Play(exitCode: 0, "health 1\ngame Bob 4\n" + Befriend + """
        Bob: tap ModeArrow
        Bob: tap PnlModeList/VEXMOOR
        Bob: tap PlayButton
        Bob: wait Button_Store 60
        tap ModeArrow
        tap PnlModeList/VEXMOOR
        tap CityTeamPanle/BtnFold
        pace 0.5 0.2
        Bob: pace 0.5 0.2
        Bob: wait UIBattlePlayerFinish/Leave 900
        pace 0.5 0.0333
        Bob: pace 0.5 0.0333
        wait CityTeamPanle/BtnInvite 20
        tap CityTeamPanle/BtnInvite
        Bob: wait "UIPopupTips/Tester invites you*"
        pass 40
        Bob: tap UIBattlePlayerFinish/Leave
        Bob: pass 3
        Bob: popups
        Bob: tap UIPopupTeamInvites/BtnAccept
        tap CityTeamPanle/BtnTeam
        wait Members/item_1/ImgReady
        delay 3
        cut hall
        tap PlayButton
        expect UIPopupTips "No connection"
        pass 5
        wait Members/item_1/ImgReady
        tap PlayButton
        Bob: wait Button_Store 60
        """);

    /// <summary>
    /// Bob's game is killed and not opened again, so the fight can only begin if the match doesn't
    /// wait for him.
    /// </summary>
    [Fact]
    public void WhenAFriendNeverComesBackReadyStillBeginsTheFight() => Play(exitCode: 0, MatchWithBob("VEXMOOR") + """
        kill Bob
        autoplay 330
        gone Button_Ready 60
        wait Button_Ready 90
        tap Button_Ready
        pass 3
        expect Text_Stage Fight
        """);

    /// <summary>
    /// Opens Bob's game, makes the two friends and brings them into a match of this mode as a team.
    /// It returns control once Bob sees the store, so what follows can act in the battle.
    /// </summary>
    private static string MatchWithBob(string mode) => "game Bob 4\n" + Befriend + $"""
        tap ModeArrow
        tap PnlModeList/{mode}
        tap CityTeamPanle/BtnFold
        tap CityTeamPanle/BtnInvite
        Bob: tap UIPopupTeamInvites/BtnAccept
        Bob: wait PlayButton/@Hall_ReadyCancel
        tap PlayButton
        Bob: wait Button_Store 60

        """;

    /// <summary>
    /// Runs the script as a user would, from a file. Failures go to Console.Error, which is swapped
    /// for a writer so that they become the message of the assertion. The console is restored and
    /// the file deleted before the assertion, so a script that fails leaves neither behind.
    /// </summary>
    private static void Play(int exitCode, string script)
    {
        string path = Path.GetTempFileName();
        File.WriteAllText(path, script);
        TextWriter usual = Console.Error;
        using var failures = new StringWriter();
        Console.SetError(failures);
        int result = Program.Main(["drive", path, "--logged-in", "--level", "4", "--no-graphics"]);
        Console.SetError(usual);
        File.Delete(path);
        Assert.True(exitCode == result, $"{failures}");
    }
}
