/*
 * Wraps a sprite in an atlas region, so that a rigid attachment can show it like a picture from an
 * atlas. Pages are kept by texture id in a static table, so the first sprite of a texture decides
 * the name and shader of the material that later ones get.
 */
namespace Vexmoor.Client;

/// <summary>Makes a sprite the picture of rigid attachments, with its pivot on the bone. Sprites of one texture share a material.</summary>
public sealed class SpriteAttachmentLoader(Sprite sprite, Shader shader) : IAttachmentLoader
{
    private static readonly Dictionary<int, AtlasPage> PagesByTexture = [];

    public void LoadRegion(RegionAttachment attachment)
    {
        if (!PagesByTexture.TryGetValue(sprite.Texture.Id, out AtlasPage? page))
        {
            string name = sprite.IsPacked ? "Packed Sprite Material" : $"{sprite.Name} Sprite Material";
            var material = new Material(shader) { Name = name, MainTexture = sprite.Texture };
            PagesByTexture[sprite.Texture.Id] = page = new AtlasPage(sprite.Texture.Name) { Material = material };
        }

        Rect uv = sprite.Uv, place = new(sprite.Bounds.Min.XY, sprite.Size);
        (attachment.Color, attachment.Scale) = (Color.White, Vector2.One);
        // UvA pairs the left edge with YMax, UvB the right edge with Y: a Uv from (0, 0) to (0.5,
        // 0.25) gives (0, 0.25) and (0.5, 0).
        attachment.Show(
            new AtlasRegion(sprite.Name, page, sprite.Rect.Size, place) { UvA = new(uv.X, uv.YMax), UvB = new(uv.XMax, uv.Y) }, place);
    }

    public void LoadMesh(MeshAttachment attachment) => throw new NotSupportedException("A single sprite gives only rigid attachments.");

    public void LoadSkinnedMesh(SkinnedMeshAttachment attachment) => LoadMesh(attachment);
}
