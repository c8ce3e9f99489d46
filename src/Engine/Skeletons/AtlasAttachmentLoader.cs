namespace Vexmoor.Engine;

/// <summary>Gives attachments their pictures.</summary>
public interface IAttachmentLoader
{
    void LoadRegion(RegionAttachment attachment);

    void LoadMesh(MeshAttachment attachment);

    void LoadSkinnedMesh(SkinnedMeshAttachment attachment);
}

/// <summary>Finds each attachment's picture by its path in the first atlas that has it, and puts it where it was drawn.</summary>
public sealed class AtlasAttachmentLoader(params TextureAtlas[] atlases) : IAttachmentLoader
{
    public void LoadRegion(RegionAttachment attachment) => Load(attachment);

    public void LoadMesh(MeshAttachment attachment) => Load(attachment);

    public void LoadSkinnedMesh(SkinnedMeshAttachment attachment) => Load(attachment);

    private void Load(SlotAttachment attachment)
    {
        string path = attachment.Path ?? attachment.Name;
        AtlasRegion region = atlases.Select(atlas => atlas.FindRegion(path)).FirstOrDefault(found => found != null)
            ?? throw new FormatException(
                Spelling.Unknown("part", path, atlases.SelectMany(atlas => atlas.Regions).Select(known => known.Name)));
        attachment.Show(region, new Rect(region.Drawn.Min - attachment.Origin, region.Drawn.Size));
    }
}
