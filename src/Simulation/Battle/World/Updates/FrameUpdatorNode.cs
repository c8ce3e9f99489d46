namespace Vexmoor.Simulation;

/// <summary>One registration in a <see cref="FrameUpdateList"/>.</summary>
public sealed class FrameUpdatorNode
{
    /// <summary>Ends the registration. Do not keep the node: it is reused.</summary>
    public bool Removed;

    internal IFrameUpdator Updator;
    internal Action Callback;
}
