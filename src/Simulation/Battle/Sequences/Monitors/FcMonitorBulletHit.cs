namespace Vexmoor.Simulation;

public sealed class FcMonitorBulletHitMeta
{
    /// <summary>The bullet's slot.</summary>
    public FsParamIndex Ent = FsParamIndex.Param1;

    /// <summary>The slot that gets the unit that was hit.</summary>
    public FsParamIndex TgtStoreIdx = FsParamIndex.Invalid;

    /// <summary>What is done at each hit.</summary>
    public FsAction Act = new();
}

/// <summary>Runs an action whenever a bullet hits a unit.</summary>
[ResMeta(typeof(FcMonitorBulletHitMeta))]
public sealed class FcMonitorBulletHit : EntityClip<FcMonitorBulletHitMeta>
{
    private readonly Action<Entity> _onHit;

    public FcMonitorBulletHit() => _onHit = OnHit;

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Warmup(FcMonitorBulletHitMeta meta, uint skinId) => meta.Act.Warmup(skinId);

    protected override void Attach(Entity entity)
    {
        if (entity.Bullet is { } bullet)
        {
            bullet.HitUnitCallback += _onHit;
        }
    }

    protected override void Detach(Entity entity)
    {
        if (entity.Bullet is { } bullet)
        {
            bullet.HitUnitCallback -= _onHit;
        }
    }

    private void OnHit(Entity target)
    {
        if (IsRunning)
        {
            Param.SetEntity(Meta.TgtStoreIdx, target);
            Meta.Act.DoAction(this);
        }
    }
}
