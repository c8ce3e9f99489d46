namespace Vexmoor.Simulation;

/// <summary>The only way in which a player changes a match.</summary>
public interface IFrameCommand
{
    SEQTYPE SeqType { get; }

    /// <summary>The sender.</summary>
    uint PlayerID { get; set; }

    /// <summary>The player whose board, hand and shop the command acts on.</summary>
    uint PlayerControlID { get; set; }

    /// <summary>0 when the sender waits for no result.</summary>
    uint ClientSeqId { get; set; }

    int ExecFrame { get; set; }

    CommandExecResult Exec(BattleContext context);

    void Pack(SeqData data);

    /// <summary>A missing payload reads as one with every field at its default.</summary>
    void Unpack(SeqData data);
}

public enum CommandExecResult
{
    Success,
    Fail,

    /// <summary>No result came back. The command may still have been carried out.</summary>
    Timeout,

    /// <summary>Not enough gold.</summary>
    ResInValid,

    TimeInvalid,

    /// <summary>The player, or what was to be moved, is missing or does not match.</summary>
    SelfInvalid,

    TargetInvalid,
    OverLimit,

    /// <summary>The server has not taken the command into the match.</summary>
    Refused,
}
