namespace Vexmoor.Core;

/// <summary>The one shared empty array of an element type.</summary>
public static class EmptyArray<T>
{
    public static T[] Get => [];
}
