/*
 * Turns an atlas text and its material descriptions into a parsed atlas, live materials and
 * single-region meshes. GetAtlas refreshes the materials, then parses the text once and caches the
 * result; GenerateMesh goes through it. Textures named by path stay unset until LoadTexRes raises
 * a flag and refreshes again. The asset owns the generated materials and destroys them on release.
 */
namespace Vexmoor.Client;

/// <summary>
/// An atlas text and the materials of its pages. The materials exist at once; their textures come after <see cref="LoadTexRes"/>.
/// </summary>
public sealed class AtlasAsset : Asset, IDescribedAsset
{
    public TextAsset? atlasFile;
    public MaterialRes[] materials = [];

    private Material[] _generated = [];
    private TextureAtlas? _atlas;
    private bool _loadsTextures;

    /// <summary>
    /// Hands out the array itself. A refresh after the number of descriptions has changed replaces
    /// it, so a reference kept from before goes stale.
    /// </summary>
    public Material[] GeneratedMaterials => _generated;

    /// <summary>
    /// Drops only the parsed atlas; the materials stay, and the next GetAtlas parses again.
    /// </summary>
    public void Reset() => _atlas = null;

    public void LoadTexRes()
    {
        // Nothing lowers the flag again, so a second call does nothing.
        if (_loadsTextures)
        {
            return;
        }

        _loadsTextures = true;
        RefreshMaterials();
    }

    public void RefreshMaterials()
    {
        // With three generated materials and two descriptions, the third is destroyed here, before
        // the resize drops the last reference this asset has to it.
        foreach (Material surplus in _generated.Skip(materials.Length))
        {
            surplus.DestroyNow();
        }

        Array.Resize(ref _generated, materials.Length);
        for (int i = 0; i < materials.Length; i++)
        {
            // A material already in its slot is updated in place, so whoever holds it sees the
            // change.
            Refresh(_generated[i] ??= new Material(materials[i].Shader), materials[i]);
        }

        // Empty before the first parse; afterwards each page goes through the loader again,
        // against the refreshed materials.
        foreach (AtlasPage page in _atlas?.Pages ?? [])
        {
            new MaterialsTextureLoader(this).Load(page, page.File);
        }
    }

    /// <summary>None, with the reason logged, when it cannot be had.</summary>
    public TextureAtlas? GetAtlas()
    {
        if (atlasFile == null)
        {
            return Fail($"Atlas file not set for atlas asset: {Name}");
        }

        // Runs even when the atlas is cached, so each call applies the descriptions anew.
        RefreshMaterials();
        if (_generated.Length == 0)
        {
            return Fail($"Materials not set for atlas asset: {Name}");
        }

        if (_atlas != null)
        {
            return _atlas;
        }

        try
        {
            _atlas = new TextureAtlas(atlasFile.Text, new MaterialsTextureLoader(this));
            _atlas.FlipV();
            return _atlas;
        }
        catch (Exception exception)
        {
            return Fail($"Error reading atlas file for atlas asset: {Name}\n{exception.Message}\n{exception.StackTrace}");
        }
    }

    /// <summary>Fills the mesh, or a new one, with a quad that shows the region; none when there is no such region.</summary>
    public Mesh? GenerateMesh(string name, Mesh? mesh, out Material? material, float scale = 0.01f)
    {
        AtlasRegion? region = GetAtlas()?.FindRegion(name);
        material = region?.Page.Material;
        if (region == null)
        {
            return null;
        }

        mesh ??= new Mesh { Name = name };
        mesh.SetVertices([At(0, 0), At(0, 1), At(1, 1), At(1, 0)]);
        mesh.SetIndices([0, 1, 2, 2, 3, 0]);
        return mesh;

        // Centres the quad on the origin: a region of 200 by 100 at scale 0.01 spans -1 to 1
        // across and -0.5 to 0.5 up.
        LitVertex At(float x, float y) =>
            new((new Vector2(x - 0.5f, y - 0.5f) * region.Size * scale).WithZ(0), region.UvAt(new Vector2(x, y)),
                Color.White, -Vector3.UnitZ);
    }

    protected override void Release() => Array.ForEach(_generated, static material => material.DestroyNow());

    private TextureAtlas? Fail(string reason)
    {
        // Clears the cache as well, so the next GetAtlas tries again and logs again if it still
        // fails.
        Log.Error(reason);
        return _atlas = null;
    }

    private void Refresh(Material material, MaterialRes description)
    {
        description.ApplyTo(material);
        // A texture set directly wins over a path; with neither, the material's texture is
        // cleared.
        if (description.Tex != null || description.TexRes == "")
        {
            material.MainTexture = description.Tex;
            return;
        }

        material.Name = Path.GetFileName(description.TexRes);
        if (_loadsTextures)
        {
            AsyncTextureLoader.Instance.LoadTexture(description.TexRes, material);
        }
        else
        {
            material.MainTexture = null;
        }
    }
}
