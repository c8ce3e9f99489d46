/*
 * Moves a player's pieces between hand and board and clears the board down to the level limit. The
 * moves first test their cells with CanUseCell, then offer the piece to TryAssembleByUseCard, and
 * change places only when that refuses. HandCardsChange and BattleCardsChange are called after the
 * lists are changed. RemoveOverLimitBattleChessmans sends pieces to the hand by the same move, so
 * that way works only while the board may be changed.
 */
namespace Vexmoor.Simulation;

// Moves to, from and on the board, and the level limit.
public sealed partial class BattlePlayer
{
    /// <summary>The pieces that will leave the board when the preparation ends, in the order in which they leave.</summary>
    public List<ChessmanBattleData> OverLimitBattleChessmansList
    {
        get
        {
            // A copy, since the loop below removes pieces from it and the board must stay as it
            // is.
            List<ChessmanBattleData> staying = BattleCardsData == null ? [] : [.. OwnPieces];
            List<ChessmanBattleData> leaving = [];
            while (staying.Count > MatchLevel)
            {
                leaving.Add(LowestOf(staying));
                staying.Remove(leaving[^1]);
            }

            return leaving;
        }
    }

    /// <summary>The piece on a cell, also a mirror of the teammate's.</summary>
    public ChessmanBattleData? GetBattleChessmanByPos(int x, int y) => BattleArea?.GetChessman(CampId, x, y);

    public int GetBattlAreaCardCountByEntityResId(uint entResId)
    {
        int count = 0;
        foreach (ChessmanBattleData piece in BattleCardsData.Chessmans)
        {
            // Only untagged cards count, so the mirror of a teammate's piece is left out.
            count += piece.Data.Tag == ChessmanCardTag.None && piece.Data.Res.EntityResId == entResId ? 1 : 0;
        }

        return count;
    }

    public bool ChessmanHandToBattle(int handPos, int x, int y)
    {
        if (!CanUseCell(x, y) || GetHandCardByPos(handPos) is not { } card)
        {
            return false;
        }

        // Comes before the search for a free cell: a card dropped on a taken cell is first offered
        // to the piece there, and lands on the nearest free cell only if that fails.
        if (TryAssembleByUseCard(card, GetBattleChessmanByPos(x, y)?.Data))
        {
            return true;
        }

        if (!FindFreeCell(ref x, ref y))
        {
            return false;
        }

        HandCards.Remove(card);
        PlaceOnBoard(card, x, y);
        HandCardsChange(true);
        BattleCardsChange(true);
        return true;
    }

    public CommandExecResult ChessmanBattleToHand(int x, int y, int handPos)
    {
        if (!CanUseCell(x, y))
        {
            return CommandExecResult.Fail;
        }

        // A teammate's mirror gives null here too, so it cannot be taken into the hand.
        if (GetOwnCardByCell(x, y) is not { } card)
        {
            return CommandExecResult.SelfInvalid;
        }

        if (TryAssembleByUseCard(card, GetHandCardByPos(handPos)))
        {
            return CommandExecResult.Success;
        }

        // Asked only after the assembly, so a full hand still lets a piece be combined with a card
        // in it.
        if (IsHandFull)
        {
            return CommandExecResult.TargetInvalid;
        }

        BattleArea.RemoveChessman(CampId, card);
        AddHandCardToPosImpl(card, handPos, true);
        HandCardsChange(true);
        BattleCardsChange(true);
        return CommandExecResult.Success;
    }

    public bool ChessmanBattleToBattle(int srcX, int srcY, int dstX, int dstY)
    {
        if (!CanUseCell(srcX, srcY) || !CanUseCell(dstX, dstY))
        {
            return false;
        }

        if (srcX == dstX && srcY == dstY)
        {
            // Dropping a piece where it stands succeeds without any change or event, even if the
            // cell is empty.
            return true;
        }

        if (GetBattleChessmanByPos(srcX, srcY) is not { } piece)
        {
            return false;
        }

        if (GetBattleChessmanByPos(dstX, dstY) is { } target)
        {
            return TryAssembleByUseCard(piece.Data, target.Data) || SwapChessmanPosition(piece.Data, target.Data);
        }

        piece.Data.PosX = dstX;
        piece.Data.PosY = dstY;
        piece.SetEntityPosition();
        BattleCardsChange(false);
        return true;
    }

