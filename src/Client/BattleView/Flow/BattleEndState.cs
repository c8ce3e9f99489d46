namespace Vexmoor.Client;

/// <summary>
/// After the match: it plays the end scenario for a <see cref="BattleResultData"/>, or a given scenario, and then leaves.
/// </summary>
public sealed class BattleEndState : BattleStateSingleton<BattleEndState>
{
    private Scenario? _scenario;

    public override bool CanGoBack => false;

    public override void OnEnterState(object? arg)
    {
        _scenario = arg is BattleResultData result && BattleStuff.BattleContext is { } context
            ? BattleEndScenario.Create(context.Mode, result)
            : arg as Scenario;
        if (_scenario == null)
        {
            BattleState.Instance.ProcessLeaveBattle();
            return;
        }

        Scheduler.Instance.AddLoopTask(Draw, 0, 0, 0);
        _scenario.Start(BattleState.Instance.ProcessLeaveBattle);
    }

    public override void OnLeaveState()
    {
        Scheduler.Instance.RemoveTask(Draw);
        if (_scenario is BattleEndScenario end)
        {
            BattleState.Instance.LastResult = end.ResultData;
        }

        _scenario?.Cancel();
        _scenario = null;
    }

    // The boards stay in sight behind the result.
    private static void Draw() => BattleWorld.Instance.UpdatePresentation();
}
