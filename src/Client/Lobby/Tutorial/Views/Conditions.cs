/*
 * Conditions that a lesson compares with the match: GetCurValue reads the state at that moment,
 * GetSetValue gives the value wanted, and ActiveView.AllHold passes when the two agree for every
 * view in its list. Where the wanted value is a field, false asks for the opposite state; the two
 * star-up conditions want true. The inherited Apply is empty, so running one as a step changes
 * nothing and at most waits a frame.
 */
namespace Vexmoor.Client;

public sealed class SecondaryPopupView : ConditionView
{
    public bool IsActive;

    public override bool GetSetValue() => IsActive;

    public override bool GetCurValue() => UISecondaryPopupView.Instance.IsOpen;
}

public sealed class CheckExitActiveWindow : ConditionView
{
    public bool IsActive;
    public string GroupId = BattleSwitchConfig.CenterArea;

    public override bool GetSetValue() => IsActive;

    public override bool GetCurValue() => UISwitchViewControl.Instance.CheckIsExitActiveView(GroupId);
}

/// <summary>Something is being dragged.</summary>
public sealed class PresenterChessmanOrEquip : ConditionView
{
    public bool IsPresenter;

    public override bool GetSetValue() => IsPresenter;

    /// <summary>
    /// Either drag is enough for true, so with IsPresenter false the condition holds only while
    /// neither a piece nor an item is dragged.
    /// </summary>
    public override bool GetCurValue() => UIBattleVexmoorPresenter.Instance.IsDragChessman || UIBattleEquipPanel.Instance.IsDragEquip;
}

/// <summary>The depot's list shows an item.</summary>
public sealed class ExitEquip : ConditionView
{
    public bool IsExit;

    public override bool GetSetValue() => IsExit;

    public override bool GetCurValue() => GuideMatch.FirstEquip != null;
}

/// <summary>A piece has gained a star in this match.</summary>
public sealed class AssemblyCardRecord : ConditionView
{
    public bool IsExit;

    public override bool GetSetValue() => IsExit;

    public override bool GetCurValue() => UIBattleInfoPanel.Instance.IsExitAssemblyRecord;
}

/// <summary>A piece has been put on the board in this match.</summary>
public sealed class OherToBattleRecord : ConditionView
{
    public bool IsExit;

    public override bool GetSetValue() => IsExit;

    public override bool GetCurValue() => UIBattleVexmoorPresenter.Instance.IsExitOtherToBattleRecord;
}

public sealed class CheckGamePhase : ConditionView
{
    public bool IsEqual;
    public RoundPhase CheckPhase;

    public override bool GetSetValue() => IsEqual;

    /// <summary>
    /// IsEqual false turns the test round: with CheckPhase at Prepare, the condition then holds in
    /// every phase but Prepare.
    /// </summary>
    public override bool GetCurValue() => GuideMatch.Context.CurPhase == CheckPhase;
}

public sealed class HandExitChessman : ConditionView
{
    public bool CheckValue;

    /// <summary>
    /// Overrides the false of ConditionView, so as a step this yields once although there is
    /// nothing to apply.
    /// </summary>
    protected override bool WaitsAFrame => true;

    public override bool GetSetValue() => CheckValue;

    public override bool GetCurValue() => GuideMatch.Host.HandCards.Count > 0;
}

public sealed class BattleExitChessman : ConditionView
{
    public bool CheckValue;

    protected override bool WaitsAFrame => true;

    public override bool GetSetValue() => CheckValue;

    /// <summary>
    /// Without board data the left side is null, and null &gt; 0 is false. The board then counts as
    /// empty, and a CheckValue of false holds.
    /// </summary>
    public override bool GetCurValue() => GuideMatch.Host.BattleCardsData?.Chessmans.Count > 0;
}

public sealed class NeedBuyStarUpChessman : ConditionView
{
    protected override bool WaitsAFrame => true;

    public override bool GetSetValue() => true;

    /// <summary>
    /// Both halves matter: once CanHandStarUp is true this turns false, even if the shop could
    /// still supply a star-up.
    /// </summary>
    public override bool GetCurValue() => GuideMatch.CanShopStarUp && !GuideMatch.CanHandStarUp;
}

public sealed class CanPresenterHandStarUp : ConditionView
{
    protected override bool WaitsAFrame => true;

    public override bool GetSetValue() => true;

    public override bool GetCurValue() => !GuideMatch.IsCenterTaken && GuideMatch.CanHandStarUp;
}
