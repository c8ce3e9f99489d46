namespace Vexmoor.Server;

/// <summary>
/// What the players have sent and no sequence holds yet. The clients run one operation a frame, so no more are handed out, and the
/// seats take turns: a quick hand waits for itself, and delays another's single move by a frame.
/// </summary>
internal sealed class CommandBacklog
{
    private const int MsPerFrame = 75;

    // With the way to the server and back it makes a second.
    private const int LongestWaitMs = 750;

    // Each seat that has something waiting, once.
    private readonly Queue<Seat> _turns = [];
    private long _nextFrame = 1;

    /// <summary>False for an operation that would have to wait too long.</summary>
    public bool TryAdd(Seat seat, SeqData operation)
    {
        int seats = _turns.Count + (seat.Waiting.Count == 0 ? 1 : 0);
        if ((seat.Waiting.Count + 1) * seats * MsPerFrame > LongestWaitMs)
        {
            return false;
        }

        Add(seat, operation);
        return true;
    }

    /// <summary>Says that the player has come or gone, after all that they have sent. Only the latest such news waits.</summary>
    public void AddPresence(Seat seat, SEQTYPE type)
    {
        var presence = new SeqData { Type = type, PlayerID = seat.Player.Index };
        if (seat.Waiting is [.., { Type: SEQTYPE.SEQTYPE_ON_LINE or SEQTYPE.SEQTYPE_OFFLINE }])
        {
            seat.Waiting[^1] = presence;
        }
        else
        {
            Add(seat, presence);
        }
    }

    /// <summary>Hands out one for each frame that the clients can run until the next sequence, in match time.</summary>
    public IEnumerable<(Seat Seat, SeqData Operation)> Take(long nowMs, long nextSequenceMs)
    {
        _nextFrame = Math.Max(_nextFrame, nowMs / MsPerFrame);
        for (; _nextFrame < nextSequenceMs / MsPerFrame && _turns.TryDequeue(out Seat? seat); _nextFrame++)
        {
            yield return (seat, seat.Waiting[0]);
            seat.Waiting.RemoveAt(0);
            if (seat.Waiting.Count > 0)
            {
                _turns.Enqueue(seat);
            }
        }
    }

    private void Add(Seat seat, SeqData operation)
    {
        if (seat.Waiting.Count == 0)
        {
            _turns.Enqueue(seat);
        }

        seat.Waiting.Add(operation);
    }
}
