namespace Vexmoor.Engine;

/// <summary>The triangles of a model.</summary>
/// <param name="Vertices">What all four lists of corners point into.</param>
/// <param name="Surface">What is seen of it, but for the floor.</param>
/// <param name="Outline">The surface again, inside out.</param>
/// <param name="Floor">What takes the soft shadows of a place.</param>
/// <param name="Casters">What the shadow map sees.</param>
public sealed record ModelMesh(ModelVertex[] Vertices, int[] Surface, int[] Outline, int[] Floor, int[] Casters)
{
    internal const int SurfaceSubmesh = 0, OutlineSubmesh = 1, FloorSubmesh = 2, CastersSubmesh = 3, OutlinedSubmesh = 4;

    internal static ModelMesh Read(BinaryReader reader) =>
        new(reader.ReadBlock<ModelVertex>(), reader.ReadBlock<int>(), reader.ReadBlock<int>(), reader.ReadBlock<int>(),
            reader.ReadBlock<int>());

    internal void Write(BinaryWriter writer)
    {
        writer.WriteBlock(Vertices);
        foreach (int[] corners in new[] { Surface, Outline, Floor, Casters })
        {
            writer.WriteBlock(corners);
        }
    }

    internal Mesh ToMesh()
    {
        var mesh = new Mesh();
        mesh.SetVertices<ModelVertex>(Vertices);
        mesh.SetIndices(Surface, SurfaceSubmesh);
        mesh.SetIndices(Outline, OutlineSubmesh);
        mesh.SetIndices(Floor, FloorSubmesh);
        mesh.SetIndices(Casters, CastersSubmesh);

        // OutlinedSubmesh: both in one draw call.
        mesh.AddSubmesh(0, Surface.Length + Outline.Length);
        return mesh;
    }
}
