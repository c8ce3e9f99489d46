namespace Vexmoor.Engine;

/// <summary>A model as it is stored.</summary>
/// <param name="Mesh">Its triangles.</param>
/// <param name="Parts">What moves on its own.</param>
/// <param name="Nodes">Its places for attachments.</param>
/// <param name="Bounds">Its box in the rest pose.</param>
public sealed record ModelPlan(ModelMesh Mesh, ModelPart[] Parts, ModelNode[] Nodes, Bounds Bounds)
{
    /// <summary>Drawn in place of the other where the model is small; none where it would save little.</summary>
    public ModelMesh? FarMesh { get; init; }

    /// <summary>How much larger it stands than its parts are built.</summary>
    public float Size { get; init; } = 1;

    /// <summary>The name of its <see cref="MotionSet"/>; empty for a thing without clips.</summary>
    public string Motions { get; init; } = "";

    /// <summary>The radius of the disc that it stands on where there is no shadow map.</summary>
    public float FootRadius { get; init; }

    /// <summary>Its light where there is no scenery, for a camera that looks along z.</summary>
    public Atmosphere Studio { get; init; }

    public void Write(BinaryWriter writer)
    {
        Mesh.Write(writer);
        writer.WriteEach(Parts, part =>
        {
            writer.Write(part.Name);
            writer.Write(part.Parent);
            writer.WriteStruct(part.Rest);
            writer.WriteStruct(part.Spin);
        });
        writer.WriteEach(Nodes, node =>
        {
            writer.Write(node.Name);
            writer.Write(node.Part);
            writer.WriteStruct(node.Position);
            writer.WriteStruct(node.Rotation);
        });
        writer.WriteStruct(Bounds);
        writer.Write(Size);
        writer.Write(Motions);
        writer.Write(FootRadius);
        writer.WriteStruct(Studio);
        writer.Write(FarMesh != null);
        FarMesh?.Write(writer);
    }

    internal static ModelPlan Read(BinaryReader reader) => new(
        ModelMesh.Read(reader),
        reader.ReadEach(() =>
            new ModelPart(reader.ReadString(), reader.ReadInt32(), reader.ReadStruct<Matrix4x4>(), reader.ReadStruct<Vector3>())),
        reader.ReadEach(() =>
            new ModelNode(reader.ReadString(), reader.ReadInt32(), reader.ReadStruct<Vector3>(), reader.ReadStruct<Quaternion>())),
        reader.ReadStruct<Bounds>())
    {
        Size = reader.ReadSingle(),
        Motions = reader.ReadString(),
        FootRadius = reader.ReadSingle(),
        Studio = reader.ReadStruct<Atmosphere>(),
        FarMesh = reader.ReadBoolean() ? ModelMesh.Read(reader) : null,
    };
}
