namespace Vexmoor.Simulation;

public sealed class BaEquipDropMeta
{
    /// <summary>Entry n is for an owner that carries n pieces of equipment; the last one is also for more.</summary>
    public EquipCntDrop[] EquipCntToFns = new EquipCntDrop[7];
}

/// <summary>What a death brings, by chance.</summary>
public sealed class EquipCntDrop
{
    /// <summary>The chance.</summary>
    [FixedNumber] public long Prob = FixedMath.One / 5;

    /// <summary>Run on the owner, from the buff's main source.</summary>
    public FunctionRes[] Fn = [];
}

/// <summary>When the owner dies, runs functions by a chance that depends on how much equipment it carries.</summary>
[ResMeta(typeof(BaEquipDropMeta))]
public sealed class BaEquipDrop : DeathAction<BaEquipDropMeta>
{
    protected override void OnDeath(ComUnit unit)
    {
        EquipCntDrop[] drops = Meta.EquipCntToFns;
        if (drops is { Length: > 0 } && drops[Math.Min(drops.Length - 1, unit.EquipList.Count)] is { } drop && Area.Random.Roll(drop.Prob))
        {
            RunOnOwner(drop.Fn);
        }
    }
}
