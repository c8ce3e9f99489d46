namespace Vexmoor.Engine;

/// <summary>The numbers that stand for the names of shader values. Keep them in static fields where they are set every frame.</summary>
public static class ShaderIds
{
    private static readonly Dictionary<string, int> Ids = [];

    public static readonly int MainTexture = Of("_MainTex");
    public static readonly int MainTextureTransform = Of("_MainTex_ST");
    public static readonly int TexelSize = Of("_MainTex_TexelSize");
    public static readonly int Color = Of("_Color");

    public static int Of(string name)
    {
        if (!Ids.TryGetValue(name, out int id))
        {
            Ids[name] = id = Ids.Count;
        }

        return id;
    }
}

/// <summary>A shader value's name, given as text or as the number from <see cref="ShaderIds"/>.</summary>
public readonly record struct PropertyId(int Value)
{
    public static implicit operator PropertyId(int id) => new(id);

    public static implicit operator PropertyId(string name) => new(ShaderIds.Of(name));
}
