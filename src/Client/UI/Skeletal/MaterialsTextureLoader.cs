namespace Vexmoor.Client;

/// <summary>
/// Binds a page to the material whose texture is named like the page's file, or that is named so itself while it has none.
/// </summary>
public sealed class MaterialsTextureLoader(AtlasAsset atlasAsset) : ITextureLoader
{
    public void Load(AtlasPage page, string path)
    {
        string name = Path.GetFileNameWithoutExtension(path);
        page.Material = Array.Find(atlasAsset.GeneratedMaterials,
            material => Path.GetFileName(material.MainTexture?.Name ?? material.Name) == name);
        if (page.Material == null)
        {
            Log.Error($"Material with texture name \"{name}\" not found for atlas asset: {atlasAsset.Name}");
        }
    }
}
