namespace Vexmoor.Simulation;

/// <summary>A command that acts on a player. Over the network only that player's own camp may send it.</summary>
public abstract class PlayerCommand : FrameCommand
{
    /// <summary>Whether the command also tells the match that its sender is present.</summary>
    protected virtual bool MarksSenderOnline => true;

    public sealed override CommandExecResult Exec(BattleContext context)
    {
        BattlePlayer sender = GetPlayer(context);
        if (MarksSenderOnline)
        {
            sender?.IsOnline = true;
        }

        BattlePlayer player = context.PlayerMgr.GetPlayer(PlayerControlID);
        bool isAllowed = player != null && (!context.IsNetworkMatch || sender?.CampId == player.CampId);
        return isAllowed ? Exec(player) : CommandExecResult.Fail;
    }

    protected static CommandExecResult ResultOf(bool done) => done ? CommandExecResult.Success : CommandExecResult.Fail;

    protected abstract CommandExecResult Exec(BattlePlayer player);
}
