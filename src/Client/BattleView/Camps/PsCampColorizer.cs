/*
 * Gives each living emitter a start colour for the camp and, where an entry asks for it, swaps its
 * lifetime gradients for those listed for that camp.
 */
namespace Vexmoor.Client;

/// <summary>Colours the particles of emitters by camp.</summary>
public sealed class PsCampColorizer : CampColorizerImpl
{
    public PsColor[] Pss = [];

    public override void Refresh()
    {
        foreach (PsColor entry in Pss)
        {
            if (entry.Ps is not { IsAlive: true } emitter)
            {
                continue;
            }

            emitter.StartColor = entry.Recolor(emitter.StartColor, CampIdx);
            if (!entry.UseGradient)
            {
                continue;
            }

            emitter.ColorOverLifetime = Replace(emitter.ColorOverLifetime, entry.Gradients1);
            emitter.OtherColorOverLifetime = Replace(emitter.OtherColorOverLifetime, entry.Gradients2);
        }
    }

    /// <summary>
    /// An emitter without a gradient gets none, and an empty list leaves the present one. A short
    /// list serves later camps with its last: of two gradients, camp 2 takes index 1.
    /// </summary>
    private Gradient? Replace(Gradient? present, Gradient[] byCamp) =>
        present == null || byCamp.Length == 0 ? present : byCamp[Math.Min(CampIdx, byCamp.Length - 1)];

    public sealed class PsColor : CampColors
    {
        public ParticleEmitter? Ps;

        /// <summary>Also replaces the gradients that the emitter has.</summary>
        public bool UseGradient;

        public Gradient[] Gradients1 = [];
        public Gradient[] Gradients2 = [];
    }
}
