/*
 * Launches EmitNum clones of the bullet at every interval, each in a random direction within the
 * sector and at a random target. TestBullet then steers them. Without targets a volley is empty.
 */
namespace Vexmoor.Client;

/// <summary>Fires volleys of homing bullets into a sector, for ever.</summary>
public sealed class TestEmit : Component
{
    public TestBullet Bullet = null!;
    public List<SceneObject> Targets = [];

    /// <summary>The middle of the sector, in degrees from the emitter's facing.</summary>
    public float LaunchingAngleDir;

    public float LaunchingAngleRange;
    public float Interval = 1;
    public int EmitNum = 1;

    protected override void OnStart() => InvokeRepeating(Emit, 0, Interval);

    private void Emit()
    {
        for (int i = 0; i < EmitNum && Targets.Count > 0; i++)
        {
            // A range of 90 spreads the shots from -45 to 45 degrees around the middle.
            float spread = EngineRandom.Range(-0.5f, 0.5f) * LaunchingAngleRange;
            float degrees = Mathf.Repeat(LaunchingAngleDir + spread + Transform.EulerAngles.Y, 360);
            SceneObject bullet = Bullet.SceneObject.Clone(Transform.Position, Quaternion.Euler(0, degrees, 0), Transform);
            // Set before the bullet is activated, since TestBullet destroys itself when it updates
            // without a target.
            bullet.GetComponent<TestBullet>()!.Target = Targets[EngineRandom.Range(0, Targets.Count)];
            bullet.SetActive(true);
            Log.Info($"{degrees},象限{(int)(degrees / 90) + 1},{bullet.Transform.Forward}");
        }
    }
}
