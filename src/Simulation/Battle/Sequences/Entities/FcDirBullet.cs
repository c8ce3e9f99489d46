namespace Vexmoor.Simulation;

public sealed class FcDirBulletMeta : BulletClipMeta
{
    /// <summary>The shooter's slot.</summary>
    public FsParamIndex OwnerIdx;

    /// <summary>Where a volley is aimed. From a slot, each further volley reads one slot further on.</summary>
    public FsDirParam TargetDir = new();

    /// <summary>The slot of an entity that they fly through; -1 is nobody.</summary>
    public FsParamIndex IgnoreIdx = FsParamIndex.Invalid;

    /// <summary>How many bullets a volley has.</summary>
    public FsIntParam BulletCnt = new(1);

    /// <summary>The bullets of a volley share their hits, so that no unit is hit by two.</summary>
    public bool Group;

    /// <summary>How far they fly, in cells.</summary>
    public FsLengthParam Dist = FsLengthParam.FromSlot(FsParamIndex.Param0);

    /// <summary>How far ahead of the position a volley starts, in cells.</summary>
    public FsLengthParam Offset = new();

    /// <summary>The angle over which a volley is spread.</summary>
    public FsRadParam Angle = new();

    /// <summary>How far apart the outermost bullets of a volley start, in cells.</summary>
    public FsLengthParam Width = new();

    /// <summary>How high above the ground they fly, in cells; grows with the shooter.</summary>
    public FsLengthParam Height = new();
}

/// <summary>Fires volleys along directions, each as a fan, side by side or all round.</summary>
[ResMeta(typeof(FcDirBulletMeta))]
public sealed class FcDirBullet : BulletClip<FcDirBulletMeta>
{
    public override void OnTick()
    {
        if (Param.GetEntity(Meta.OwnerIdx) is not { } owner || Count(Meta.BulletCnt) is not (> 0 and var size))
        {
            return;
        }

        EntityCreateInfo info = Describe(owner, FixedMath.FixMul(Meta.Height.GetLength(Param), owner.Trans.Scale));
        var fan = new BulletFan(Meta.Angle.GetRad(Param), size);
        long offset = Meta.Offset.GetLength(Param);
        long reach = Meta.Dist.GetLength(Param);
        int volleys = LimitCount(Math.Max(Count(Meta.Cnt), 0) * size) / size;
        Vector2d origin = info.Pos;
        for (int i = 0; i < volleys; i++)
        {
            info.Angle = Meta.TargetDir.GetAngle(Param, i);
            info.Pos = origin + Vector2d.CreateRotation(info.Angle).FixMul(offset);
            FireVolley(info, fan, size, reach, i * size);
        }
    }

    private void FireVolley(EntityCreateInfo info, in BulletFan fan, int size, long reach, int firstSlot)
    {
        Vector2d centre = info.Pos;
        long gap = FixedMath.Div(Meta.Width.GetLength(Param), size - 1);
        Vector2d halfGap = Vector2d.CreateRotation(info.Angle + FixedMath.PiOver2).FixMul(gap / 2);
        info.Angle += fan.First;
        var data = new BulletDynamicData
        {
            Group = Meta.Group && size > 1 ? BulletGroup.Alloc() : null,
            TargetDirAxis = Vector2d.CreateRotation(info.Angle),
            IgnoreTarget = Param.GetEntity(Meta.IgnoreIdx)?.Unit,
        };
        for (int i = 0; i < size; i++)
        {
            info.Pos = centre + (halfGap * ((2 * i) + 1 - size));
            Fire(info, data, firstSlot + i, reach);
            data.TargetDirAxis = fan.Next(data.TargetDirAxis);
            info.Angle += fan.Step;
        }
    }
}
