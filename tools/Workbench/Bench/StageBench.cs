/*
 * Measures one fight on the board at each quality level and prints a row for each. Run opens the
 * board, starts the fight, adds the effects and warms up once; all rows then share that same
 * running scene. Measure switches the level, times whole frames through its local Step, and lets
 * MeasureBare time the same Step again with plain shaders. The board closes after the last row.
 */
namespace Vexmoor.Workbench;

/// <summary>A full board in a fight at every quality level, beside what the device needs for the same triangles unlit.</summary>
public sealed class StageBench : IBench
{
    private const int Particles = 500;

    public string Name => "stage";

    public string Summary => "a full board in a fight, at every quality level";

    public void Run()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        var board = new BoardMoor();
        board.Open();
        board.Fight();
        EffectLoad.Build(Particles);
        Console.WriteLine(
            $"{Graphics.DeviceName}, {Screen.Width} x {Screen.Height}: the moor, 20 different pieces fighting, 2 avatars, effects");

        // Kept for the row with the moving camera, which shifts it by 0.0001 before each frame and
        // doesn't put it back. Even 1,000 frames move it by only a tenth of a unit, so the view
        // stays practically the same.
        Transform camera = Camera.Main!.Transform;
        SetLevel(RenderLevel.Low);
        FrameCost.WarmUp(TimeSpan.FromSeconds(6));
        Table.Print(
        [
            ["level", "frames/s", "ms", "own ms", "ms of all cores", "most draw calls", "triangles", "particles", "bytes", "bare ms"],
            Measure("low", RenderLevel.Low),
            Measure("low, camera moving", RenderLevel.Low, () => camera.Position += Vector3.UnitX * 1e-4f),
            Measure("middle", RenderLevel.Middle),
            Measure("high", RenderLevel.High),
            Measure("very high", RenderLevel.VeryHigh),
        ]);
        board.Close();
    }

    private static void SetLevel(RenderLevel level)
    {
        // Grades are counted one higher than the numbers of the levels.
        StageProps.SetGrade((int)level + 1);
        Camera.Main!.RenderScale = RenderLevelObject_Resolution.RenderScaleOf(level);
    }

    private static string[] Measure(string name, RenderLevel level, Action? move = null)
    {
        SetLevel(level);
        int frames = 0;
        int calls = 0;
        int particles = 0;
        // FrameCost.Measure decides how often this runs, so it counts its own frames for the
        // averages below.
        void Step()
        {
            move?.Invoke();
            FrameLoop.Step(1.0 / 60);
            particles += EffectDirector.ParticleCount;
            // The first two frames put the maximum back to 0, and only from the third on does it
            // grow.
            calls = ++frames > 2 ? Math.Max(calls, Graphics.Statistics.DrawCalls) : 0;
        }

        // Compiles the level's shaders.
        FrameCost.OfOne();
        TimeSpan before = Environment.CpuUsage.TotalTime;
        var full = FrameCost.Measure(Step);
        // Processor time of all threads of the process, so it can exceed the time that a frame
        // takes on the clock.
        double processorMs = (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / frames;
        // The cells are evaluated from left to right. MeasureBare has to stay last, as it runs
        // Step again and so changes the frame and particle counts and the statistics that the
        // cells before it read.
        return
        [
            name, $"{1000 / full.Milliseconds:0}", $"{full.Milliseconds:0.0}", $"{full.OwnMilliseconds:0.00}",
            $"{processorMs:0}", $"{calls}",
            $"{Graphics.Statistics.Triangles}", $"{particles / frames}", $"{full.Bytes}", $"{MeasureBare(Step).Milliseconds:0.0}",
        ];
    }

    /// <summary>The same frame with a shader that only places the triangles of the models.</summary>
    private static FrameCost MeasureBare(Action step)
    {
        // Remembered before the materials are changed, and given back after the measurement so
        // that the next level is drawn lit again.
        Shader lit = ModelMaterials.Solid.Shader;
        List<Material> materials = [ModelMaterials.Solid, ModelMaterials.Floor, ModelMaterials.Outline];
        materials.ForEach(material => material.Shader = Shader.Find("Hidden/ModelDepth")!);
        // Glows and bloom are switched off too, so their cost is part of the gap between the full
        // and the bare time. Null at the end lifts the override.
        StageQuality.Override = StageQuality.Current with { Glows = false, Bloom = false };
        var bare = FrameCost.Measure(step);
        materials.ForEach(material => material.Shader = lit);
        StageQuality.Override = null;
        return bare;
    }
}
