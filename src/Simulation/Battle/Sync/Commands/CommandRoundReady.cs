namespace Vexmoor.Simulation;

/// <summary>The player needs no more time to prepare.</summary>
[CommandType(SEQTYPE.SEQTYPE_ROUND_READY)]
public sealed class CommandRoundReady : PlayerCommand
{
    protected override CommandExecResult Exec(BattlePlayer player)
    {
        player.IsReady = true;
        return CommandExecResult.Success;
    }
}
