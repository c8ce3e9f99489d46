using System.Reflection;

namespace Vexmoor.Simulation;

/// <summary>The header of every command.</summary>
[TypeRegister(typeof(FrameCommand), true)]
public abstract class FrameCommand : IFrameCommand
{
    public SEQTYPE SeqType => CommandTypeAttribute.Get(GetType());

    public uint PlayerID { get; set; }

    public uint PlayerControlID { get; set; }

    public uint ClientSeqId { get; set; }

    public int ExecFrame { get; set; }

    public abstract CommandExecResult Exec(BattleContext context);

    public virtual void Pack(SeqData data)
    {
    }

    public virtual void Unpack(SeqData data)
    {
    }

    public override string ToString() => $"{SeqType},{PlayerID}";

    protected BattlePlayer GetPlayer(BattleContext context) => context.PlayerMgr.GetPlayer(PlayerID);
}

/// <summary>A command that acts on a player. Over the network only that player's own camp may send it.</summary>
public abstract class PlayerCommand : FrameCommand
{
    /// <summary>Whether the command also tells the match that its sender is present.</summary>
    protected virtual bool MarksSenderOnline => true;

    public sealed override CommandExecResult Exec(BattleContext context)
    {
        BattlePlayer sender = GetPlayer(context);
        if (MarksSenderOnline)
            sender?.IsOnline = true;
        BattlePlayer player = context.PlayerMgr.GetPlayer(PlayerControlID);
        bool isAllowed = player != null && (!context.IsNetworkMatch || sender?.CampId == player.CampId);
        return isAllowed ? Exec(player) : CommandExecResult.Fail;
    }

    protected static CommandExecResult ResultOf(bool done) => done ? CommandExecResult.Success : CommandExecResult.Fail;

    protected abstract CommandExecResult Exec(BattlePlayer player);
}

/// <summary>The wire type of a command class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CommandTypeAttribute(SEQTYPE commandType) : Attribute
{
    public const SEQTYPE None = (SEQTYPE)(-1);

    public SEQTYPE CommandType { get; } = commandType;

    public static SEQTYPE Get(Type type) => type.GetCustomAttribute<CommandTypeAttribute>(true)?.CommandType ?? None;
}
