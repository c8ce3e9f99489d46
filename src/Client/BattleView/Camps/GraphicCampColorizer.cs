/*
 * Rewrites the colour of each listed graphic when a camp is set.
 */
namespace Vexmoor.Client;

/// <summary>Tints graphics of a canvas by camp.</summary>
public sealed class GraphicCampColorizer : CampColorizerImpl
{
    public GraphicColor[] Graphics = [];

    public override void Refresh()
    {
        foreach (GraphicColor entry in Graphics)
        {
            // For a missing or dead graphic the right side is not evaluated either, which makes
            // Grp! hold.
            entry.Grp.IfAlive()?.Color = entry.Recolor(entry.Grp!.Color, CampIdx);
        }
    }

    public sealed class GraphicColor : CampColors
    {
        public Graphic? Grp;
    }
}
