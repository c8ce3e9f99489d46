namespace Vexmoor.Core;

/// <summary>The parameters of one kind of shape. Owners size things after these measures, times their scale.</summary>
public interface IShapeDefine
{
    long ShapeRadius { get; }

    long ShapeWidth { get; }

    long ShapeHeight { get; }
}
