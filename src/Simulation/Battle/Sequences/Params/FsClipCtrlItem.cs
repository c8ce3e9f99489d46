namespace Vexmoor.Simulation;

public enum FsClipCtrlType
{
    /// <summary>Stops the sequence.</summary>
    StopFunctionSeq,

    /// <summary>Switches a group on.</summary>
    EnableClips,

    /// <summary>Switches a group off.</summary>
    DisableClips,

    /// <summary>Lets the clips of a group act at once.</summary>
    TriggerClips,

    /// <summary>Jumps back to the start of this clip.</summary>
    TimeToClipStart,

    /// <summary>Jumps on to the end of this clip.</summary>
    TimeToClipEnd,

    /// <summary>Jumps back to the start of the sequence.</summary>
    TimeToSequenceStart,
}

/// <summary>One order of a clip to its own sequence.</summary>
public struct FsClipCtrlItem
{
    /// <summary>The order: stop the sequence, switch or trigger a group, or jump in time.</summary>
    public FsClipCtrlType Type;

    /// <summary>The group that is switched or triggered.</summary>
    public int GroupId;

    public static void ExecAll(ReadOnlySpan<FsClipCtrlItem> items, FunctionClip clip)
    {
        foreach (FsClipCtrlItem item in items)
        {
            item.Exec(clip);
        }
    }

    public readonly void Exec(FunctionClip clip)
    {
        FunctionSeq sequence = clip.Sequnece;
        switch (Type)
        {
            case FsClipCtrlType.StopFunctionSeq:
                sequence.Stop();
                break;
            case FsClipCtrlType.EnableClips or FsClipCtrlType.DisableClips:
                sequence.SetGroupState(GroupId, Type == FsClipCtrlType.EnableClips);
                break;
            case FsClipCtrlType.TriggerClips:
                sequence.TriggerClip(GroupId);
                break;
            case FsClipCtrlType.TimeToClipStart:
                sequence.JumpTo(clip.Res.StartTimeMs);
                break;
            case FsClipCtrlType.TimeToClipEnd:
                sequence.JumpTo(clip.Res.StartTimeMs + clip.DurationMs);
                break;
            case FsClipCtrlType.TimeToSequenceStart:
                sequence.JumpTo(0);
                break;
        }
    }
}
