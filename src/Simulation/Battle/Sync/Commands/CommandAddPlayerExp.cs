/*
 * Hands the purchase to DoLearning of the controlled player and passes its result on unchanged.
 */
namespace Vexmoor.Simulation;

/// <summary>Buys experience.</summary>
[CommandType(SEQTYPE.SEQTYPE_ADD_PLAYER_EXP)]
public sealed class CommandAddPlayerExp : PlayerCommand
{
    protected override CommandExecResult Exec(BattlePlayer player) => player.DoLearning();
}
