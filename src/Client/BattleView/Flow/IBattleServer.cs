namespace Vexmoor.Client;

/// <summary>
/// The line to the battle server as the match's flow needs it; it is <see cref="BattleServices.Connection"/>. Local matches have none.
/// It hands the server's notifications to the handlers of <see cref="BattleState"/>.
/// </summary>
public interface IBattleServer : IBattleConnection
{
    /// <summary>The last round trip that was measured.</summary>
    int DelayMs { get; }

    /// <summary>Sent once, and dropped while an earlier one is unanswered.</summary>
    void SendProgress(uint percent);

    /// <summary>Sent every second until it is answered.</summary>
    void SendPlayerReady();

    /// <inheritdoc cref="SendPlayerReady"/>
    void SendClientReady();

    /// <inheritdoc cref="SendProgress"/>
    void SendRoundReport(CSReqRoundReport report);

    /// <inheritdoc cref="SendPlayerReady"/>
    void SendPlayerFinish(CSReqPlayerFinish report);

    /// <summary>Sent every second until it is answered; <paramref name="refused"/> hears of an answer with an error.</summary>
    void SendEnd(CSReqPvpEnd report, Action refused);

    /// <summary>Closes the line for good: nothing is sent or delivered afterwards, and it does not log in again.</summary>
    void Disconnect();
}
