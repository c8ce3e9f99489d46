using System.Collections;
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>The lobby's home page: the player's town, the hall screen over it, and the popups that wait for it.</summary>
public sealed class HallMainState : THallState<HallMainState>
{
    private const double ReportSeconds = 300;
    private const double LongestTownWait = 0.5;

    /// <summary>The town's first pictures leave much free memory behind. Giving it back may take longer than a frame.</summary>
    private const float SettleSeconds = 3;

    private double? _reportTime;
    private Routine? _opening;
    private Routine? _changing;

    /// <summary>The page is still going through its own popups, so others have to wait.</summary>
    public static bool HavePopupShow => Instance?._opening is not { IsRunning: false };

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    public override void OnEnterState(object? arg)
    {
        if (HallRequest.IsOnline)
        {
            BagDataMgr.Instance.OnReqGetEggs();
        }

        UIPopupChangeLanguage.DestroyInstance();
        TeamManager.Instance.UpdateCurrentMode();
        if (UIMarquee.HasInstance && UIMarquee.Instance.IsFade)
        {
            UIMarquee.Instance.FadeIn();
        }

        RecordMgr.Instance.SetRemoveTag(eRecordName.HallMain, false);
        BagDataMgr.Instance.ExpGoodsExpiredDlg += ChangeStage;
        Scheduler.Instance.StartCoroutine(ShowHallMainTips(), ref _opening);
    }

    public override void OnLeaveState()
    {
        BagDataMgr.Instance.ExpGoodsExpiredDlg -= ChangeStage;
        Scheduler.Instance.StopCoroutine(ref _changing);
        Scheduler.Instance.StopCoroutine(ref _opening);
        PopupManager.Instance.Stop();
        UIHallMain.DestroyInstance();
        UIAccountBind.DestroyInstance();
        UIHallActNotice.DestroyInstance();
        UIHallAppointmentAward.DestroyInstance();
        UIPopupTaskMode.DestroyInstance();
        UIPopupPlayerMenu.Hide();
        if (UIMarquee.HasInstance)
        {
            UIMarquee.Instance.FadeOut();
        }

        RecordMgr.Instance.RemoveRecord(eRecordName.HallMain);
        ReportNetwork();
    }

    private static IEnumerator ShowHallMainTips()
    {
        yield return LoadTown();
        if (PvpStatusManager.Instance.IsPvpCombatSettlement)
        {
            yield return PvpStatusManager.Instance.ShowPvpSettlementTips();
        }

        UIHallMain.IsVisable = true;
        Scheduler.Instance.RemoveTask(GiveBackMemory);
        Scheduler.Instance.AddSingleTask(GiveBackMemory, SettleSeconds);
        ShowAvatar();
        UIPopupPhoneNumBind.OfferOnce();
        yield return UIPopupPhoneNumBind.Closed;
        if (GuideManager.CheckIsNovice())
        {
            UIFirstGuideCheckView.FreshView(UIFirstGuideCheckView.ViewType.HallTip);
            yield return PopupManager.WaitFor<UIFirstGuideCheckView>();
        }

        yield return PopupManager.ShowPopupTips();
        TeamManager.Instance.IsEnterRoom();
        TeamManager.Instance.OpenInviteUI();
    }

    private static void GiveBackMemory() => Task.Run(NativeHeap.Trim);

    /// <summary>Waits its turn at the loader. The hall opens also when neither the player's town nor the usual one can be had.</summary>
    private static IEnumerator LoadTown()
    {
        // The server draws the board from those in use. A late answer changes the town at the next visit.
        double latest = Time.Real + LongestTownWait;
        while (HallRequest.IsAwaited(CSMsgID.REQ_RANDOM_ITEM) && Time.Real < latest)
        {
            yield return null;
        }

        MainCityManager city = MainCityManager.Instance;
        city.IsCovered = false;
        string own = Player.SceneId == 0 ? MainCityManager.DefaultSceneName : Player.SceneName;
        foreach (string name in (string[])[own, MainCityManager.DefaultSceneName])
        {
            while (city.IsLoading)
            {
                yield return null;
            }

            bool? stands = null;
            city.SetSceneSync(name, answer => stands = answer, LoadSceneType.CityBackModel);
            while (stands == null)
            {
                yield return null;
            }

            if (stands == true)
            {
                HallWarmup.NoteTown(name);
                break;
            }
        }

        CityModelCamera.ResetCamera();
    }

    private static IEnumerator ShowStage()
    {
        yield return LoadTown();
        ShowAvatar();
    }

    private static void ShowAvatar()
    {
        if (CityMain.BackModel is not { } layer)
        {
            return;
        }

        layer.SceneObject.SetActive(true);
        layer.InitUI(new UIContex(Player.ChessPlayerSkin != 0 && Player.GetChessPlayerSkinPath is { Length: > 0 } path ? path : null));
        float yaw = RecordMgr.Instance.GetFloat(eRecordName.HallMain, eRecordKey.HallMainModelRot, out bool wasTurned);
        if (wasTurned)
        {
            layer.GetRotateY(yaw);
        }
    }

    // What ran out may stand there: the town, the avatar or its skin.
    private void ChangeStage() => Scheduler.Instance.StartCoroutine(ShowStage(), ref _changing);

    private void ReportNetwork()
    {
        if (Time.Real - _reportTime <= ReportSeconds)
        {
            return;
        }

        _reportTime = Time.Real;
        TcpNetwork hall = HallConnector.Instance.Network;
        NetworkEvents.Send(StatisticsEventNames.HallNetStatus,
            ("Average", hall.AverageDelayMs), ("Max", hall.MaxDelayMs), ("Min", hall.MinDelayMs), ("IpPort", hall.ServerAddr));
    }
}
