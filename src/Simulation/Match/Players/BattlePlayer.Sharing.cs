/*
 * Lets a player lend cards while keeping them: each share ties the original to a lent copy, which
 * holds the share slot, and to a mirror piece on the teammate's board. Share adds or moves entries
 * and RemoveShareCard ends them. TryCheckShareCardVaid, reached through OnChessmanCountChange,
 * drops shares whose original is gone, then settles the mirrors this player hosts. ShareCards
 * belongs to the lender and the mirrors stand in the teammate's BattleArea, so the two players'
 * objects change each other.
 */
namespace Vexmoor.Simulation;

// Lending cards to the teammate, who gets a mirror piece of each.
public sealed partial class BattlePlayer
{
    private bool CanShare => Rules.TeamModelFuntion.IsShareChess && Teammate != null;

    public ChessmanShareData? GetShareCardByPos(int pos) => FindShare(pos, static (share, pos) => share.Data.PosX == pos);

    public ChessmanShareData? GetShareCardByOrginData(ChessmanCardData data) =>
        FindShare(data, static (share, card) => share.OrginData == card);

    public ChessmanShareData? GetShareCardByMirrorData(ChessmanCardData data) =>
        FindShare(data, static (share, card) => share.MirrorData == card);

    /// <summary>
    /// A null from RefuseSharing means allowed; only then does the right side look up and share the
    /// card.
    /// </summary>
    public CommandExecResult HandToShareArea(int handPos, int sharePos) => RefuseSharing() ?? Share(GetHandCardByPos(handPos), sharePos);

    public CommandExecResult BattleToShareArea(int x, int y, int sharePos) =>
        RefuseSharing() ?? (IsOwnHalf(x, y) ? Share(GetOwnCardByCell(x, y), sharePos) : CommandExecResult.Fail);

    /// <summary>Buys the card and shares it. The purchase stands even when the sharing is then refused.</summary>
    public CommandExecResult ShopToShareArea(uint chessmanEntId, int shopPos, int sharePos)
    {
        // The slot is fixed before buying. If the purchase went into a star-up instead, the slot
        // may be empty and Share answers SelfInvalid.
        int slot = GetHeadSpareHandCardPos();
        return Rules.TeamModelFuntion.IsShareChess && ChessmanStoreToHand(chessmanEntId, shopPos, slot) == CommandExecResult.Success
            ? HandToShareArea(slot, sharePos)
            : CommandExecResult.Fail;
    }

    public CommandExecResult RemoveShareArea(int sharePos)
    {
        if (RefuseSharing() is { } refusal)
        {
            return refusal;
        }

        if (GetShareCardByPos(sharePos) is not { } share)
        {
            return CommandExecResult.SelfInvalid;
        }

        RemoveShareCard(share);
        Teammate.OnChessmanCountChange();
        ShareCardsChangeCallback.Invoke(this);
        return CommandExecResult.Success;
    }

    /// <summary>
    /// The key travels as an argument so that the lambdas can be static and capture nothing. The
    /// first match in list order wins.
    /// </summary>
    private ChessmanShareData? FindShare<T>(T key, Func<ChessmanShareData, T, bool> matches)
    {
        foreach (ChessmanShareData share in ShareCards)
        {
            if (matches(share, key))
            {
                return share;
            }
        }

        return null;
    }

    private CommandExecResult? RefuseSharing()
    {
        if (!Rules.TeamModelFuntion.IsShareChess || IsFinish)
        {
            return CommandExecResult.Fail;
        }

        return Teammate == null ? CommandExecResult.TargetInvalid : null;
    }

    private CommandExecResult Share(ChessmanCardData card, int sharePos)
    {
        // Rejects null as well as anything with the Share tag, so a borrowed piece cannot be lent
        // on.
        if (card is not { Tag: ChessmanCardTag.None })
        {
            return CommandExecResult.SelfInvalid;
        }

        AddChessmanInShareArea(card, sharePos);
        return CommandExecResult.Success;
    }

    /// <summary>
    /// With three slots and 0 and 1 taken, a request for 1 lands in 2. With all three taken, a new
    /// card ends the share in 1 and takes its place, while a card already shared trades slots with
    /// it. A slot out of range, or the one the card already has, changes nothing and notifies
    /// nobody.
    /// </summary>
    private void AddChessmanInShareArea(ChessmanCardData card, int sharePos)
    {
        ChessmanShareData existing = GetShareCardByOrginData(card);
        if (sharePos < 0 || sharePos >= Rules.MaxCardInShare || existing?.Data.PosX == sharePos)
        {
            return;
        }

        if (GetShareCardByPos(sharePos) != null)
        {
            sharePos = FirstFreeShareSlot() ?? sharePos;
        }

        ChessmanShareData displaced = GetShareCardByPos(sharePos);
        if (existing == null)
        {
            RemoveShareCard(displaced);
            AddShareCard(card, sharePos);
        }
        else
        {
            displaced?.Data.PosX = existing.Data.PosX;
            existing.Data.PosX = sharePos;
        }

        ShareCardsChangeCallback.Invoke(this);
    }

