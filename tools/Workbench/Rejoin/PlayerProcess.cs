using System.Text.Json;

namespace Vexmoor.Workbench;

internal enum PlayerOrder
{
    /// <summary>Log in for the first time, and search for a match.</summary>
    Join,

    /// <summary>Play for a second.</summary>
    Play,

    /// <summary>Start as on any later day, and find the way back into the match.</summary>
    Return,

    /// <summary>Play for a <see cref="TableBench.StepSeconds"/>, with a move every two seconds.</summary>
    PlayCalmly,

    /// <summary>The same with four moves a second.</summary>
    PlayQuickly,
}

/// <param name="Digest">Of the finished match.</param>
/// <param name="Moves">Those that were answered since the last report.</param>
internal sealed record PlayerReport(
    int Round = 0, bool IsOut = false, int CommandsDone = 0, double SecondsToReturn = 0, ulong? Digest = null, params PlayedMove[] Moves);

/// <param name="WaitMs">From the player's hand to the answer.</param>
internal sealed record PlayedMove(CommandExecResult Result, double WaitMs);

/// <summary>A <see cref="RemotePlayer"/> in a process of its own. Each order is answered by one report.</summary>
internal sealed class PlayerProcess : GameProcess
{
    public const string Switch = "as-player";

    public PlayerProcess(Invitation invitation, int health)
        : base("rejoin", $"--{Switch}", "--health", $"{health}")
    {
        invitation.WriteTo(Home);
        Start();
    }

    public PlayerReport Report { get; private set; } = new();

    public static void Tell(PlayerOrder order, params PlayerProcess[] players)
    {
        Array.ForEach(players, player => player.Give(order));
        Array.ForEach(players, player => player.AwaitReport());
    }

    public void Give(PlayerOrder order) => Write($"{order}");

    public void AwaitReport() =>
        Report = JsonSerializer.Deserialize<PlayerReport>(Read() ?? throw new IOException($"A game has ended by itself after {Report}."))!;
}
