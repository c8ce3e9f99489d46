namespace Vexmoor.Simulation;

/// <summary>A clock that never steps.</summary>
public sealed class EditorModeFrameSynchr : BaseFrameSynchr
{
    public override bool Step() => false;
}
