using System.Runtime.InteropServices;

namespace Vexmoor.Client;

/// <summary>A partly shown sprite in the scene: a bar, or a pie that sweeps round its middle.</summary>
public sealed class FilledSprite : TintedSpriteMesh
{
    public Pivot Pivot = Pivot.Center;
    public FillDirection Method;

    /// <summary>Fills from the right, from the top, or the last part of the circle.</summary>
    public bool Invert;

    public float Ratio = 1;
    public Vector3 Offset;

    protected override bool InsistsOnShader => true;

    protected override Bounds? FixedBounds => new Bounds(Middle, SizeInUnits.WithZ(0));

    private Vector3 Middle => Pivot.MiddleOf(SizeInUnits).WithZ(0) + Offset;

    public void SetRatio(float ratio)
    {
        if (ratio != Ratio)
        {
            Ratio = ratio;
            WantRebuild = true;
        }
    }

    protected override void BuildShape()
    {
        new UnitFill(Method, Ratio, Invert).Write(Vertices, Indices);
        foreach (ref Vertex vertex in CollectionsMarshal.AsSpan(Vertices))
        {
            vertex = new Vertex(vertex.Position * SizeInUnits.WithZ(1) + Middle, UvAt(vertex.Uv), Color);
        }
    }
}
