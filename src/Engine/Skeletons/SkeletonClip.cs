namespace Vexmoor.Engine;

/// <summary>An animation of a rig. It touches only what it has keys for, so a slot that was recoloured stays so.</summary>
public sealed class SkeletonClip
{
    public string Name = "";
    public BoneKeys[] Bones = [];
    public SlotKeys[] Slots = [];

    /// <summary>The time of its last key.</summary>
    public float Duration { get; private set; }

    internal void Prepare(SkeletonData data)
    {
        foreach (BoneKeys bone in Bones)
        {
            bone.Index = data.BoneIndex(bone.Name);
        }

        foreach (SlotKeys slot in Slots)
        {
            slot.Index = data.SlotIndex(slot.Name);
            Array.ForEach(slot.Shows, key => data.RequireAttachment(slot.Name, key.Name));
        }

        Duration = Bones.SelectMany(bone => bone.Turn.Concat(bone.Move).Concat(bone.Scale)).Concat(Slots.SelectMany(slot => slot.Alpha))
            .Select(key => key.Time).Concat(Slots.SelectMany(slot => slot.Shows).Select(key => key.Time)).DefaultIfEmpty().Max();
    }

    /// <summary>Puts all that it has keys for to rest.</summary>
    internal void Rest(Skeleton skeleton)
    {
        foreach (BoneKeys bone in Bones)
        {
            bone.Rest(skeleton.Bones[bone.Index]);
        }

        foreach (SlotKeys slot in Slots)
        {
            slot.Rest(skeleton.DrawOrder[slot.Index]);
        }
    }

    internal void Add(Skeleton skeleton, float time, float weight)
    {
        foreach (BoneKeys bone in Bones)
        {
            bone.Add(skeleton.Bones[bone.Index], time, weight);
        }

        foreach (SlotKeys slot in Slots)
        {
            slot.Add(skeleton.DrawOrder[slot.Index], time, weight);
        }
    }
}
