namespace Vexmoor.Simulation;

/// <summary>Finds sequences that start themselves, directly or through others, without time passing.</summary>
internal static class SequenceLoops
{
    public static IEnumerable<RecordProblem> Find(List<FunctionSeqRes> sequences)
    {
        ILookup<uint, uint> starts = sequences
            .SelectMany(
                sequence => sequence.Clips.SelectMany(clip => StartedAtOnce(sequence, clip)), (sequence, id) => (sequence.ResId, id))
            .ToLookup(start => start.ResId, start => start.id);

        return from sequence in sequences
               from clip in sequence.Clips
               where Reaches(starts, StartedAtOnce(sequence, clip), sequence.ResId)
               select new RecordProblem(sequence, clip,
                   $"This sequence starts itself without time passing. Let the {clip.Type.Name} act after the first frame.", false);
    }

    /// <summary>A sequence that a clip starts gets its first frame in the same pass, so that frame counts as no time.</summary>
    private static List<uint> StartedAtOnce(FunctionSeqRes sequence, FunctionClipRes clip)
    {
        List<uint> ids = [];
        if (FiringTimeMs(clip) is null or > BaseFrameSynchr.DefaultMsPerFrame
            || sequence.Groups.Exists(group => group.Id == clip.Group && !group.State))
        {
            return ids;
        }

        RecordWalk.Visit(clip, part =>
            ids.AddRange(RecordWalk.Links(part).Where(link => link.Kind == typeof(FunctionSeqRes)).Select(link => link.Id)));
        return ids;
    }

    /// <summary>When the clip first acts, counted from its sequence's start; null when that depends on an event.</summary>
    private static int? FiringTimeMs(FunctionClipRes clip)
    {
        Type type = clip?.Type;
        if (type == typeof(FcWait) || clip?.Meta is ITickMeta { FiresAtStart: false })
        {
            return clip.DurationMs < 0 ? null : clip.StartTimeMs + clip.DurationMs;
        }

        bool actsAtItsStart =
            type == typeof(FcExecFuncSeq) || type == typeof(FcContinuousTrigger) || typeof(IFunctionClipTick).IsAssignableFrom(type);
        return actsAtItsStart ? clip.StartTimeMs : null;
    }

    private static bool Reaches(ILookup<uint, uint> starts, List<uint> first, uint goal)
    {
        var open = new Stack<uint>(first);
        HashSet<uint> seen = [];
        while (open.TryPop(out uint id))
        {
            if (!seen.Add(id))
            {
                continue;
            }

            foreach (uint next in starts[id])
            {
                open.Push(next);
            }
        }
        return seen.Contains(goal);
    }
}
