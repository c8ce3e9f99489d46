namespace Vexmoor.Workbench;

/// <summary>The gallery scene of something that stands in the hall: the real hall state, with a made-up player and no server.</summary>
public abstract class HallScene : GalleryScene
{
    protected internal override float SettleSeconds => 1.2f;

    protected internal override void Open() => EnterHall();

    protected internal override void Close()
    {
        if (Boot.HasInstance)
        {
            Boot.Instance.Fsm.LeaveCurrentState();
        }
    }

    /// <summary>Logs in anew, and runs frames until the hall screen stands. The weekly game is open and has been announced.</summary>
    protected static void EnterHall(Action<CSRspLogin>? adjust = null)
    {
        Boot.Launch();
        Boot.Instance.Fsm.LeaveCurrentState();
        MadeUpPlayer.LogIn(login =>
        {
            login.Melee = new() { MeleeBeginWeekDay = 0, MeleeEndWeekDay = 8 };
            adjust?.Invoke(login);
        });
        TeamManager.Instance.SetMeleePopupOpen();
        NoticeManager.Instance.IsShow = true;
        Boot.Instance.Fsm.EnterState(OnlineState.Name);

        // Without a server the hall does not ask the store for its prices.
        PlatformBridge.Instance.GetPayUnitId();
        FrameLoop.Step(0);
        while (HallMainState.HavePopupShow)
        {
            FrameLoop.Step(0);
        }
    }

    protected static void Choose(PVPMODE mode)
    {
        TeamManager.Instance.CurrentMode = mode;
        TeamManager.Instance.NotifyTeamStatusChange();
    }
}
