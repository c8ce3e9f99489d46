namespace Vexmoor.Simulation;

/// <summary>One camp's pieces and identities on one board.</summary>
public sealed class CampChessmanBattleData
{
    public readonly List<ChessmanBattleData> Chessmans = [];
    public readonly List<IdentityBattleData> Identities = [];

    /// <summary>Buffs that every unit of the camp gets which is created during the fight.</summary>
    public readonly List<uint> CampBuffs = [];

    public uint CampId;
    public Callbacks<Action<CampChessmanBattleData>> IdentityDataRefreshCallback;

    private readonly List<ChessmanBattleData> _tagged = [];

    public void ClearTempEffectNum() => Identities.ForEach(static identity => identity.EffectNum = 0);

    public ChessmanBattleData? Find(ChessmanCardData card)
    {
        foreach (ChessmanBattleData chessman in Chessmans)
        {
            if (chessman.Data == card)
            {
                return chessman;
            }
        }

        return null;
    }

    /// <summary>The list is valid until the next call.</summary>
    public List<ChessmanBattleData> GetBattleChessmans(ChessmanCardTag tag = ChessmanCardTag.None)
    {
        _tagged.Clear();
        foreach (ChessmanBattleData chessman in Chessmans)
        {
            if (chessman.Data.Tag == tag)
            {
                _tagged.Add(chessman);
            }
        }

        return _tagged;
    }
}
