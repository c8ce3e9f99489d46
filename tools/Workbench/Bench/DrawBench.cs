/*
 * Builds one crowded offscreen scene, warms it up and measures its frames, then measures a bare
 * drawing with the same number of triangles. The ratio of the two shows what the engine adds to
 * the plain drawing. The triangle count must be read between the two measurements, because the
 * second is prepared from it.
 */
namespace Vexmoor.Workbench;

/// <summary>A heavy scene of UI, models and effects, beside the same number of textured triangles drawn straight through OpenGL.</summary>
public sealed class DrawBench : IBench
{
    private const int Models = 150, Kinds = 20, Particles = 500, PerRow = 15;

    private static readonly string[] Clips = ["idle", "run", "attack01", "skill01"];

    public string Name => "draw";

    public string Summary => "a heavy scene of UI, models and effects";

    public void Run()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        StageProps.SetGrade(3);
        BuildScene();
        // Also gives the effects time to build up, since EffectLoad starts at most two players in
        // an update.
        FrameCost.WarmUp(TimeSpan.FromSeconds(6));
        var cost = FrameCost.Measure();
        (int calls, int triangles) = (Graphics.Statistics.DrawCalls, Graphics.Statistics.Triangles);
        var bare = FrameCost.Measure(BareTriangles.Prepare(triangles));

        Console.WriteLine($"{Graphics.DeviceName}, {Screen.Width} x {Screen.Height}");
        Console.WriteLine($"3,000 UI quads with text, {Models} animated models of {Kinds} kinds, effects");
        // A median frame of 12.5 ms gives 1000 / 12.5 = 80.0 frames a second; beside 5 ms for the
        // bare triangles the ratio is 2.5.
        Table.Print(
            ["frames a second", $"{1000 / cost.Milliseconds:0.0}"],
            ["own work a frame", $"{cost.OwnMilliseconds:0.00} ms"],
            ["draw calls", $"{calls}"],
            ["bytes allocated a frame", $"{cost.Bytes}"],
            ["triangles", $"{triangles}"],
            ["particles", $"{EffectDirector.ParticleCount}"],
            ["whole frame", $"{cost.Milliseconds:0.0} ms"],
            ["as many triangles straight through OpenGL", $"{bare.Milliseconds:0.0} ms"],
            ["ratio", $"{cost.Milliseconds / bare.Milliseconds:0.0}"]);
    }

    private static void BuildScene()
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.IsMain = true;
        camera.FieldOfView = 30;
        camera.CullingMask = 1 << Layers.Default;
        camera.Transform.Position = new Vector3(0, 15, -14);
        camera.Transform.LookAt(Vector3.Zero);

        (string Id, string Name)[] kinds = FigureList.Read("pieces");
        for (int i = 0; i < Models; i++)
        {
            (int row, int column) = Math.DivRem(i, PerRow);
            // The figure list must have at least 20 entries. Model 37 has row 2 and column 7, so
            // it stands at x = 0, z = -2.5 and uses kind 17. The ten rows of fifteen are centred
            // on the point the camera looks at.
            ModelRenderer model = StageProps.ShowModel($"figure/{kinds[i % Kinds].Id}-1", new Vector3(column - 7, 0, row - 4.5f));
            // Spreads the starts so that models with the same clip are not in step: model 3 starts
            // at 1.11 % 1, about 0.11.
            ClipRepeater.Play(model, Clips[i % Clips.Length], start: i * 0.37f % 1);
        }

        EffectLoad.Build(Particles);
        UILoad.Build();
    }
}
