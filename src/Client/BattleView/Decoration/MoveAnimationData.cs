namespace Vexmoor.Client;

/// <summary>A flight from one place of the interface to another, bent sideways by how far the curve departs from the progress.</summary>
public sealed class MoveAnimationData
{
    public int Id;
    public RectTransform? StartPoint;
    public RectTransform? EndPoint;

    /// <summary>The greatest sideways offset.</summary>
    public float OffsetValue;

    public AnimationCurve MoveCurve = new();
}
