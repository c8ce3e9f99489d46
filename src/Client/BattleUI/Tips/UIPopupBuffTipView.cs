/*
 * Fills a panel with one synergy's data and hangs it beside an anchor object. ShowItem hides the
 * tip when the anchor or the record is missing, and otherwise has ShowWith run InitItem on the
 * popup. InitItem gets side and point from TipPlacement, fills the view and then places it.
 */
namespace Vexmoor.Client;

/// <summary>Describes a synergy beside the row that was touched, outside the match's own synergy panel.</summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Common/UIPopupBuffTipView", true)]
public sealed class UIPopupBuffTipView : PopupTip<UIPopupBuffTipView>
{
    public UIGroupBuffTipView UIGroupBuffTipView = null!;
    public float OffsetDis = 50;

    /// <summary>How far a tip beside its anchor is raised.</summary>
    public float OffsetY = 210;

    protected override RectTransform Panel => UIGroupBuffTipView.RectTransform;

    public static void ShowItem(SceneObject? anchor, IdentityBattleData? record, eTipsPos placement = eTipsPos.Auto)
    {
        if (anchor == null || record == null)
        {
            Hide();
        }
        else
        {
            ShowWith(popup => popup.InitItem(anchor, record, placement));
        }
    }

    protected override void OnUninitialize() => PvpStatusManager.Instance.ClearBufferState();

    private void InitItem(SceneObject anchor, IdentityBattleData record, eTipsPos placement)
    {
        (eTipsPos side, Vector2 point) = TipPlacement.Choose(anchor.RectTransform, placement);
        (Vector2 pivot, float raise) = side switch
        {
            eTipsPos.Above => (new Vector2(0.5f, 0), 0),
            eTipsPos.Below => (new Vector2(0.5f, 1), 0),
            eTipsPos.Left => (new Vector2(1, 1), OffsetY),
            _ => (new Vector2(0, 1), OffsetY),
        };
        UIGroupBuffTipView.FreshView(record);
        // The pivot turns the panel away from its anchor: on the left, (1, 1) hangs it by its top
        // right corner, OffsetDis along that side's direction and OffsetY higher.
        Place(pivot, point + TipPlacement.Direction(side) * OffsetDis + new Vector2(0, raise));
    }
}
