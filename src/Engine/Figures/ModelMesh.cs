namespace Vexmoor.Engine;

/// <summary>The triangles of a model, packed. The vertices are what all four lists of corners point into.</summary>
public sealed class ModelMesh
{
    internal const int SurfaceSubmesh = 0, OutlineSubmesh = 1, FloorSubmesh = 2, CastersSubmesh = 3, OutlinedSubmesh = 4;

    private readonly PackedBlock _vertices;
    private readonly PackedBlock[] _corners;

    /// <param name="vertices">Of all lists.</param>
    /// <param name="surface">What is seen of it, but for the floor.</param>
    /// <param name="outline">The surface again, inside out.</param>
    /// <param name="floor">What takes the soft shadows of a place.</param>
    /// <param name="casters">What the shadow map sees.</param>
    public ModelMesh(ModelVertex[] vertices, int[] surface, int[] outline, int[] floor, int[] casters)
        : this(PackedBlock.Of(vertices), [PackedBlock.Of(surface), PackedBlock.Of(outline), PackedBlock.Of(floor), PackedBlock.Of(casters)])
    {
    }

    private ModelMesh(PackedBlock vertices, PackedBlock[] corners)
    {
        _vertices = vertices;
        _corners = corners;
    }

    internal static ModelMesh Read(BinaryReader reader) =>
        new(reader.ReadPacked(), [reader.ReadPacked(), reader.ReadPacked(), reader.ReadPacked(), reader.ReadPacked()]);

    internal void Write(BinaryWriter writer)
    {
        writer.WritePacked(_vertices);
        Array.ForEach(_corners, writer.WritePacked);
    }

    internal Mesh ToMesh()
    {
        var mesh = new Mesh(ModelVertex.Layout, _vertices, _corners);

        // OutlinedSubmesh: both in one draw call.
        mesh.AddSubmesh(0, _corners[SurfaceSubmesh].Count + _corners[OutlineSubmesh].Count);
        return mesh;
    }
}
