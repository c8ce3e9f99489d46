namespace Vexmoor.Simulation;

public sealed class FcTargetBulletMeta : BulletClipMeta
{
    public FsParamIndex Owner;
    public FsParamIndex Target = FsParamIndex.Param1;
    public FsParamIndex IgnoreEnt = FsParamIndex.Invalid;
    public FsLengthParam Height = new();
}

/// <summary>Fires a bullet at each unit of a run. The store slot ends up with the last of them.</summary>
[ResMeta(typeof(FcTargetBulletMeta))]
public sealed class FcTargetBullet : BulletClip<FcTargetBulletMeta>
{
    public override void OnTick()
    {
        if (Param.GetEntity(Meta.Owner) is not { } owner)
        {
            return;
        }

        EntityCreateInfo info = Describe(owner, FixedMath.FixMul(Meta.Height.GetLength(Param), owner.Trans.Scale));
        var data = new BulletDynamicData { IgnoreTarget = Param.GetEntity(Meta.IgnoreEnt)?.Unit };
        int count = Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            if (Param.GetEntity(Meta.Target + i) is { Unit: not null } target)
            {
                data.Target = target.Unit;
                data.TargetDirAxis = target.Trans.Pos - owner.Trans.Pos;
                info.Angle = (target.Trans.Pos - info.Pos).ToAngle();
                Fire(info, data, 0);
            }
        }
    }
}
