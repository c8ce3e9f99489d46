/*
 * Measures how quickly a server in its own process answers many players at once, and what share of
 * a core that takes. The phases in Measure depend on their order: LogIn fills a seat's account and
 * its hall and chat lines, EnterMatch needs these and adds the battle line, and the later phases
 * use them all. Phase runs one piece of work for all its seats, Ask records the delay of each
 * answer, and AddRow condenses the delays into a table row. A second, new server then takes all
 * logins at the same instant. A refused request throws and so fails the bench.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Google.Protobuf;

namespace Vexmoor.Workbench;

/// <summary>Two hundred players log in to the server's own process, find matches and play, while they also keep its file busy.</summary>
public sealed class ServerBench : IBench
{
    private static readonly TimeSpan BetweenMoves = TimeSpan.FromMilliseconds(400);
    private static readonly HttpClient Http = new();

    private readonly List<string[]> _rows = [["phase", "answers", "a second", "median ms", "99 % ms", "server's share of a core"]];
    /// <summary>
    /// Filled by many seats at once, hence the concurrent bag. Phase replaces it at its start, so
    /// two phases must not overlap.
    /// </summary>
    private ConcurrentBag<double> _delaysMs = [];

    public string Name => "server";

    public string Summary => "200 players who log in, search and play at once";

    public int Players { get; init; } = 200;

    /// <summary>Requests of each player in the match.</summary>
    public int Turns { get; init; } = 36;

    /// <summary>The time over which the players arrive, each with a new account.</summary>
    public TimeSpan LoginTime { get; init; } = TimeSpan.FromSeconds(2);

    public TimeSpan FloodTime { get; init; } = TimeSpan.FromSeconds(4);

    /// <summary>For how long some go on at the pace of people.</summary>
    public TimeSpan CalmTime { get; init; } = TimeSpan.FromSeconds(30);

    public void Run() => Measure().GetAwaiter().GetResult();

    private async Task Measure()
    {
        await OnNewServer("Play", async (server, invitation, seats) =>
        {
            double[] loggingIn = await Phase($"log in within {LoginTime.TotalSeconds:G2} s", server, seats, async seat =>
            {
                // This wait spreads the arrivals. It is part of the phase's time, and so lowers
                // the answers a second, but not of any delay, since only Ask measures those.
                await Task.Delay(LoginTime * Random.Shared.NextDouble());
                await LogIn(seat, invitation);
            });
            double[] searching = await Phase("all search at once", server, seats, seat => EnterMatch(seat, invitation));
            double[] playing = await Phase("play", server, seats, Play);
            // The median and the 99 % value are worked out anew from all the delays together. Rate
            // and load belong to the time of a single phase and stay empty.
            AddRow("these three together", [.. loggingIn, .. searching, .. playing], rate: "", load: "");
            await Phase("overload: bookings without a pause", server, seats, Flood);

            // Keeps one seat for each match and disconnects the others. The pause, 6 s by default,
            // separates their leaving from the calm phase.
            Seat[] stayers = [.. seats.DistinctBy(seat => seat.PvpId)];
            Array.ForEach([.. seats.Except(stayers)], seat => seat.HangUp());
            await Task.Delay(CalmTime / 5);
            await Phase($"{stayers.Length} matches, each of a person and bots", server, stayers, PlayCalmly);

            // Process holds on to the memory figures that it has read, so they are refreshed
            // before the peak is printed; the shift by 20 turns bytes into MB.
            server.Refresh();
            Console.WriteLine($"{Players} players in {stayers.Length} matches; each got at least "
                + $"{seats.Min(seat => seat.Sequences)} sequences. The server's memory peaked at {server.PeakWorkingSet64 >> 20} MB.");
        });
        await OnNewServer("Rush", (server, invitation, seats) =>
            Phase("overload: all log in at the same instant", server, seats, seat => LogIn(seat, invitation)));
        Table.Print(_rows);
    }

    /// <summary>
    /// Each call has a folder, a server process and seats of its own, and the server is disposed
    /// when the work ends. The printed time covers the start up to the invitation.
    /// </summary>
    private async Task OnNewServer(string name, Func<Process, Invitation, Seat[], Task> work)
    {
        var started = Stopwatch.StartNew();
        using var server = new ServerProgram(Path.Combine(Folders.Persistent, "Bench", name));
        Invitation invitation = server.WaitForInvitation();
        Console.WriteLine($"A new server listens after {started.ElapsedMilliseconds} ms.");
        await work(server.Process, invitation, [.. Enumerable.Range(0, Players).Select(_ => new Seat())]);
    }

    /// <summary>Returns the delay of every answer, in milliseconds.</summary>
    private async Task<double[]> Phase(string name, Process server, Seat[] seats, Func<Seat, Task> work)
    {
        _delaysMs = [];
        TimeSpan busyBefore = server.TotalProcessorTime;
        var time = Stopwatch.StartNew();
        // Task.Run keeps one seat's synchronous start from holding up the next. WhenAll waits for
        // all seats, so the bag is complete when it is copied.
        await Task.WhenAll(seats.Select(seat => Task.Run(() => work(seat))));
        double[] delays = [.. _delaysMs];
        // Processor time over elapsed time, so it may exceed 100 %: 3 s of work within 2 s is 150
        // %.
        double load = (server.TotalProcessorTime - busyBefore) / time.Elapsed;
        AddRow(name, delays, $"{delays.Length / time.Elapsed.TotalSeconds:F0}", $"{load:P0}");
        return delays;
    }

    /// <summary>
    /// Needs at least one delay. For 200 sorted delays the median is taken at index 100 and the 99
    /// % value at index 198.
    /// </summary>
    private void AddRow(string name, double[] delaysMs, string rate, string load)
    {
        double[] sorted = [.. delaysMs.Order()];
        _rows.Add([name, $"{sorted.Length}", rate, $"{sorted[sorted.Length / 2]:F1}", $"{sorted[sorted.Length * 99 / 100]:F1}", load]);
    }

    /// <summary>
    /// The order matters: the hall's login yields the account, and the ticket it then grants holds
    /// the address and session for the chat line.
    /// </summary>
    private async Task LogIn(Seat seat, Invitation invitation)
    {
        seat.Hall = await SocketClient.ToHall(invitation, Http);
        await Ask(seat.Hall, new CSReqVersionCheck());
        await Ask(seat.Hall, new CSReqResourceVersionCheck());
        seat.Account = (await Ask(seat.Hall, seat.Login)).Login;
        CSRspApplyChat ticket = (await Ask(seat.Hall, new CSReqApplyChat())).ApplyChat;
        seat.Chat = new SocketClient(ticket.ChatTCPSvrAddr, invitation.Key);
        await Ask(seat.Chat, new CSReqChatLogin { Id = seat.Account.Id, SessionId = ticket.SessionId });
    }

    private async Task EnterMatch(Seat seat, Invitation invitation)
    {
        await Ask(seat.Hall, new CSReqPvp());
        // The wait for this notice is not in the delays; only the answer to the search request
        // before it is.
        CSNtfPvp found = (await seat.Hall.Hear(CSMsgID.NTF_PVP)).Pvp;
        seat.PvpId = found.PvpId;
        // The counter is attached before the battle login is sent, so sequences that follow the
        // login are counted.
        seat.Battle = new SocketClient(found.PvpTCPSvrAddr, invitation.Key) { SequenceArrived = _ => seat.Sequences++ };
        CSRspBody entered =
            await Ask(seat.Battle, new CSReqPvpLogin { PvpId = found.PvpId, Id = seat.Account.Id, DeviceId = seat.Login.DeviceId });
        seat.Index = entered.PvpLogin.Players.Single(player => player.Id == seat.Account.Id).Index;
        await seat.Battle.Request(new CSTcpMsg(CSMsgID.REQ_PVP_PLAYER_READY));
        // Waiting for the start lets the next phase send its moves into a running match.
        await seat.Battle.Hear(CSMsgID.NTF_PVP_BEGIN);
    }

    // In turn a move, a profile and a booking: far busier than any person.
    private async Task Play(Seat seat)
    {
        for (int turn = 0; turn < Turns; turn++)
        {
            // A pause of 200 to 600 ms, which also keeps the seats out of step.
            await Task.Delay(BetweenMoves * (0.5 + Random.Shared.NextDouble()));
            await ((turn % 3) switch
            {
                0 => Ask(seat.Battle, MoveOf(seat)),
                1 => Ask(seat.Hall, new CSReqPlayerDetailInfo { IdUsrName = seat.Account.Id }),
                _ => ChangePortrait(seat),
            });
        }
    }

    private async Task PlayCalmly(Seat seat)
    {
        var time = Stopwatch.StartNew();
        do
        {
            // A pause of 2 to 6 s. The time is checked after the answer, so a seat makes at least
            // one move and may run a little past CalmTime.
            await Task.Delay(10 * BetweenMoves * (0.5 + Random.Shared.NextDouble()));
            await Ask(seat.Battle, MoveOf(seat));
        }
        while (time.Elapsed < CalmTime);
    }

    private async Task Flood(Seat seat)
    {
        var time = Stopwatch.StartNew();
        do
        {
            // The next booking leaves as soon as the last is answered, so each seat has one
            // request open at a time.
            await ChangePortrait(seat);
        }
        while (time.Elapsed < FloodTime);
    }

    private static CSReqRepPvpAction MoveOf(Seat seat) =>
        new() { Data = new SeqData { Type = SEQTYPE.SEQTYPE_REFRESH_SHOP, PlayerID = seat.Index } };

    // The portraits of a new account have neighbouring ids.
    private Task<CSRspBody> ChangePortrait(Seat seat) =>
        Ask(seat.Hall, new CSReqSetItem { ItemId = seat.Account.Base.HeadPic + ++seat.Changes % 2 });

    private async Task<CSRspBody> Ask(SocketClient line, IMessage request)
    {
        long start = Stopwatch.GetTimestamp();
        CSRspBody answer = await line.Request(request);
        // Recorded before the result is checked, so a refused request leaves its delay too.
        _delaysMs.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        return answer.ErrCode == RESULT.SUCCESS
            ? answer
            : throw new IOException($"{request.Descriptor.Name} was refused with {answer.ErrCode}.");
    }

    /// <summary>
    /// One player's state, handed from phase to phase. The null fields are set by LogIn and
    /// EnterMatch, so HangUp may be called only after both.
    /// </summary>
    private sealed class Seat
    {
        public readonly CSReqLogin Login = Requests.NewLogin();
        public CSRspLogin Account = null!;
        public SocketClient Hall = null!;
        public SocketClient Chat = null!;
        public SocketClient Battle = null!;
        public ulong PvpId;
        public uint Index;
        public uint Changes;
        public int Sequences;

        public void HangUp()
        {
            Hall.Dispose();
            Chat.Dispose();
            Battle.Dispose();
        }
    }
}
