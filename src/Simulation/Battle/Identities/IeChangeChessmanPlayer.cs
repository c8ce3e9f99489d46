namespace Vexmoor.Simulation;

public sealed class IeChangeChessmanPlayerMeta : ChessmanPlayerEffectResMeta
{
    /// <summary>Whether <see cref="PlayerDecHpValue"/> is a share of the loss (AddRatio1) or health points (Add1).</summary>
    public AttrParam DecHpAttrParam = AttrParam.AddRatio1;

    /// <summary>What a lost fight costs more; below 0 it costs less.</summary>
    [FixedNumber] public long PlayerDecHpValue;
}

/// <summary>Changes what a lost fight costs the player, and shows that on the avatar.</summary>
[ResMeta(typeof(IeChangeChessmanPlayerMeta))]
public sealed class IeChangeChessmanPlayer : IdentityEffect
{
    public override IdentityEffectMask EffectMask => IdentityEffectMask.ChessmanPlayer;

    public override void ModifyPlayerDamage(uint id, IdentityEffectRes res, ref int decHp)
    {
        if (res.Meta is not IeChangeChessmanPlayerMeta meta)
        {
            return;
        }

        decHp += FixedMath.FixRoundToInt(meta.DecHpAttrParam switch
        {
            AttrParam.AddBaseRatio or AttrParam.AddRatio1 => decHp * meta.PlayerDecHpValue,
            AttrParam.Base or AttrParam.Add1 => meta.PlayerDecHpValue,
            _ => 0,
        });
    }

    public override void ApplyOnChessPlayer(uint id, IdentityEffectRes res, BattleArea area, uint camp)
    {
        if (res.Meta is IeChangeChessmanPlayerMeta meta)
        {
            area?.ArtBase.FindChessPlayer(camp)?.AddEffectRes(id, meta);
        }
    }

    public override void RemoveIdentityEffect(uint id, IdentityEffectRes res, BattleArea area, uint camp)
    {
        area?.ArtBase.FindChessPlayer(camp)?.RemoveEffectRes(id);
    }
}
