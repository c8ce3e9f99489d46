namespace Vexmoor.Engine;

/// <summary>A figure or a prop: one mesh of rigid parts, with its places for attachments and its clips.</summary>
public sealed class Model(ModelPlan plan) : Asset, IStoredAsset
{
    /// <summary>The pixels of a unit of the model below which it is drawn from its far mesh.</summary>
    public const float FarPixels = 95;

    private readonly string _motions = plan.Motions;
    private readonly Dictionary<string, int> _partByName = plan.Parts.Index().DistinctBy(part => part.Item.Name)
        .ToDictionary(part => part.Item.Name, part => part.Index);

    public Mesh Mesh { get; } = plan.Mesh.ToMesh();

    /// <summary>For where it stands small; none for most models.</summary>
    public Mesh? FarMesh { get; } = plan.FarMesh?.ToMesh();

    public ModelPart[] Parts { get; } = plan.Parts;

    public ModelNode[] Nodes { get; } = plan.Nodes;

    /// <summary>Its box in the rest pose.</summary>
    public Bounds Bounds { get; } = plan.Bounds;

    /// <summary>None for a thing without clips.</summary>
    public MotionSet? Motions => _motions.Length == 0 ? null : Assets.Load<MotionSet>(_motions);

    internal float Size { get; } = plan.Size;

    internal float FootRadius { get; } = plan.FootRadius;

    internal Atmosphere Studio { get; } = plan.Studio;

    public static Asset Read(BinaryReader reader) => new Model(ModelPlan.Read(reader));

    /// <summary>-1 when it has no such part.</summary>
    internal int IndexOf(string part) => _partByName.TryGetValue(part, out int index) ? index : -1;

    protected override void Release()
    {
        Mesh.DestroyNow();
        FarMesh?.DestroyNow();
    }
}
