/*
 * Runs an action whenever a board's StepProbe reports the FinishCheck step.
 */
namespace Vexmoor.Simulation.Tests;

public static class BoardFrames
{
    public static void AfterEachFrame(this BattleArea board, Action act) => board.StepProbe += step =>
    {
        if (step == BattleAreaStep.FinishCheck)
        {
            act();
        }
    };
}
