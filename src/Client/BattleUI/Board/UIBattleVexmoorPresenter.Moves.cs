using static Vexmoor.Simulation.CommandMoveChessman;

namespace Vexmoor.Client;

// From a drop, a tap or a double tap to its command, and from the answer to what is heard and seen.
public partial class UIBattleVexmoorPresenter
{
    // The cards whose move waits for its answer, each with the latest press that has asked for one.
    private readonly Dictionary<ChessmanCardData, int> _moving = [];
    private bool _isSendPresenterCmd;

    public event Action? BuyCardEvent;

    /// <summary>Raised after every move that the match has carried out.</summary>
    public event Action<EMoveType>? PlayerPresenterEvent;

    /// <summary>A piece has come onto the board from the bench or the shop at some time in this match.</summary>
    public bool IsExitOtherToBattleRecord { get; private set; }

    /// <summary>What letting go of the selected card would do now.</summary>
    public CardMove GetSelectChessmanMoveInfo()
    {
        if (CurPresenterChessman is not { } card)
        {
            return default;
        }

        if (IsOperationChessmanInSell && UIBattleSellArea.Instance.FollowPointer())
        {
            return CardMove.Sale(card, CanOperationChessman);
        }

        uint own = BattleStuff.LockPlayer!.ID;
        if (BoardTouch.Slot is { } slot)
        {
            return slot.GridType == EGridType.Share ? CardMove.ToShare(card, slot.Index)
                : slot.OwnId == own ? ToBench(card, slot.Index) : default;
        }

        // The stall lies over the far half of the board, and a card can be put back where it was.
        bool isPutBack = card.IsOffered && PressedObject?.Transform is RectTransform place
            && place.ContainsScreenPoint(Input.Primary.Position);
        if (BoardTouch.Cell is not { } cell || cell.OwnId != own || isPutBack)
        {
            return default;
        }

        if (CanOperationChessman)
        {
            return CardMove.ToCell(card, cell.GridX, cell.GridY);
        }

        UIBattleHelper.ShowErrorPopTips("Battle_Error_11");
        return default;
    }

    /// <summary>Drops the selected card where the pointer is.</summary>
    public EMoveType OnActionMoveCard()
    {
        if (!UIBattleHelper.MayOperate || CurPresenterChessman is not { } card)
        {
            return EMoveType.None;
        }

        CardMove move = BoardTouch.WasCancelled ? default : GetSelectChessmanMoveInfo();
        if (move.Kind == EMoveType.None)
        {
            SetChessmanInfoActive(false, null);
        }
        else if (move.IsSale)
        {
            AskToSell(card);
        }
        else
        {
            Send(card, move, repeatable: true);
        }

        return move.Kind;
    }

    /// <summary>
    /// The free place of the bench that is nearest to an occupied slot, preferring the side of the selected card. It is -1 when there
    /// is none, or when the selected card's own place is as near.
    /// </summary>
    public int FindLasestHandCardId(HeroCardElement slot)
    {
        if (CurPresenterChessman is not { } card || slot.Data == card)
        {
            return -1;
        }

        List<HeroCardElement> bench = UIChessmanPresenterPanel.Instance.HandCards;
        HeroCardElement? nearest = bench.Where(other => other != slot && (other.Data == null || other.Data == card))
            .OrderBy(other => Math.Abs(other.Index - slot.Index)).ThenBy(other => Math.Abs(other.Index - card.PosX)).FirstOrDefault();
        return nearest is { Data: null } ? nearest.Index : -1;
    }

    private static string? ReasonFor(CardMove move, CommandExecResult result) => result switch
    {
        CommandExecResult.TargetInvalid when move.Kind is EMoveType.StoreToHand or EMoveType.HandAccept or EMoveType.BattleToHand =>
            "Battle_Error_04",
        _ when move.IsOntoBoard && move.Y >= CardMove.OwnRows => "Battle_Error_OwnHalf",
        _ when move.IsOntoBoard && BattleStuff.LockArea is { IsModifiable: false } => "Battle_Error_11",
        // One tap too many on a card of the shop needs no words.
        _ => move.Kind is EMoveType.StoreToHand or EMoveType.HandAccept ? null : "Battle_Error_Move",
    };

    /// <summary>With a full bench, an offer that is the last copy for a star goes onto one that stands on the board.</summary>
    private CardMove ToBench(ChessmanCardData card, int slot) =>
        card.IsOffered && CanOperationChessman && BattleStuff.LockPlayer is { IsHandFull: true } player && UIBattleHelper.IsLastCopy(card.Res)
        && player.OwnPieces.Find(piece => piece.Data.Res == card.Res) is { Data: var copy }
            ? CardMove.ToCell(card, copy.PosX, copy.PosY)
            : CardMove.ToHand(card, slot);

    private void OnCancelActionChessman(InputListener.State state)
    {
        if (state == InputListener.State.Drag)
        {
            OnActionMoveCard();
        }
        else if (state == InputListener.State.LongPress)
        {
            BattleHeroTipShopElement.Instance.CloseView();
        }
    }

