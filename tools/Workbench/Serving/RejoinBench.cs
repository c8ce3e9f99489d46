/*
 * Checks that a game killed in the middle of a match can return to it and end in the same state as
 * the game that stayed. Measure logs both games in, lets PlayUntil drive them in steps of one
 * server second, replaces one process in the kill round and times its way back in Return.
 * PlayUntil then runs on to the end, where the two final states are compared. The local functions
 * capture the variable returner, so they reach the new process once it has been assigned.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>Two game processes and six bots play a whole match over sockets. One game is killed in round 25 and started again.</summary>
public sealed class RejoinBench : IBench
{
    private const int KillRound = 25;
    private const int LongestMatchSeconds = 7200;

    // Catching up goes by frames. A driven game runs thirty a second, a window twice as many.
    private const double WindowSpeed = 2;

    public string Name => "rejoin";

    public void Run() => Measure().GetAwaiter().GetResult();

    private static async Task Measure()
    {
        using var log = new LoggedErrors();
        using var server = new TestServer(new TestServerOptions { HasSockets = true });
        using GameProcess stayer = Start("stayer");
        // Not a using variable, because it is assigned again after the kill; the finally block
        // disposes whichever process it holds by then.
        GameProcess returner = Start("returner");
        try
        {
            string[] firstLogin = ["wait UILogin/@Login_Start", "tap UILogin/@Login_Start", "tap @Region_Enter", "gone UILogin"];
            // The logins go one after the other so that the returner's player is the last one
            // online, which is how its id is found.
            await stayer.Do(firstLogin);
            await returner.Do(firstLogin);
            string returnerId = server.Run(world => world.Online.Last().Id);
            await Task.WhenAll(stayer.Do("search"), returner.Do("search"));

            string[] states = await PlayUntil(state => state.StartsWith("ended", StringComparison.Ordinal) || RoundOf(state) >= KillRound);
            Console.WriteLine($"Killed while: {states[1]}.");
            returner.Dispose();
            returner = Start("returner");
            // The new process has the name, and so the folder, of the killed one. It gets no taps
            // here and has to pass the login screen by itself.
            await returner.Do("wait UILogin", "gone UILogin");
            await Return(returnerId);

            states = await PlayUntil(state => state.StartsWith("ended", StringComparison.Ordinal));
            Table.Print(["the game that stayed", states[0]], ["the game that came back", states[1]]);
            await Task.WhenAll(stayer.Finish(), returner.Finish());
            // Errors from the log come before a difference in the digests, and the first fault is
            // the one thrown.
            string[] faults = [.. log.Take(), .. states[0] == states[1] ? Array.Empty<string>() : ["The digests differ."]];
            Console.WriteLine(faults is [] ? "Both ended alike." : throw new IOException(faults[0]));
        }
        finally
        {
            returner.Dispose();
        }

        GameProcess Start(string name) => new(server.Host!.Invitation, Path.Combine(Folders.Persistent, name));

        // Each game's state is kept from the moment that it meets the goal.
        async Task<string[]> PlayUntil(Func<string, bool> isReached)
        {
            string[] states = ["", ""];
            for (int second = 0; !states.All(isReached); second++)
            {
                server.Pass(second < LongestMatchSeconds ? 1 : throw new IOException($"The games are stuck: {string.Join(", ", states)}."));
                string[] now = await Task.WhenAll(stayer.Do("autoplay 1", "match"), returner.Do("autoplay 1", "match"));
                states = [.. states.Zip(now, (before, after) => isReached(before) ? before : after)];
            }

            return states;
        }

        async Task Return(string id)
        {
            var real = Stopwatch.StartNew();
            Matches matches = server.Get<Matches>();
            if (!matches.IsPlaying(id))
            {
                Console.WriteLine("Its player was out by then, so the bench calls it back in the server's place.");
                server.Change(id, player => player.Notify(
                    new CSNtfPvpStatus { PvpId = matches.Ids.Single(), PvpTCPSvrAddr = matches.AddressFor(player.Session!) }));
            }

            double seconds = 0;
            // Each step gives the returner 0.5 s of game time but the server and the stayer 0.25
            // s, as a window would run twice as fast. Twenty steps make 10 seconds of frames,
            // printed as 5.0 s, and the limit of 120 stands for one minute.
            for (string state = ""; state.Split(' ')[0] is not ("playing" or "watching"); seconds += 0.5)
            {
                server.Pass(seconds < 120 ? 0.5 / WindowSpeed : throw new IOException($"The game has not come back: {state}."));
                await stayer.Do($"pass {0.5 / WindowSpeed}");
                state = await returner.Do("pass 0.5", "match");
            }

            Console.WriteLine(
                $"Back after {seconds / WindowSpeed:F1} s at 60 frames a second; undrawn, it took {real.Elapsed.TotalSeconds:F1} s.");
        }
    }

    /// <summary>
    /// Takes the second word as the round, so "playing 25" gives 25 and a single word gives 0. A
    /// second word that is no number throws, so PlayUntil's goals test for "ended" first.
    /// </summary>
    private static int RoundOf(string state) => state.Split(' ') is [_, var round, ..] ? int.Parse(round) : 0;
}
