/*
 * Reaches the view by two ways: through its hall state, and directly with a given type.
 */
namespace Vexmoor.Workbench;

public sealed class UIFirstGuideCheckViewScene : HallScene
{
    public void Offer() => HallFirstGuideCheckState.Enter();

    public void Town() => UIFirstGuideCheckView.FreshView(UIFirstGuideCheckView.ViewType.HallTip);
}
