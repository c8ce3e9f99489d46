namespace Vexmoor.Client;

/// <summary>A named value of a <see cref="MaterialRes"/>.</summary>
public abstract class MaterialPropertyBase
{
    public string Name = "";
}

public sealed class MaterialFloatProperty : MaterialPropertyBase
{
    public float Value;
}

public sealed class MaterialVector4Property : MaterialPropertyBase
{
    public Vector4 Value;
}

/// <summary>Describes the material of an atlas page.</summary>
public sealed class MaterialRes
{
    public Shader Shader = Shader.Parse("Sprites/Skeleton");
    public Texture? Tex;

    /// <summary>Without <see cref="Tex"/>: the key of a texture that is loaded when it is first seen.</summary>
    public string TexRes = "";

    public MaterialFloatProperty[] Floats = [];
    public MaterialVector4Property[] Vecs = [];

    /// <summary>Gives the material the shader, and those values that the shader has.</summary>
    public void ApplyTo(Material material)
    {
        material.Shader = Shader;
        foreach (MaterialFloatProperty number in Floats.Where(number => Shader.HasProperty(number.Name)))
        {
            material.Values.SetFloat(number.Name, number.Value);
        }

        foreach (MaterialVector4Property vector in Vecs.Where(vector => Shader.HasProperty(vector.Name)))
        {
            material.Values.SetVector(vector.Name, vector.Value);
        }
    }
}
