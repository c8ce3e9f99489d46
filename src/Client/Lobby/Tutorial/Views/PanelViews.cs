/*
 * Views of panels and buttons that a lesson can both read and set. Those built on ShownView name
 * one object and inherit the reading and the switching; those built on SwitchView write both
 * themselves, as the two go through different members. GetCurValue can be asked at any time, but
 * Apply is reached through DataSet.Action, which skips it outside the tutorial. ActiveInHierarchy
 * also depends on the parents, so a view set to true can still read false under a hidden one.
 */
namespace Vexmoor.Client;

public sealed class PlayerView : ShownView
{
    protected override SceneObject Shown => UIBattlePlayerPanel.Instance.ViewAnim.SceneObject;
}

public sealed class DPSView : ShownView
{
    protected override SceneObject Shown => UIBattleDPSPanel.Instance.SceneObject;
}

public sealed class GameSetButton : ShownView
{
    protected override SceneObject Shown => UIBattleInfoPanel.Instance.Button_Set.SceneObject;
}

public sealed class ChessmanStoreButton : ShownView
{
    protected override SceneObject Shown => UIBattleInfoPanel.Instance.Button_Store.SceneObject;
}

public sealed class ChatButton : ShownView
{
    protected override SceneObject Shown => UIBattleInfoPanel.Instance.Rect_ChatPoint;
}

public sealed class ReadChessBookButton : ShownView
{
    protected override SceneObject Shown => UIBattleInfoPanel.Instance.GuideButton_ReadChessBook.SceneObject;
}

public sealed class AllView : SwitchView
{
    /// <summary>
    /// Reads the battle screens only, although Apply switches the guide's own content with them. A
    /// change to that content alone does not show here.
    /// </summary>
    public override bool GetCurValue() => UIBattleVexmoorMode.Instance.BattleUIPoint.SceneObject.ActiveInHierarchy;

    protected override void Apply()
    {
        GuidePanel.Instance.Content.SceneObject.SetActive(IsActive);
        UIBattleVexmoorMode.Instance.BattleUIPoint.SceneObject.SetActive(IsActive);
    }
}

/// <summary>Hides by scale, so the panel still reads as shown.</summary>
public sealed class SetPanelView : SwitchView
{
    public override bool GetCurValue() => UIBattleInfoPanel.Instance.Rect_SetPanel.ActiveInHierarchy;

    protected override void Apply() => Utility.SetActive(UIBattleInfoPanel.Instance.Rect_SetPanel.RectTransform, IsActive);
}

/// <summary>Switches the shop's picture only; it neither opens nor closes the shop.</summary>
public sealed class StoreView : SwitchView
{
    /// <summary>
    /// Needs an open shop as well as an active picture: after Apply with true on a closed shop,
    /// this still gives false.
    /// </summary>
    public override bool GetCurValue() => UIHeroSelectPanel.Instance is { IsOpen: true, ViewPanel.SceneObject.ActiveInHierarchy: true };

    protected override void Apply() => UIHeroSelectPanel.Instance.ViewPanel.SceneObject.SetActive(IsActive);
}

public sealed class StoreClickMask : SwitchView
{
    protected override bool WaitsAFrame => false;

    /// <summary>
    /// ActiveSelf reads the mask's own switch, so the answer stays the same while a parent is
    /// hidden.
    /// </summary>
    public override bool GetCurValue() => UIHeroSelectPanel.Instance.Rect_GuideMask.SceneObject.ActiveSelf;

    protected override void Apply() => UIHeroSelectPanel.Instance.Rect_GuideMask.SceneObject.SetActive(IsActive);
}

public sealed class EquipButtonView : SwitchView
{
    public override bool GetCurValue() => UIBattleEquipPanel.Instance.Button_Equip.SceneObject.ActiveInHierarchy;

    protected override void Apply() => UIBattleEquipPanel.Instance.SetEquipButonActive(IsActive);
}

public sealed class SetActveEquipWindow : SwitchView, IEqualData
{
    protected override bool WaitsAFrame => false;

    /// <summary>
    /// Follows the panel's open state, not its object's activity, which matches Apply: that opens
    /// and closes through the view control.
    /// </summary>
    public override bool GetCurValue() => UIBattleEquipPanel.Instance.IsOpen;

    protected override void Apply() => SetOpen(UIBattleEquipPanel.Instance, IsActive);
}
