namespace Vexmoor.Client;

// Finding the card or piece under the finger. Nothing here throws for what is missing.
public static partial class UIBattleHelper
{
    private static List<ChessmanBattleData>? WatchedPieces => BattleStuff.LockPlayer?.BattleCardsData?.Chessmans;

    /// <summary>The card of a hand slot or of a cell; with <paramref name="searchModels"/> also of the figure under the touch.</summary>
    public static ChessmanCardData? GetSelectChessmanData(SceneObject? obj, bool allCamps, bool searchModels) =>
        obj == null ? null : GetInputSelectHandChessmanData(obj) ?? GetCurSelectBattleCard(obj, allCamps, searchModels)?.Data;

    /// <summary>
    /// The watched player's card on a touched card, slot, figure or cell. In a fight an opponent counts as found, without a card.
    /// </summary>
    public static (bool IsFound, ChessmanCardData? Card) GetSelectChessmanData(SceneObject? obj)
    {
        bool isBoardOpen = UIBattleVexmoorPresenter.Instance.CanOperationChessman;
        if (!isBoardOpen && GetTouchedEntity(obj) is { } fighter)
        {
            return (true, FindCardInBattleListByData(GetChessmanBattleDataByEntity(fighter)?.Data)?.Data);
        }

        ChessmanCardData? card = GetInputSelectHandChessmanData(obj)
            ?? (isBoardOpen ? (GetCardByChessmanRaycast(obj, allCamps: false) ?? GetCardByGridChess(obj, allCamps: false))?.Data : null);
        return (card != null, card);
    }

    /// <summary>The card of a shop card or a slot. A teammate's counts only when it is shared.</summary>
    public static ChessmanCardData? GetInputSelectHandChessmanData(SceneObject? obj) => obj?.GetComponent<UIBattleHeroCardElement>()?.Data
        ?? (obj?.GetComponent<HeroCardElement>()?.Data is { } card
            && (card.Tag == ChessmanCardTag.Share || card.OwnerId == BattleStuff.LockPlayer?.ID)
                ? card
                : null);

    /// <summary>Who lives on the watched board in that figure or on that cell.</summary>
    public static Entity? GetTouchedEntity(SceneObject? obj) =>
        (obj?.GetComponent<ChessmanRaycastCollider>()?.Entity ?? GetEntityByGridChess(obj)) is { Unit.IsAlive: true } entity
        && entity.BattleArea == BattleStuff.LockArea
            ? entity
            : null;

    public static ChessmanBattleData? GetCurSelectBattleCard(SceneObject? obj, bool allCamps, bool searchModels)
    {
        ChessmanBattleData? piece = GetCardByGridChess(obj, allCamps);
        return piece != null || !searchModels
            ? piece
            : GetCardByChessmanRaycast(InputListenerManager.Instance.GetSelectObject(typeof(ChessmanRaycastCollider)), allCamps);
    }

    /// <summary>The first piece whose card stands on that cell, if it lives.</summary>
    public static ChessmanBattleData? GetCardByGridChess(SceneObject? obj, bool allCamps)
    {
        if (obj?.GetComponent<BattleChessGrid>() is not { } cell || BattleStuff.LockArea is not { } area || cell.OwnId != area.Id)
        {
            return null;
        }

        foreach (CampChessmanBattleData camp in area.CampChessmanDatas)
        {
            if ((allCamps || camp.CampId == BattleStuff.LockCamp) && FindAt(camp.Chessmans, cell.GridX, cell.GridY) is { } piece)
            {
                return IfLiving(piece);
            }
        }

        return null;
    }

    public static ChessmanBattleData? GetCardByChessmanRaycast(SceneObject? obj, bool allCamps) =>
        obj?.GetComponent<ChessmanRaycastCollider>()?.Entity is { } entity && (allCamps || entity.CampId == BattleStuff.LockCamp)
            ? IfLiving(GetChessmanBattleDataByEntity(entity))
            : null;

    /// <summary>Who occupies that cell of the watched board now, which in a fight need not be who started there.</summary>
    public static Entity? GetEntityByGridChess(SceneObject? obj) =>
        obj?.GetComponent<BattleChessGrid>() is { } cell && BattleStuff.LockArea is { } area && cell.OwnId == area.Id
            ? area.GridMgr.GetGrid(cell.GridX, cell.GridY)?.OccupyEntity
            : null;

