/*
 * Poses one bone in two passes: Rest resets the channels that have keys, then Add sums weighted
 * departures from rest, which lets two clips blend on one bone. SkeletonClip.Prepare must set
 * Index first.
 */
namespace Vexmoor.Engine;

/// <summary>What an animation does to one bone, measured from rest.</summary>
public sealed class BoneKeys
{
    public string Name = "";
    public PoseKey[] Turn = [];
    public PoseKey[] Move = [];
    public PoseKey[] Scale = [];

    internal int Index { get; set; }

    internal void Rest(SkeletonBone bone)
    {
        if (Turn.Length > 0)
        {
            bone.Rotation = 0;
        }

        if (Move.Length > 0)
        {
            bone.Offset = default;
        }

        if (Scale.Length > 0)
        {
            bone.Scale = Vector2.One;
        }
    }

    internal void Add(SkeletonBone bone, float time, float weight)
    {
        if (Turn.Length > 0)
        {
            bone.Rotation += PoseKey.Sample(Turn, time).X * weight;
        }

        if (Move.Length > 0)
        {
            bone.Offset += PoseKey.Sample(Move, time) * weight;
        }

        if (Scale.Length > 0)
        {
            // Scale rests at one, so only the excess is weighted: a key of 1.5 at weight 0.5 adds
            // 0.25.
            bone.Scale += (PoseKey.Sample(Scale, time) - Vector2.One) * weight;
        }
    }
}
