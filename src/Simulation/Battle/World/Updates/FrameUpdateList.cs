namespace Vexmoor.Simulation;

/// <summary>
/// A board's per-frame work by priority, callbacks before updaters, each in order of registration. What is added during a pass
/// still runs in it unless its place has been passed.
/// </summary>
public sealed class FrameUpdateList
{
    /// <summary>How many registrations made during a pass still run in it. The rest wait, since each may make another.</summary>
    public const int MaxLatecomers = 1024;

    private Level _first;

    public FrameUpdatorNode Add(FrameUpdatePriority priority, IFrameUpdator updator) => Append(LevelOf(priority).Updators, updator, null);

    public FrameUpdatorNode Add(FrameUpdatePriority priority, Action callback) => Append(LevelOf(priority).Callbacks, null, callback);

    /// <summary>Ends the first registration of the updater.</summary>
    public void Remove(IFrameUpdator updator) => RemoveFirst(node => node.Updator == updator);

    /// <summary>Ends the first registration of the callback.</summary>
    public void Remove(Action callback) => RemoveFirst(node => node.Callback == callback);

    /// <summary>False when too many registrations were made during the pass.</summary>
    public bool Process()
    {
        bool complete = true;
        for (Level level = _first; level != null; level = level.Next)
        {
            complete &= Run(level.Callbacks);
            complete &= Run(level.Updators);
        }

        return complete;
    }

    public void Clear() => _first = null;

    private bool Run(List<FrameUpdatorNode> nodes)
    {
        bool anyRemoved = false;
        int most = nodes.Count + MaxLatecomers;
        for (int i = 0; i < nodes.Count && i < most; i++)
        {
            FrameUpdatorNode node = nodes[i];
            if (node.Removed)
            {
                anyRemoved = true;
            }
            else if (node.Updator != null)
            {
                node.Updator.UpdateFrame();
            }
            else
            {
                node.Callback();
            }
        }

        bool complete = nodes.Count <= most;
        if (anyRemoved || !complete)
        {
            Compact(nodes);
        }

        return complete;
    }

    private void Compact(List<FrameUpdatorNode> nodes)
    {
        int kept = 0;
        for (int i = 0; i < nodes.Count; i++)
        {
            FrameUpdatorNode node = nodes[i];
            if (!node.Removed)
            {
                nodes[kept++] = node;
                continue;
            }

            node.Updator = null;
            node.Callback = null;
            ObjectPool<FrameUpdatorNode>.DefaultRecycle(node);
        }

        nodes.RemoveRange(kept, nodes.Count - kept);
    }

    private FrameUpdatorNode Append(List<FrameUpdatorNode> nodes, IFrameUpdator updator, Action callback)
    {
        FrameUpdatorNode node = ObjectPool<FrameUpdatorNode>.DefaultAlloc();
        node.Removed = false;
        node.Updator = updator;
        node.Callback = callback;
        nodes.Add(node);
        return node;
    }

    private Level LevelOf(FrameUpdatePriority priority)
    {
        ref Level link = ref _first;
        while (link != null && link.Priority < priority)
        {
            link = ref link.Next;
        }

        if (link == null || link.Priority != priority)
        {
            link = new Level { Priority = priority, Next = link };
        }

        return link;
    }

    private void RemoveFirst(Func<FrameUpdatorNode, bool> matches)
    {
        for (Level level = _first; level != null; level = level.Next)
        {
            if (level.Callbacks.Concat(level.Updators).FirstOrDefault(node => !node.Removed && matches(node)) is not { } found)
            {
                continue;
            }

            found.Removed = true;
            return;
        }
    }

    private sealed class Level
    {
        public readonly List<FrameUpdatorNode> Callbacks = [];
        public readonly List<FrameUpdatorNode> Updators = [];
        public FrameUpdatePriority Priority;
        public Level Next;
    }
}