    public static ChessmanBattleData? GetChessmanBattleDataByEntity(Entity? entity) =>
        entity != null && entity.BattleArea == BattleStuff.LockArea ? entity.BattleArea?.GetBattleCardByEntity(entity) : null;

    public static ChessmanBattleData? FindCardInBattleListByData(ChessmanCardData? card) =>
        card == null ? null : BattleStuff.LockPlayer?.BattleCardsData?.Find(card);

    public static ChessmanBattleData? FindCardInBattleListByPos(int x, int y) => WatchedPieces is { } pieces ? FindAt(pieces, x, y) : null;

    /// <summary>The board's cards, then the hand's.</summary>
    public static List<ChessmanCardData> GetPlayerAllChessman(BattlePlayer player) =>
        [.. player.BattleCardsData?.Chessmans.Select(piece => piece.Data) ?? [], .. player.HandCards];

    /// <summary>The hand's cards, then the board's without those that the teammate lends.</summary>
    public static List<ChessmanCardData> GetOwnCards(BattlePlayer player) =>
        [.. player.HandCards, .. player.OwnPieces.Select(piece => piece.Data)];

    /// <summary>With one more of these, the watched player owns as many as a star takes.</summary>
    public static bool IsLastCopy(ChessmanCardRes piece) => BattleStuff.LockPlayer is { } player
        && player.CheckCanAssembly(player.BattleCardsData.Identities, piece, GetOwnCards(player).Count(owned => owned.Res == piece) + 1);

    /// <summary>Where a card of the watched player stands in the scene; none for one in the shop.</summary>
    public static Transform? FindPlace(ChessmanCardData card) =>
        FindHandSlot(card)?.Transform ?? FindCardInBattleListByData(card)?.Entity.Value?.PerformerCtrl.RootNode;

    public static HeroCardElement? FindHandSlot(ChessmanCardData? card) =>
        card is { State: ChessmanCardState.OnHand } && FindHandSlot(card.OwnerId, card.PosX) is { } slot && slot.Data == card ? slot : null;

    /// <summary>That place of a player's bench, while the bench is shown.</summary>
    public static HeroCardElement? FindHandSlot(uint ownerId, int index)
    {
        IReadOnlyList<Transform> places = ScenePrefabsArea.Instance?.HandObjs ?? [];
        for (int i = 0; i < places.Count; i++)
        {
            if (places[i].GetComponentInChildren<HeroCardElement>(includeInactive: true) is { } slot
                && slot.OwnId == ownerId && slot.Index == index)
                {
                return slot;
            }
        }

        return null;
    }

    public static SceneObject? FindRoleModelPoint(ChessmanCardData card, EffectAttachPos attachPos) => card.State switch
    {
        ChessmanCardState.OnHand => FindHandSlot(card.OwnerId, card.PosX)?.SceneObject,
        ChessmanCardState.InBattle => FindRoleModelPoint(FindCardInBattleListByData(card), attachPos),
        _ => null,
    };

    public static SceneObject? FindRoleModelPoint(ChessmanBattleData? piece, EffectAttachPos attachPos) =>
        FindRole(piece) is { } role ? role.GetAttachNode(attachPos)?.SceneObject ?? role.SceneObject : null;

    /// <summary>The piece's figure, if it has one.</summary>
    public static RoleEntityPerformer? FindRole(ChessmanBattleData? piece) =>
        piece is { IsVailModel: true } ? piece.Entity.Value?.PerformerCtrl.Performer as RoleEntityPerformer : null;

    private static ChessmanBattleData? IfLiving(ChessmanBattleData? piece) => piece?.Entity.Value?.Unit is { IsAlive: true } ? piece : null;

    private static ChessmanBattleData? FindAt(List<ChessmanBattleData> pieces, int x, int y)
    {
        foreach (ChessmanBattleData piece in pieces)
        {
            if (piece.Data.PosX == x && piece.Data.PosY == y)
            {
                return piece;
            }
        }

        return null;
    }
}
