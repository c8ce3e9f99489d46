namespace Vexmoor.Engine;

/// <summary>A shader with its values, keywords and render state.</summary>
public sealed class Material : Asset, IDescribedAsset
{
    private Shader _shader;
    private RenderState? _state;
    private int _renderQueue = -1;

    public Material()
        : this("Sprites/Default")
    {
    }

    public Material(Shader shader)
    {
        _shader = shader;
        Name = shader.Name;
    }

    /// <summary>A name without a shader is logged and gives a material that draws in a glaring colour.</summary>
    public Material(string shaderName)
        : this(Shader.FindOrPlaceholder(shaderName))
    {
    }

    public Material(Material original)
        : this(original.Shader)
    {
        Name = original.Name;
        CopyFrom(original);
    }

    /// <summary>Values stay when the shader is replaced.</summary>
    public Shader Shader
    {
        get => _shader;
        set => _shader = value ?? throw new ArgumentNullException(nameof(value));
    }

    public PropertyBlock Values { get; } = new();

    /// <summary>The shader's own until it is set.</summary>
    public RenderState State
    {
        get => _state ?? _shader.State;
        set => _state = value;
    }

    /// <summary>See <see cref="RenderQueues"/>. Setting -1 goes back to the shader's own.</summary>
    public int RenderQueue
    {
        get => _renderQueue < 0 ? _shader.RenderQueue : _renderQueue;
        set => _renderQueue = value;
    }

    public Texture? MainTexture
    {
        get => Values.GetTexture(ShaderIds.MainTexture);
        set => Values.SetTexture(ShaderIds.MainTexture, value);
    }

    /// <summary>It belongs to the texture, and so to all who use that.</summary>
    public TextureWrap MainTextureWrap
    {
        get => MainTexture?.Wrap ?? TextureWrap.Clamp;
        set => MainTexture?.Wrap = value;
    }

    public Vector2 MainTextureScale
    {
        get => GetVector(ShaderIds.MainTextureTransform).AsVector2();
        set => Values.SetVector(ShaderIds.MainTextureTransform, new Vector4(value, MainTextureOffset.X, MainTextureOffset.Y));
    }

    public Vector2 MainTextureOffset
    {
        get => GetVector(ShaderIds.MainTextureTransform) is var both ? new Vector2(both.Z, both.W) : default;
        set => Values.SetVector(ShaderIds.MainTextureTransform, new Vector4(MainTextureScale, value.X, value.Y));
    }

    public Color Color
    {
        get => GetColor(ShaderIds.Color);
        set => Values.SetColor(ShaderIds.Color, value);
    }

    internal ulong Keywords { get; private set; }

    /// <summary>Whether the shader declares the value.</summary>
    public bool HasProperty(PropertyId name) => _shader.HasProperty(name);

    /// <summary>The material's value, or else the one that the shader starts with.</summary>
    public Vector4 GetVector(PropertyId name) => ValuesWith(name).GetVector(name);

    public Color GetColor(PropertyId name) => ValuesWith(name).GetColor(name);

    public bool HasKeyword(string keyword) => (Keywords & ShaderKeywords.Bit(keyword)) != 0;

    public void SetKeyword(string keyword, bool on) => Keywords = ShaderKeywords.With(Keywords, keyword, on);

    public Material WithKeyword(string keyword)
    {
        SetKeyword(keyword, true);
        return this;
    }

    /// <summary>Takes over everything but the shader and the name.</summary>
    public void CopyFrom(Material other)
    {
        Values.CopyFrom(other.Values);
        Keywords = other.Keywords;
        _state = other._state;
        _renderQueue = other._renderQueue;
    }

    private PropertyBlock ValuesWith(PropertyId name) => Values.Has(name) ? Values : _shader.Defaults;
}
