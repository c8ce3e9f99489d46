/*
 * Holds what commands share. FrameCommandHelper copies the header and calls Pack or Unpack for the
 * payload; the frame clock sets ExecFrame and calls Exec once that frame is reached.
 */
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

    /// <summary>
    /// Commands without a payload keep the empty Pack and Unpack.
    /// </summary>
    public virtual void Pack(SeqData data)
    {
    }

    public virtual void Unpack(SeqData data)
    {
    }

    public override string ToString() => $"{SeqType},{PlayerID}";

    /// <summary>
    /// Looks up the sender, not the controlled player.
    /// </summary>
    protected BattlePlayer? GetPlayer(BattleContext context) => context.PlayerMgr.GetPlayer(PlayerID);
}
