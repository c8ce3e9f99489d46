namespace Vexmoor.Core;

/// <summary>The parameters of a shape that is measured by a circle around its centre.</summary>
public abstract class RoundShapeDefine : IShapeDefine
{
    public abstract long ShapeRadius { get; }

    public long ShapeWidth => 2 * ShapeRadius;

    public long ShapeHeight => ShapeWidth;
}
