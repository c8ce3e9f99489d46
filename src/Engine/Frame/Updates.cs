/*
 * Keeps the lists from which each frame runs component hooks. BeginFrame runs pending starts and
 * then admits waiting components, RunUpdates calls the admitted ones, and RunLateUpdates does all
 * three steps for the late list. The bits in Component.Listed record which lists hold a component,
 * so adding it twice makes no second entry.
 */
namespace Vexmoor.Engine;

[Flags]
internal enum UpdateLists : byte
{
    Start = 1,
    Update = 2,
    LateUpdate = 4,
}

/// <summary>Calls the start, update and late-update hooks of enabled components in creation order.</summary>
internal static class Updates
{
    private static readonly List<Component> Starting = [];
    private static readonly OrderedList Updating = new(UpdateLists.Update, static component => ((IUpdate)component).Update());
    private static readonly OrderedList LateUpdating = new(UpdateLists.LateUpdate,
        static component => ((ILateUpdate)component).LateUpdate());

    public static void Add(Component component)
    {
        if (!component.IsStarted && Enlist(component, UpdateLists.Start))
        {
            Starting.Add(component);
        }

        if (component is IUpdate)
        {
            Updating.Add(component);
        }

        if (component is ILateUpdate)
        {
            LateUpdating.Add(component);
        }
    }

    public static void BeginFrame()
    {
        RunStarts();
        Updating.Admit();
    }

    public static void RunUpdates() => Updating.Run();

    public static void RunLateUpdates()
    {
        // Starts run again here, so a component added during the updates can have its late update
        // in this same frame, while its first update waits for the next BeginFrame.
        RunStarts();
        LateUpdating.Admit();
        LateUpdating.Run();
    }

    /// <summary>
    /// True only if the bit was clear before; the caller must then put the component in the
    /// matching list.
    /// </summary>
    private static bool Enlist(Component component, UpdateLists list)
    {
        bool isNew = (component.Listed & list) == 0;
        component.Listed |= list;
        return isNew;
    }

    private static void RunStarts()
    {
        // Count is read anew each turn, so components that a Start hook adds are started in this
        // pass too.
        for (int i = 0; i < Starting.Count; i++)
        {
            Component component = Starting[i];
            // Cleared even for a component that is then skipped, so that a later Add can list it
            // again.
            component.Listed &= ~UpdateLists.Start;
            if (!component.IsActiveAndEnabled || component.IsDoomed)
            {
                continue;
            }

            component.IsStarted = true;
            component.Run(Component.Hook.Start);
        }
        Starting.Clear();
    }

    /// <summary>Changes only between passes, so hooks may enable and destroy what they like.</summary>
    private sealed class OrderedList(UpdateLists mark, Action<Component> call)
    {
        private readonly List<Component> _members = [];
        private readonly List<Component> _waiting = [];

        public void Add(Component component)
        {
            if (Enlist(component, mark))
            {
                _waiting.Add(component);
            }
        }

        public void Admit()
        {
            if (_waiting.Count > 0)
            {
                _members.AddRange(_waiting);
                _members.Sort(static (a, b) => a.Id - b.Id);
                _waiting.Clear();
            }

            // Closes gaps in place and keeps the order: of A, B, C with B disabled, C moves to
            // index 1 and the last slot is cut.
            int kept = 0;
            for (int i = 0; i < _members.Count; i++)
            {
                if (_members[i].IsActiveAndEnabled)
                {
                    _members[kept++] = _members[i];
                }
                else
                {
                    _members[i].Listed &= ~mark;
                }
            }
            _members.RemoveRange(kept, _members.Count - kept);
        }

        public void Run()
        {
            foreach (Component component in _members)
            {
                // An earlier hook in this pass may have disabled a member, and one that RunStarts
                // passed over is not started.
                if (component is { IsActiveAndEnabled: true, IsStarted: true })
                {
                    Guarded.Call(call, component);
                }
            }
        }
    }
}
