namespace Vexmoor.Simulation;

public sealed class IeChessmanAssembleModifyMeta
{
    /// <summary>The stars of the pieces that combine.</summary>
    public int SourceLvl = 1;

    /// <summary>How many of them it takes.</summary>
    public int SourceNeedCnt = 2;

    /// <summary>What the level gives in fights besides; none by default.</summary>
    public IeBattleBuffMeta Bonus;
}

/// <summary>Pieces of this identity combine from another number of copies.</summary>
[ResMeta(typeof(IeChessmanAssembleModifyMeta))]
public sealed class IeChessmanAssembleModify : IdentityEffect
{
    public override IdentityEffectMask EffectMask => IdentityEffectMask.Assemble | IdentityEffectMask.Battle;

    public override void Warmup(IdentityEffectRes res)
    {
        if (res.Meta is IeChessmanAssembleModifyMeta { Bonus: { } bonus })
        {
            Warmupper.WarmupBuff(bonus.BuffId, 0);
        }
    }

    public override void ApplyOnBattleStart(uint id, IdentityEffectRes res, BattleArea area, uint camp)
    {
        if (res.Meta is IeChessmanAssembleModifyMeta { Bonus: { } bonus })
        {
            IeBattleBuff.Apply(id, bonus, area, camp);
        }
    }

    public override void ModifyAssembleSourceCnt(uint id, IdentityEffectRes res, uint camp, ChessmanCardRes card, ref int needCnt)
    {
        if (res.Meta is IeChessmanAssembleModifyMeta meta && card.CardLvl == meta.SourceLvl && card.ChessmanUnitRes.Identities.Contains(id))
        {
            needCnt = meta.SourceNeedCnt;
        }
    }
}
