/*
 * Passes the sender's vote to DoGiveUp, for the sender's own player only in a network match.
 */
namespace Vexmoor.Simulation;

/// <summary>A vote on giving up.</summary>
[CommandType(SEQTYPE.SEQTYPE_GIVE_UP)]
public sealed class CommandGiveUp : PlayerCommand
{
    public bool IsAgree = true;

    protected override bool MarksSenderOnline => false;

    protected override bool CanBeSentByTeammate => false;

    public override void Pack(SeqData data) => data.GiveUp = new SeqGiveUp { Agree = IsAgree };

    /// <summary>
    /// A missing payload counts as a vote against, although a new command starts as a vote in
    /// favour.
    /// </summary>
    public override void Unpack(SeqData data) => IsAgree = data.GiveUp?.Agree ?? false;

    protected override CommandExecResult Exec(BattlePlayer player) => player.DoGiveUp(IsAgree);
}
