/*
 * Steps by which a lesson opens, closes or restricts screens, and one that marks the guide as
 * over. DataSet.Action calls Apply only in the tutorial, then yields once unless WaitsAFrame is
 * overridden to false. Steps that override it finish in the same call, so whatever follows may run
 * before the screen has had a frame to change.
 */
namespace Vexmoor.Client.Guide;

public sealed class OpenGuideLeaveButton : DataSet
{
    protected override void Apply() => GuidePanel.Instance.EnterOverView();
}

public sealed class ForceGuideOver : DataSet
{
    protected override bool WaitsAFrame => false;

    protected override void Apply() => GuideManager.SetGuideProgress(GuideManager.GuideProgressState.Over);
}

/// <summary>Holds until another player is watched.</summary>
public sealed class StoreAutoOpen : DataSet
{
    public bool IsActive;

    protected override void Apply() => UIHeroSelectPanel.Instance.IsAutoOpen = IsActive;
}

public sealed class StoreViewActive : DataSet
{
    public bool IsActive;

    protected override bool WaitsAFrame => false;

    /// <summary>
    /// Goes through UISwitchViewControl instead of switching the panel's object, so the shop is
    /// opened and closed by the same control that CloseAllActiveWindow uses.
    /// </summary>
    protected override void Apply() => SetOpen(UIHeroSelectPanel.Instance, IsActive);
}

public sealed class ForbiddenCloseStore : DataSet
{
    public bool IsActive;

    protected override bool WaitsAFrame => false;

    protected override void Apply() => UIHeroSelectPanel.Instance.IsForbiddenClosePanel = IsActive;
}

public sealed class EquipPanelMaskActive : DataSet
{
    public bool IsActive;

    protected override bool WaitsAFrame => false;

    protected override void Apply() => UIBattleEquipPanel.Instance.Image_ScrollMask.Enabled = IsActive;
}

public sealed class TotemShowActive : DataSet
{
    /// <summary>
    /// Starts as true, unlike the other switches here, so a step left as it is forces the totem
    /// open.
    /// </summary>
    public bool IsActive = true;

    protected override bool WaitsAFrame => false;

    protected override void Apply() => UIChessmanInfoShowPresenter.Instance.IsForceOpenTotem = IsActive;
}

public sealed class BarragePanelActive : DataSet
{
    public bool IsActive;

    protected override bool WaitsAFrame => false;

    /// <summary>
    /// Turned round because the panel holds a prohibition: false here sets IsForbiddenBarrage to
    /// true.
    /// </summary>
    protected override void Apply() => UIBarragePanel.Instance.IsForbiddenBarrage = !IsActive;
}

public sealed class CloseSecondaryPopupWindow : DataSet
{
    protected override void Apply() => UISecondaryPopupView.Instance.CloseView();
}

public sealed class CloseAllActiveWindow : DataSet
{
    protected override void Apply()
    {
        UISecondaryPopupView.Instance.CloseView();
        UISwitchViewControl.Instance.CloseAllActiveView();
    }
}
