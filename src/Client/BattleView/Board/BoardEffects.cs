namespace Vexmoor.Client;

/// <summary>
/// The effects of a board. Those with an end count in game time and do not outlive the showing of their board; those without one stay
/// until their owner ends or forgets them. None goes into a pool with the model that it hangs on.
/// </summary>
internal sealed class BoardEffects
{
    private readonly List<Entry> _entries = [];
    private int _lastTicket;

    public void Add(SceneObject effect, float seconds, KeptEffect? kept = null) =>
        _entries.Add(new Entry(effect, Time.Now + seconds, ++_lastTicket, kept));

    /// <summary>Names this showing of a pooled object that was just added; 0 for none.</summary>
    public int TicketOf(SceneObject? effect) => _entries is [.., var last] && last.Effect == effect ? last.Ticket : 0;

    public void Forget(SceneObject effect)
    {
        for (int i = _entries.Count - 1; i >= 0; i--)
        {
            if (_entries[i].Effect == effect)
            {
                _entries.RemoveAt(i);
            }
        }
    }

    public void EndAfter(int ticket, float seconds)
    {
        for (int i = 0; i < _entries.Count; i++)
        {
            if (_entries[i].Ticket == ticket)
            {
                _entries[i] = _entries[i] with { End = Time.Now + seconds };
            }
        }
    }

    /// <summary>Moves the effects at or below the holder to another parent; true when the holder is itself one.</summary>
    public bool MoveOff(Transform holder, Transform parent)
    {
        foreach (Entry entry in _entries)
        {
            if (entry.Effect.Transform.IsChildOf(holder))
            {
                entry.Effect.Transform.SetParent(parent, keepWorld: true);
            }
        }

        return holder.Parent == parent;
    }

    public void Update()
    {
        EndUntil(Time.Now);
        foreach (Entry entry in _entries)
        {
            entry.Kept?.FollowAnchor();
        }
    }

    public void Clear() => EndUntil(double.MaxValue);

    private void EndUntil(double time)
    {
        for (int i = _entries.Count - 1; i >= 0; i--)
        {
            if (_entries[i].End > time)
            {
                continue;
            }

            SceneObject effect = _entries[i].Effect;
            _entries.RemoveAt(i);
            GameObjectPoolMgr.Recycle(effect);
        }
    }

    private readonly record struct Entry(SceneObject Effect, double End, int Ticket, KeptEffect? Kept);
}
