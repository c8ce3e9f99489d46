namespace Vexmoor.Client;

/// <summary>The state of a client that can play. It holds the stack on which a match lies above the hall.</summary>
public sealed class OnlineState : GameStateSingleton<OnlineState>
{
    private const string HallStateName = "HallState";

    public static bool IsInHall => IsInstanceActive && Instance.Fsm.CurrentStateName == HallStateName;

    public StackFsm Fsm { get; private set; } = null!;

    public override void Initialize() => Fsm = StackFsm.CreateSingleton<OnlineStateAttribute>(HallStateName);

    public override void OnEnterState(object? arg) => EnterHall();

    public override void OnLeaveState() => Fsm.LeaveCurrentState();

    /// <summary>Goes back to the login screen. With <paramref name="platformLogout"/> the host forgets the account's login too.</summary>
    public void ProcessLogout(bool platformLogout)
    {
        if (platformLogout)
        {
            PlatformBridge.Instance.Logout();
        }

        if (Active)
        {
            Boot.Instance.Fsm.EnterState("LogoutState");
        }
    }

    /// <summary>In a client without a hall, no online state is current afterwards.</summary>
    public void EnterHall()
    {
        if (Fsm.HasState(HallStateName))
        {
            Fsm.EnterState(HallStateName);
        }
        else
        {
            Fsm.LeaveCurrentState();
        }
    }
}
