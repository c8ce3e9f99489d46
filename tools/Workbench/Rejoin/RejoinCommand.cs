/*
 * Checks that a game killed in mid-match can come back and end in the same state as the others.
 * The same command plays two roles: Host runs the server and starts two processes, and these run
 * RemotePlayer because of the as-player switch. Host drives both in lockstep through
 * PlayerProcess, kills one, lets the match go on, and brings it back. At the end, both digests are
 * compared with the server's own.
 */
namespace Vexmoor.Workbench;

/// <summary>Two games in processes of their own play one match among six bots, and one of them is killed on the way.</summary>
public sealed class RejoinCommand : ICommand
{
    /// <summary>
    /// A bound on each call of Play, in seconds of the match.
    /// </summary>
    private const int LongestMatchSeconds = 3 * 3600;
    private const int SecondsDead = 20;

    public string Name => "rejoin";

    public string Summary => "Two game processes and six bots play over sockets; one is killed and started again. All must end alike.";

    public IReadOnlyList<Option> Options =>
    [
        new("round", "The round in which the second game is killed; 25 unless given.", "n"),
        new("health", "Everybody's health at the start, so that the match lasts that long; 400 unless given.", "n"),
        new(PlayerProcess.Switch, "Be one of the two games, and take orders from the standard input."),
    ];

    public string Details =>
        "The games draw nothing, and share a fast clock with the server. Only the way back into the match runs at 60 frames a second.";

    public int Run(Arguments arguments)
    {
        int round = arguments.Number("round", 25, min: 1);
        int health = arguments.Number("health", 400, min: 1);
        // A game process gets the same health as the host, for its own copy of the rules; the
        // round matters to the host alone.
        return arguments.Has(PlayerProcess.Switch) ? RemotePlayer.Serve(health) : Host(round, health);
    }

    private static int Host(int round, int health)
    {
        using var server = new TestServer(new TestServerOptions { HasSockets = true });
        // The games shorten their own rules with the same health, when they join and when they
        // return. Both sides need equal rules to compute equal digests.
        server.ChangeRules(rules => DriveScript.ShortenMatches(rules, health));
        using var steady = new PlayerProcess(server.Host!.Invitation, health);
        using var killed = new PlayerProcess(server.Host.Invitation, health);
        PlayerProcess.Tell(PlayerOrder.Join, steady, killed);
        Play(server, () => killed.Report.Round >= round, steady, killed);
        // The round may also end the wait by the match being over, or the player may be out by
        // then; neither leaves anything to rejoin.
        if (killed.Report is not { IsOut: false, Digest: null })
        {
            throw new UsageException($"The second player did not live to see round {round}. Give them more --health.");
        }

        // Takes hold of the match while it runs, for its witness is read after the end. Single
        // demands that the server has exactly one.
        BattleRelay match = server.Get<Matches>().Find(server.Get<Matches>().Ids.Single())!;
        killed.Kill();
        int seconds = 0;
        // The condition is asked before each second, and the count rises with each asking: the
        // 21st finds 20, after 20 seconds played. The dead game gets no orders, as it couldn't
        // answer.
        Play(server, () => seconds++ == SecondsDead, steady);
        killed.Start();
        PlayerProcess.Tell(PlayerOrder.Return, killed);
        // Keeps this report, because the next order replaces the one in killed.
        PlayerReport back = killed.Report;
        Play(server, () => false, steady, killed);

        Console.WriteLine($"Killed in round {round}; back in round {back.Round}, {back.SecondsToReturn:0.0} s after its login.");
        var computed = new PlayerReport((int)match.Witness.Round, Digest: match.Witness.Digest);
        Table.Print(
        [
            ["game", "rounds", "commands done", "digest"],
            Row("steady", steady.Report), Row("killed", killed.Report), Row("the server", computed),
        ]);
        // Compares each game with the server, so two games that agree on a wrong state still fail.
        bool isAlike = steady.Report.Digest == computed.Digest && killed.Report.Digest == computed.Digest;
        Console.WriteLine(isAlike ? "All have ended alike." : "The games have fallen out of step.");
        return isAlike ? 0 : 1;
    }

    /// <summary>
    /// A digest has 16 hex digits with leading zeros; one that is missing prints as nothing.
    /// </summary>
    private static string[] Row(string name, PlayerReport end) => [name, $"{end.Round}", $"{end.CommandsDone}", $"{end.Digest:x16}"];

    /// <summary>Second by second, until the condition holds or the match is over for all.</summary>
    private static void Play(TestServer server, Func<bool> isDone, params PlayerProcess[] players)
    {
        // A player is done once its report has a digest, so the loop runs on until the last of
        // them has finished.
        for (int seconds = 0; !isDone() && players.Any(player => player.Report.Digest == null); seconds++)
        {
            if (seconds == LongestMatchSeconds)
            {
                throw new IOException($"The match has stalled: {string.Join(", ", players.Select(player => player.Report))}");
            }

            // The server moves on by a second first, then the players play theirs, so neither side
            // gets further ahead than that.
            server.Pass(1);
            PlayerProcess.Tell(PlayerOrder.Play, players);
        }
    }
}
