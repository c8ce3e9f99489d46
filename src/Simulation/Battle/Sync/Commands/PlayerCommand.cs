namespace Vexmoor.Simulation;

/// <summary>A command that acts on a player. Over the network only they may send it, or a teammate while they are off line.</summary>
public abstract class PlayerCommand : FrameCommand
{
    /// <summary>Whether the command also tells the match that its sender is present.</summary>
    protected virtual bool MarksSenderOnline => true;

    /// <summary>Whether a teammate may send it for a player who is off line.</summary>
    protected virtual bool CanBeSentByTeammate => true;

    public sealed override CommandExecResult Exec(BattleContext context)
    {
        BattlePlayer sender = GetPlayer(context);
        if (MarksSenderOnline)
        {
            sender?.IsOnline = true;
        }

        BattlePlayer player = context.PlayerMgr.GetPlayer(PlayerControlID);
        return player != null && (!context.IsNetworkMatch || MayControl(sender, player)) ? Exec(player) : CommandExecResult.Fail;
    }

    protected static CommandExecResult ResultOf(bool done) => done ? CommandExecResult.Success : CommandExecResult.Fail;

    protected abstract CommandExecResult Exec(BattlePlayer player);

    private bool MayControl(BattlePlayer? sender, BattlePlayer player) =>
        sender == player || (CanBeSentByTeammate && !player.IsOnline && sender?.CampId == player.CampId);
}
