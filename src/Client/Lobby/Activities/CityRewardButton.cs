namespace Vexmoor.Client;

/// <summary>The hall's way to the gift for early guests: shown while that waits, or while a linked account might find one.</summary>
public sealed class CityRewardButton : CityCenterButton
{
    protected override bool IsOffered => Gift.InValidTime
        && (Gift.State == ALPHA_ACTIVITY_STATE.ALPHA_ACTIVITY_STATE_CAN_GET || (!Gift.HasBindPldAccount && Gift.CanBindPldAccount));

    private static AppointmentAwardInfo Gift => AppointmentAwardInfo.Instance;

    protected override void Open() => UIHallAppointmentAward.ShowPopup();

    protected override void Listen() => Gift.StateChangeCallback += Refresh;

    protected override void StopListening() => Gift.StateChangeCallback -= Refresh;
}
