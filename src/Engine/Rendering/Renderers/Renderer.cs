namespace Vexmoor.Engine;

/// <summary>A drawable with materials and with values of its own that override theirs.</summary>
public abstract class Renderer : Drawable
{
    private Material?[] _materials = [];

    // Going back and forth between two materials allocates only once.
    private Material?[] _formerMaterials = [];
    private List<Material>? _copies;
    private PropertyBlock? _block;

    /// <summary>The materials as others may use them too: changing one changes it for all.</summary>
    public Material?[] SharedMaterials
    {
        get => _materials;
        set => _materials = value ?? [];
    }

    public Material? SharedMaterial
    {
        get => _materials.Length > 0 ? _materials[0] : null;
        set
        {
            if (value != SharedMaterial)
            {
                Material?[] next = _materials.Length > 1 ? [value, .. _materials.AsSpan(1)]
                    : _formerMaterials is [var former] && former == value ? _formerMaterials : [value];
                (_formerMaterials, _materials) = (_materials, next);
            }
        }
    }

    /// <summary>The first material as a copy that only this renderer uses. It is made once and ends with the renderer.</summary>
    public Material Material => OwnMaterial();

    /// <summary>What it draws with while it has no material.</summary>
    protected virtual Material DefaultMaterial => BuiltInMaterials.Sprite;

    /// <summary>None while it overrides nothing.</summary>
    protected PropertyBlock? Block => _block is { IsEmpty: false } ? _block : null;

    public override void Prepare() => MaterialAt(0).Shader.Compile(MaterialAt(0), forMesh: false);

    /// <summary>Fills the block with the renderer's overrides.</summary>
    public void GetPropertyBlock(PropertyBlock block)
    {
        if (_block is null)
        {
            block.Clear();
            return;
        }

        block.CopyFrom(_block);
    }

    /// <summary>Replaces the overrides by a copy of the block. None, or an empty block, removes them.</summary>
    public void SetPropertyBlock(PropertyBlock? block)
    {
        if (block is null)
        {
            _block?.Clear();
            return;
        }

        (_block ??= new PropertyBlock()).CopyFrom(block);
    }

    protected Material MaterialAt(int index) =>
        index < _materials.Length && _materials[index] is { IsAlive: true } own ? own : DefaultMaterial;

    /// <summary>An override calls this.</summary>
    protected override void OnDestroy() => _copies?.ForEach(static copy => copy.DestroyNow());

    private Material OwnMaterial()
    {
        Material material = MaterialAt(0);
        _copies ??= [];
        if (_copies.Contains(material))
        {
            return material;
        }

        // The array may be shared with the template that this renderer was copied from.
        var materials = new Material?[Math.Max(1, _materials.Length)];
        _materials.CopyTo(materials, 0);
        _copies.Add(materials[0] = new Material(material));
        _materials = materials;
        return _copies[^1];
    }
}
