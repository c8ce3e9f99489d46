/*
 * Checks how a login answer from the server, or a request for a local match, becomes a
 * BattleCreateInfo. The constructor puts in a config with just two rule entries, and xUnit builds
 * a new instance for each case, so the factories find the same two entries whatever ran before.
 * The tests then call one factory and compare the chosen rules, the readiness flag or the player
 * list.
 */
namespace Vexmoor.Simulation.Tests;

public class CreateInfoTests : HostTest
{
    public CreateInfoTests() => BattleConfig.Use(new BattleConfig
    {
        VexmoorModeCustom =
        [
            new() { Id = 1, Modes = [PVPMODE.CUSTOM, PVPMODE.MELEE] },
            new() { Id = 6, Modes = [PVPMODE.TEAM_BATTLE], BattleModelType = BattleMode.VexmoorTeam },
        ],
    });

    /// <summary>
    /// CUSTOM ignores the melee rule, so rule 6 still gives Vexmoor. MELEE with rule 0 falls back
    /// on the entry that lists the mode, while a rule above 0 is looked up by Id: 6 wins although
    /// its Modes lack MELEE, and 7 finds nothing.
    /// </summary>
    [Theory]
    [InlineData(PVPMODE.CUSTOM, 6, BattleMode.Vexmoor)]
    [InlineData(PVPMODE.MELEE, 0, BattleMode.Vexmoor)]
    [InlineData(PVPMODE.MELEE, 6, BattleMode.VexmoorTeam)]
    [InlineData(PVPMODE.MELEE, 7, null)]
    [InlineData(PVPMODE.NEW_PLAYER, 0, null)]
    public void TheModeOrItsMeleeRuleChoosesTheRules(PVPMODE mode, uint rule, BattleMode? expected)
    {
        var info = BattleCreateInfo.Create(new CSRspPvpLogin { Mode = mode, MeleeRule = rule }, "me");

        // A null result must come with exactly one logged exception, and a match with none.
        Assert.Equal((expected, expected == null ? 1 : 0), (info?.Mode, TakeExceptions()));
    }

    /// <summary>
    /// Either sign is enough: a sequence above 0 or no loading time left. Only 0 with 30 seconds
    /// left still waits.
    /// </summary>
    [Theory]
    [InlineData(5, 30, true)]
    [InlineData(0, 0, true)]
    [InlineData(0, 30, false)]
    public void NobodyIsWaitedForOnceLoadingIsOver(uint sequence, uint secondsLeft, bool allReady) => Assert.Equal(
        allReady, BattleCreateInfo.Create(new() { Mode = PVPMODE.CUSTOM, CurSeq = sequence, LoadingUILeftTime = secondsLeft }, "me")
            .AllPlayerReady);

    [Fact]
    public void PlayersAreSortedAndNamelessBotsDressedByTheirPlace()
    {
        // The robot without an Id gets an icon and a skin and keeps its own scene skin 5, while
        // AI_1 has an Id and stays at zeros. The indices are given as 9, 2, 4 so that the sorting
        // shows.
        PvpPlayerData[] players = [new() { Index = 9, IsRobot = true, SceneSkin = 5 },
            new() { Index = 2, Id = "me" }, new() { Index = 4, Id = "AI_1", IsRobot = true }];
        var info = BattleCreateInfo.Create(new() { Mode = PVPMODE.CUSTOM, Players = { players } }, "me");

        Assert.Equal(
            [(2u, 0u, 0u, 0u), (4u, 0u, 0u, 0u), (9u, 14502u, 5u, 10003u)],
            info.PlayerList.Select(player => (player.ID, player.HeadIconId, player.SceneSkinId, player.ChessPlayerSkinId)));
    }

    [Fact]
    public void LocalMatchesSeatTheHumanFirst()
    {
        BattleCreateInfo guide = BattleCreateInfo.CreateGuideBattle("me", "Ada", 7, 8), other = BattleCreateInfo.CreateByOtherModel(99);

        Assert.Equal((true, 6u, "Ada", 7),
            (guide.IsOfflineModel, guide.ModeConfig.Id, guide.PlayerList[0].UserName, guide.PlayerList.Count(p => p.IsComputer)));
        Assert.Equal((BattleMode.VexmoorTeam, "1", false), (other.Mode, other.HostPlayerId, other.PlayerList[0].IsComputer));
        Assert.Equal([1u, 1u], BattleCreateInfo.CreateTeamBattle(1).PlayerList.Select(player => player.CampId));
    }
}
