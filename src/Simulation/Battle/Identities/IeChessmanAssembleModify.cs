namespace Vexmoor.Simulation;

public sealed class IeChessmanAssembleModifyMeta
{
    /// <summary>The stars of the pieces that combine.</summary>
    public int SourceLvl = 1;
    public int SourceNeedCnt = 2;
}

/// <summary>Pieces of this identity combine from another number of copies.</summary>
[ResMeta(typeof(IeChessmanAssembleModifyMeta))]
public sealed class IeChessmanAssembleModify : IdentityEffect
{
    public override IdentityEffectMask EffectMask => IdentityEffectMask.Assemble;

    public override void ModifyAssembleSourceCnt(uint id, IdentityEffectRes res, uint camp, ChessmanCardRes card, ref int needCnt)
    {
        if (res.Meta is IeChessmanAssembleModifyMeta meta && card.CardLvl == meta.SourceLvl && card.ChessmanUnitRes.Identities.Contains(id))
        {
            needCnt = meta.SourceNeedCnt;
        }
    }
}
