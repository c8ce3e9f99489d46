namespace Vexmoor.Engine;

/// <summary>A bone of a skeleton: how far it departs from rest, and where that puts it.</summary>
public sealed class SkeletonBone(BoneData data, SkeletonBone? parent)
{
    public BoneData Data => data;

    public Vector2 Offset { get; set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set; }

    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>From the bone to the skeleton, as of <see cref="Skeleton.UpdateWorldTransform"/>.</summary>
    public Matrix3x2 World { get; private set; }

    public bool IsMirrored => World.GetDeterminant() < 0;

    internal void UpdateWorld()
    {
        Matrix3x2 local = Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Rotation * Mathf.Deg2Rad);
        local.Translation = data.At - (parent?.Data.At ?? default) + Offset;
        World = parent == null ? local : local * parent.World;
    }
}

/// <summary>A slot of a skeleton.</summary>
public sealed class SkeletonSlot(SlotData data, Skeleton skeleton)
{
    public SlotData Data => data;

    public Skeleton Skeleton => skeleton;

    public SkeletonBone Bone { get; } = skeleton.Bones[data.BoneIndex];

    public Color Color { get; set; } = data.Color;

    public SlotAttachment? Attachment { get; set; }

    public bool IsVisible { get; set; } = true;

    public SlotAttachment? Shown => IsVisible ? Attachment : null;

    /// <summary>Shows the skin's attachment of that name; without a name, the one of the rest pose.</summary>
    public void Show(string? name = null) => Attachment = skeleton.GetAttachment(data.Name, name ?? data.Attachment ?? data.Name);
}

/// <summary>One posed copy of a rig.</summary>
public sealed class Skeleton
{
    private readonly SkinData? _defaultSkin;

    public Skeleton(SkeletonData data)
    {
        _defaultSkin = data.FindSkin(SkinData.Default);
        Data = data;
        Bones = new SkeletonBone[data.IsPrepared ? data.Bones.Length : 0];
        for (int i = 0; i < Bones.Length; i++)
        {
            Bones[i] = new SkeletonBone(data.Bones[i], Bones.ElementAtOrDefault(data.Bones[i].ParentIndex));
        }

        DrawOrder = data.IsPrepared ? Array.ConvertAll(data.Slots, slot => new SkeletonSlot(slot, this)) : [];
        foreach (SkeletonSlot slot in DrawOrder)
        {
            slot.Show();
        }

        UpdateWorldTransform();
    }

    public SkeletonData Data { get; }

    public SkeletonBone[] Bones { get; }

    public SkeletonSlot[] DrawOrder { get; }

    public SkinData? Skin { get; private set; }

    public Color Color { get; set; } = Color.White;

    public SkeletonBone? FindBone(string name) => Array.Find(Bones, bone => bone.Data.Name == name);

    public SkeletonSlot? FindSlot(string name) => Array.Find(DrawOrder, slot => slot.Data.Name == name);

    public SlotAttachment? GetAttachment(string slot, string name) => Skin?.Find(slot, name) ?? _defaultSkin?.Find(slot, name);

    /// <summary>Each slot then shows that skin's attachment of the name it had. An unknown skin is logged and changes nothing.</summary>
    public void SetSkin(string name)
    {
        if (Data.FindSkin(name) is not { } skin)
        {
            Log.Warning(Spelling.Unknown("skin", name, Data.Skins.Select(known => known.Name)));
            return;
        }

        Skin = skin;
        foreach (SkeletonSlot slot in DrawOrder)
        {
            slot.Show(slot.Attachment?.Name);
        }
    }

    public void UpdateWorldTransform()
    {
        foreach (SkeletonBone bone in Bones)
        {
            bone.UpdateWorld();
        }
    }
}
