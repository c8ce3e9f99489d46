/*
 * Keeps the targets reported by the damage callback of the nearest unit up the owner chain, oldest
 * first, each with its frame. OnDamage filters and bounds the list, and GetLastAttacker reads it
 * from the end. The subscription lasts from OnInitialize to OnUninitialize, through a handle
 * because the unit may be reclaimed first.
 */
namespace Vexmoor.Simulation;

/// <summary>Remembers whom the owning unit hit lately. List it after the unit.</summary>
[ResMeta(typeof(ResAttackRecorder))]
public sealed class ComAttackRecorder : ComBase
{
    private readonly List<(PoolObjectHandle<ComUnit> Unit, int Frame)> _hits = [];
    private readonly DamageCallbackFunction _onDamage;
    private PoolObjectHandle<ComUnit> _watched;
    private ResAttackRecorder _meta;

    public ComAttackRecorder() => _onDamage = OnDamage;

    /// <summary>The most recently hit unit that still lives.</summary>
    public ComUnit? GetLastAttacker()
    {
        // With 3000 ms and frames of 50 ms, entries up to 60 frames old count. Frames ascend
        // through the list, so the first one that is too old ends the search.
        int oldestFrame = BattleArea.CurrentFrame - _meta.MaxRecordTimeMs / BattleArea.MsPerFrame;
        for (int i = _hits.Count - 1; i >= 0 && _hits[i].Frame >= oldestFrame; i--)
        {
            if (_hits[i].Unit.Value is { IsAlive: true } unit)
            {
                return unit;
            }
        }

        return null;
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        _meta = (ResAttackRecorder)resMeta;
        _hits.Clear();
        _watched = Entity.GetOwnerUnit();
        if (_watched.Value is { } unit)
        {
            unit.DamageCallback += _onDamage;
        }
    }

    protected override void OnUninitialize()
    {
        if (_watched.Value is { } unit)
        {
            unit.DamageCallback -= _onDamage;
        }
    }

    private void OnDamage(Entity source, ComUnit target, ref AttackInfo info)
    {
        if (!BattleCommon.Check(_meta.TgtType, target.UnitFlag))
        {
            return;
        }

        // Repeated hits on one target only renew the last entry, while hits on A, B, A leave
        // three.
        if (_hits.Count > 0 && _hits[^1].Unit.Value == target)
        {
            _hits.RemoveAt(_hits.Count - 1);
        }

        _hits.Add((target, BattleArea.CurrentFrame));
        // Each call adds at most one entry, so dropping the oldest one restores the limit.
        if (_hits.Count > _meta.MaxRecordCnt)
        {
            _hits.RemoveAt(0);
        }
    }
}

public sealed class ResAttackRecorder
{
    /// <summary>Which kinds of units are remembered.</summary>
    public UnitTypeFlag TgtType = UnitTypeFlag.Chessman;

    /// <summary>How many are remembered.</summary>
    public int MaxRecordCnt = 20;

    /// <summary>How long each is remembered.</summary>
    public int MaxRecordTimeMs = 3000;
}
