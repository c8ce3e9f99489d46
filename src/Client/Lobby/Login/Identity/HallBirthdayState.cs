namespace Vexmoor.Client;

/// <summary>The page that a player of unknown age has to pass while the server has an age limit.</summary>
public sealed class HallBirthdayState : THallState<HallBirthdayState>
{
    public override bool CanGoBack => false;

    public override void OnEnterState(object? arg) => UIPopupBirthday.Show();

    public override void OnLeaveState() => UIPopupBirthday.DestroyInstance();
}
