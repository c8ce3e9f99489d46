namespace Vexmoor.Simulation;

/// <summary>One registration in a <see cref="FrameUpdateList"/>.</summary>
public sealed class FrameUpdatorNode
{
    /// <summary>Ends the registration. Forget the node afterwards: it will serve somebody else.</summary>
    public bool Removed;

    internal IFrameUpdator Updator;
    internal Action Callback;
}
