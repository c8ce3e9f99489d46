namespace Vexmoor.Server;

/// <summary>All relayed matches of a server. Whatever carries the messages calls it from one thread.</summary>
public sealed class BattleServer
{
    private readonly List<BattleRelay> _relays = [];
    private long _nowMs;

    /// <summary>A spent relay is gone, with or without a result.</summary>
    public event Action<BattleRelay>? Dropped;

    public BattleRelay Open(RelayMatch match)
    {
        if (Find(match.PvpId) != null)
        {
            throw new ArgumentException($"Match {match.PvpId} is already open.", nameof(match));
        }

        _relays.Add(new BattleRelay(match, _nowMs));
        return _relays[^1];
    }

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

    /// <summary>Call it at least once a sequence interval, with a time in milliseconds that never goes back.</summary>
    public void Update(long nowMs)
    {
        _nowMs = nowMs;
        foreach (BattleRelay relay in _relays.ToArray())
        {
            relay.Update(nowMs);
            if (!relay.IsSpent)
            {
                continue;
            }

            _relays.Remove(relay);
            relay.Conclude();
            relay.CloseLinks();
            Dropped?.Invoke(relay);
        }
    }
}