    private void OnClickCardEvent()
    {
        if (!IsOperationChessmanInStore || UIBattleHelper.GetInputSelectHandChessmanData(PressedObject) is not { IsOffered: true } card)
        {
            return;
        }

        if (!UIBattleHelper.MayOperate)
        {
            UIBattleHelper.ShowErrorPopTips("Battle_Error_10");
            return;
        }

        Send(card, ToBench(card, BattleStuff.LockPlayer!.GetHeadSpareHandCardPos()), repeatable: false);
        SetCurSelectChessman(null);
    }

    private void AutoMoveChessman()
    {
        if (!IsOperationPressChessman || BattleStuff.LockPlayer is not { IsCanPresenter: true } player)
        {
            return;
        }

        if (PressedObject?.GetComponent<HeroCardElement>() is { GridType: EGridType.Share } place)
        {
            if (place.OwnId == player.ID && player.GetShareCardByPos(place.Index) is { } share)
            {
                Send(share.Data, new CardMove(EMoveType.RemoveShare), repeatable: true);
            }

            return;
        }

        switch (UIBattleHelper.GetSelectChessmanData(PressedObject).Card)
        {
            case { State: ChessmanCardState.OnHand } when !CanOperationChessman:
                UIBattleHelper.ShowErrorPopTips("Battle_Error_11");
                break;
            case { State: ChessmanCardState.OnHand } card:
                player.BattleArea.GetProperPosInArea(player.BattleArea, card.Res.ChessmanUnitRes.AiRowPos, out int x, out int y);
                Send(card, CardMove.ToCell(card, x, y), repeatable: true);
                break;
            case { State: ChessmanCardState.InBattle, Tag: ChessmanCardTag.None } card when CanOperationChessman:
                Send(card, CardMove.ToHand(card, player.GetHeadSpareHandCardPos()), repeatable: true);
                break;
        }
    }

    private void AskToSell(ChessmanCardData card)
    {
        void Cancel()
        {
            _isSendPresenterCmd = false;
            SetChessmanInfoActive(false, null);
        }

        _isSendPresenterCmd = true;
        SecondaryPopupViewData question = UIBattleSellArea.Instance.Question;
        question.CancelCallback = Cancel;
        // The card may have moved, merged or gone into the fight while the question stood.
        question.ConfirmCallback = () =>
        {
            if (IsStillThere(card) && CardMove.Sale(card, CanOperationChessman) is { IsSale: true } sale)
            {
                Send(card, sale, repeatable: true);
            }
            else
            {
                Cancel();
            }
        };
        UISecondaryPopupView.OpenView(question, UIBattleSellArea.GoldFor(card));
    }

    private void Send(ChessmanCardData card, CardMove move, bool repeatable)
    {
        _isSendPresenterCmd = true;
        bool isMoving = _moving.ContainsKey(card);
        _moving[card] = _gesture;
        if (isMoving)
        {
            return;
        }

        bool hadEquipment = card.EquipmentList.Count > 0;
        UIBattleHelper.SendCommand(move.ToCommand(card), result =>
        {
            if (!IsAlive)
            {
                return;
            }

            _moving.Remove(card, out int gesture);
            SendMoveChessmanCallback(move, card, result, hadEquipment);
            if (gesture == _gesture)
            {
                _isSendPresenterCmd = false;
                SetChessmanInfoActive(false, null);
            }
        }, repeatable);
    }

    private void SendMoveChessmanCallback(CardMove move, ChessmanCardData card, CommandExecResult result, bool hadEquipment)
    {
        if (result == CommandExecResult.Success)
        {
            ShowSuccess(move.Kind == EMoveType.HandAccept ? EMoveType.StoreToHand : move.Kind, card, hadEquipment);
        }
        else if (UIBattleHelper.IsTold(result))
        {
            return;
        }
        else if (ReasonFor(move, result) is { } reason)
        {
            UIBattleHelper.ShowErrorPopTips(reason);
        }
        else
        {
            UISounds.Play("Sound/UI:systemhintnegative");
        }
    }

    private void ShowSuccess(EMoveType kind, ChessmanCardData card, bool hadEquipment)
    {
        Guarded.Call(PlayerPresenterEvent, kind);
        switch (kind)
        {
            case EMoveType.HandToBattle or EMoveType.StoreToBattle:
                UISounds.Play("Sound/UI:chessmove");
                UISounds.Play("Sound/UI:intobattle");
                IsExitOtherToBattleRecord = true;
                break;
            case EMoveType.BattleToBattle or EMoveType.HandToHand:
                UISounds.Play("Sound/UI:chessmove");
                break;
            case EMoveType.BattleToHand:
                UISounds.Play("Sound/UI:chessleave");
                break;
            case EMoveType.HandToStore or EMoveType.BattleToStore:
                UISounds.Play("Sound/UI:chesssale");

                // Its gold flies to the purse that is shown, which by now may be another player's.
                if (card.OwnerId == BattleStuff.LockPlayer?.ID)
                {
                    UIBattleSellArea.Instance.OnSelledCard(card, hadEquipment);
                }

                break;
            case EMoveType.StoreToHand:
                UISounds.Play("Sound/UI:chessbuy");
                break;
        }

        if (kind is EMoveType.StoreToHand or EMoveType.StoreToBattle)
        {
            Guarded.Call(BuyCardEvent);
        }
    }
}
