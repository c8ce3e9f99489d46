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
            bone.Rotation = 0;
        if (Move.Length > 0)
            bone.Offset = default;
        if (Scale.Length > 0)
            bone.Scale = Vector2.One;
    }

    internal void Add(SkeletonBone bone, float time, float weight)
    {
        if (Turn.Length > 0)
            bone.Rotation += PoseKey.Sample(Turn, time).X * weight;
        if (Move.Length > 0)
            bone.Offset += PoseKey.Sample(Move, time) * weight;
        if (Scale.Length > 0)
            bone.Scale += (PoseKey.Sample(Scale, time) - Vector2.One) * weight;
    }
}

/// <summary>What an animation does to one slot.</summary>
public sealed class SlotKeys
{
    public string Name = "";
    public PoseKey[] Alpha = [];
    public AttachmentKey[] Shows = [];

    internal int Index { get; set; }

    internal void Rest(SkeletonSlot slot)
    {
        if (Alpha.Length > 0)
            slot.Color = slot.Color.WithAlpha(slot.Data.Color.A);
        if (Shows.Length > 0)
            slot.Show();
    }

    internal void Add(SkeletonSlot slot, float time, float weight)
    {
        if (Alpha.Length > 0)
            slot.Color = slot.Color.WithAlpha(slot.Color.A + (PoseKey.Sample(Alpha, time).X - slot.Data.Color.A) * weight);

        int key = Shows.Length - 1;
        while (key >= 0 && Shows[key].Time > time)
            key--;
        if (key >= 0 && weight >= 0.5f)
            slot.Show(Shows[key].Name);
    }
}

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
            bone.Index = data.BoneIndex(bone.Name);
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
            bone.Rest(skeleton.Bones[bone.Index]);
        foreach (SlotKeys slot in Slots)
            slot.Rest(skeleton.DrawOrder[slot.Index]);
    }

    internal void Add(Skeleton skeleton, float time, float weight)
    {
        foreach (BoneKeys bone in Bones)
            bone.Add(skeleton.Bones[bone.Index], time, weight);
        foreach (SlotKeys slot in Slots)
            slot.Add(skeleton.DrawOrder[slot.Index], time, weight);
    }
}
