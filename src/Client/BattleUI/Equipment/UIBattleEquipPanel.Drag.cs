/*
 * Turns input on equipment cells into selections, gifts and equip commands. OnDragEquip starts a
 * drag from a depot cell and then moves the picture and follows the piece under the pointer;
 * OnCancelTouchEquip tries the drop and ends the drag. CurSelectEquip is the state that tells
 * whether a drag runs, and the marks over pieces depend on it. A dropped item stays in _dropped
 * until the match answers, which keeps Refresh from listing it in the depot meanwhile.
 */
namespace Vexmoor.Client;

// Taps on cells, and dragging equipment from the depot onto a piece, the piece tip or the teammate.
public sealed partial class UIBattleEquipPanel
{
    private static readonly Vector3 BelowFeet = new(0, -30, 0);

    // They wait on their pieces, and not in the depot, until the match has answered.
    private readonly List<EquipmentData> _dropped = [];

    /// <summary>
    /// Belongs to the drag until an accepted drop hands it to the callback that recycles it.
    /// </summary>
    private UIEquipElement? _dragImage;
    private ChessmanCardData? _hovered;

    // A tip that was open before the drag stays, so that the equipment can be dropped on it.
    private bool _keepsTip;

    /// <summary>The equipment that is being dragged.</summary>
    public EquipSource? CurSelectEquip { get; private set; }

    public bool IsDragEquip => CurSelectEquip != null;

    private static UIEquipElement? PressedCell => InputListenerManager.Instance.CurSelectObject?.GetComponent<UIEquipElement>();

    /// <summary>
    /// Over the piece tip there is no piece, so that one hidden behind the tip is not picked.
    /// </summary>
    private static ChessmanCardData? PieceUnderPointer => BattleHeroTipElement.Instance.IsEnterArea
        ? null
        : UIBattleHelper.GetSelectChessmanData(BoardTouch.Place).Card;

    /// <summary>Marks the pieces on which the dragged equipment would make something, or else those that the compose tree names.</summary>
    public void FreshComposeMarks()
    {
        // The old marks go first, since this runs at the start and at the end of a drag with
        // different pieces.
        UIBubbleTips.Instance.ClearCreatBubbleTip(BubbleTipType.EquipGuideCompose);
        List<ChessmanCardData> pieces = CurSelectEquip is { Data: var item }
            ? UIBattleHelper.GetOwnCards(BattleStuff.LockPlayer!).FindAll(card => Composing.With(card, item).Count > 0)
            : UIEquipComposeTreePanel.Instance.CurComposeChessmans;
        foreach (ChessmanCardData card in pieces)
        {
            if (UIBattleHelper.FindRoleModelPoint(card, EffectAttachPos.Foot) is { } place)
            {
                UIBubbleTips.Instance.CreatBubbleTip(BubbleTipType.EquipGuideCompose, new BubbleTipViewData(place, card)
                {
                    IsFollow = true,
                    OffsetPos = card.State == ChessmanCardState.InBattle ? BelowFeet : Vector3.Zero,
                    OverrideOrder = BubbleTipViewData.OrderType.Scene,
                });
            }
        }
    }

    /// <summary>
    /// Only an item from the depot can be given; for a worn one or a tree node the area gets null.
    /// </summary>
    private static void OfferGift(EquipSource source) =>
        UIBattleGiveEquipArea.Instance?.SetGiveAreaActive(source.CurState == EquipSource.State.InWarehouse ? source.Data : null);

    private void OnClickEquip()
    {
        // Cells in state None, such as the parts in an equipment tip, do not react here.
        if (PressedCell is not { EquipSrc: { CurState: not EquipSource.State.None } source } cell)
        {
            return;
        }

        UIEquipComposeTreePanel tree = UIEquipComposeTreePanel.Instance;
        if (source.CurState == EquipSource.State.InComposeTree)
        {
            UISounds.Play("Sound/UI:commonbtn");
            tree.FreshSelect(cell);
        }
        else
        {
            Views.OpenView(tree.SceneObject, source.Data);
        }

        OfferGift(source);
    }

    private void OnDragEquip()
    {
        if (!IsDragEquip && UIBattleHelper.MayOperate && PressedCell?.EquipSrc is { CurState: EquipSource.State.InWarehouse } source)
        {
            BeginDrag(source);
        }

        if (!IsDragEquip)
        {
            return;
        }

        _dragImage?.Transform.Position = BoardTouch.Position;
        UIBattleGiveEquipArea.Instance?.FollowPointer();
        StayActionSelectInfo();
    }

