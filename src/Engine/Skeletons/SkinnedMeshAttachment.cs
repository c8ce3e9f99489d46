/*
 * Bends a mesh by weighting every listed bone for each point. Load computes the weights once from
 * the rest pose, and WorldVertex blends the bones' current transforms with them.
 */
namespace Vexmoor.Engine;

/// <summary>A picture that bends: each point follows several bones, the nearer ones at rest far more than the others.</summary>
public sealed class SkinnedMeshAttachment : MeshAttachment
{
    public string[] Bones = [];

    private int[] _bones = [];
    private float[] _weights = [];

    public override Vector2 WorldVertex(SkeletonSlot slot, int index)
    {
        Vector2 atRest = Origin + Vertices[index], sum = default;
        for (int i = 0; i < _bones.Length; i++)
        {
            SkeletonBone bone = slot.Skeleton.Bones[_bones[i]];
            // Subtracting At gives the point as seen from the resting bone. Weights lie point by
            // point, one per bone.
            sum += Vector2.Transform(atRest - bone.Data.At, bone.World) * _weights[index * _bones.Length + i];
        }
        return sum;
    }

    private protected override void Load(SkeletonData data, IAttachmentLoader loader)
    {
        if (Bones.Length == 0)
        {
            throw new FormatException($"The skinned mesh '{Name}' needs the bones that it follows.");
        }

        PrepareTriangles();
        loader.LoadSkinnedMesh(this);
        _bones = Array.ConvertAll(Bones, data.BoneIndex);
        _weights = [.. Vertices.SelectMany(vertex =>
        {
            // The pull falls with the fourth power of distance: a bone twice as far pulls about a
            // sixteenth as much. The small addend prevents division by zero on a joint.
            float[] pulls = Array.ConvertAll(_bones,
                bone => MathF.Pow(Vector2.DistanceSquared(Origin + vertex, data.Bones[bone].At) + 1e-3f, -2));
            return pulls.Select(pull => pull / pulls.Sum());
        })];
    }
}
