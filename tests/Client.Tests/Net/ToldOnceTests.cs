/*
 * Plays a random but repeatable game between a TcpNetwork and the scripted server and checks the
 * bookkeeping after each step. Do picks a deed, two frames run, ReadAll empties the line into
 * Receive, and FindForgotten looks for requests left waiting. A request's number is its index in
 * _ends and also the text it carries, so both sides can name it. Broken rules are gathered in
 * _faults, because they may turn up inside callbacks, and AssertNoFault reports them with the last
 * steps of the story.
 */
using Google.Protobuf;
using static Vexmoor.Protocol.CSMsgID;

namespace Vexmoor.Client.Tests;

/// <summary>
/// Requests on a line that is cut, left, silent and opened anew at random. Each is told its end once, with its own answer or with none,
/// and what was told to have failed never reaches the server afterwards: whoever asks again would pay twice.
/// </summary>
public sealed class ToldOnceTests : PeerTest
{
    private const int Steps = 500;

    private readonly TcpNetwork _network = new(needSvrId: true);
    private readonly List<string> _story = [];
    private readonly List<string> _faults = [];
    /// <summary>
    /// Numbers that SendUnlessAwaited turned down. Their callbacks are not called, so their ends
    /// stay null.
    /// </summary>
    private readonly HashSet<int> _dropped = [];

    /// <summary>By the request's number: how it ended, or null while it waits.</summary>
    private readonly List<string?> _ends = [];

    /// <summary>Those that the server has got and not answered.</summary>
    private readonly List<CSTcpMsg> _received = [];
    private Random _dice = new();
    /// <summary>
    /// Stops callbacks from interfering during the last Disconnect; a request asked at that point
    /// could stay without an end and spoil the final count.
    /// </summary>
    private bool _isOver;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void EachRequestEndsOnceAndNoneArrivesAfterItHasFailed(int seed)
    {
        _dice = new Random(seed);
        _network.ServerAddr = Peer.Address;
        Scheduler.Instance.AddLoopTask(_network.Update);
        for (int step = 0; step < Steps; step++)
        {
            // Of 30 numbers, 8 ask, 11 answer, 7 connect or resume sending, and 19 to 22 have one
            // deed each. Where a condition does not hold, as for 12 with nothing received, the
            // step does nothing.
            Do(_dice.Next(30));
            Frames(2, seconds: 0);
            ReadAll();
            FindForgotten();
            AssertNoFault();
        }

        _isOver = true;
        _network.Disconnect();
        AssertNoFault();
        // After the last Disconnect the requests without an end must be exactly the dropped ones.
        Assert.Equal(_dropped.Order(), _ends.Index().Where(end => end.Item == null).Select(end => end.Index));
        // With 500 steps, each kind of end must occur at least 50 times, or the run would prove
        // little.
        Assert.All(["answered", "failed"], end => Assert.InRange(_ends.Count(other => other == end), Steps / 10, Steps));
    }

    private void Do(int deed)
    {
        switch (deed)
        {
            case < 8:
                Ask(deed);
                break;
            case < 19 when _received.Count > 0 && _network.Connected:
                Answer(_received[_dice.Next(_received.Count)]);
                break;
            case 19:
                double seconds = _dice.Next(1, 7);
                Note($"{seconds} s pass");
                Pass(seconds);
                break;
            case 20:
                Note("the game hangs up");
                _network.Disconnect();
                break;
            case 21:
                Note("the server hangs up");
                Peer.Hangup();
                // Asks while the client may not yet have noticed the cut, so the request can be
                // written to a dead line.
                Ask(_dice.Next(8));
                FramesUntil(() => !_network.Connected);
                break;
            case 22:
                Note("sending pauses");
                _network.PauseSend = true;
                break;
            case > 22 when _network.State == NetworkState.Disconnected:
                Note("the game connects");
                _network.Connect();
                FramesUntil(() => _network.State != NetworkState.Connecting);
                break;
            case > 22 when _network.PauseSend:
                Note("sending goes on");
                _network.PauseSend = false;
                break;
        }
    }

