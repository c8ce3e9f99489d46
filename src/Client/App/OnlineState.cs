namespace Vexmoor.Client;

/// <summary>The state of a client that can play. It holds the stack on which a match lies above the hall.</summary>
public sealed class OnlineState : GameStateSingleton<OnlineState>
{
    public StackFsm Fsm { get; private set; } = null!;

    public override void Initialize() => Fsm = StackFsm.CreateSingleton<OnlineStateAttribute>(HallState.Name);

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

    /// <summary>A client that has never been at the login, such as a tool that shows local matches, has no hall.</summary>
    public void EnterHall()
    {
        if (SelfPlayerInfo.Instance is { UserId: not "" } or { Offline: true })
        {
            Fsm.EnterState(HallState.Name);
        }
        else
        {
            Fsm.LeaveCurrentState();
        }
    }
}
