namespace Vexmoor.Engine;

/// <summary>A corner of a picture or a strip of an effect.</summary>
/// <param name="Position">In the world.</param>
/// <param name="Uv">In the atlas. For a shell: the height of its middle in radii, and its turn.</param>
/// <param name="Corner">In the quad, from -1 to 1.</param>
/// <param name="Color">What mid grey becomes.</param>
/// <param name="Finish">Glow, cut, the place in the noise of the cut, and how far a shell has grown.</param>
internal record struct EffectVertex(Vector3 Position, Vector2 Uv, Vector2 Corner, Color32 Color, Color32 Finish) : IVertex
{
    public static VertexLayout Layout { get; } =
        new(new(VertexType.Float, 3), new(VertexType.Float, 4), new(VertexType.UnitByte, 4), new(VertexType.UnitByte, 4));
}
