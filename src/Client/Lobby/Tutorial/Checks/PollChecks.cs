using System.Collections;

namespace Vexmoor.Client.Guide;

/// <summary>A card of the shop would make a star, and the host has more gold than it costs.</summary>
public sealed class CanBuyAssemblyCard : PollCheck
{
    protected override bool Holds() =>
        GuideMatch.ShopSlots.Exists(static slot => slot.IsCanStarUp && slot.Data?.Res.BuyPrice < GuideMatch.Host.Gold);
}

public sealed class CanPresenterStarUp : PollCheck
{
    public bool IsCheckExitWindow = true;

    protected override bool Holds() => !(IsCheckExitWindow && GuideMatch.IsCenterTaken) && GuideMatch.CanHandStarUp;
}

public sealed class CheckViewActive : PollCheck
{
    public List<IActiveView?> CheckViews = [];

    protected override bool Holds() => ActiveView.AllHold(CheckViews);
}

/// <summary>The depot's list shows an item.</summary>
public sealed class ExitEquip : PollCheck
{
    protected override bool Holds() => GuideMatch.FirstEquip != null;
}

/// <summary>The lessons are over, or a round is reached, and there is no leave button yet.</summary>
public sealed class GuideOver : PollCheck
{
    public bool IsRoundOver;
    public int RoundCount;
    public bool IsGuideOver = true;

    protected override bool Holds() => !GuidePanel.Instance.Button_Leave.SceneObject.ActiveInHierarchy
        && ((IsGuideOver && GuideManager.Instance.CurState == GuideManager.State.Over)
            || (IsRoundOver && GuideMatch.Context.CurRound >= RoundCount));
}

/// <summary>The player has exactly this level, or does not exist.</summary>
public sealed class LevelChange : PollCheck
{
    public uint PlayerId = 1;
    public int Level;

    protected override bool Holds() => GuideMatch.FindPlayer(PlayerId) is not { } player || player.MatchLevel == Level;
}

public sealed class PlayerExitChessman : PollCheck
{
    public bool IsExitChessman;

    protected override bool Holds() =>
        IsExitChessman == (GuideMatch.Host.HandCards.Count + GuideMatch.Host.BattleCardsData.Chessmans.Count > 0);
}

public sealed class PlayerFinish : PollCheck
{
    protected override bool Holds() => GuideMatch.Host.IsFinish;
}

public sealed class RoundChange : PollCheck
{
    public int Round;

    protected override bool Holds() => GuideMatch.Context.CurRound == Round;
}

public sealed class StageChange : PollCheck
{
    public RoundPhase CheckPhase;

    protected override bool Holds() => GuideMatch.Context.CurPhase == CheckPhase;
}

/// <summary>The open shop marks a card that would make a star.</summary>
public sealed class ShopFreshStarUpChessman : PollCheck
{
    public bool IsCanBuy;
    public bool IsNeedNoExitStarUp;

    protected override bool Holds() => UIHeroSelectPanel.Instance.IsOpen && (IsCanBuy
        ? GuideMatch.CanShopStarUp && !(IsNeedNoExitStarUp && GuideMatch.CanHandStarUp)
        : GuideMatch.ShopSlots.Exists(static slot => slot.IsCanStarUp));
}

/// <summary>Over one frame after the node of that key.</summary>
public sealed class PreGuideNode : BaseCheck
{
    public string FindKey = "";

    protected override IEnumerator OnInstall()
    {
        Predicate<IGuideNode> isWanted = node => node.GetNodeKey() == FindKey;
        yield return Wait.Until(() => GuideManager.Instance.OverNodes.Exists(isWanted));
        yield return null;
        IsFinish = true;
    }
}
