namespace Vexmoor.Core;

/// <summary>A range of whole numbers.</summary>
public record struct IntRange(int Min, int Max)
{
    public int Min = Min;
    public int Max = Max;

    public IntRange(int v) : this(v, v)
    {
    }
}
