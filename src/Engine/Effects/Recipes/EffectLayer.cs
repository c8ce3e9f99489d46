namespace Vexmoor.Engine;

/// <summary>One kind of particles in an effect. Its keys run over the life of a particle.</summary>
public sealed record EffectLayer(LayerKind Kind, Emission Emission, Flight Flight, ParticleLook Look, StripShape Strip = default)
{
    /// <summary>Cells of the atlas; a particle takes one of them by chance.</summary>
    public int[] Pictures { get; init; } = [];

    public string ModelName { get; init; } = "";

    public ColorKey[] Colors { get; init; } = [];

    public LifeKeys Alpha { get; init; } = 1;

    /// <summary>The width of a picture; for a light its reach, for a shake its strength.</summary>
    public LifeKeys Size { get; init; } = 0.3f;

    /// <summary>How much of the picture is eaten away.</summary>
    public LifeKeys Cut { get; init; } = 0;

    /// <summary>Added height.</summary>
    public LifeKeys Up { get; init; } = 0;

    /// <summary>How far a particle has come on its way to <see cref="Flight.To"/>.</summary>
    public LifeKeys Pull { get; init; } = 0;

    public LifeKeys Width { get; init; } = 0.2f;

    /// <summary>A beam exists from this share of its way to <see cref="Reach"/>.</summary>
    public LifeKeys Rear { get; init; } = 0;

    public LifeKeys Reach { get; init; } = 1;

    /// <summary>With these, each particle's colour lies by chance between them and <see cref="Colors"/>.</summary>
    internal ColorKey[] OtherColors { get; init; } = [];

    /// <summary>For <see cref="BirthShape.Points"/>.</summary>
    internal Vector3[] Points { get; init; } = [];

    internal Mesh? Mesh
    {
        get => field is { IsAlive: true } || ModelName.Length == 0 ? field : field = Assets.Load<Model>(ModelName)?.Mesh;
        init;
    }

    internal static EffectLayer Read(BinaryReader reader) => new(
        (LayerKind)reader.ReadByte(),
        reader.ReadStruct<Emission>(),
        reader.ReadStruct<Flight>(),
        reader.ReadStruct<ParticleLook>(),
        reader.ReadStruct<StripShape>())
    {
        Pictures = reader.ReadEach(reader.ReadInt32),
        ModelName = reader.ReadString(),
        Colors = reader.ReadEach(reader.ReadStruct<ColorKey>),
        Alpha = LifeKeys.Read(reader),
        Size = LifeKeys.Read(reader),
        Cut = LifeKeys.Read(reader),
        Up = LifeKeys.Read(reader),
        Pull = LifeKeys.Read(reader),
        Width = LifeKeys.Read(reader),
        Rear = LifeKeys.Read(reader),
        Reach = LifeKeys.Read(reader),
    };

    internal void Write(BinaryWriter writer)
    {
        writer.Write((byte)Kind);
        writer.WriteStruct(Emission);
        writer.WriteStruct(Flight);
        writer.WriteStruct(Look);
        writer.WriteStruct(Strip);
        writer.WriteEach(Pictures, writer.Write);
        writer.Write(ModelName);
        writer.WriteEach(Colors, writer.WriteStruct);
        foreach (LifeKeys keys in (LifeKeys[])[Alpha, Size, Cut, Up, Pull, Width, Rear, Reach])
        {
            keys.Write(writer);
        }
    }
}

public enum LayerKind
{
    Picture,
    Mesh,

    /// <summary>A ball that grows out of the ground.</summary>
    Shell,
    Trail,
    Beam,
    Arc,
    Light,
    Shake,
}