    private void BeginDrag(EquipSource source)
    {
        CurSelectEquip = source;
        _hovered = null;
        // Must be read before the drag moves over a piece, which opens the tip itself.
        _keepsTip = BattleHeroTipElement.Instance.IsOpen;
        _dragImage = UIBattleHelper.CreatEquipElement(source, UIBattleVexmoorMode.Instance.Transform);
        _dragImage?.SetTriggerActive(false);
        UISounds.Play("Sound/UI:selectcheese");
        // Hides the window but leaves IsOpen as it is, so EndDrag brings back only a depot that
        // was open.
        SetWindowActive(false);
        UIEquipComposeTreePanel.Instance.SetWindowActive(false);
        OfferGift(source);
        FreshComposeMarks();
    }

    private void StayActionSelectInfo()
    {
        ChessmanCardData? piece = PieceUnderPointer is { Tag: ChessmanCardTag.None } own ? own : null;
        if (piece == _hovered)
        {
            return;
        }

        _hovered = piece;
        // Once a piece has been hovered, the tip shows that piece and no longer the earlier one,
        // so leaving it for empty ground closes the tip.
        _keepsTip &= piece == null;
        UIBattleVexmoorPresenter board = UIBattleVexmoorPresenter.Instance;
        if (piece != null)
        {
            board.SetChessmanInfoActive(true, piece);
            board.SetCurSelectChessman(piece);
        }
        else if (!_keepsTip)
        {
            board.SetChessmanInfoActive(false, null);
        }
    }

    private void OnCancelTouchEquip(InputListener.State state)
    {
        if (state == InputListener.State.Drag && CurSelectEquip is { } source && UIBattleHelper.MayOperate && !BoardTouch.WasCancelled)
        {
            OnActionEquipMove(source.Data);
        }

        EndDrag();
    }

    private void EndDrag()
    {
        // A release can arrive here twice, from the cell and from OnTouchUp; the second call does
        // nothing.
        if (!IsDragEquip)
        {
            return;
        }

        // Cleared before FreshComposeMarks, which then goes back to the pieces that the compose
        // tree names. After an accepted drop _dragImage is already null, so its picture stays
        // until the answer.
        CurSelectEquip = null;
        GameObjectPoolMgr.Recycle(_dragImage?.SceneObject);
        _dragImage = null;
        SetWindowActive(true);
        UIEquipComposeTreePanel.Instance.SetWindowActive(true);
        FreshComposeMarks();
        if (UIBattleGiveEquipArea.Instance is { IsGiveEquipArea: false } gifts)
        {
            gifts.SetGiveAreaActive(null);
        }
    }

    private void OnActionEquipMove(EquipmentData item)
    {
        // The gift area is tried first, so a drop there never reaches a piece.
        if (UIBattleGiveEquipArea.Instance is { } gifts && gifts.FollowPointer())
        {
            gifts.OnGiveEquip();
            return;
        }

        BattleHeroTipElement tip = BattleHeroTipElement.Instance;
        BattlePlayer player = BattleStuff.LockPlayer!;
        // The tip may show an opponent, whose place on its own board is that of another piece on this one.
        if ((tip.IsEnterArea ? tip.CardShowData!.CardData : PieceUnderPointer) is not { } target
            || !UIBattleHelper.GetOwnCards(player).Contains(target))
        {
            return;
        }

        if (!player.HasFreeEquipmentSlot(target))
        {
            UIBattleHelper.ShowErrorPopTips("Battle_Error_09", "Sound/UI:equipfull");
            return;
        }

        if (tip.IsEnterArea)
        {
            tip.PlayerActionEffect();
        }

        // Worked out before the command, while the piece does not yet wear the item. Afterwards
        // the item would count twice, as worn and as the one to add.
        List<EquipmentData> results = Composing.With(target, item);
        UIEquipElement? dropped = _dragImage;
        _dragImage = null;
        _dropped.Add(item);
        IsRefreshEquip = true;
        // The result 0 means that the item is just put on. The answer callback runs before OnWorn
        // and on failure too, so a refused item returns to the depot list with the next refresh.
        Composing.Send(target, item.ResId, 0, () => OnWorn(results), () =>
        {
            GameObjectPoolMgr.Recycle(dropped.IfAlive()?.SceneObject);
            _dropped.Remove(item);
            IsRefreshEquip = true;
        });
    }

    private void OnWorn(List<EquipmentData> results)
    {
        Guarded.Call(WearEquipEvent);
        UISounds.Play("Sound/UI:equipequipment");
        // No tree opens while the player is already pressing again. LateUpdate is called directly
        // so that the tree opens on refreshed data instead of waiting for the end of the frame.
        if (results is [var first, ..] && !InputListenerManager.Instance.IsPress)
        {
            LateUpdate();
            Views.OpenView(UIEquipComposeTreePanel.Instance.SceneObject, first);
        }
    }
}
