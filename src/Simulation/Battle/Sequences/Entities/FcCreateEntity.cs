namespace Vexmoor.Simulation;

public class FcCreateEntityMeta
{
    /// <summary>The slot of the owner, who also gives them their side.</summary>
    public FsParamIndex OwnerIndex;

    /// <summary>Where they appear. From a slot, each further entity reads one slot further on.</summary>
    public FsVecParam Pos = FsVecParam.PositionOf(FsParamIndex.Param0);

    /// <summary>How high above the ground they appear, in cells.</summary>
    public FsLengthParam Height = new();

    /// <summary>A factor on their size.</summary>
    public FsLengthParam Scale = new(FixedMath.One);

    /// <summary>Where they face.</summary>
    public FsDirParam Dir = new();

    /// <summary>Let them wear the costume of the sequence's starter.</summary>
    public bool UseSkin = true;

    /// <summary>Their record.</summary>
    [ResId(typeof(EntityRes))] public FsIdParam EntResId = new();

    /// <summary>How many are created.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>The first entity slot that gets them; -1 keeps none.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Invalid;

    internal void Create(FunctionClip clip, PoolObjectHandleList<Entity> created)
    {
        FsParam param = clip.Param;
        Entity owner = param.GetEntity(OwnerIndex);
        var info = new EntityCreateInfo
        {
            OwnerPlayer = owner?.OwnerPlayer,
            Owner = owner,
            ResId = EntResId.GetId(param),
            CampId = owner?.CampId ?? 0,
            SkinId = UseSkin ? clip.Sequnece.SkinId : 0,
            Angle = Dir.GetAngle(param),
            Scale = Scale.GetLength(param),
            HeightPos = Height.GetLength(param),
        };
        int count = clip.Count(Cnt);
        for (int i = 0; i < count; i++)
        {
            info.Pos = Pos.GetVec(param, i);
            Entity entity = clip.Area.EntityMgr.CreateEntity(info);
            created?.Add(entity);
            if (StoreIndex >= 0)
            {
                param.SetEntity(StoreIndex + i, entity);
            }
        }
    }
}

/// <summary>Creates entities that last as long as the clip: at its stop the living units die and the others are destroyed.</summary>
[ResMeta(typeof(FcCreateEntityMeta))]
public sealed class FcCreateEntity : FunctionClip<FcCreateEntityMeta>
{
    private readonly PoolObjectHandleList<Entity> _created = new(PoolObjectHandleList<Entity>.DefaultCapacity);

    protected override void Warmup(FcCreateEntityMeta meta, uint skinId) => Warmupper.WarmupEntity(meta.EntResId.Id, skinId);

    protected override void OnStart()
    {
        Meta.Create(this, _created);
        if (!IsRunning)
        {
            // A new entity has stopped the sequence before its handle was known.
            OnStop();
        }
    }

    protected override void OnStop()
    {
        for (int i = 0; i < _created.Count; i++)
        {
            if (_created[i]?.Unit is { IsAlive: true } unit)
            {
                unit.GoDie(DeathReason.Logic, Param.GetEntity(0));
            }
            else
            {
                _created[i]?.DestroySelf();
            }
        }

        _created.FastClear();
    }
}
