namespace Vexmoor.Client;

/// <summary>A quad whose texture repeats in place of stretching when a transform is scaled.</summary>
public sealed class UvExpandQuad : UnitQuad
{
    public Transform? MonitorTrans;

    /// <summary>Repeats for each unit of that transform's local scale.</summary>
    public Vector2 UvScale = Vector2.One;

    private Vector2 _size;

    protected override bool CanBuild => MonitorTrans is { IsAlive: true };

    protected override bool IsOutdated => CanBuild && MonitorTrans!.LocalScale.XY != _size;

    protected override Rect ChooseUv()
    {
        _size = MonitorTrans!.LocalScale.XY;
        return new Rect(Vector2.Zero, UvScale * _size);
    }
}
