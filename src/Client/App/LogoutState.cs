namespace Vexmoor.Client;

/// <summary>
/// Between two logins: it drops all that belonged to the account, moves downloaded files into place while no bundle is open, and
/// goes straight on to <see cref="LoginState"/>.
/// </summary>
public sealed class LogoutState : GameStateSingleton<LogoutState>
{
    /// <summary>In order. One that fails is logged, and the others still run.</summary>
    private static Action[] Steps =>
    [
        () => HallConnector.Instance.Disconnect(),
        () => BattleConnector.Instance.Disconnect(),
        () => BattleConnector.Instance.LoginParam = null,
        () => ChatConnector.Instance.Disconnect(),
        () => SelfPlayerInfo.Instance.Logout(),
        UIMenuManager.CloseAll,
        () => UIAtlasManager.Instance.UnLoadAll(),
        () => ABLoader.Instance.UnloadAllAssets(),
        EngineResLoader.UnloadAll,
        AutoDestroyManager.ClearAll,
        GameObjectPoolMgr.ClearAll,
        () => AudioManager.Instance.Clear(),
        CityModelCamera.DestroyInstance,
        () => HallConnector.Instance.ClearSession(),
        () => ABLoader.Instance.UnloadAllAssets(),
        () => ABLoader.Instance.Reload(),
        () => ResManager.Instance.MoveTempResFiles(),
        () => ABLoader.Instance.Reload(),
        () => UIAtlasManager.Instance.Load(),
    ];

    public override void OnEnterState(object? arg)
    {
        foreach (Action step in Steps)
        {
            Guarded.Call(step);
        }

        ParentFsm!.EnterState(LoginState.Name);
    }

    public override void OnLeaveState() => UIPopupPhoneNumBind.TagLoginShowed = false;
}
