using System.Collections;

namespace Vexmoor.Client;

/// <summary>Shows what waits for the player in the hall, one popup after another. Each is looked for when its turn has come.</summary>
[AutoCreateSingleton]
public sealed class PopupManager : Singleton<PopupManager>
{
    private Routine? _run;
    private bool _isAskedAgain;

    public static IEnumerator ShowPopupTips()
    {
        yield return null;
        yield return PvpStatusManager.Instance.TellOfLostMatch();

        // A login may have brought the prize of an answer that was missing, or of a payment.
        LateAnswers.Instance.ShowGains();
        yield return UIPopupAward.Closed;
        if (!UIPopupActPage.LoginShowed && NoticeManager.Instance.GetPopupNotices().Count > 0)
        {
            UIPopupActPage.Show();
        }

        yield return WaitFor<UIPopupActPage>();
        if (!NoticeManager.Instance.IsShow && NoticeManager.Instance.GetNoticeRedCount > 0)
        {
            NoticeManager.Instance.IsShow = true;
            UIHallActNotice.OpenUI();
            yield return WaitFor<UIHallActNotice>();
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

        yield return WaitFor<UIPopupMeleeTips>();
        yield return BattlePassportMgr.Instance.ShowHallPopups();
        yield return ShowSeasonChange();
        if (SelfPlayerInfo.Instance.CheckShowUserInfo() && ProfileService.IsSetUp)
        {
            UIPopupUserInfo.Show();
        }

        yield return WaitFor<UIPopupUserInfo>();
    }

    /// <summary>
    /// Goes through the queue, after the run that is on its way. False, and nothing happens, unless the main page is shown and done with
    /// its own run.
    /// </summary>
    public bool OpenPopup()
    {
        if (!HallMainState.IsInstanceActive || HallMainState.HavePopupShow)
        {
            return false;
        }

        _isAskedAgain = true;
        if (_run is not { IsRunning: true })
        {
            Scheduler.Instance.StartCoroutine(Run(), ref _run);
        }

        return true;
    }

    /// <summary>A step of a queue: waits for as long as the window exists. If the queue is stopped, the window goes too.</summary>
    public static IEnumerator WaitFor<T>()
        where T : UIMenu<T>
    {
        try
        {
            yield return UIMenu<T>.Closed;
        }
        finally
        {
            UIMenu<T>.DestroyInstance();
        }
    }

    /// <summary>What has not been shown waits for the next run.</summary>
    internal void Stop() => Scheduler.Instance.StopCoroutine(ref _run);

    private IEnumerator Run()
    {
        while (_isAskedAgain)
        {
            _isAskedAgain = false;
            yield return ShowPopupTips();
        }
    }

    private static IEnumerator ShowSeasonChange()
    {
        while (SeasonMgr.Instance.CloneRankSeason is { } change)
        {
            if (change.RankSeasonEval.OldIndex != 0)
            {
                UIHallSeasonEnd.OpenUI();
                yield return WaitFor<UIHallSeasonEnd>();
            }

            if (change.RankSeasonEval.NewIndex != 0)
            {
                UIHallSeasonStart.OpenUI();
                yield return WaitFor<UIHallSeasonStart>();
            }

            SeasonMgr.Instance.EndChange(change);
        }
    }
}
