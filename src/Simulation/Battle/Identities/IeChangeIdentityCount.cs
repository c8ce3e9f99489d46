namespace Vexmoor.Simulation;

/// <summary>Whether a number is replaced or changed.</summary>
public enum IdentityCountChangeType
{
    /// <summary><see cref="IeChangeIdentityCountMeta.Val"/> is the new number.</summary>
    Set,

    /// <summary><see cref="IeChangeIdentityCountMeta.Val"/> is added to the number.</summary>
    Change,
}

public sealed class IeChangeIdentityCountMeta
{
    /// <summary>On whose side the count changes.</summary>
    public CampType Camp = CampType.SelfCamp;

    /// <summary>The other race or profession.</summary>
    [ResId(typeof(IdentityRes))] public uint IdentityId;

    /// <summary>How <see cref="Val"/> is meant.</summary>
    public IdentityCountChangeType ChgType;

    /// <summary>As how many pieces it counts, or how many more.</summary>
    public int Val;

    /// <summary>Only sides that have a piece of that identity.</summary>
    public bool CheckHasIdentity = true;
}

/// <summary>One synergy changes the count that another is judged on.</summary>
[ResMeta(typeof(IeChangeIdentityCountMeta))]
public sealed class IeChangeIdentityCount : IdentityEffect
{
    public override IdentityEffectMask EffectMask => IdentityEffectMask.Counter;

    public override void ApplyOnCalcIdentityCount(uint id, IdentityEffectRes res, BattleArea area, uint camp)
    {
        foreach (CampChessmanBattleData side in area.CampChessmanDatas)
        {
            if (res.Meta is IeChangeIdentityCountMeta meta && BattleCommon.Check(meta.Camp, camp, side.CampId))
            {
                Change(meta, side.Identities);
            }
        }
    }

    public override void ApplyOnCalcIdentityCount(uint id, IdentityEffectRes res, List<IdentityBattleData> identities)
    {
        if (res.Meta is IeChangeIdentityCountMeta meta && (meta.Camp & CampType.SelfCamp) != 0)
        {
            Change(meta, identities);
        }
    }

    private static void Change(IeChangeIdentityCountMeta meta, List<IdentityBattleData> identities)
    {
        if (meta.CheckHasIdentity && IdentityBattleData.Find(identities, meta.IdentityId) is not { Count: not 0 })
        {
            return;
        }

        if (IdentityBattleData.FindOrAdd(identities, meta.IdentityId) is not { } entry)
        {
            return;
        }

        if (meta.ChgType == IdentityCountChangeType.Set)
        {
            entry.ActiveCount = meta.Val;
        }
        else if (meta.ChgType == IdentityCountChangeType.Change)
        {
            entry.ActiveCount += meta.Val;
        }

        entry.CheckEffectNum(identities);
    }
}
