namespace Vexmoor.Client;

/// <summary>
/// The match in play: every frame it steps the simulation and draws it, or catches up behind a cover when it is far behind.
/// </summary>
public sealed class BattleRunState : BattleStateSingleton<BattleRunState>
{
    public bool IsSpeedUp
    {
        get => BattleStuff.IsSpeedUpMode;
        private set
        {
            if (value == IsSpeedUp)
            {
                return;
            }

            BattleState.Screens?.ShowCover(value);
            BattleCamera.IsRendering = !value;
            BattleStuff.IsSpeedUpMode = value;
        }
    }

    public override bool CanGoBack => false;

    public override void OnEnterState(object? arg)
    {
        Scheduler.Instance.AddLoopTask(OnUpdate, 0, 0, 0);
        BattleStuff.FrameSynchr?.SyncSmoothTime();
        BattleWorld.Instance.StartGame();
        BattleState.Screens?.StartGame();
        GC.Collect();
    }

    public override void OnLeaveState()
    {
        Scheduler.Instance.RemoveTask(OnUpdate);
        IsSpeedUp = false;
        BattleWorld.Instance.StopGame();
        Time.Scale = 1;
    }

    private void OnUpdate()
    {
        // A local match is never behind. A tool that skips through one sets the mode itself.
        if (BattleWorld.Instance.Context is { IsNetworkMatch: true })
        {
            IsSpeedUp = BattleWorld.Instance.NeedsSpeedUp(IsSpeedUp);
        }

        BattleState.Instance.UpdateLogic();
        if (BattleWorld.HasInstance)
        {
            BattleWorld.Instance.UpdatePresentation();
        }
    }
}
