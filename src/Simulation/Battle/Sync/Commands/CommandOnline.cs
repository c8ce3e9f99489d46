/*
 * Marks the sender as online, which shuts out a teammate's commands in PlayerCommand.
 */
namespace Vexmoor.Simulation;

/// <summary>The server has the sender back.</summary>
[CommandType(SEQTYPE.SEQTYPE_ON_LINE)]
public sealed class CommandOnline : FrameCommand
{
    public override CommandExecResult Exec(BattleContext context)
    {
        // An unknown sender is skipped.
        GetPlayer(context)?.IsOnline = true;
        return CommandExecResult.Success;
    }
}
