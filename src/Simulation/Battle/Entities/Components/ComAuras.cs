namespace Vexmoor.Simulation;

/// <summary>Gives a buff to everybody within a radius, again and again. It never takes one back: they run out by themselves.</summary>
[ResMeta(typeof(ResAuras))]
public sealed class ComAuras : UpdatingCom<ResAuras>
{
    private const int NoLevel = -1;

    private int _index = NoLevel;
    private int _timeMs;
    private IAuraView _ring;

    /// <summary>The active level; an index outside the levels switches the aura off.</summary>
    public int CurAurasIndex
    {
        get => _index;
        set
        {
            if (_index == value)
            {
                return;
            }

            _index = value;
            _timeMs = 0;
            _ring?.Release();
            _ring = string.IsNullOrEmpty(Level?.AurasEffect)
                ? null
                : Entity.Performer.ShowAura(Level.AurasEffect, Entity.SkinId, Level.Radius, Entity.CampId);
            if (!Enabled)
            {
                _ring?.Hide();
            }
        }
    }

    private AurasItem Level => (uint)_index < Meta.Items.Length ? Meta.Items[_index] : null;

    public override void Warmup(object resMeta, uint skinId)
    {
        foreach (AurasItem level in (resMeta as ResAuras)?.Items ?? [])
        {
            Warmupper.WarmupBuff(level.BuffResId, skinId);
            Warmupper.WarmupArtRes(level.AurasEffect, skinId);
        }
    }

    public override void UpdateFrame()
    {
        if (Level is not { } level || (_timeMs += BattleArea.MsPerFrame) < level.RefreshTimeMs)
        {
            return;
        }

        _timeMs = 0;
        List<Entity> inside = BattleArea.CollisionMgr
            .GetObjectsIncircle<Entity>(Entity.Trans.Pos, level.Radius, Entity.CampId, level.Camp, (uint)level.Mask);
        foreach (Entity other in inside)
        {
            if (other.IsActiveEntity() && TargetFilter.Check(level.Filter, BattleArea, Entity, other))
            {
                other.Buff.AddBuff(level.BuffResId, Entity.SkinId, Entity, 1, 0);
            }
        }

        inside.Clear();
        inside.RecycleToObjectPool();
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        base.OnInitialize(resMeta, createInfo);
        CurAurasIndex = Meta.DefaultIdx;
    }

    protected override void OnUninitialize() => CurAurasIndex = NoLevel;

    protected override void OnEnable()
    {
        base.OnEnable();
        _ring?.Show(Entity.CampId);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _ring?.Hide();
    }
}

public sealed class ResAuras
{
    /// <summary>-1: none.</summary>
    public int DefaultIdx;

    public AurasItem[] Items = [];
}

public sealed class AurasItem
{
    [FixedNumber] public long Radius = 5 * FixedMath.One;
    [ResourcePath] public string AurasEffect;
    public CampCheckType Camp = CampCheckType.All;
    public PhysicsLayer Mask = PhysicsLayer.Unit;
    public TargetFilterRes[] Filter = [];
    [ResId(typeof(BuffRes))] public uint BuffResId;
    public int RefreshTimeMs = 100;
}