    private void Ask(int way)
    {
        int number = _ends.Count;
        _ends.Add(null);
        var request = new CSTcpMsg(REQ_PVP_CHAT) { Req = { PvpChat = new() { Content = $"{number}" } } };
        Note($"ask {number}{(way == 0 ? " now" : way == 1 ? " unless one waits" : "")}");
        // Ways 0 to 7: 0 sends at once if the state allows it and otherwise queues without a
        // timeout, 1 goes through SendUnlessAwaited, 2 queues without a timeout, and 3 to 7 queue
        // with one.
        if (way == 0 && _network.State is NetworkState.Active or NetworkState.Disconnected)
        {
            _network.SendNow(request, OnEnd);
        }
        else if (way != 1)
        {
            _network.Send(request, OnEnd, checkTimeout: way > 2);
        }
        else if (!_network.SendUnlessAwaited(request, OnEnd, canRepeat: false, checkTimeout: true))
        {
            _dropped.Add(number);
        }

        void OnEnd(CSTcpMsg? answer)
        {
            // The server returns the number in ErrMsg. If request 5 gets the text "12", its end
            // reads "answered for 12", and the word "for" marks it as a fault.
            string end = answer == null ? "failed" : answer.Rsp.ErrMsg == $"{number}" ? "answered" : $"answered for {answer.Rsp.ErrMsg}";
            if (_ends[number] != null || end.Contains("for"))
            {
                _faults.Add($"Request {number} {end}. Before that it had {_ends[number] ?? "no end"}.");
            }

            // Recorded before Interfere, which may hang up and so end other requests, or read the
            // line, while this callback is still running.
            _ends[number] = end;
            Note($"{number} {end}");
            Interfere();
        }
    }

    /// <summary>A callback may do anything to the line that has called it.</summary>
    private void Interfere()
    {
        // Of 40 numbers, 4 ask again and one hangs up; the others, and -1 once the game is over,
        // do nothing.
        switch (_isOver ? -1 : _dice.Next(40))
        {
            case >= 0 and < 4:
                Ask(_dice.Next(8));
                break;
            case 4:
                Note("the callback hangs up");
                // Requests already written must be read before the line is cut. Read later, they
                // would look as if they had arrived after their failure.
                ReadAll();
                _network.Disconnect();
                break;
        }
    }

    private void Answer(CSTcpMsg request)
    {
        // Now and then a second time, which must find nobody.
        if (_dice.Next(5) > 0)
        {
            _received.Remove(request);
        }

        Note($"the server answers {request.Req.PvpChat.Content}");
        Peer.Answer(request, answer => answer.ErrMsg = request.Req.PvpChat.Content);
    }

    /// <summary>Reads what the game has written so far. No frame runs.</summary>
    private void ReadAll()
    {
        // Written bytes may still be on their way, so this repeats until the peer has as many as
        // the client counts. On a new connection the ports differ until Read has accepted it.
        do
        {
            while (Peer.Read() is { } request)
            {
                Receive(request);
            }
        }
        while (_network.Traffic is { } connection && !Peer.HasAll(connection));
    }

    /// <summary>Nobody will answer on a line that is lost.</summary>
    private void FindForgotten()
    {
        if (_network.State == NetworkState.Disconnected)
        {
            _faults.AddRange(_received.Select(NumberOf).Where(number => _ends[number] == null)
                .Select(number => $"Request {number} still waits for its answer, though the line on which it was sent is lost."));
        }
    }

    private static int NumberOf(CSTcpMsg request) => int.Parse(request.Req.PvpChat.Content, provider: null);

    private void Receive(CSTcpMsg request)
    {
        if (request.Head.MsgId == REQ_APPLY_HALL_SERVER)
        {
            // This request marks a new line, on which requests of the former one can no longer be
            // answered.
            _received.Clear();
            Peer.Answer(request, answer => answer.ApplyHallServer = new() { Key = ByteString.CopyFromUtf8(ScriptedPeer.SecondKey) });
            // Changed after the answer is sent, since the client still needs the first key to read
            // it.
            Peer.Key = ScriptedPeer.SecondKey;
            return;
        }

        _received.Add(request);
        int number = NumberOf(request);
        // A dropped request has no end, so it is looked up separately.
        if (_ends[number] != null || _dropped.Contains(number))
        {
            _faults.Add($"Request {number} reaches the server after its sender was told that it {_ends[number] ?? "was dropped"}.");
        }
    }

    private void Note(string what) => _story.Add(what);

    private void AssertNoFault() =>
        Assert.True(_faults is [], $"{string.Join("\n", _faults)}\nThe last steps: {string.Join("; ", _story.TakeLast(12))}");
}
