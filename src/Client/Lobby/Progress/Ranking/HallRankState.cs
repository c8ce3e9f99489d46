/*
 * Shows the ranking window for this hall state and afterwards only hides it, so its page is kept.
 */
namespace Vexmoor.Client;

public sealed class HallRankState : CoveringHallState<HallRankState>
{
    protected override void Show(object? arg) => UIRanking.ShowUI(arg);

    protected override void Hide() => UIRanking.IsVisable = false;
}
