namespace Vexmoor.Server;

/// <summary>All relayed matches of a server. Whatever carries the messages calls it from one thread.</summary>
public sealed class BattleServer(TimeProvider time)
{
    // Of each turn of the server's loop, for matches that nobody waits for.
    private const int MostMsAhead = 20;

    private readonly List<BattleRelay> _relays = [];

    public void Open(BattleRelay relay) => _relays.Add(relay);

    /// <summary>How many matches still need the records that they began with.</summary>
    public int InUse => _relays.Count(relay => relay.IsInUse);

    public BattleRelay? Find(ulong pvpId) => _relays.Find(relay => relay.Match.PvpId == pvpId);

    /// <summary>Takes a request of a match. Heartbeats are the carrier's business.</summary>
    public void Receive(IRelayLink link, CSTcpMsg request)
    {
        if (request.MessageType != CSTcpMsgType.Request)
        {
            return;
        }

        if ((_relays.Find(relay => relay.Seats(link)) ?? Find(request.Req.PvpLogin?.PvpId ?? 0)) is { } responsible)
        {
            responsible.Receive(link, request);
        }
        else
        {
            link.Send(BattleRelay.AnswerTo(request, RESULT.AUTHENTIC_FAIL));
        }
    }

    public void Disconnected(IRelayLink link) => _relays.ForEach(relay => relay.Disconnected(link));

    /// <summary>Computes the matches to their end in which only bots play on, whoever watches. It can take a second for each.</summary>
    public void Conclude()
    {
        foreach (BattleRelay relay in _relays.FindAll(relay => relay.IsDecided))
        {
            while (relay.Result == null)
            {
                relay.RunAhead();
            }
        }
    }

    /// <summary>Call it at least once a sequence interval, with a time in milliseconds that never goes back.</summary>
    public void Update(long nowMs)
    {
        foreach (BattleRelay relay in _relays.ToArray())
        {
            Guarded.Call(relay.Update, nowMs);
        }

        long start = time.GetTimestamp();
        while (time.GetElapsedTime(start).TotalMilliseconds < MostMsAhead && _relays.Find(relay => relay.IsAbandoned) is { } abandoned)
        {
            Guarded.Call(abandoned.RunAhead);
        }

        foreach (BattleRelay spent in _relays.FindAll(relay => relay.IsSpent))
        {
            _relays.Remove(spent);
            spent.CloseLinks();
        }
    }
}
