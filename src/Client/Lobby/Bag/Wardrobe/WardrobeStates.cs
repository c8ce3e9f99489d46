namespace Vexmoor.Client;

public sealed class HallGeneralSettingState : CoveringHallState<HallGeneralSettingState>
{
    protected override void Show(object? arg) => UIHallGeneralSetting.ShowUI(arg);

    protected override void Hide() => UIHallGeneralSetting.DestroyInstance();
}

public sealed class HallUSceneState : CoveringHallState<HallUSceneState>
{
    protected override void Show(object? arg) => UIHallScene.ShowUI(arg);

    protected override void Hide() => UIHallScene.DestroyInstance();
}

/// <summary>The town stays in sight. The main page puts the avatar in use back into it.</summary>
public sealed class HallChessPlayerState : THallState<HallChessPlayerState>
{
    public override void OnEnterState(object? arg) => UIHallChessPlayer.ShowUI(arg);

    public override void OnLeaveState() => UIHallChessPlayer.DestroyInstance();
}
