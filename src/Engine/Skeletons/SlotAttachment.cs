namespace Vexmoor.Engine;

/// <summary>A picture on triangles that a slot can show. All skeletons of the same data share it.</summary>
public abstract class SlotAttachment
{
    public string Name = "";

    /// <summary>Without one, the slot that is named like the attachment.</summary>
    public string? Slot;

    /// <summary>The picture's name in the atlas; without one, that of the attachment.</summary>
    public string? Path;

    public Color Color = Color.White;

    /// <summary>Moves it from where it was drawn.</summary>
    public Vector2 Offset;

    /// <summary>None until a loader has given it a picture.</summary>
    public AtlasRegion? Region { get; private set; }

    public Vector2[] Uvs { get; private set; } = [];

    /// <summary>Clockwise.</summary>
    public abstract ReadOnlySpan<int> Indices { get; }

    /// <summary>Where its slot's bone stands at rest.</summary>
    public Vector2 Origin { get; private set; }

    /// <summary>At rest, from its slot's bone.</summary>
    protected Vector2[] Vertices { get; private set; } = [];

    /// <summary>Its points in the picture, from (0, 0) at the lower left to (1, 1).</summary>
    protected abstract Vector2[] Shares { get; }

    /// <summary>Takes the picture, which covers that rectangle, measured from the slot's bone.</summary>
    public virtual void Show(AtlasRegion region, Rect place)
    {
        Region = region;
        Uvs = Array.ConvertAll(Shares, region.UvAt);
        Vertices = Array.ConvertAll(Shares, share => place.Min + place.Size * share + Offset);
    }

    /// <summary>One of its points as the skeleton is posed now.</summary>
    public virtual Vector2 WorldVertex(SkeletonSlot slot, int index) => Vector2.Transform(Vertices[index], slot.Bone.World);

    internal void Prepare(SkeletonData data, IAttachmentLoader loader)
    {
        Slot ??= Name;
        Origin = data.Bones[data.Slots[data.SlotIndex(Slot)].BoneIndex].At;
        Load(data, loader);
    }

    private protected abstract void Load(SkeletonData data, IAttachmentLoader loader);
}
