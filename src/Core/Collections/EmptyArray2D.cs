namespace Vexmoor.Core;

/// <summary>The one shared empty two-dimensional array of an element type.</summary>
public static class EmptyArray2D<T>
{
    public static T[,] Get { get; } = new T[0, 0];
}
