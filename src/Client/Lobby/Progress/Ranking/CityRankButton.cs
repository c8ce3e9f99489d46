/*
 * Opens the ranking through UIRanking.OpneUI, which shows only a tip while the current ranking
 * season is 0.
 */
namespace Vexmoor.Client;

public sealed class CityRankButton : CityCenterButton
{
    protected override void Open() => UIRanking.OpneUI();
}
