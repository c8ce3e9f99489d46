/*
 * Runs one drag at a time: Begin creates the visuals, MoveChess follows the pointer, and End gives
 * everything back. _place remembers the last place found, so the model, reach and arrow change
 * only when the pointer comes to another one, while the swap preview is worked out on each move.
 * Every Begin needs its End, which releases the card's former place and the pooled objects.
 */
namespace Vexmoor.Client;

/// <summary>
/// Shows what a drop would do. The card's figure hangs on the pointer; over an own cell or slot a translucent one stands there instead,
/// with an arrow from the card's place and, on the board, the cells that it would reach.
/// </summary>
internal sealed class CardDrag
{
    private static readonly string ArrowKey = ResourceConfigAttribute.GetResouceKey<FXArrowLine>()!;

    private readonly Marks _underModel = new();
    private readonly ReachMarks _reach = new();
    private readonly WildcardHints _hints = new();
    private UIBattleHeroCardElement? _floating;
    private SceneObject? _model;
    private FXArrowLine? _arrow;
    private Component? _place;

    /// <summary>None while nothing is dragged.</summary>
    public ChessmanCardData? Card { get; private set; }

    public SwapPreview Swap { get; } = new();

    private static UIBattleVexmoorPresenter Board => UIBattleVexmoorPresenter.Instance;

    /// <summary>Loads what the first drag would wait for.</summary>
    public static void Warmup()
    {
        Warmupper.WarmupArtRes([ArrowKey, Marks.Chosen, Marks.OverLimit, UIBattleHeroCardElement.ResKey!], 0);
        Warmupper.WarmupArtRes(ReachMarks.Key, 0, ReachMarks.UsualCount);
    }

    public void Begin(ChessmanCardData card)
    {
        Card = card;
        // MoveChess compares with this, so until a place is found the floating figure stays and
        // the model remains hidden.
        _place = null;
        _floating = UIBattleHelper.CreatHeroCard(UIBattleVexmoorMode.Instance.Transform);
        _floating?.ShowFigureOnly(card);
        _floating?.IsDrag = true;
        _model = UIBattleHelper.GetDragHeroModelInUI(card.Res.EntityResId);
        _underModel.Add(Marks.Chosen, _model?.Transform);
        if (_model != null)
        {
            _model.SetActive(false);
            BattleStuff.BattleStage?.FormerPlaces.Hold(card, _model);
        }

        // Read only here: a change of the setting takes effect with the next drag.
        if (Board.IsShowDragLineEffect)
        {
            _arrow = GameObjectPoolMgr.Alloc(ArrowKey, BattleWorld.Instance.Transform)?.GetComponent<FXArrowLine>();
        }

        FreshDragUseCardEffect();
    }

    public void End()
    {
        // Comes before Card is cleared, as it names the card that Begin put on hold.
        BattleStuff.BattleStage?.FormerPlaces.LetGo(Card!);
        Card = null;
        Swap.Exit();
        _hints.Clear();
        _reach.Clear();
        // Takes the marks off the model before the model itself is recycled.
        _underModel.Clear();
        _arrow.IfAlive()?.Close();
        GameObjectPoolMgr.Recycle(_arrow?.SceneObject);
        UIBattleHelper.RecycleUIModel(_model);
        _floating.IfAlive()?.Recycle();
        // Cleared so that the next drag cannot touch objects that were already given back.
        _arrow = null;
        _model = null;
        _floating = null;
    }

    public void FreshDragUseCardEffect()
    {
        // Does nothing between drags, so a caller need not check for one.
        if (Card != null)
        {
            _hints.Show(Card, includeBoard: Board.CanOperationChessman);
        }
    }

    public void MoveChess(bool isOverSellArea)
    {
        ChessmanCardData card = Card!;
        BattlePlayer player = BattleStuff.LockPlayer!;
        _floating?.Transform.Position = BoardTouch.Position;
        if (_model == null)
        {
            return;
        }

        // Over the sell area no place counts, which brings back the floating figure and hides the
        // model.
        Component? place = isOverSellArea ? null : FindPlace(card, player);
        ChessmanCardData? occupant = place switch
        {
            HeroCardElement slot => slot.Data,
            BattleChessGrid cell => player.GetBattleChessmanByPos(cell.GridX, cell.GridY)?.Data,
            _ => null,
        };
        if (place != _place)
        {
            _place = place;
            _floating?.SetModelActive(place == null);
            // Over the card's own place StandOn gets null, so no model, reach or arrow appears.
            // The floating figure is hidden there too, as a place was found.
            StandOn(occupant == card ? null : place, card, _model);
        }

        // A shared card in a slot is not swapped, but one on a cell can be if the player's rule
        // allows it.
        bool swaps = occupant != null && occupant != card && player.IsChessmanSwappable(card, occupant)
            && (place is BattleChessGrid || occupant.Tag != ChessmanCardTag.Share);
        Swap.Show(card, swaps ? occupant : null, _model);
    }

    private static Component? FindPlace(ChessmanCardData card, BattlePlayer player)
    {
        if (BoardTouch.Slot is { } slot)
        {
            // A slot under the pointer ends the search even when it is refused; a cell behind it
            // is not tried.
            return slot.OwnId == player.ID && card.Tag != ChessmanCardTag.Share ? slot : null;
        }

        return Board.CanOperationChessman && BoardTouch.Cell is { GridY: < CardMove.OwnRows } cell && cell.OwnId == player.ID ? cell : null;
    }

    private void StandOn(Component? place, ChessmanCardData card, SceneObject model)
    {
        model.SetActive(place != null);
        _reach.Show(place as BattleChessGrid, card.AtkDistance);
        if (place != null)
        {
            // Moved before the arrow opens, since the arrow is given this transform as its end.
            model.Transform.Position = place.Transform.Position;
        }

        if (place != null && UIBattleHelper.FindPlace(card) is { } start)
        {
            _arrow?.Open(start, model.Transform);
        }
        else
        {
            _arrow?.Close();
        }
    }
}
