using System.Collections;

namespace Vexmoor.Client;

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
