namespace Vexmoor.Simulation;

/// <summary>Draws how many places further along everybody's opponent sits, avoiding the offsets of the last rounds.</summary>
internal sealed class PairingOffsets
{
    private readonly List<int> _history = [];

    public void Forget() => _history.Clear();

    /// <summary>An offset from 1 to <paramref name="seats"/> - 1.</summary>
    public int Draw(IRandom random, int seats)
    {
        if (_history.Count >= seats - 1)
        {
            Forget();
        }

        List<int> allowed = [.. Enumerable.Range(1, seats - 1).Except(_history)];
        int offset = allowed[random.NextInt(allowed.Count)];
        _history.Add(offset);
        if (_history.Count > Math.Min(seats - 2, BattleConfig.Instance.PlayerMatchReapeatLimit))
        {
            _history.RemoveAt(0);
        }

        return offset;
    }
}
