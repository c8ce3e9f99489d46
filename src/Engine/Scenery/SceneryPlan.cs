/*
 * Writes a place to a binary stream and reads it back. The stream carries no field names, so Write
 * and Read must go through the same values in the same order, and a change to one needs its match
 * in the other. What may be absent, a layer's spinning model or the sky, follows a boolean that
 * tells whether it is there.
 */
namespace Vexmoor.Engine;

/// <summary>Everything that a place is made of, as it is stored. The usual viewpoint comes first.</summary>
public sealed record SceneryPlan(
    SceneryLayer[] Layers, Water[] Waters, Lamp[] Lamps, FloorMap FloorMap, Sky? Sky, Bloom Bloom,
    OrderedDictionary<string, Viewpoint> Viewpoints)
{
    public void Write(BinaryWriter writer)
    {
        writer.WriteEach(Layers, layer =>
        {
            writer.Write(layer.Name);
            layer.Still.Write(writer);
            writer.Write(layer.Spinning != null);
            layer.Spinning?.Write(writer);
            writer.WriteBlock(layer.Glows);
        });
        writer.WriteEach(Waters, water =>
        {
            water.Mesh.Write(writer);
            writer.WriteStruct(water.Wave);
            writer.WriteStruct(water.Foam);
        });
        writer.WriteBlock(Lamps);
        writer.WriteStruct(FloorMap.Area);
        writer.Write(FloorMap.Width);
        writer.WriteBlock(FloorMap.Pixels);
        writer.Write(Sky.HasValue);
        if (Sky is { } sky)
        {
            writer.WriteStruct(sky);
        }

        writer.WriteStruct(Bloom);
        // Written in dictionary order, so the first viewpoint is still first after reading;
        // Scenery falls back to it when a name is unknown.
        writer.WriteEach(Viewpoints, viewpoint =>
        {
            writer.Write(viewpoint.Key);
            writer.WriteStruct(viewpoint.Value);
        });
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so their order here is the order of reads.
    /// Swapping parameters of these records therefore changes what is read from the stream.
    /// </summary>
    internal static SceneryPlan Read(BinaryReader reader) => new(
        reader.ReadEach(() => new SceneryLayer(
            reader.ReadString(), ModelPlan.Read(reader), reader.ReadBoolean() ? ModelPlan.Read(reader) : null, reader.ReadBlock<Glow>())),
        reader.ReadEach(() => new Water(ModelMesh.Read(reader), reader.ReadStruct<Vector4>(), reader.ReadStruct<Vector3>())),
        reader.ReadBlock<Lamp>(),
        new FloorMap(reader.ReadStruct<Vector4>(), reader.ReadInt32(), reader.ReadBlock<Color32>()),
        reader.ReadBoolean() ? reader.ReadStruct<Sky>() : null,
        reader.ReadStruct<Bloom>(),
        new(reader.ReadEach(() => KeyValuePair.Create(reader.ReadString(), reader.ReadStruct<Viewpoint>()))));
}
