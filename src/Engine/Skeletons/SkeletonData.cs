namespace Vexmoor.Engine;

/// <summary>A joint. At rest it stands at <c>At</c> of the drawing, neither turned nor scaled.</summary>
public sealed class BoneData
{
    public string Name = "";

    /// <summary>A bone that is listed before this one.</summary>
    public string? Parent;

    public Vector2 At;

    internal int ParentIndex { get; set; } = -1;
}

public enum SlotBlend
{
    Normal,
    Additive,
    Multiply,
    Screen,
}

/// <summary>A place in the order of drawing that shows one attachment on a bone.</summary>
public sealed class SlotData
{
    public string Name = "";

    /// <summary>Without one, the bone that is named like the slot.</summary>
    public string? Bone;

    /// <summary>What it shows at rest; without one, the attachment that is named like the slot, if there is one.</summary>
    public string? Attachment;

    public Color Color = Color.White;
    public SlotBlend Blend;

    internal int BoneIndex { get; set; }
}

/// <summary>A rig as all its skeletons share it. Slots are drawn in their order.</summary>
public sealed class SkeletonData
{
    public BoneData[] Bones = [];
    public SlotData[] Slots = [];
    public SkinData[] Skins = [];
    public SkeletonClip[] Animations = [];

    /// <summary>Until then a skeleton of it has no bones and no slots.</summary>
    public bool IsPrepared { get; private set; }

    public SkinData? FindSkin(string name) => Array.Find(Skins, skin => skin.Name == name);

    public SkeletonClip? FindAnimation(string name) => Array.Find(Animations, clip => clip.Name == name);

    /// <summary>Looks up all names and gives the attachments their pictures.</summary>
    /// <exception cref="FormatException">Something is named that is not there.</exception>
    public void Prepare(IAttachmentLoader loader)
    {
        foreach ((int index, BoneData bone) in Bones.Index())
        {
            bone.ParentIndex = bone.Parent == null
                ? -1
                : IndexOf("earlier bone", bone.Parent, Bones.Take(index).Select(earlier => earlier.Name));
        }

        foreach (SlotData slot in Slots)
        {
            slot.BoneIndex = BoneIndex(slot.Bone ?? slot.Name);
        }

        foreach (SlotAttachment attachment in Skins.SelectMany(skin => skin.Attachments))
        {
            attachment.Prepare(this, loader);
        }

        foreach (SlotData slot in Slots)
        {
            RequireAttachment(slot.Name, slot.Attachment);
        }

        foreach (SkeletonClip clip in Animations)
        {
            clip.Prepare(this);
        }

        IsPrepared = true;
    }

    internal int BoneIndex(string name) => IndexOf("bone", name, Bones.Select(bone => bone.Name));

    internal int SlotIndex(string name) => IndexOf("slot", name, Slots.Select(slot => slot.Name));

    internal void RequireAttachment(string slot, string? name)
    {
        if (!string.IsNullOrEmpty(name))
        {
            IndexOf("attachment", name,
                Skins.SelectMany(skin => skin.Attachments).Where(known => known.Slot == slot).Select(known => known.Name));
        }
    }

    private static int IndexOf(string kind, string name, IEnumerable<string> names) =>
        names.ToList().IndexOf(name) is >= 0 and int index ? index : throw new FormatException(Spelling.Unknown(kind, name, names));
}