    internal int? FirstFreeShareSlot()
    {
        for (int slot = 0; slot < Rules.MaxCardInShare; slot++)
        {
            if (GetShareCardByPos(slot) == null)
            {
                return slot;
            }
        }

        return null;
    }

    /// <summary>
    /// Carries the original's Res and EquipmentList under the Share tag; owner and position are
    /// left to the caller.
    /// </summary>
    private static ChessmanCardData LendCopyOf(ChessmanCardData card) =>
        new() { Res = card.Res, Tag = ChessmanCardTag.Share, State = ChessmanCardState.OnHand, EquipmentList = card.EquipmentList };

    private void AddShareCard(ChessmanCardData card, int sharePos)
    {
        var share = new ChessmanShareData { Data = LendCopyOf(card), OrginData = card };
        share.Data.OwnerId = ID;
        share.Data.PosX = sharePos;
        CreatMirrorBattleCard(share);
        // Must be listed before the teammate's OnChessmanCountChange below: SettleMirrors removes
        // Share pieces that no listed share claims, and would take the new mirror too.
        ShareCards.Add(share);
        if (Teammate.CanChangeBoard)
        {
            Teammate.BattleCardsChange(false);
        }
        else
        {
            Teammate.BattleArea.RefreshCampChessmanIdentities(Teammate.CampId);
        }

        AddShareChessmanCallback.Invoke(this, card);
        Teammate.OnChessmanCountChange();
    }

    /// <summary>Without room or on a locked board nothing happens; a later share check makes the mirror.</summary>
    private void CreatMirrorBattleCard(ChessmanShareData share)
    {
        BattleArea area = Teammate.BattleArea;
        // When this fails MirrorData stays null, which is what SettleMirrors looks for when it
        // tries again.
        if (CanChangeBoard && area.GetProperPosInArea(area, share.Data.Res.ChessmanUnitRes.AiRowPos, out int x, out int y))
        {
            share.MirrorData = LendCopyOf(share.Data);
            Teammate.PlaceOnBoard(share.MirrorData, x, y);
        }
    }

    /// <summary>A mirror on a locked board stays until the teammate's next share check.</summary>
    private void RemoveShareCard(ChessmanShareData share)
    {
        if (share == null)
        {
            return;
        }

        ShareCards.Remove(share);
        if (CanChangeBoard && share.MirrorData != null)
        {
            Teammate.BattleArea.RemoveChessman(Teammate.CampId, share.MirrorData);
        }
        else
        {
            // Makes the teammate's OnPhaseChange repeat the count change at the next RoundStart or
            // Prepare with a free board.
            Teammate._isNeedFreshChessman = true;
        }
    }

    private void TryCheckShareCardVaid()
    {
        if (!CanShare)
        {
            return;
        }

        // Runs backwards because RemoveShareCard takes the entry out of the list.
        for (int i = ShareCards.Count - 1; i >= 0; i--)
        {
            if (!Owns(ShareCards[i].OrginData))
            {
                RemoveShareCard(ShareCards[i]);
                ShareCardsChangeCallback.Invoke(this);
            }
        }

        if (CanChangeBoard)
        {
            SettleMirrors();
        }
    }

    /// <summary>
    /// The recorded place must lead back to this very card, so one that was sold no longer counts
    /// even if its State still says OnHand.
    /// </summary>
    private bool Owns(ChessmanCardData card) => card.State switch
    {
        ChessmanCardState.OnHand => GetHandCardByPos(card.PosX) == card,
        ChessmanCardState.InBattle => GetOwnCardByCell(card.PosX, card.PosY) == card,
        _ => false,
    };

    private void SettleMirrors()
    {
        List<ChessmanBattleData> pieces = BattleCardsData.Chessmans;
        // Strays go first, which frees their cells for the mirrors made below.
        for (int i = pieces.Count - 1; i >= 0; i--)
        {
            if (pieces[i].Data is { Tag: ChessmanCardTag.Share } mirror && Teammate.GetShareCardByMirrorData(mirror) == null)
            {
                BattleArea.RemoveChessman(CampId, mirror);
            }
        }

        foreach (ChessmanShareData share in Teammate.ShareCards)
        {
            if (share.MirrorData == null)
            {
                Teammate.CreatMirrorBattleCard(share);
                // The false matters: true would run OnChessmanCountChange, which leads back into
                // this method, without end while no cell is free for the mirror.
                BattleCardsChange(false);
            }
        }
    }

    /// <summary>The first share that a star-up consumed passes to the new card.</summary>
    private void AssemblyUpgradeShareCard(ChessmanCardData result, List<ChessmanCardData> consumed)
    {
        if (FindShare(consumed, static (share, cards) => cards.Contains(share.OrginData)) is { } share)
        {
            // Removed first, so the slot is empty and the new card gets the same one. Other
            // consumed originals fail Owns and lose their shares at the next check.
            RemoveShareCard(share);
            AddChessmanInShareArea(result, share.Data.PosX);
        }
    }
}
