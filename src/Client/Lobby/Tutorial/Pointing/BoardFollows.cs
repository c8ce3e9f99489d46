namespace Vexmoor.Client.Guide;

/// <summary>
/// The last such card of the shop that the host can pay, or the first of the bench or the board. Without an id any piece will do.
/// </summary>
public sealed class FollowChessman : BaseFollow
{
    [Names(GuideConfig.PieceId)]
    public uint EntityResId;
    public ChessmanCardState State;

    /// <summary>In the shop: only one that would begin a synergy with a piece on the board.</summary>
    public bool IsPartner;

    public override Transform? FindTarget() => State switch
    {
        ChessmanCardState.InShop => GuideMatch.FindOffer(EntityResId, IsPartner)?.Transform,
        ChessmanCardState.OnHand => FindOnBench(),
        ChessmanCardState.InBattle => FindOnBoard(),
        _ => null,
    };

    // One that begins a synergy comes first.
    private Transform? FindOnBench() => (FindSlot(isPartner: true) ?? FindSlot(isPartner: false))?.Transform;

    private HeroCardElement? FindSlot(bool isPartner)
    {
        foreach (HeroCardElement slot in GuideMatch.HandSlots)
        {
            if (GuideMatch.IsPiece(slot.Data, EntityResId, isPartner))
            {
                return slot;
            }
        }

        return null;
    }

    private Transform? FindOnBoard()
    {
        foreach (ChessmanBattleData piece in BattleStuff.LockPlayer!.BattleCardsData.Chessmans)
        {
            if (GuideMatch.IsPiece(piece.Data, EntityResId))
            {
                return UIBattleHelper.FindRole(piece)?.Transform;
            }
        }

        return null;
    }
}

/// <summary>The avatar of the watched board. The host's stands still meanwhile.</summary>
public sealed class FollowChessmanPlayer : BaseFollow
{
    public override void Start()
    {
        base.Start();
        Hold(true);
    }

    public override Transform? FindTarget() => BattleStuff.LockArea?.Art.SelfChessPlayer?.Model?.Transform;

    protected override void FollowOver() => Hold(false);

    private static void Hold(bool isHeld) => BattleStuff.HostPlayer?.BattleArea?.Art.SelfChessPlayer?.PauseMove(isHeld);
}

/// <summary>A place of the host's board that has no object of its own to follow.</summary>
public abstract class BoardPlaceFollow : BaseFollow
{
    private SceneObject? _mark;

    protected abstract Vector3? FindPlace(BattlePlayer host);

    public override Transform? FindTarget()
    {
        if (GuideMatch.Host is not { BattleArea: { } board } host || board != BattleStuff.LockArea || FindPlace(host) is not { } place)
        {
            return null;
        }

        _mark ??= new SceneObject(GetType().Name, GuideManager.Instance.Transform);
        _mark.Transform.Position = board.Art.ArtRoot.Position + place;
        return _mark.Transform;
    }
}

public sealed class FollowGroundEquip : BoardPlaceFollow
{
    protected override Vector3? FindPlace(BattlePlayer host) =>
        host.BattleArea.GroundEquipments is [var first, ..] ? first.Pos.ToVector3Xzy() : null;
}

/// <summary>The first free cell of a row, from its middle on.</summary>
public sealed class FollowFreeCell : BoardPlaceFollow
{
    public int Row = 1;

    protected override Vector3? FindPlace(BattlePlayer host)
    {
        int width = host.BattleArea.AreaWidth;
        for (int step = 0; step < width; step++)
        {
            int column = (width / 2 + step) % width;
            if (host.GetBattleChessmanByPos(column, Row) == null)
            {
                return new Vector3(column + 0.5f, 0, Row + 0.5f);
            }
        }

        return null;
    }
}