    /// <summary>Sends the lowest pieces over the level limit to the hand, or sells them when it is full.</summary>
    public void RemoveOverLimitBattleChessmans()
    {
        if (IsFinish || BattleCardsData == null)
        {
            return;
        }

        bool removed = true;
        while (removed && OwnPieces.Count > MatchLevel)
        {
            // A failed removal ends the loop, which would otherwise pick the same piece for ever.
            removed = RemoveOverLimit(LowestOf(OwnPieces));
        }

        TryCheckOverLimitBattleChess();
    }

    /// <summary>Adds pieces to the board for the tutorial; pool and gold are not touched.</summary>
    public void GuideRefreshBattleCards(List<ChessmanCardData> cards)
    {
        if (IsFinish)
        {
            return;
        }

        foreach (ChessmanCardData card in cards)
        {
            BattleArea.AddChessman(CampId, card);
        }

        HandCardsChange(true);
    }

    private static ChessmanBattleData LowestOf(List<ChessmanBattleData> pieces)
    {
        // The list must not be empty; the callers ask only while it holds more pieces than
        // MatchLevel.
        ChessmanBattleData lowest = pieces[0];
        foreach (ChessmanBattleData piece in pieces)
        {
            (ChessmanCardRes a, ChessmanCardRes b) = (piece.Data.Res, lowest.Data.Res);
            // Level decides before quality: level 1 with quality 3 is lower than level 2 with
            // quality 1. Of equals the first in the list stays the lowest.
            if (a.CardLvl == b.CardLvl ? a.Quality < b.Quality : a.CardLvl < b.CardLvl)
            {
                lowest = piece;
            }
        }

        return lowest;
    }

    private bool RemoveOverLimit(ChessmanBattleData piece)
    {
        // Listeners hear of the removal before it is tried, so it may still fail after that.
        RemoveBattleChessmanCallback.Invoke(this);
        if (!IsHandFull)
        {
            return ChessmanBattleToHand(piece.Data.PosX, piece.Data.PosY, GetLastSpareHandCardPos()) == CommandExecResult.Success;
        }

        RemoveBattleToStoreCallback.Invoke(this, piece);
        return ChessmanBattleToStore(piece.Data.PosX, piece.Data.PosY);
    }

    /// <summary>
    /// Half the height is rounded down: with a height of 8 the own rows are 0 to 3.
    /// </summary>
    private bool IsOwnHalf(int x, int y) => x >= 0 && x < BattleArea.AreaWidth && y >= 0 && y < BattleArea.AreaHeight / 2;

    private bool CanUseCell(int x, int y) => !IsFinish && RefuseCell(x, y) == null;

    /// <summary>
    /// Null means that the cell may be used. A locked board is reported before a wrong cell.
    /// </summary>
    private CommandExecResult? RefuseCell(int x, int y)
    {
        if (!CanChangeBoard)
        {
            return CommandExecResult.Fail;
        }

        return IsOwnHalf(x, y) ? null : CommandExecResult.TargetInvalid;
    }

    private ChessmanCardData? GetOwnCardByCell(int x, int y) =>
        GetBattleChessmanByPos(x, y)?.Data is { Tag: ChessmanCardTag.None } card ? card : null;

    /// <summary>Keeps a free cell and replaces a taken one by the nearest free cell of the own half.</summary>
    private bool FindFreeCell(ref int x, ref int y)
    {
        if (GetBattleChessmanByPos(x, y) == null)
        {
            return true;
        }

        if (BattleArea.GridMgr.FindNearestEmptyGridOnSelfCamp(x, y) is not { } cell)
        {
            return false;
        }

        (x, y) = (cell.X, cell.Y);
        return true;
    }

    private void PlaceOnBoard(ChessmanCardData card, int x, int y)
    {
        // The card carries its own cell, as AddChessman gets only the camp and the card; so these
        // fields are set first.
        card.State = ChessmanCardState.InBattle;
        card.OwnerId = ID;
        card.PosX = x;
        card.PosY = y;
        BattleArea.AddChessman(CampId, card);
    }
}
