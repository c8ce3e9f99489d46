namespace Vexmoor.Engine;

/// <summary>The triangles of a model, packed. The vertices are what all four lists of corners point into.</summary>
public sealed class ModelMesh
{
    internal const int SurfaceSubmesh = 0, OutlineSubmesh = 1, FloorSubmesh = 2, CastersSubmesh = 3, OutlinedSubmesh = 4;

    private readonly PackedBlock _vertices;
    private readonly PackedBlock[] _corners;
    private readonly bool _isCasterItself;

    /// <param name="vertices">Of all lists.</param>
    /// <param name="surface">What is seen of it, but for the floor.</param>
    /// <param name="outline">The surface again, inside out.</param>
    /// <param name="floor">What takes the soft shadows of a place.</param>
    /// <param name="casters">What the shadow map sees.</param>
    public ModelMesh(ModelVertex[] vertices, int[] surface, int[] outline, int[] floor, int[] casters)
        : this(casters.AsSpan().SequenceEqual(surface), PackedBlock.Of(vertices),
            [.. new[] { surface, outline, floor }.Select(PackedBlock.Of)], PackedBlock.Of(casters))
    {
    }

    private ModelMesh(bool isCasterItself, PackedBlock vertices, PackedBlock[] corners, PackedBlock casters)
    {
        _isCasterItself = isCasterItself;
        _vertices = vertices;
        _corners = isCasterItself ? corners : [.. corners, casters];
    }

    internal static ModelMesh Read(BinaryReader reader)
    {
        bool isCasterItself = reader.ReadBoolean();
        return new ModelMesh(
            isCasterItself, reader.ReadPacked(), [reader.ReadPacked(), reader.ReadPacked(), reader.ReadPacked()],
            isCasterItself ? default : reader.ReadPacked());
    }

    internal void Write(BinaryWriter writer)
    {
        writer.Write(_isCasterItself);
        writer.WritePacked(_vertices);
        Array.ForEach(_corners, writer.WritePacked);
    }

    internal Mesh ToMesh()
    {
        var mesh = new Mesh(ModelVertex.Layout, _vertices, _corners);
        if (_isCasterItself)
        {
            mesh.AddSubmesh(0, _corners[SurfaceSubmesh].Count);
        }

        // OutlinedSubmesh: both in one draw call.
        mesh.AddSubmesh(0, _corners[SurfaceSubmesh].Count + _corners[OutlineSubmesh].Count);
        return mesh;
    }
}
