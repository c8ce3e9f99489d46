namespace Vexmoor.Simulation;

/// <summary>The record of a timeline of clips.</summary>
public sealed class FunctionSeqRes
{
    /// <summary>The number by which code asks for the sequence; the build hands one out.</summary>
    public uint ResId;

    /// <summary>For people only.</summary>
    public string Name;

    [NoEffect] public string Desc;

    /// <summary>The groups that clips can name.</summary>
    public List<FunctionClipGroupRes> Groups = [];

    /// <summary>What the sequence does. They are stored by priority, then by start time, and run as they stand.</summary>
    public List<FunctionClipRes> Clips = [];
}

/// <summary>A group of clips that can be switched and triggered together.</summary>
public sealed class FunctionClipGroupRes
{
    /// <summary>Its number, from 1 on.</summary>
    public int Id;

    /// <summary>Whether the group is switched on when the sequence starts.</summary>
    public bool State;
}
