/*
 * Turns the bullet to its target once at launch, then lets Home steer and move it frame by frame
 * until it arrives, hits and explodes.
 */
namespace Vexmoor.Simulation;

public class ResTraceBullet : ResMetaBullet
{
    public override BulletType BulletType => BulletType.Unit;
}

/// <summary>Homes on a unit and hits it on arrival.</summary>
[ResMeta(typeof(ResTraceBullet))]
public sealed class ComTraceBullet : ComUnitBullet
{
    public override void InitBullet(ref BulletDynamicData data)
    {
        base.InitBullet(ref data);
        // Needs the target that the base call has just stored.
        TurnToTarget();
    }

    public override void UpdateFrame()
    {
        if (Home())
        {
            HitAndExplode();
        }
    }
}
