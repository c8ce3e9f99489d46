/*
 * Adds the listed buffs each time the component becomes enabled and removes them when it becomes
 * disabled, driven by the state changes that ComBase detects in RefreshState.
 */
namespace Vexmoor.Simulation;

/// <summary>Holds buffs on the own entity while it is enabled.</summary>
[ResMeta(typeof(ResComBuff))]
public sealed class ComBuff : ComBase
{
    private uint[] _buffIds;

    public override void Warmup(object resMeta, uint skinId)
    {
        foreach (uint id in (resMeta as ResComBuff)?.BuffIds ?? [])
        {
            Warmupper.WarmupBuff(id, skinId);
        }
    }

    /// <summary>
    /// A missing record or list becomes an empty array, so the loops in OnEnable and OnDisable need
    /// no null check.
    /// </summary>
    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo) => _buffIds = (resMeta as ResComBuff)?.BuffIds ?? [];

    protected override void OnEnable()
    {
        foreach (uint id in _buffIds)
        {
            Entity.Buff.AddBuff(id, Entity.SkinId, Entity, 1, 0);
        }
    }

    protected override void OnDisable()
    {
        foreach (uint id in _buffIds)
        {
            // Names the same id and entity that OnEnable passed to AddBuff.
            Entity.Buff.RemoveBuff(id, Entity);
        }
    }
}

public sealed class ResComBuff
{
    /// <summary>The buffs that it has from the start.</summary>
    [ResId(typeof(BuffRes))] public uint[] BuffIds;
}
