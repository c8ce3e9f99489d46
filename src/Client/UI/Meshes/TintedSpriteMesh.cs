namespace Vexmoor.Client;

/// <summary>A sprite mesh whose colour lies in its vertices.</summary>
public abstract class TintedSpriteMesh : SpriteMesh
{
    private const float SameColor = 1e-10f;

    public Color Color = Color.White;

    /// <summary>Without one, "Sprites/Default".</summary>
    public Shader? Shader;

    /// <summary>Whether a material with the right texture is still replaced for having another shader.</summary>
    protected virtual bool InsistsOnShader => false;

    public void SetColor(Color color)
    {
        if (Vector4.DistanceSquared(color.ToVector(), Color.ToVector()) >= SameColor)
        {
            Color = color;
            WantRebuild = true;
        }
    }

    protected sealed override void Build()
    {
        Shader ??= BuiltInMaterials.Sprite.Shader;
        if (MeshRenderer.SharedMaterial is not { IsAlive: true } material || material.MainTexture != Sprite!.Texture
            || (InsistsOnShader && material.Shader != Shader))
        {
            MeshRenderer.SharedMaterial = SharedSpriteMaterial.GetMaterial(Sprite!.Texture, SharedSpriteMaterial.KeyOf(Color), Shader);
        }

        BuildShape();
    }

    protected abstract void BuildShape();
}
