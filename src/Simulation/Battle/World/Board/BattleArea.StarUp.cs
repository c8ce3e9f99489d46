/*
 * Replaces several copies of one card kind with a single piece of its next star.
 * TryAssembleChessman alternates between FindCopies, which picks the pieces, and Combine, which
 * removes them and places the result, until FindCopies answers null. How many copies it takes
 * comes from GetChessmanAssembleNeedCnt: the mode's number, as changed by the camp's identity
 * effects.
 */
namespace Vexmoor.Simulation;

// Combining equal pieces on the board.
public sealed partial class BattleArea
{
    /// <summary>
    /// The effects change one running number in list order, so a later effect sees what the earlier
    /// ones made of it. The result has no lower bound here; FindCopies sets one.
    /// </summary>
    public int GetChessmanAssembleNeedCnt(uint campId, List<IdentityBattleData> identities, ChessmanCardRes cardRes)
    {
        int need = Context.ModeCfgBase.SameChessmanAssembleCount;
        foreach (IdentityBattleData identity in identities)
        {
            foreach (IdentityEffectRes effect in identity.Res.Effects)
            {
                if (Has(effect, IdentityEffectMask.Assemble) && BattleCommon.Check(effect.CondOpt, identity.Count, effect.Num))
                {
                    effect.EftInstance.ModifyAssembleSourceCnt(identity.Res.ResId, effect, campId, cardRes, ref need);
                }
            }
        }

        return need;
    }

    /// <summary>
    /// Combines until nothing is left to combine. The callback gets each new piece and the cards it consumed; equipment that the
    /// new piece has no room for goes to the depot. False only when the camp is not on the board.
    /// </summary>
    public bool TryAssembleChessman(uint campId, List<EquipmentData> depot, Action<ChessmanBattleData, List<ChessmanCardData>> callback)
    {
        if (GetCampChessmanData(campId) is not { } camp)
        {
            return false;
        }

        // A new piece can be a copy in a later round: with a need of 3 throughout, nine equal
        // pieces make three of the next star, and those make one of the star after it, in four
        // rounds. Each round uses up at least two pieces for one, so the loop ends.
        while (FindCopies(camp) is { } copies)
        {
            ChessmanBattleData combined = Combine(camp, copies, depot);
            callback?.Invoke(combined, copies.ConvertAll(copy => copy.Data));
        }

        return true;
    }

    /// <summary>The copies of the next star-up, newest first; null when there is none.</summary>
    private List<ChessmanBattleData>? FindCopies(CampChessmanBattleData camp)
    {
        List<ChessmanBattleData> pieces = camp.GetBattleChessmans(ChessmanCardTag.None);
        // Index 0 can be left out: a kind with two copies also has one at a higher index.
        for (int newest = pieces.Count - 1; newest > 0; newest--)
        {
            ChessmanCardRes kind = pieces[newest].Data.Res;
            int count = 0;
            foreach (ChessmanBattleData piece in pieces)
            {
                count += piece.Data.Res == kind ? 1 : 0;
            }

            if (count < 2 || kind.NextStar == null)
            {
                continue;
            }

            // The floor of 2 holds even if effects push the need to 1 or less; a single piece must
            // not rise by itself.
            int need = Math.Max(2, GetChessmanAssembleNeedCnt(camp.CampId, camp.Identities, kind));
            if (count >= need)
            {
                return NewestOfKind(pieces, kind, need);
            }
        }

        return null;
    }

    /// <summary>
    /// ToList makes a list of its own, as the source is the camp's scratch list, refilled by the
    /// next GetBattleChessmans. With four copies and a count of 3 the first one stays, and the
    /// second comes last in the result, where Combine takes the position from.
    /// </summary>
    private static List<ChessmanBattleData> NewestOfKind(List<ChessmanBattleData> pieces, ChessmanCardRes kind, int count) =>
        pieces.Where(piece => piece.Data.Res == kind).Reverse().Take(count).ToList();

    private ChessmanBattleData Combine(CampChessmanBattleData camp, List<ChessmanBattleData> copies, List<EquipmentData> depot)
    {
        ChessmanCardData oldest = copies[^1].Data;
        var card = new ChessmanCardData
        {
            Res = oldest.Res.NextStar,
            State = ChessmanCardState.InBattle,
            OwnerId = oldest.OwnerId,
            PosX = oldest.PosX,
            PosY = oldest.PosY,
        };
        foreach (ChessmanBattleData copy in copies)
        {
            DestroyChessmanEntity(copy);
            camp.Chessmans.Remove(copy);
            copy.Data.State = ChessmanCardState.AssembleSource;
            card.AddAssembleSrcs(copy.Data.AssembleSrcs);
            // Equipment moves over, newest copy first, and is cleared at the source so that no
            // item is listed twice. With room for 3 and two copies holding 2 each, the older
            // copy's second item is the one that goes to the depot.
            card.EquipmentList.AddRange(copy.Data.EquipmentList);
            copy.Data.EquipmentList.Clear();
        }

        int room = Context.ModeCfgBase.ChessmanMaxEquipmentCnt;
        if (card.EquipmentList.Count > room)
        {
            // The surplus has to be copied before RemoveRange cuts it off.
            depot.AddRange(card.EquipmentList.Skip(room));
            card.EquipmentList.RemoveRange(room, card.EquipmentList.Count - room);
        }

        ChessmanBattleData combined = Place(camp, card);
        EntityMgr.ProcessEntityDestroy();
        return combined;
    }
}
