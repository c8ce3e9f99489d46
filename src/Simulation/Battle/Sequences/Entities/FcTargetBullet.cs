namespace Vexmoor.Simulation;

public sealed class FcTargetBulletMeta : BulletClipMeta
{
    /// <summary>The shooter's slot.</summary>
    public FsParamIndex Owner;

    /// <summary>The first target's slot.</summary>
    public FsParamIndex Target = FsParamIndex.Param1;

    /// <summary>The slot of an entity that they fly through; -1 is nobody.</summary>
    public FsParamIndex IgnoreEnt = FsParamIndex.Invalid;

    /// <summary>How high above the ground they start, in cells; grows with the shooter.</summary>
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
