namespace Vexmoor.Client;

/// <summary>The shop offers that piece, or any without an id, and the host has the gold and the room for it.</summary>
public sealed class CanBuyPiece : ConditionView
{
    [Names(GuideConfig.PieceId)]
    public uint EntityResId;

    public override bool GetSetValue() => true;

    public override bool GetCurValue() => GuideMatch.FindOffer(EntityResId)?.Data is { } card
        && card.Res.BuyPrice <= GuideMatch.Host.Gold && !GuideMatch.Host.IsHandFull;
}

/// <summary>One of the host's numbers lies between two bounds, both included.</summary>
public sealed class HostCount : ConditionView
{
    public Counted Of;
    public int Min;
    public int Max = int.MaxValue;

    public enum Counted
    {
        Round,
        Health,
        Gold,
        Level,
        FreePlaces,
        DepotItems,
        WornItems,
    }

    public override bool GetSetValue() => true;

    public override bool GetCurValue() => GuideMatch.Host.BattleCardsData != null && Count(GuideMatch.Host) is var count
        && count >= Min && count <= Max;

    private static int WornBy(BattlePlayer host)
    {
        int items = 0;
        foreach (ChessmanBattleData piece in host.BattleCardsData.Chessmans)
        {
            items += piece.Data.EquipmentList.Count;
        }

        return items;
    }

    private int Count(BattlePlayer host) => Of switch
    {
        Counted.Round => host.Context.CurRound,
        Counted.Health => host.Hp,
        Counted.Gold => host.Gold,
        Counted.Level => host.MatchLevel,
        Counted.FreePlaces => host.MatchLevel - host.BattleCardsData.Chessmans.Count,
        Counted.DepotItems => host.EquipmentList.Count,
        _ => WornBy(host),
    };
}

/// <summary>The host prepares on their own board, drags nothing and has no question to answer.</summary>
public sealed class IsFreeToAct : ConditionView
{
    public bool MayDragPiece;

    public override bool GetSetValue() => true;

    public override bool GetCurValue() => GuideMatch.Context.CurPhase == RoundPhase.Prepare && UIBattleHelper.MayOperate
        && !UISecondaryPopupView.Instance.IsOpen && !UIBattleEquipPanel.Instance.IsDragEquip
        && (MayDragPiece || !UIBattleVexmoorPresenter.Instance.IsDragChessman);
}
