/*
 * Shows and hides the tip of a card or fighter and keeps the marks on the board in step with it.
 * Requests to show a tip end in ShowTip, which opens the view and moves the selection mark;
 * OnTipClosed takes the marks away again. Over-limit marks live in a pool list of their own, so a
 * change of selection leaves them alone. Holding empty ground shows all details and puts shop and
 * equipment aside until release.
 */
namespace Vexmoor.Client;

// The piece tip, the marks on the board, and the view of all pieces' details.
public partial class UIBattleVexmoorPresenter
{
    private readonly Marks _selectMarks = new();
    private readonly Marks _overLimitMarks = new();
    private bool _hidShop;
    private bool _hidEquipment;

    /// <summary>Stars and synergies stand on all pieces while empty ground is held.</summary>
    public bool IsShowAllChessmanInfo { get; private set; }

    /// <summary>Hiding the tip also ends the selection and a drag.</summary>
    public void SetChessmanInfoActive(bool active, ChessmanCardData? card)
    {
        if (!active)
        {
            BattleHeroTipElement.Instance?.Hide();
            SetCurSelectChessman(null);
        }
        else if (card != null)
        {
            // A card that is not on the board has no entity, and ShowTip then marks its hand slot.
            ShowTip(card, UIBattleHelper.FindCardInBattleListByData(card)?.Entity.Value);
        }
    }

    /// <summary>Shows the tip of anybody who fights on the watched board.</summary>
    public void SetChessmanInfoActive(Entity entity) => ShowTip(UIBattleHelper.GetChessmanBattleDataByEntity(entity)?.Data, entity);

    /// <summary>The marks go with the tip, whoever has closed it.</summary>
    public void OnTipClosed()
    {
        SetSelectBattleCardEffect(false, null, isMultiple: false);
        UIChessmanInfoShowPresenter.Instance?.SetBattleSelectChessmanActive(false, null);
    }

    /// <summary>
    /// Offers get no tip on a press; OnDragChessman opens theirs once the drag starts.
    /// </summary>
    public void OnShowChessmanInfo(ChessmanCardData? card)
    {
        if (card is { IsOffered: false })
        {
            SetChessmanInfoActive(true, card);
        }
    }

    /// <summary>
    /// With isMultiple a mark is added to those already there; otherwise the new one replaces them.
    /// Switching off clears them in either case.
    /// </summary>
    public void SetSelectBattleCardEffect(bool active, Transform? point, bool isMultiple)
    {
        if (!active || !isMultiple)
        {
            _selectMarks.Clear();
        }

        if (active)
        {
            _selectMarks.Add(Marks.Chosen, point);
        }
    }

    public void ShowOverLimitChess(BattlePlayer player, List<ChessmanBattleData> pieces)
    {
        // Comes before the early return, so old marks go even when no new ones may be shown, and
        // repeated calls do not stack marks.
        RecycleOverLimitChess();
        if (!player.IsCanPresenter || BattleStuff.IsSpeedUpMode)
        {
            return;
        }

        foreach (ChessmanBattleData piece in pieces)
        {
            _overLimitMarks.Add(Marks.OverLimit, piece.Entity.Value?.PerformerCtrl.RootNode);
        }
    }

    public void RecycleOverLimitChess() => _overLimitMarks.Clear();

    /// <summary>Lets the team mode mark the card's place in a share row as well.</summary>
    protected virtual void OnSelectChessman(ChessmanCardData cardData)
    {
    }

    private void ShowPressed(ChessmanCardData? card)
    {
        // While pieces cannot be moved, the tip follows the touched entity, so a fighter without a
        // card of the watched player can be looked at too.
        if (!CanOperationChessman && UIBattleHelper.GetTouchedEntity(PressedObject) is { } fighter)
        {
            SetChessmanInfoActive(fighter);
        }
        else
        {
            OnShowChessmanInfo(card);
        }
    }

    private void ShowTip(ChessmanCardData? card, Entity? entity)
    {
        BattleHeroTipElement tip = BattleHeroTipElement.Instance;
        // The view is opened again only for another card or entity, while the marks below are
        // renewed every time.
        if (tip.CardShowData is not { } shown || shown.CardData != card || shown.CardEntity != entity)
        {
            Views.OpenView(tip.SceneObject, new CardShowView(card, entity));
        }

        SetSelectBattleCardEffect(true, entity?.PerformerCtrl.RootNode ?? UIBattleHelper.FindHandSlot(card)?.Transform, isMultiple: false);
        UIChessmanInfoShowPresenter.Instance.SetBattleSelectChessmanActive(true, card);
        if (card is { IsOffered: false })
        {
            OnSelectChessman(card);
        }
    }

    private void SetChessmanTipsActive(bool active)
    {
        // OnTouchUp passes false after every touch. Without this check each release would reopen a
        // panel from old flags, and a repeated true would record the closed panels as not open.
        if (active == IsShowAllChessmanInfo)
        {
            return;
        }

        IsShowAllChessmanInfo = active;
        UIChessmanInfoShowPresenter.Instance.SetChessmanInfoActive(active);
        UIHeroSelectPanel shop = UIHeroSelectPanel.Instance;
        UIBattleEquipPanel equipment = UIBattleEquipPanel.Instance;
        if (active)
        {
            // Both states must be read before the panels are closed. If both were open, only the
            // shop comes back.
            _hidShop = shop.IsOpen;
            _hidEquipment = equipment.IsOpen;
            Views.CloseView(shop.SceneObject);
            Views.CloseView(equipment.SceneObject);
        }
        else if (_hidShop)
        {
            shop.Reopen();
        }
        else if (_hidEquipment)
        {
            Views.OpenView(equipment.SceneObject);
        }
    }
}
