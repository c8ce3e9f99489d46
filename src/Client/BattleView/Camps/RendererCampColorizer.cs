/*
 * Writes the camp's colour into two shader properties of each living renderer.
 */
namespace Vexmoor.Client;

/// <summary>Tints renderers by camp through their property blocks, without copying materials.</summary>
public sealed class RendererCampColorizer : CampColorizerImpl
{
    private static readonly int TintColorId = ShaderIds.Of("_TintColor");
    /// <summary>
    /// Scratch space shared by all instances; it holds nothing of use between two renderers.
    /// </summary>
    private static readonly PropertyBlock Values = new();

    public RendererColor[] Rdrs = [];

    public override void Refresh()
    {
        foreach (RendererColor entry in Rdrs)
        {
            if (entry.Rdr is not { IsAlive: true } renderer)
            {
                continue;
            }

            // ColorOf rather than Recolor: the alpha comes with the colour, not from the renderer.
            Color color = entry.ColorOf(CampIdx);
            // Loading the renderer's own values first lets its other properties survive the write
            // back.
            renderer.GetPropertyBlock(Values);
            Values.SetColor(ShaderIds.Color, color);
            Values.SetColor(TintColorId, color);
            renderer.SetPropertyBlock(Values);
        }
    }

    public sealed class RendererColor : CampColors
    {
        public Renderer? Rdr;
    }
}
