/*
 * Measures one running match three times, with none, three and all eight of the players quick. Run
 * starts the server and the processes and waits until each player reports a round. Play then goes
 * in lockstep: the server passes a slice of time, the players get their orders, and the next slice
 * waits for their reports. Row turns the moves of one group into a line of the table.
 */
namespace Vexmoor.Workbench;

/// <summary>Eight games in processes of their own play one match, and the table has to share its frames among their moves.</summary>
public sealed class TableBench : IBench
{
    /// <summary>All games and the server go on together, in steps of this length.</summary>
    public const double StepSeconds = 0.05;

    private const int Seats = 8;
    private const int Health = 10_000;
    private const int SecondsToMeet = 90;

    public string Name => "table";

    public string Summary => "how long the moves of eight real games take, of which some are quick hands";

    /// <summary>Game time for each number of quick hands.</summary>
    public int Seconds { get; init; } = 120;

    public void Run()
    {
        using var server = new TestServer(new TestServerOptions { HasSockets = true });
        server.ChangeRules(rules => DriveScript.ShortenMatches(rules, Health));
        PlayerProcess[] players = [.. Enumerable.Range(0, Seats).Select(_ => new PlayerProcess(server.Host!.Invitation, Health))];
        try
        {
            PlayerProcess.Tell(PlayerOrder.Join, players);
            for (int seconds = 0; players.Any(player => player.Report.Round == 0); seconds++)
            {
                // The check stands before the pass, so the server gets 90 passes of one second
                // before the bench gives up. The players are disposed of even then.
                if (seconds == SecondsToMeet)
                {
                    throw new IOException("The games have not met in a match.");
                }

                server.Pass(1);
                PlayerProcess.Tell(PlayerOrder.Play, players);
            }

            List<string[]> rows = [["hands", "moves", "median ms", "95 % ms", "longest ms", "refused", "without an answer"]];
            foreach (int quick in new[] { 0, 3, Seats })
            {
                ILookup<bool, PlayedMove> moves = Play(server, players, quick);
                rows.Add(Row($"{Seats - quick} calm beside {quick} quick", [.. moves[false]]));
                rows.Add(Row($"{quick} quick", [.. moves[true]]));
            }

            // With no quick hands the quick row has no moves, and with eight the calm row has
            // none, so both are dropped. The heading stays, as its second cell is a word.
            Table.Print(rows.Where(row => row[1] != "0"));
        }
        finally
        {
            Array.ForEach(players, player => player.Dispose());
        }
    }

    /// <summary>The answered moves, of the quick hands under true.</summary>
    private ILookup<bool, PlayedMove> Play(TestServer server, PlayerProcess[] players, int quick)
    {
        List<(bool IsQuick, PlayedMove Move)> moves = [];
        for (double time = 0; time < Seconds; time += StepSeconds)
        {
            server.Pass(StepSeconds);
            // All orders go out before the first wait, so that the processes work on their moves
            // at the same time and compete for the machine.
            Array.ForEach(players[..quick], player => player.Give(PlayerOrder.PlayQuickly));
            Array.ForEach(players[quick..], player => player.Give(PlayerOrder.PlayCalmly));
            Array.ForEach(players, player => player.AwaitReport());
            moves.AddRange(players.Index().SelectMany(player => player.Item.Report.Moves.Select(move => (player.Index < quick, move))));
        }

        return moves.ToLookup(move => move.IsQuick, move => move.Move);
    }

    private static string[] Row(string hands, PlayedMove[] moves)
    {
        double[] waits = [.. moves.Where(move => move.Result is not (CommandExecResult.Refused or CommandExecResult.Timeout))
            .Select(move => move.WaitMs).Order()];
        // Takes the value at the rounded-down place in the sorted waits: of 11 waits the median is
        // at index 5, the 95 % at 9 and the longest at 10.
        string Share(double share) => waits.Length == 0 ? "" : $"{waits[(int)((waits.Length - 1) * share)]:F0}";
        string Count(CommandExecResult result) => $"{moves.Count(move => move.Result == result)}";
        return
        [
            hands, $"{moves.Length}", Share(0.5), Share(0.95), Share(1), Count(CommandExecResult.Refused), Count(CommandExecResult.Timeout),
        ];
    }
}
