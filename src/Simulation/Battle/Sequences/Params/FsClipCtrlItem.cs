namespace Vexmoor.Simulation;

public enum FsClipCtrlType
{
    StopFunctionSeq,
    EnableClips,
    DisableClips,
    TriggerClips,
    TimeToClipStart,
    TimeToClipEnd,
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
