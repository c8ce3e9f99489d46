namespace Vexmoor.Client;

/// <summary>The page of the season pass. Under another page, such as the top-up, its screen waits hidden.</summary>
public sealed class HallBattlePassportState : CoveringHallState<HallBattlePassportState>
{
    protected override void Show(object? arg) => UIHallBattlePassport.ShowUI(arg);

    protected override void Hide() => UIHallBattlePassport.IsVisable = false;
}
