/*
 * Rewrites the colour of each listed sprite renderer when a camp is set.
 */
namespace Vexmoor.Client;

/// <summary>Tints sprite renderers by camp.</summary>
public sealed class SpriteCampColorizer : CampColorizerImpl
{
    public SpriteColor[] Sprites = [];

    public override void Refresh()
    {
        foreach (SpriteColor entry in Sprites)
        {
            // Recolor needs the present colour for its alpha; a dead or missing sprite skips the
            // whole assignment.
            entry.Spr.IfAlive()?.Color = entry.Recolor(entry.Spr!.Color, CampIdx);
        }
    }

    public sealed class SpriteColor : CampColors
    {
        public SpriteRenderer? Spr;
    }
}
