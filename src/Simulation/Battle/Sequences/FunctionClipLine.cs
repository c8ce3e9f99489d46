namespace Vexmoor.Simulation;

/// <summary>Clips that run one after another.</summary>
public sealed class FunctionClipLine
{
    public List<FunctionClip> ClipList { get; } = [];

    public int CurIdx { get; internal set; }

    /// <summary>Null when all clips of the line are over.</summary>
    public FunctionClip? Current => CurIdx < ClipList.Count ? ClipList[CurIdx] : null;

    internal void Start()
    {
        CurIdx = 0;
        Current.StartWhenDue(0);
    }

    internal void Stop()
    {
        Current?.Finish();
        CurIdx = 0;
    }
}
