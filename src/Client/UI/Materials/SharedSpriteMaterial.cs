namespace Vexmoor.Client;

/// <summary>One material for each texture, shader and tint, so that equal sprite meshes are drawn in one call.</summary>
public static class SharedSpriteMaterial
{
    private static readonly Dictionary<(Texture, Shader, string), Material> Materials = [];

    /// <summary>The colour text only keeps materials apart; callers set their colours themselves.</summary>
    public static Material? GetMaterial(Texture? texture, string colorRGBA, Shader? shader)
    {
        if (texture is not { IsAlive: true } || shader == null)
        {
            return null;
        }

        (Texture texture, Shader shader, string colorRGBA) key = (texture, shader, colorRGBA);
        return Materials.GetValueOrDefault(key).IfAlive() ?? (Materials[key] = new Material(shader) { MainTexture = texture });
    }

    /// <summary>RRGGBBAA.</summary>
    public static string KeyOf(Color color)
    {
        static byte Part(float value) => (byte)(Mathf.Clamp01(value) * 255);

        return Convert.ToHexString([Part(color.R), Part(color.G), Part(color.B), Part(color.A)]);
    }

    /// <summary>Destroys the materials, and forgets the batch orders, which would else pile up with every match.</summary>
    public static void Clear()
    {
        foreach (Material material in Materials.Values)
        {
            material.DestroyNow();
        }

        Materials.Clear();
        RenderBatchOrder.ForgetOrders();
    }
}
