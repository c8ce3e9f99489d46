namespace Vexmoor.ContentBuilder;

/// <summary>A corner of a triangle while a mesh is being built; three in a row make a triangle.</summary>
public record struct Corner(Vector3 Position, Vector3 Normal, Vector3 OutlineNormal, Vector3 Rgb, Paint Paint, Vector3 Grain, int Part)
{
    /// <summary>How much light from around reaches it, 0 to 1.</summary>
    public float Openness { get; set; } = 1;

    /// <summary>Whether its triangle can be seen from behind, like the inside of a cape.</summary>
    public bool IsTwoSided { get; set; }

    public readonly Corner Transformed(in Matrix4x4 transform, in Matrix4x4 forNormals) => this with
    {
        Position = Vector3.Transform(Position, transform),
        Normal = Geometry.Unit(Vector3.TransformNormal(Normal, forNormals)),
        OutlineNormal = Geometry.Unit(Vector3.TransformNormal(OutlineNormal, forNormals)),
    };
}
