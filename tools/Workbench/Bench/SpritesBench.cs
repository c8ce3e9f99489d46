/*
 * Measures what a frame costs with 200 copies of one template on screen, for four templates in
 * turn. Run starts the services, and each call of Measure builds a camera and a crowd, warms up,
 * measures and empties the scene for the next. Rings and ranges get a new value in every frame
 * through a callback; the skeletons are only cloned and left to themselves.
 */
namespace Vexmoor.Workbench;

/// <summary>Crowds of the things that build their own meshes, all changing in every frame.</summary>
public sealed class SpritesBench : IBench
{
    private const int Count = 200;

    public string Name => "sprites";

    public string Summary => "crowds of things that rebuild their meshes in every frame";

    public void Run()
    {
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.Offscreen));
        GameServices.Start();
        // The arguments are evaluated in order, so each crowd is gone before the next is built,
        // and the table appears only after the last.
        Table.Print(
            [$"{Count} of", "own work a frame", "draw calls", "bytes a frame"],
            Measure("cooldown rings", "Scene/CooldownRing",
                static (ring, share) => ring.GetComponentInChildren<FilledQuad>()!.FillAmount = share),
            Measure("skill ranges", "Scene/SkillRange",
                static (range, share) => range.GetComponentInChildren<SectorMesh>()!.Angle = 90 * share),
            Measure("rigid skeletons", "Scene/Wanderer"),
            Measure("skinned skeletons", "Scene/Wisp"));
        GameServices.Stop();
    }

    private static string[] Measure(string name, string template, Action<SceneObject, float>? change = null)
    {
        Camera camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Orthographic = true;
        camera.OrthographicSize = 12;
        // The middle of the crowd: 20 columns two apart reach from x = 0 to 38, ten rows from y =
        // 0 to 18.
        camera.Transform.Position = new Vector3(19, 9, -10);
        var crowd = new SceneObject[Count];
        for (int i = 0; i < Count; i++)
        {
            crowd[i] = Assets.Load<Template>(template)!.Prototype.Clone(new Vector3(i % 20 * 2, i / 20 * 2, 0), Quaternion.Identity);
        }

        camera.InvokeRepeating(() =>
        {
            foreach (SceneObject one in crowd)
            {
                // The share climbs from 0 to just under 1 in each second and starts again. At 0.25
                // a ring is a quarter full and a range has an angle of 22.5.
                change?.Invoke(one, (float)Time.Now % 1);
            }
        }, delay: 0, interval: 0);
        FrameCost.WarmUp(TimeSpan.FromSeconds(2));
        var cost = FrameCost.Measure();
        Scene.UnloadAllButPersistent();
        return [name, $"{cost.OwnMilliseconds:0.00} ms", $"{Graphics.Statistics.DrawCalls}", $"{cost.Bytes}"];
    }
}
