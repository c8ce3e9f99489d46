namespace Vexmoor.Simulation;

/// <summary>The record of a timeline of clips.</summary>
public sealed class FunctionSeqRes
{
    public uint ResId;
    public string Name;
    [NoEffect] public string Desc;
    public List<FunctionClipGroupRes> Groups = [];

    /// <summary>Stored by priority, then by start time; the runner takes them as they stand.</summary>
    public List<FunctionClipRes> Clips = [];
}

/// <summary>A group of clips that can be switched and triggered together.</summary>
public sealed class FunctionClipGroupRes
{
    public int Id;

    /// <summary>Whether the group is enabled when the sequence starts.</summary>
    public bool State;
}
