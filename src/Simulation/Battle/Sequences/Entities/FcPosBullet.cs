namespace Vexmoor.Simulation;

public sealed class FcPosBulletMeta : BulletClipMeta
{
    /// <summary>The shooter's slot.</summary>
    public FsParamIndex Owner;

    /// <summary>The point at which a bullet is aimed. From a slot, each further bullet reads one slot further on.</summary>
    public FsVecParam Target = new();

    /// <summary>The slot of an entity that they fly through; -1 is nobody.</summary>
    public FsParamIndex IgnoreEnt = FsParamIndex.Invalid;

    /// <summary>How high above the ground they start, in cells, however large the shooter is.</summary>
    [FixedNumber] public long Height;

    public FcPosBulletMeta() => Pos = new FsVecParam();
}

/// <summary>Fires bullets at points. Once it has fired, by a trigger too, its own time no longer fires it.</summary>
[ResMeta(typeof(FcPosBulletMeta))]
public sealed class FcPosBullet : BulletClip<FcPosBulletMeta>
{
    public override void OnTick()
    {
        if (Param.GetEntity(Meta.Owner) is not { } owner)
        {
            return;
        }

        EntityCreateInfo info = Describe(owner, Meta.Height);
        var data = new BulletDynamicData { IgnoreTarget = Param.GetEntity(Meta.IgnoreEnt)?.Unit };
        int count = Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            data.TargetDirAxis = Meta.Target.GetVec(Param, i) - info.Pos;
            info.Angle = data.TargetDirAxis.ToAngle();
            Fire(info, data, i);
        }

        FinishWithoutTick();
    }
}
