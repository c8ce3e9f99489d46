namespace Vexmoor.Simulation;

// What a bot does for its teammate.
internal sealed partial class Bot
{
    private readonly List<ChessmanCardData> _lendable = [];

    /// <summary>Joins the teammate's vote to give up. <see cref="Step"/> does not try it.</summary>
    public int? AiAgreeGiveUp()
    {
        if (player.Teammate is not { IsAgreeGiveup: true } || player.IsAgreeGiveup)
        {
            return null;
        }

        player.DoGiveUp(true);
        return Pause(100, 400);
    }

    /// <summary>Gives the depot's first item to the teammate. <see cref="Step"/> does not try it.</summary>
    public int? AiGiveEquip() =>
        player.EquipmentList is [var item, ..] && player.GiveEquip(item.ResId) == CommandExecResult.Success ? Pause(100, 200) : null;

    private int? GiveCard() =>
        player.GetHandCardByPos(0) is { } card && player.ChessmanGive(true, card.Res.EntityResId, 0, 0) == CommandExecResult.Success
            ? Pause(100, 200)
            : null;

    // Shortly before the fight an empty share slot comes before everything else.
    private int? ForceShareCard() =>
        context.PhaseLeftTimeMs < context.ModeCfg.TeamModelFuntion.AiForeceShareTime && player.FirstFreeShareSlot() != null
            ? ShareCards()
            : null;

    private int? ShareCards()
    {
        if (player.Teammate == null)
        {
            return null;
        }

        CollectLendableCards();
        bool shared = false;
        for (int slot = 0; slot < context.ModeCfg.MaxCardInShare; slot++)
        {
            _board.CountBoard(player.Teammate);
            if (_board.Best(_lendable, out int value) is not { } card)
            {
                return null;
            }

            if (player.GetShareCardByPos(slot) is { } current && value < _board.ValueOfAdding(current.OrginData))
            {
                continue;
            }

            _lendable.Remove(card);
            shared |= Share(card, slot);
        }

        return shared ? LongPause() : null;
    }

    private void CollectLendableCards()
    {
        _lendable.Clear();
        _lendable.AddRange(player.HandCards);
        foreach (ChessmanBattleData piece in player.OwnPieces)
        {
            _lendable.Add(piece.Data);
        }
    }

    /// <summary>False when nothing changed; a bot that took that for an action would never get to its equipment.</summary>
    private bool Share(ChessmanCardData card, int slot)
    {
        if (player.GetShareCardByPos(slot)?.OrginData == card)
        {
            return false;
        }

        CommandExecResult result = card.State == ChessmanCardState.InBattle
            ? player.BattleToShareArea(card.PosX, card.PosY, slot)
            : player.HandToShareArea(card.PosX, slot);
        return result == CommandExecResult.Success;
    }
}
