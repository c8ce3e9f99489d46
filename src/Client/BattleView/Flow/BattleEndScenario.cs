using System.Collections;

namespace Vexmoor.Client;

/// <summary>The end of a match. The plain one, for a mode without its own, ends at once.</summary>
[TypeRegister(typeof(BattleEndScenario))]
public class BattleEndScenario : Scenario
{
    public BattleResultData ResultData { get; private set; } = new();

    public static BattleEndScenario Create(BattleMode mode, BattleResultData result)
    {
        BattleEndScenario scenario = BattleModeClasses.Create<BattleEndScenario>(mode) ?? new BattleEndScenario();
        scenario.ResultData = result;
        return scenario;
    }
}

/// <summary>Shows the local player's final place until the screen is closed.</summary>
[BattleMode(BattleMode.Vexmoor)]
public class GesSurvival : BattleEndScenario
{
    protected override IEnumerator RunCoroutine()
    {
        uint rank = ResultData.TeamResult.Find(camp => camp.Camp == BattleStuff.HostCamp)?.Rank ?? 0;
        BattleState.Screens?.ShowAllFinish((int)rank + 1);
        yield return Wait.Until(() => BattleState.Screens is not { IsFinishShown: true });
    }
}

/// <summary>The same for the local player's team.</summary>
[BattleMode(BattleMode.VexmoorTeam)]
public sealed class BesVexmoorTeam : GesSurvival;
