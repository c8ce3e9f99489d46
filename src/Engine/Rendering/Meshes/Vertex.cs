namespace Vexmoor.Engine;

/// <summary>The vertex of unlit geometry: sprites, lines, particles. Its colour is not multiplied by alpha.</summary>
public record struct Vertex(Vector3 Position, Vector2 Uv, Color32 Color) : IVertex
{
    public static VertexLayout Layout { get; } = new(new(VertexType.Float, 3), new(VertexType.Float, 2), new(VertexType.UnitByte, 4));
}

/// <summary>A <see cref="Vertex"/> with a normal, for "Mesh/Lit".</summary>
public record struct LitVertex(Vector3 Position, Vector2 Uv, Color32 Color, Vector3 Normal) : IVertex
{
    public static VertexLayout Layout { get; } = new([.. Vertex.Layout.Fields, new(VertexType.Float, 3)]);
}
