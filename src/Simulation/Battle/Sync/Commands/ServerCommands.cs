/*
 * Holds the commands that end the match or change a sender's online mark. They derive from
 * FrameCommand directly, so the control check in PlayerCommand does not apply to them.
 */
namespace Vexmoor.Simulation;

/// <summary>The server ends the match.</summary>
[CommandType(SEQTYPE.SEQTYPE_GAMETIME_MAX)]
public sealed class CommandMaxGameTime : FrameCommand
{
    public override CommandExecResult Exec(BattleContext context)
    {
        context.SendFinishSignal();
        return CommandExecResult.Success;
    }
}

/// <summary>The server has lost the sender.</summary>
[CommandType(SEQTYPE.SEQTYPE_OFFLINE)]
public sealed class CommandOffline : FrameCommand
{
    public override CommandExecResult Exec(BattleContext context)
    {
        // While the mark is off, PlayerCommand lets a teammate act for this player.
        GetPlayer(context)?.IsOnline = false;
        return CommandExecResult.Success;
    }
}

/// <summary>The server has the sender back.</summary>
[CommandType(SEQTYPE.SEQTYPE_ON_LINE)]
public sealed class CommandOnline : FrameCommand
{
    public override CommandExecResult Exec(BattleContext context)
    {
        // An unknown sender is skipped, and the result is still Success.
        GetPlayer(context)?.IsOnline = true;
        return CommandExecResult.Success;
    }
}
