using System.Collections;

namespace Vexmoor.Client;

/// <summary>Runs routines one after another, so that the sequences of screens do not overlap.</summary>
public sealed class CommandQueue
{
    private readonly Queue<IEnumerator> _blocks = [];
    private bool _processing;
    private bool _leave;

    public bool Running { get; private set; }

    /// <summary>Nothing waits and nothing runs.</summary>
    public bool Empty => _blocks.Count == 0 && !_processing;

    public void Enqueue(IEnumerator block) => _blocks.Enqueue(block);

    /// <summary>Drops the blocks that wait; a running one goes on.</summary>
    public void Clear()
    {
        _blocks.Clear();
        _processing = false;
    }

    /// <summary>Ends the driving routine after the running block.</summary>
    public void Stop() => _leave = true;

    /// <summary>The driving routine, for the caller to run on a component.</summary>
    public IEnumerator Start()
    {
        if (Running)
        {
            throw new InvalidOperationException("Cannot start command queue while running");
        }

        Running = true;
        _leave = false;
        while (!_leave)
        {
            _processing = _blocks.TryDequeue(out IEnumerator? block);
            yield return block;
            _processing = false;
        }

        Running = false;
    }
}
