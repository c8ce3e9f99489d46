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
