/*
 * Submits one quad per call, with one of two materials of the same shader: the painted sky, or the
 * PLAIN variant when no sky is given. Each material is made on first use, and again if it has been
 * destroyed.
 */
namespace Vexmoor.Engine;

/// <summary>Fills what nothing covers: with a sky, or else with the fog.</summary>
internal static class SkyPainter
{
    private static readonly int SkyId = ShaderIds.Of("_Sky");

    private static Material Painted => field.IfAlive() ?? (field = new Material("Scenery/Sky"));

    private static Material Plain => field.IfAlive() ?? (field = new Material("Scenery/Sky").WithKeyword("PLAIN"));

    public static void Submit(RenderQueue queue, Sky? painted)
    {
        if (painted is { } sky)
        {
            // Single numbers travel in the fourth component, so ten values fit into six vectors.
            queue.Values.SetVectors(SkyId,
            [
                new(sky.Low, sky.Stars), new(sky.Middle, sky.Clouds), new(sky.Top, 0), new(sky.Sunset, sky.SunsetWidth),
                new(sky.MoonColor, sky.MoonSize), new(sky.MoonDirection, 0),
            ]);
        }

        Quad.Write(queue.AddQuads<Vertex>(1, painted == null ? Plain : Painted), default, Vector3.UnitX, Vector3.UnitY, default, default);
    }
}
