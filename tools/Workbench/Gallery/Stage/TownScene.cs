/*
 * Builds the town once with three figures and a lantern, then serves each state by moving the same
 * camera. The states are the place's own viewpoints plus "low", which lowers the grade as well.
 * Since the grade belongs to the whole engine and not to the scene, Close sets it back.
 */
namespace Vexmoor.Workbench;

/// <summary>The town of the lobby from each of its viewpoints, and as weak machines draw it.</summary>
public sealed class TownScene : GalleryScene
{
    private const string Low = "low";

    private Scenery _scenery = null!;
    private Camera _camera = null!;

    /// <summary>
    /// A town that fails to load as a Place gives no states at all, not even "low".
    /// </summary>
    protected internal override IEnumerable<string> MoreStates => Assets.Load<Place>("place/town")?.Viewpoints.Keys.Append(Low) ?? [];

    protected internal override void Open()
    {
        (_scenery, _camera) = StageProps.ShowPlace("town");
        ModelRenderer player = StageProps.ShowModel("figure/hare-close", new Vector3(0, 0.28f, -7.6f), 14);
        ClipRepeater.Play(StageProps.ShowModel("figure/fox", new Vector3(-5.2f, 0, -1.6f), 130), "walk", start: 0.3f);
        ClipRepeater.Play(StageProps.ShowModel("figure/owl", new Vector3(5.6f, 0, 1.4f), -120), "walk", start: 0.6f);

        // The lantern hangs on a node of the player's figure and so moves with it.
        Light lantern = new SceneObject("Lantern", player.Transform.Find("e_w_01")).AddComponent<Light>();
        lantern.Color = Color.Parse("#ffb060");
        lantern.Intensity = 1.6f;
        lantern.Range = 3;
        // A single glowing particle without speed stands in one spot around the light as its halo.
        ParticleEmitter halo = lantern.SceneObject.AddComponent<ParticleEmitter>();
        halo.Count = 1;
        halo.StartSpeed = 0;
        halo.StartSize = 1.3f;
        halo.Glow = 1;
        halo.FollowsObject = true;
        halo.StartColor = lantern.Color;
    }

    protected internal override void ShowState(string state)
    {
        // The grade is set for every state, so going from "low" to a viewpoint restores the usual
        // one.
        StageProps.SetGrade(state == Low ? 1 : StageProps.UsualGrade);
        _scenery.Viewpoint = state;
        _scenery.Aim(_camera);
    }

    protected internal override void Close() => StageProps.SetGrade(StageProps.UsualGrade);
}
