namespace Vexmoor.Client;

/// <summary>The opening of a match, for a mode that has one.</summary>
[TypeRegister(typeof(BattleStartScenario))]
public class BattleStartScenario : Scenario
{
    /// <summary>None unless a class derived from this one names the mode.</summary>
    public static BattleStartScenario? Create(BattleMode mode) => BattleModeClasses.Create<BattleStartScenario>(mode);
}
