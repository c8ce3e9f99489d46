/*
 * Carries its object round a circle at 45 degrees a second, one lap in 8 seconds. OnCreate
 * registers Sparkle with the scheduler and OnDestroy takes it off again; in between, SetSound
 * starts or stops the loop that follows the transform.
 */
namespace Vexmoor.Workbench;

/// <summary>Runs round the board with a sound that follows it, and leaves pooled effects that are loaded in the background.</summary>
internal sealed class Walker : Component, IUpdate
{
    private const string Effect = "Effect/star-2";
    private const float Radius = 2.4f, Size = 1.3f, DegreesPerSecond = 45f, EffectSeconds = 1.6f;

    private float _degrees = 160f;
    private uint _sound;

    public void SetSound(bool isOn)
    {
        // Stopping the held sound first keeps a repeated call from losing the id of a loop that
        // still runs; 0 stands for no sound.
        AudioManager.Instance.StopSound(_sound);
        _sound = isOn ? AudioManager.Instance.PlayLoopSound("Sound/Battle:burn", Transform) : 0;
    }

    public void Update()
    {
        _degrees += DegreesPerSecond * Time.Delta;
        var position = Vector3.Transform(new Vector3(0, 0, Radius), Quaternion.Euler(0, _degrees, 0));
        Transform.Place(null, position, new Vector3(Size), Quaternion.Euler(0, _degrees - 90f, 0));
    }

    protected override void OnCreate()
    {
        SceneObject.AddComponent<BoxCollider>().Center = new Vector3(0, 0.5f, 0);
        GetComponent<Animator>()!.SetBool("run", true);
        GameObjectPoolMgr.PreAlloc(Effect, 1);
        // The interval equals the lifetime of an effect, so one ends about when the next begins.
        Scheduler.Instance.AddLoopTask(Sparkle, interval: EffectSeconds);
    }

    protected override void OnDestroy() => Scheduler.Instance.RemoveTask(Sparkle);

    private static void Sparkle() =>
        AutoDestroyManager.Instance.AddAsync(Effect, null, Vector3.Zero, Vector3.One, Quaternion.Identity, EffectSeconds);
}
