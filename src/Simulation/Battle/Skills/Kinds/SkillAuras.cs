namespace Vexmoor.Simulation;

public sealed class SkillAurasMeta
{
    /// <summary>How far it reaches, in cells. 0 covers the whole board.</summary>
    [FixedNumber] public long Radius;

    /// <summary>Who gets the buff, seen from the owner.</summary>
    public CampType Camp = CampType.AllCamp;

    /// <summary>What a unit must pass, seen from the owner.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>The buff, given at level 1.</summary>
    [ResId(typeof(BuffRes))] public uint BuffResId;

    /// <summary>The key of the ring that shows it; not for one that covers the board.</summary>
    [ResourcePath] public string AurasEffect;

    /// <summary>The time from one giving to the next; not for one that covers the board.</summary>
    public int RefreshTimeMs = 100;
}

/// <summary>While its owner lives, gives a buff again and again to the units near it, or once to every unit of the board.</summary>
[ResMeta(typeof(SkillAurasMeta))]
public sealed class SkillAuras : PassiveSkill
{
    private readonly PoolObjectHandleList<Entity> _receivers = new();
    private readonly Action<ComUnit> _onAddUnit;
    private SkillAurasMeta _meta;
    private IAuraView _ring;
    private int _timeMs;

    public SkillAuras()
    {
        _onAddUnit = OnAddUnit;
    }

    private bool CoversBoard => _meta.Radius <= 0;

    public override void WarmupSkillRes(SkillRes res, uint skinId)
    {
        var meta = (SkillAurasMeta)res.Meta;
        Warmupper.WarmupBuff(meta.BuffResId, skinId);
        Warmupper.WarmupArtRes(meta.AurasEffect, skinId, 1);
    }

    protected override void OnInitialize() => _meta = (SkillAurasMeta)Res.Meta;

    protected override void UpdateReady()
    {
        if (ReadyForUse)
        {
            base.UpdateReady();
        }
    }

    protected override void EnterUsing()
    {
        _timeMs = 0;
        if (!CoversBoard)
        {
            _ring = Entity.Performer.ShowAura(_meta.AurasEffect, SkinId, _meta.Radius, Entity.CampId);
            return;
        }

        BattleArea.UnitAddCallback += _onAddUnit;
        for (int i = 0, count = BattleArea.UnitList.Count; i < count; i++)
        {
            OnAddUnit(BattleArea.UnitList[i]);
        }
    }

    protected override void UpdateUsing()
    {
        if (!ReadyForUse)
        {
            BeginCoolDown();
        }
        else if (!CoversBoard && (_timeMs += BattleArea.MsPerFrame) >= _meta.RefreshTimeMs)
        {
            Pulse();
        }
    }

    protected override void ExitUsing()
    {
        _ring?.Release();
        _ring = null;
        BattleArea.UnitAddCallback -= _onAddUnit;
        for (int i = 0; i < _receivers.Count; i++)
        {
            _receivers[i]?.Buff.RemoveBuff(_meta.BuffResId, Entity);
        }

        _receivers.Clear();
    }

    private void Pulse()
    {
        _timeMs = 0;
        List<Entity> near = BattleArea.CollisionMgr.GetObjectsIncircle<Entity>(
            Entity.Trans.Pos, _meta.Radius, Entity.CampId, (CampCheckType)_meta.Camp, (uint)PhysicsLayer.Unit, null);
        foreach (Entity entity in near)
        {
            if (entity.IsActiveEntity())
            {
                TryGive(entity);
            }
        }
        near.RecycleToObjectPool();
    }

    private void OnAddUnit(ComUnit unit)
    {
        if (BattleCommon.Check(_meta.Camp, unit.Entity, Entity) && TryGive(unit.Entity))
        {
            _receivers.Add(unit.Entity);
        }
    }

    private bool TryGive(Entity entity)
    {
        if (!TargetFilter.Check(_meta.Filter, BattleArea, Entity, entity))
        {
            return false;
        }

        entity.Buff.AddBuff(_meta.BuffResId, SkinId, Entity, 1, 0);
        return true;
    }
}
