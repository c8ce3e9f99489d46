/*
 * Bakes the corners of each placed prop into scene space and sorts them into two meshes, one for
 * what stands still and one for what spins. Add is called once per placement and gathers parts,
 * corners and glows; ToLayer then packs them up. Both meshes number their parts by _parts, where
 * index 0 is the root that never turns.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Joins the props of one layer of a scene into one model. What spins goes into a second one, each as a part.</summary>
public sealed class LayerBuilder(string name)
{
    /// <summary>A layer is drawn wherever the camera looks: even from outside the picture it throws shadows into it.</summary>
    private static readonly Bounds Everywhere = new(Vector3.Zero, new Vector3(1e4f));

    private readonly List<ModelPart> _parts = [new("root", -1, Matrix4x4.Identity)];
    private readonly MeshPacker _spinning = new();

    public MeshPacker Packer { get; } = new();

    public List<Glow> Glows { get; } = [];

    public static SurfaceUse UseOf(JsonElement recipe) =>
        new(recipe.Field("ink").Flag(), !recipe.Field("noCast").Flag(), recipe.Field("floor").Flag());

    public void Add(Placement placement, JsonElement recipe, Sculpture prop)
    {
        (int Part, Matrix4x4 Transform)[] homes = new (int, Matrix4x4)[prop.Parts.Count];
        // A home is the part of this layer that carries a prop's part, with the transform into
        // that part's space. Parents must come before their children in prop.Parts, as their homes
        // are looked up here.
        for (int i = 0; i < homes.Length; i++)
        {
            ModelPart part = prop.Parts[i];
            homes[i] = part.Parent < 0
                ? (0, placement.Transform)
                : homes[part.Parent] with { Transform = part.Rest * homes[part.Parent].Transform };
            if (part.Spin == Vector3.Zero)
            {
                continue;
            }

            // The way so far becomes the new part's rest, so its corners and children start again
            // from identity.
            _parts.Add(part with { Parent = homes[i].Part, Rest = homes[i].Transform });
            homes[i] = (_parts.Count - 1, Matrix4x4.Identity);
        }

        // The count runs over all props added to the layer, and the root takes one place of it.
        if (_parts.Count > ModelPart.MostInModel)
        {
            throw new RecipeException($"At most {ModelPart.MostInModel - 1} things can spin in one layer of a scene.", placement.Prop);
        }

        // Hashing the position gives a copy the same tint in each build. With a "vary" of 0.2 and
        // a chance of 0.75 the factor is 1.05 before ToSrgb.
        float chance = Dice.Hash(Geometry.Round(placement.Position.X * 100), Geometry.Round(placement.Position.Z * 100), 9);
        Vector3 tint = Atmosphere.ToSrgb(new Vector3(1 + (chance - 0.5f) * recipe.Field("vary").Number()));
        List<Corner> placed = prop.Corners.ConvertAll(corner =>
        {
            (int part, Matrix4x4 transform) = homes[corner.Part];
            return corner.Transformed(transform, transform) with { Part = part, Rgb = corner.Rgb * tint };
        });
        Packer.Add(placed.FindAll(corner => corner.Part == 0), UseOf(recipe));
        _spinning.Add(placed.FindAll(corner => corner.Part > 0), UseOf(recipe));
        Glows.AddRange(recipe.Field("glow").Items().Select(glow => LookReader.ReadGlow(glow, placement.Transform, placement.Size)));
    }

    public SceneryLayer ToLayer() => new(
        name, new ModelPlan(Packer.ToMesh(), [_parts[0]], [], Everywhere),
        _parts.Count > 1 ? new ModelPlan(_spinning.ToMesh(), [.. _parts], [], Everywhere) : null, [.. Glows]);
}
