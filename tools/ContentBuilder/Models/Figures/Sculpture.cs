using System.Runtime.InteropServices;
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>The parts and triangles of a figure, a prop or a piece of ground, before they are packed.</summary>
public sealed class Sculpture
{
    private readonly Matrix4x4[] _restPose;

    public Sculpture(IReadOnlyList<ModelPart> parts, List<Corner> corners)
    {
        Parts = parts;
        Corners = corners;
        _restPose = new Matrix4x4[parts.Count];
        for (int i = 0; i < parts.Count; i++)
        {
            _restPose[i] = parts[i].Parent < 0 ? parts[i].Rest : parts[i].Rest * _restPose[parts[i].Parent];
        }

        AtRest = corners.ConvertAll(corner => corner.Transformed(_restPose[corner.Part], _restPose[corner.Part]));
    }

    public IReadOnlyList<ModelPart> Parts { get; }

    /// <summary>Each in the space of its part.</summary>
    public List<Corner> Corners { get; }

    /// <summary>The same corners in the rest pose, without their baked shading.</summary>
    public List<Corner> AtRest { get; }

    /// <summary>How far it reaches from its upright axis.</summary>
    public float Radius => AtRest.Max(corner => new Vector2(corner.Position.X, corner.Position.Z).Length());

    public Bounds Bounds => Bounds.FromCorners(
        AtRest.Select(corner => corner.Position).Aggregate(Vector3.Min), AtRest.Select(corner => corner.Position).Aggregate(Vector3.Max));

    public Matrix4x4 RestOf(int part) => _restPose[part];

    /// <summary>Bakes the shading into the corners. Settings that are null, not just missing, leave the occlusion out.</summary>
    public Sculpture Bake(JsonElement occlusion)
    {
        var baker = new ShadingBaker(AtRest);
        float[]? openness = occlusion.ValueKind == JsonValueKind.Null ? null : baker.Openness(occlusion);
        Span<Corner> corners = CollectionsMarshal.AsSpan(Corners);
        for (int i = 0; i < corners.Length; i++)
        {
            corners[i].Openness = openness?[i] ?? 1;
            corners[i].IsTwoSided = i % 3 == 0 ? baker.IsSeenFromBehind(i / 3) : corners[i - 1].IsTwoSided;
        }

        return this;
    }
}
