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

    private AurasItem? Level => (uint)_index < Meta.Items.Length ? Meta.Items[_index] : null;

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
    /// <summary>The level that is on at first, counted from 0. -1: none.</summary>
    public int DefaultIdx;

    /// <summary>The levels of the aura; one at a time is on.</summary>
    public AurasItem[] Items = [];
}

/// <summary>One level of an aura.</summary>
public sealed class AurasItem
{
    /// <summary>How far it reaches, in cells.</summary>
    [FixedNumber] public long Radius = 5 * FixedMath.One;

    /// <summary>The ring that shows it. May be left out.</summary>
    [ResourcePath] public string AurasEffect;

    /// <summary>On whose side those must be who get the buff.</summary>
    public CampCheckType Camp = CampCheckType.All;

    /// <summary>On which layer their body must be.</summary>
    public PhysicsLayer Mask = PhysicsLayer.Unit;

    /// <summary>Further filters; they must pass all of them.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>What they get.</summary>
    [ResId(typeof(BuffRes))] public uint BuffResId;

    /// <summary>How often it is given. Let the buff last longer than that.</summary>
    public int RefreshTimeMs = 100;
}
