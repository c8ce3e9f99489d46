namespace Vexmoor.Client;

/// <summary>
/// A sprite on one quad that nothing in the scene hides, and that a value shrinks from one side: the bars over the pieces.
/// </summary>
public sealed class Mesh3DSprite : SpriteMesh
{
    public EShaderType ShaderType;

    /// <summary>With <see cref="EShaderType.Mesh3d_Lerp"/>, the colour at the top.</summary>
    public Color ImageColor = Color.White;

    public Color BottomColor = Color.White;
    public int RenderQueue = RenderQueues.Transparent;

    private Material? _given;
    private (Texture, EShaderType, Color, Color, int) _sharedFor;
    private Vector3 _localPosition;
    private Vector3 _localScale = Vector3.One;

    public enum EShaderType
    {
        Mesh3d,
        Mesh3d_Lerp,
        Mesh3d_Division,
    }

    /// <summary>Unless it was given to <see cref="Create"/>, all sprites that look the same share it.</summary>
    public Material? Mat { get; private set; }

    public Shader Shader => Shader.Parse(ShaderType switch
    {
        EShaderType.Mesh3d_Lerp => "Sprites/Mesh3D_Lerp",
        EShaderType.Mesh3d_Division => "Sprites/Mesh3D_Division",
        _ => "Sprites/Mesh3D",
    });

    private bool HasTwoColors => ShaderType == EShaderType.Mesh3d_Lerp;

    /// <summary>Takes the present place as that of the sprite and builds anew, with the given material or a shared one.</summary>
    public void Create(Material? material = null)
    {
        CapturePlace();
        Mat = _given = material;
        material?.RenderQueue = RenderQueue;
        Rebuild();
    }

    /// <summary>Shows that share of the sprite's length, keeping its left or its top edge in place.</summary>
    public void SetValue(float value, bool isHorizontal)
    {
        if (!IsCreated)
        {
            CapturePlace();
        }

        value = Mathf.Clamp01(value);
        Vector2 shift = SizeInUnits * (1 - value) / 2;
        if (isHorizontal)
        {
            (_localScale.X, _localPosition.X) = (value, -shift.X);
        }
        else
        {
            (_localScale.Y, _localPosition.Y) = (value, shift.Y);
        }

        (Transform.LocalScale, Transform.LocalPosition) = (_localScale, _localPosition);
    }

    /// <summary>The horizontal share.</summary>
    public float GetValue() => _localScale.X;

    protected override void OnCreate()
    {
        CapturePlace();
        base.OnCreate();
    }

    protected override void Build()
    {
        RebuildMaterial();
        for (int corner = 0; corner < 4; corner++)
        {
            var share = new Vector2(corner % 2, 1 - corner / 2);
            AddVertex((share - new Vector2(0.5f)) * SizeInUnits, UvAt(share), HasTwoColors && share.Y == 0 ? Color.Black : Color.White);
        }
        AddIndices(0, 1, 2, 2, 1, 3);
    }

    private void CapturePlace() => (_localPosition, _localScale) = (Transform.LocalPosition, Transform.LocalScale);

    private void RebuildMaterial()
    {
        Material material = Mat = _given.IfAlive() ?? SharedMaterial();
        MeshRenderer.SharedMaterial = material;
        material.MainTexture = Sprite!.Texture;
        material.Values.SetColor(HasTwoColors ? "_TopColor" : "_Color", ImageColor);
        if (HasTwoColors)
        {
            material.Values.SetColor("_BottomColor", BottomColor);
        }
    }

    // All that is written into a shared material is part of its key, or this sprite would change the look of others.
    private Material SharedMaterial()
    {
        (Texture Texture, EShaderType ShaderType, Color ImageColor, Color BottomColor, int RenderQueue) look =
            (Sprite!.Texture, ShaderType, ImageColor, BottomColor, RenderQueue);
        if (Mat is { IsAlive: true } && look == _sharedFor)
        {
            return Mat;
        }

        _sharedFor = look;
        string key = SharedSpriteMaterial.KeyOf(ImageColor) + (HasTwoColors ? SharedSpriteMaterial.KeyOf(BottomColor) : "");
        Material shared = SharedSpriteMaterial.GetMaterial(Sprite.Texture, $"{key} {RenderQueue}", Shader)!;
        shared.RenderQueue = RenderQueue;
        return shared;
    }
}
