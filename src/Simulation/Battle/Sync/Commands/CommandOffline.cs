/*
 * Marks the sender as off line, which lets a teammate's commands through in PlayerCommand.
 */
namespace Vexmoor.Simulation;

/// <summary>The server has lost the sender.</summary>
[CommandType(SEQTYPE.SEQTYPE_OFFLINE)]
public sealed class CommandOffline : FrameCommand
{
    public override CommandExecResult Exec(BattleContext context)
    {
        // An unknown sender is skipped.
        GetPlayer(context)?.IsOnline = false;
        return CommandExecResult.Success;
    }
}
