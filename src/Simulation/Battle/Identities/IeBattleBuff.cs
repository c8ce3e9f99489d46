namespace Vexmoor.Simulation;

/// <summary>The dynamic ones also reach every unit that the camp gets later in the fight.</summary>
public enum IeBuffTargetType
{
    /// <summary>All pieces of both sides.</summary>
    AllChessman,

    /// <summary>All own pieces.</summary>
    SelfAllChesssman,

    /// <summary>All own pieces, also those that join during the fight.</summary>
    SelfAllChessmanDynamic,

    /// <summary>One own piece, drawn at random.</summary>
    SelfRandomChessman,

    /// <summary>The own pieces of this race or profession.</summary>
    SelfChessmanWithThisIdentity,

    /// <summary>All enemies.</summary>
    EnemyAllChessman,

    /// <summary>One random enemy of those present at the start, and all that join during the fight.</summary>
    EnemyAllChessmanDynamic,

    /// <summary>One enemy, drawn at random.</summary>
    EnemyRandomChessman,
}

/// <summary>A buff for one side or both.</summary>
public sealed class IeBattleBuffMeta
{
    /// <summary>Who gets it.</summary>
    public IeBuffTargetType BuffTgt = IeBuffTargetType.SelfChessmanWithThisIdentity;

    /// <summary>The buff.</summary>
    [ResId(typeof(BuffRes))] public uint BuffId;
}

/// <summary>Gives pieces a buff when the fight begins.</summary>
[ResMeta(typeof(IeBattleBuffMeta))]
public sealed class IeBattleBuff : IdentityEffect
{
    public override IdentityEffectMask EffectMask => IdentityEffectMask.Battle;

    public override void Warmup(IdentityEffectRes res)
    {
        if (res.Meta is IeBattleBuffMeta meta)
        {
            Warmupper.WarmupBuff(meta.BuffId, 0);
        }
    }

    public override void ApplyOnBattleStart(uint id, IdentityEffectRes res, BattleArea area, uint camp)
    {
        if (res.Meta is IeBattleBuffMeta meta)
        {
            Apply(id, meta, area, camp);
        }
    }

    internal static void Apply(uint id, IeBattleBuffMeta meta, BattleArea area, uint camp)
    {
        if (meta.BuffTgt == IeBuffTargetType.SelfAllChessmanDynamic)
        {
            area.GetCampChessmanData(camp, true);
        }

        for (int i = 0; i < area.CampChessmanDatas.Count; i++)
        {
            CampChessmanBattleData side = area.CampChessmanDatas[i];
            if (BattleCommon.Check(Camps(meta.BuffTgt), camp, side.CampId))
            {
                BuffSide(id, meta, area, side);
            }
        }
    }

    private static CampType Camps(IeBuffTargetType target) => target switch
    {
        IeBuffTargetType.AllChessman => CampType.AllCamp,
        >= IeBuffTargetType.SelfAllChesssman and <= IeBuffTargetType.SelfChessmanWithThisIdentity => CampType.SelfCamp,
        >= IeBuffTargetType.EnemyAllChessman and <= IeBuffTargetType.EnemyRandomChessman => CampType.EnemyCamp,
        _ => CampType.None,
    };

    private static void BuffSide(uint id, IeBattleBuffMeta meta, BattleArea area, CampChessmanBattleData side)
    {
        if (meta.BuffTgt is IeBuffTargetType.SelfAllChessmanDynamic or IeBuffTargetType.EnemyAllChessmanDynamic)
        {
            side.CampBuffs.Add(meta.BuffId);
        }

        if (meta.BuffTgt is IeBuffTargetType.SelfRandomChessman or IeBuffTargetType.EnemyAllChessmanDynamic
            or IeBuffTargetType.EnemyRandomChessman)
        {
            if (side.Chessmans.Count > 0)
            {
                Give(meta, side.Chessmans[area.Random.NextInt(side.Chessmans.Count)].Entity);
            }

            return;
        }

        for (int i = 0; i < side.Chessmans.Count; i++)
        {
            Entity piece = side.Chessmans[i].Entity;
            if (meta.BuffTgt != IeBuffTargetType.SelfChessmanWithThisIdentity
                || (piece?.Unit is ComChessmanUnit unit && unit.ChessmanMeta.Identities.Contains(id)))
            {
                Give(meta, piece);
            }
        }
    }

    private static void Give(IeBattleBuffMeta meta, Entity piece) => piece?.Buff.AddBuff(meta.BuffId, 0, piece, 1, 0);
}
