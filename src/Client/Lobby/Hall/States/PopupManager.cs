using System.Collections;

namespace Vexmoor.Client;

/// <summary>Shows what waits for the player in the hall, one popup after another. Each is looked for when its turn has come.</summary>
[AutoCreateSingleton]
public sealed class PopupManager : Singleton<PopupManager>
{
    private Routine? _run;

    public static IEnumerator ShowPopupTips()
    {
        yield return null;
        if (!UIPopupActPage.LoginShowed && NoticeManager.Instance.GetPopupNotices().Count > 0)
        {
            UIPopupActPage.Show();
        }

        yield return UIPopupActPage.Closed;
        if (!NoticeManager.Instance.IsShow && NoticeManager.Instance.GetNoticeRedCount > 0)
        {
            NoticeManager.Instance.IsShow = true;
            UIHallActNotice.OpenUI();
            yield return UIHallActNotice.Closed;
        }

        if (PvpStatusManager.Instance.IsPvpCombatSettlement)
        {
            yield return PvpStatusManager.Instance.ShowPvpSettlementTips();
        }

        yield return ShowSeasonChange();
        if (TeamManager.Instance.CheckIsShowMeleePopup())
        {
            UIPopupMeleeTips.Open(TeamManager.Instance.WeekMelee);
        }

        yield return UIPopupMeleeTips.Closed;
        yield return BattlePassportMgr.Instance.ShowHallPopups();
        yield return ShowSeasonChange();
        if (SelfPlayerInfo.Instance.CheckShowUserInfo() && ProfileService.IsSetUp)
        {
            UIPopupUserInfo.Show();
        }

        yield return UIPopupUserInfo.Closed;
    }

    /// <summary>Goes through the queue anew. False, and nothing happens, unless the main page is shown and done with its own run.</summary>
    public bool OpenPopup()
    {
        if (!HallMainState.IsInstanceActive || HallMainState.HavePopupShow)
        {
            return false;
        }

        Scheduler.Instance.StartCoroutine(ShowPopupTips(), ref _run);
        return true;
    }

    /// <summary>What has not been shown waits for the next run.</summary>
    internal void Stop() => Scheduler.Instance.StopCoroutine(ref _run);

    private static IEnumerator ShowSeasonChange()
    {
        while (SeasonMgr.Instance.CloneRankSeason is { } change)
        {
            if (change.RankSeasonEval.OldIndex != 0)
            {
                UIHallSeasonEnd.OpenUI();
                yield return UIHallSeasonEnd.Closed;
            }

            if (change.RankSeasonEval.NewIndex != 0)
            {
                UIHallSeasonStart.OpenUI();
                yield return UIHallSeasonStart.Closed;
            }

            SeasonMgr.Instance.EndChange(change);
        }
    }
}
