namespace Vexmoor.Client;

/// <summary>The page that an account without a name has to pass.</summary>
public sealed class HallSetUserNameState : THallState<HallSetUserNameState>
{
    public override bool CanGoBack => false;

    public override void OnEnterState(object? arg)
    {
        UIPopupChangeLanguage.DestroyInstance();
        UIHallSetUserName.ShowPopup();
        GuideManager.SetGuideProgress(GuideManager.GuideProgressState.None);
        Scheduler.Instance.AddLoopTask(GoOnWhenNamed);
    }

    public override void OnLeaveState()
    {
        Scheduler.Instance.RemoveTask(GoOnWhenNamed);
        UIHallSetUserName.DestroyInstance();
        RandomRoleName.ClearRandomName();
    }

    private static void GoOnWhenNamed()
    {
        SelfPlayerInfo self = SelfPlayerInfo.Instance;
        if (self.PlayerInfo.UserName == "")
        {
            return;
        }

        PlatformBridge.Instance.TrackEvent("OTHER_REG_" + self.UserId);
        PlatformBridge.Instance.TrackEvent("OTHER_LOGIN_" + self.UserId);
        GuideManager.SetGuideProgress(GuideManager.GuideProgressState.First);
        HallState.Instance.EnterDefaultState();
    }
}
