namespace Vexmoor.Workbench.Tests;

/// <summary>Scripts that two real games play at one server.</summary>
[FailsOnLoggedErrors]
public class SeveralGamesTests
{
    private const string Befriend = """
        game Bob 4
        tap CityFriendButton/ButtonClick
        tap BtnFindFriend/clickArea
        type Panle/InputField Bob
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

    [Theory]
    [InlineData(0, "tap ModeArrow", "tap PnlModeList/MELEE", "tap CityTeamPanle/BtnFold", "tap CityTeamPanle/BtnInvite",
        "Bob: tap UIPopupTeamInvites/BtnAccept", "tap CityTeamPanle/BtnTeam", "wait Members/item_1/ImgReady",
        "Bob: tap CityTeamPanle/BtnQuit", "Bob: tap UIPopupDialog/First", "gone Members/item_1/ImgReady")]
    [InlineData(1, "Bob: tap Nothing")]
    public void TwoGamesPlayOneScript(int exitCode, params string[] lines) => Play(exitCode, Befriend + string.Join('\n', lines));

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
