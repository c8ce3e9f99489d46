namespace Vexmoor.Simulation;

/// <summary>What the network synchroniser needs of the line to the battle server.</summary>
public interface IBattleConnection
{
    /// <summary>Raised for every sequence notification that carries its body.</summary>
    event Action<CSNtfPvpSeq> SequenceArrived;

    /// <summary>
    /// Sends one operation, also while earlier ones are unanswered. <paramref name="refused"/> is called when the server answers that it
    /// has not taken it into the match.
    /// </summary>
    void SendAction(CSReqRepPvpAction action, Action refused);

    /// <summary>
    /// Asks for stored sequences, without a time-out. The answer is called exactly once: with null when the server refuses
    /// or the line is lost first.
    /// </summary>
    void RequestSequences(CSReqPvpSeqs request, Action<CSRspPvpSeqs?> answer);

    /// <summary>Drops the line. With <paramref name="askPlayer"/> the next login waits for the player's "try again".</summary>
    void Drop(bool askPlayer);
}
