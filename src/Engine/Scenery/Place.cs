/*
 * Turns a stored SceneryPlan into live engine objects: models for the layers, a mesh and a
 * material for each water, and a texture for the floor map. Read decodes the plan and hands it to
 * the constructor, which passes lamps, sky, bloom and viewpoints on as they stand. Release
 * destroys the models, meshes, materials and texture, which is why Scenery checks IsAlive before
 * it shows a place.
 */
using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>A built place with its ground, props, water, light and sky. A <see cref="Scenery"/> shows it.</summary>
public sealed class Place : Asset, IStoredAsset
{
    public Place(SceneryPlan plan)
    {
        // Keeps the order of the plan, because Scenery pairs its renderers with these layers by
        // index when it submits glows.
        Layers = Array.ConvertAll(plan.Layers, layer =>
            (layer.Name, new Model(layer.Still), layer.Spinning is { } spinning ? new Model(spinning) : null, layer.Glows));
        Waters = Array.ConvertAll(plan.Waters, water => (water.Mesh.ToMesh(), WaterMaterial(water)));
        Lamps = plan.Lamps;
        Sky = plan.Sky;
        Bloom = plan.Bloom;
        Viewpoints = plan.Viewpoints;
        FloorArea = plan.FloorMap.Area;
        // The plan holds no height, so it follows from the pixel count: 512 pixels in rows of 128
        // give 4 rows.
        FloorMap = new Texture2D(plan.FloorMap.Width, plan.FloorMap.Pixels.Length / plan.FloorMap.Width);
        FloorMap.SetPixels(0, 0, FloorMap.Width, FloorMap.Height, MemoryMarshal.AsBytes(plan.FloorMap.Pixels.AsSpan()));
    }

    /// <summary>The default viewpoint comes first.</summary>
    public OrderedDictionary<string, Viewpoint> Viewpoints { get; }

    internal (string Name, Model Still, Model? Spinning, Glow[] Glows)[] Layers { get; }

    internal (Mesh Mesh, Material Material)[] Waters { get; }

    internal Lamp[] Lamps { get; }

    internal Sky? Sky { get; }

    internal Bloom Bloom { get; }

    internal Vector4 FloorArea { get; }

    internal Texture2D FloorMap { get; }

    public static Asset Read(BinaryReader reader) => new Place(SceneryPlan.Read(reader));

    protected override void Release()
    {
        FloorMap.DestroyNow();
        foreach ((_, Model still, Model? spinning, _) in Layers)
        {
            still.DestroyNow();
            spinning?.DestroyNow();
        }

        foreach ((Mesh mesh, Material material) in Waters)
        {
            mesh.DestroyNow();
            material.DestroyNow();
        }
    }

    private static Material WaterMaterial(Water water)
    {
        var material = new Material("Scenery/Water");
        material.Values.SetVector("_Wave", water.Wave);
        material.Values.SetVector("_Foam", water.Foam);
        return material;
    }
}
