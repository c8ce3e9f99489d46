/*
 * Raises the match's finish signal when its frame comes, without looking at who sent it.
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
