namespace Vexmoor.Workbench;

/// <summary>
/// Remembers what was pressed, and what each press has brought to light, to prefer what is new or leads to something new.
/// </summary>
internal sealed class Curiosity
{
    private const int MostLeadsThatCount = 6;

    // A menu closes at any other press.
    private const double JustAppeared = 4;

    private readonly Dictionary<(string Path, int Row), Memory> _memories = [];
    private readonly Dictionary<Handle, Memory> _inSight = [];
    private readonly Dictionary<string, int> _pressesByWindow = [];
    private Memory? _lastPressed;
    private string _lastWindow = "";

    /// <summary>The weight of the back key. It grows with the presses in a window, so that large ones leave steps for others.</summary>
    public double Boredom => 0.08 + Math.Pow(_pressesByWindow.GetValueOrDefault(_lastWindow) / 50.0, 2);

    /// <summary>Gives each handle its weight: about 1 for a button that was never pressed, and soon much less.</summary>
    public List<(Handle Choice, double Weight)> Weigh(IEnumerable<Handle> handles)
    {
        List<(Handle, double)> weighed = [];
        HashSet<Memory> before = [.. _inSight.Values];
        _inSight.Clear();
        foreach (IGrouping<string, Handle> rows in handles.GroupBy(KindOf))
        {
            double share = Math.Pow(rows.Count(), -0.7);
            foreach ((int row, Handle handle) in rows.Index())
            {
                Memory memory = _inSight[handle] = Recall(rows.Key, row);
                double novelty = 1.0 / ((1 + memory.Presses) * (1 + memory.Presses));
                double promise = Math.Min(memory.Leads, MostLeadsThatCount) / (MostLeadsThatCount + (double)memory.Presses);
                weighed.Add((handle, share * (novelty + (promise * promise)) * (before.Contains(memory) ? 1 : JustAppeared)));
            }
        }

        return weighed;
    }

    /// <param name="handle">One of those that were weighed last.</param>
    public void NotePress(Handle handle)
    {
        _lastWindow = handle.Path.Split('/')[0];
        _pressesByWindow[_lastWindow] = _pressesByWindow.GetValueOrDefault(_lastWindow) + 1;
        _lastPressed = _inSight[handle];
        if (_lastPressed.Presses++ == 0)
        {
            _lastPressed.Opener?.AddLeads(-1);
        }
    }

    public void NoteBack() => _lastWindow = "";

    // The rows of a list and the cells of a board differ only in their numbers.
    private static string KindOf(Handle handle) => string.Concat(handle.Path.Where(letter => !char.IsAsciiDigit(letter)));

    private Memory Recall(string path, int row)
    {
        if (!_memories.TryGetValue((path, row), out Memory? memory))
        {
            memory = _memories[(path, row)] = new Memory(_lastPressed);
            _lastPressed?.AddLeads(1);
        }

        return memory;
    }

    /// <param name="opener">The press after which it was first seen.</param>
    private sealed class Memory(Memory? opener)
    {
        public Memory? Opener => opener;

        public int Presses { get; set; }

        /// <summary>How many things that were never pressed lie behind it.</summary>
        public int Leads { get; private set; }

        public void AddLeads(int count)
        {
            Leads += count;
            opener?.AddLeads(count);
        }
    }
}
