namespace Vexmoor.Core.RizIde;

public readonly record struct TimeStep(
    long Dt, long Inv_Dt = 0, long DtRatio = 0, int VelocityIterations = 0, int PositionIterations = 0, bool WarmStarting = false);

/// <summary>Acts once a time step on the bodies attached to it, in their order.</summary>
public abstract class Controller : IDisposable
{
    public List<Body> Bodies { get; } = [];

    public abstract void Step(TimeStep step);

    public void Dispose() => Bodies.Clear();
}
