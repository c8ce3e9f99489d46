namespace Vexmoor.Client;

/// <summary>The shop offers a piece for which the host has the gold and the room.</summary>
public sealed class CanBuyPiece : ConditionView
{
    /// <summary>Only one that would begin a synergy with a piece on the board, and none while the bench has such a piece.</summary>
    public bool IsPartner;

    public override bool GetSetValue() => true;

    public override bool GetCurValue()
    {
        if (GuideMatch.Host is not { BattleCardsData: not null, IsHandFull: false } host)
        {
            return false;
        }

        bool isBought = IsPartner && host.HandCards.Exists(static card => GuideMatch.IsPartner(card.Res));
        return !isBought && GuideMatch.FindOffer(0, IsPartner) != null;
    }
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
