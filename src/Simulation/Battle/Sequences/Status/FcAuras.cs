namespace Vexmoor.Simulation;

public sealed class FcAurasMeta
{
    /// <summary>The slot of the entity round which it is.</summary>
    public FsParamIndex Target;

    /// <summary>The aura pauses while its source is dead.</summary>
    public bool CheckAlive = true;

    /// <summary>The circle's radius, in cells.</summary>
    public FsLengthParam Radius = new(5 * FixedMath.One);

    /// <summary>The key of the ring that shows it; empty shows none.</summary>
    [ResourcePath] public string AurasEffect = "";

    /// <summary>Follow the source; otherwise stay where it stood at the start.</summary>
    public bool Attach = true;

    /// <summary>Who gets the buff, seen from the source.</summary>
    public CampCheckType Camp = CampCheckType.All;

    /// <summary>The layers on which receivers are.</summary>
    public PhysicsLayer Mask = PhysicsLayer.Unit;

    /// <summary>What a receiver must pass, seen from the source.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>The buff, given at level 1.</summary>
    [ResId(typeof(BuffRes))] public uint BuffResId;

    /// <summary>The time from one giving to the next.</summary>
    public int RefreshTimeMs = 100;
}

/// <summary>Keeps giving a buff to everything in a circle. The buffs run out by themselves.</summary>
[ResMeta(typeof(FcAurasMeta))]
public sealed class FcAuras : EntityClip<FcAurasMeta>
{
    private IAuraView _ring;
    private Vector2d _startPos;
    private int _waitedMs;

    protected override FsParamIndex Slot => Meta.Target;

    protected override void Warmup(FcAurasMeta meta, uint skinId)
    {
        Warmupper.WarmupBuff(meta.BuffResId, skinId);
        Warmupper.WarmupArtRes(meta.AurasEffect, skinId);
    }

    protected override void Attach(Entity entity)
    {
        _waitedMs = 0;
        _startPos = entity.Trans.Pos;
        long radius = Meta.Radius.GetLength(Param);
        _ring = Meta.Attach
            ? entity.Performer.ShowAura(Meta.AurasEffect, entity.SkinId, radius, entity.CampId)
            : Area.ArtBase.ShowAura(Meta.AurasEffect, entity.SkinId, _startPos, radius, entity.CampId);
        _ring?.Hide();
    }

    protected override void OnStop()
    {
        base.OnStop();
        _ring?.Release();
        _ring = null;
    }

    protected override void OnUpdate(int timeMs)
    {
        if (Subject is not { } source || (Meta.CheckAlive && source.Unit is { IsAlive: false }))
        {
            _waitedMs = 0;
            _ring?.Hide();
            return;
        }

        _ring?.Show(source.CampId);
        _waitedMs += Area.MsPerFrame;
        if (_waitedMs >= Meta.RefreshTimeMs)
        {
            _waitedMs = 0;
            GiveBuffs(source);
        }
    }

    private void GiveBuffs(Entity source)
    {
        Vector2d centre = Meta.Attach ? source.Trans.Pos : _startPos;
        List<Entity> inside = Area.CollisionMgr.GetObjectsIncircle<Entity>(
            centre, Meta.Radius.GetLength(Param), source.CampId, Meta.Camp, (uint)Meta.Mask, null);
        foreach (Entity entity in inside)
        {
            if (entity.Enabled && TargetFilter.Check(Meta.Filter, Area, source, entity))
            {
                entity.Buff.AddBuff(Meta.BuffResId, source.SkinId, source, 1, 0);
            }
        }

        inside.RecycleToObjectPool();
    }
}
