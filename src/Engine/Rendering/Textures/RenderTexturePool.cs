namespace Vexmoor.Engine;

/// <summary>Lends render textures. One that nobody has taken for a while is destroyed.</summary>
public static class RenderTexturePool
{
    private const int FramesKept = 30;

    private static readonly List<(RenderTexture Texture, int Since)> Free = [];
    private static int _frame;

    /// <summary>A texture with unknown content.</summary>
    public static RenderTexture Take(int width, int height, RenderTextureKind kind = RenderTextureKind.ColorAndDepth, int samples = 1)
    {
        for (int i = Free.Count - 1; i >= 0; i--)
        {
            RenderTexture texture = Free[i].Texture;
            if (texture is { IsAlive: true, IsHeld: false } && (texture.Width, texture.Height, texture.Kind, texture.Samples) == (width, height, kind, samples))
            {
                Free.RemoveAt(i);
                return texture;
            }
        }

        return new RenderTexture(width, height, kind, samples);
    }

    /// <summary>Takes a texture back. None, a destroyed one and one that is back already are ignored.</summary>
    public static void Give(RenderTexture? texture)
    {
        if (texture is not { IsAlive: true })
        {
            return;
        }

        foreach ((RenderTexture Texture, int Since) entry in Free)
        {
            if (entry.Texture == texture)
            {
                return;
            }
        }

        Free.Add((texture, _frame));
    }

    internal static void EndFrame()
    {
        _frame++;
        while (Free.Count > 0 && _frame - Free[0].Since > FramesKept)
        {
            Free[0].Texture.DestroyNow();
            Free.RemoveAt(0);
        }
    }
}
