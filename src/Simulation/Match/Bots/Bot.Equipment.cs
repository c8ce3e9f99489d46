/*
 * Tries to compose an item on a piece first, and only when that fails hands out the depot's first
 * item; both searches walk the bot's pieces and rank them by UseFor.
 */
namespace Vexmoor.Simulation;

// A bot gives an item to the piece whose last round suggests the most use for it.
internal sealed partial class Bot
{
    /// <summary>
    /// The count check also covers WearBestItem, which reads the first item without looking.
    /// </summary>
    private int? EquipPiece() =>
        player.AiConfig.CanEquip && player.EquipmentList.Count > 0 && (ComposeBestItem() || WearBestItem()) ? Pause(100, 1000) : null;

    private bool ComposeBestItem()
    {
        EquipmentData best = null;
        ChessmanCardData wearer = null;
        long bestUse = 0;
        foreach (ChessmanBattleData piece in player.OwnPieces)
        {
            EquipmentData item = EquipmentResManager.Instance.GetBestComposeEquipment(piece.Data.EquipmentList, player.EquipmentList);
            // While best is null the value comparison is false, so the first candidate gets
            // through.
            if (item == null || item.Res.Value < best?.Res.Value || !player.CanComposeWithDepot(item, piece.Data))
            {
                continue;
            }

            long use = UseFor(piece.Data, item);
            // Value decides before use: an item worth 3 with use 0 displaces one worth 2 with use
            // 900. On a full tie the earlier piece stays.
            if (best == null || item.Res.Value > best.Res.Value || use > bestUse)
            {
                best = item;
                wearer = piece.Data;
                bestUse = use;
            }
        }

        return best != null && player.ComposeEquipmentWithDepot(best.ResId, wearer);
    }

    private bool WearBestItem()
    {
        EquipmentData item = player.EquipmentList[0];
        ChessmanCardData wearer = null;
        foreach (ChessmanBattleData piece in player.OwnPieces)
        {
            if (player.HasFreeEquipmentSlot(piece.Data) && (wearer == null || UseFor(piece.Data, item) > UseFor(wearer, item)))
            {
                wearer = piece.Data;
            }
        }

        return player.EquipmentDepotToChessman(item.ResId, wearer);
    }

    /// <summary>
    /// Gives 0 when the last round has no statistics for the card, or for other item groups; if all
    /// pieces score 0, the first eligible one is kept.
    /// </summary>
    private long UseFor(ChessmanCardData card, EquipmentData item) =>
        (player.LastRoundStat?.GetChessmanStat(card.Res.EntityResId), item.Res.TypeGroup) switch
        {
            ({ } stat, EquipmentTypeGroup.Physical) => stat.PhysicalDamage,
            ({ } stat, EquipmentTypeGroup.Magical) => stat.MagicalDamage,
            ({ } stat, EquipmentTypeGroup.Defensive) => stat.TotalSuffer,
            _ => 0,
        };
}
