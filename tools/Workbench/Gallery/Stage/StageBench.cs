/*
 * Stages one fight offscreen and measures its frames at four quality levels, then prints the
 * results as a table. For each level the loop sets the grade and render scale, measures the full
 * frame and reads its counters. MeasureBare then swaps the shaders, measures the same scene again
 * and puts them back before the next level. The board stays open throughout, so the rows differ by
 * settings and by how far the fight has gone.
 */
namespace Vexmoor.Workbench;

/// <summary>A full board in a fight at every quality level, beside what the device needs for the same triangles unlit.</summary>
public sealed class StageBench : IBench
{
    private const int WarmFrameCost = 8, MostFrameCost = 120;
    private const double SecondsEach = 1.5;

    /// <summary>The game's levels: their grade, and the greatest height of their picture.</summary>
    private static readonly (string Name, int Grade, int Height)[] Levels =
        [("low", 1, 640), ("middle", 2, 720), ("high", 3, 1080), ("very high", 4, 1080)];

    public string Name => "stage";

    public void Run()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        var board = new BoardMoor();
        board.Open();
        board.Fight();
        EffectLoad.Build(44);
        Camera camera = Camera.Main!;
        Console.WriteLine($"{Graphics.DeviceName}, {Screen.Width} x {Screen.Height}: the moor, 20 different pieces fighting, 2 avatars, effects");

        List<string[]> rows = [["level", "frames/s", "ms", "own ms", "draw calls", "triangles", "particles", "bytes", "bare ms"]];
        foreach ((string name, int grade, int height) in Levels)
        {
            StageProps.SetGrade(grade);
            // Scales the picture down to the level's height but never up: 720 on a screen 1440
            // high gives 0.5, and on one 600 high it gives 1.
            camera.RenderScale = Math.Min(1, (float)height / Screen.Height);
            // The draw calls and triangles are read straight after this measurement, because
            // MeasureBare renders frames of its own and would replace them.
            FrameCost full = FrameCost.Measure();
            (int calls, int triangles) = (Graphics.Statistics.DrawCalls, Graphics.Statistics.Triangles);
            rows.Add(
            [
                name, $"{1000 / full.Milliseconds:0}", $"{full.Milliseconds:0.0}", $"{full.OwnMilliseconds:0.00}",
                $"{calls}", $"{triangles}", $"{EffectDirector.ParticleCount}", $"{full.Bytes}", $"{MeasureBare().Milliseconds:0.0}",
            ]);
        }

        Table.Print(rows);
        board.Close();
    }

    /// <summary>The same frame with a shader that only places the triangles.</summary>
    private static FrameCost MeasureBare()
    {
        // This one shader is put back on all three materials below, so they must share it before
        // the swap.
        Shader lit = ModelMaterials.Solid.Shader;
        List<Material> materials = [ModelMaterials.Solid, ModelMaterials.Floor, ModelMaterials.Outline];
        materials.ForEach(material => material.Shader = Shader.Find("Hidden/ModelDepth")!);
        StageQuality.Override = StageQuality.Current with { Glows = false, Bloom = false };
        FrameCost bare = FrameCost.Measure();
        materials.ForEach(material => material.Shader = lit);
        // Null ends the override, so the next level is measured with its own glows and bloom
        // again.
        StageQuality.Override = null;
        return bare;
    }
}
