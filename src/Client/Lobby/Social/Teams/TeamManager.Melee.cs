using System.Globalization;

namespace Vexmoor.Client;

// The weekly game: when it is open, its announcement and its task.
public sealed partial class TeamManager
{
    private const string MeleeSeenKey = "MeleeEndTime";

    private bool _isFirstPopupMelee = true;

    /// <summary>This week's game; none when the table has no row for it.</summary>
    public MeleeData? WeekMelee => CfgDataMgr.Instance.GetMeleeData(Self.WeekIdx);

    /// <summary>What the week's task counts up to.</summary>
    public int MeleeTarget => WeekMelee?.Cond?.Para is [var target, ..] ? (int)target : 0;

    private static MeleeWindow Window =>
        new(Util.GetSvrUtcDate(), Self.MeleeBeginWeekDay, Self.MeleeEndWeekDay, Self.PlayerInfo.ServerRefreshTime);

    private static long MeleeEndSeconds => (long)(Window.End - DateTime.UnixEpoch).TotalSeconds;

    private static string MeleeAnnouncement => MeleeEndSeconds.ToString(CultureInfo.InvariantCulture);

    public bool GetMeleeIsOpen() => Window.IsOpen;

    public DateTime GetMeleeBeginTime(bool isCurweek) => isCurweek ? Window.Begin : Window.NextBegin;

    public DateTime GetMeleeEndTime() => Window.End;

    /// <summary>The time until the open game closes, or else until it opens.</summary>
    public TimeSpan GetOpenOrCloseTime(bool isOpen) => (isOpen ? Window.End : Window.NextBegin) - Window.Now;

    /// <summary>Whether the game is open and the player has not chosen it since it opened.</summary>
    public bool CheckIsFirstClickMelee() => IsPlayable(PVPMODE.MELEE) && AccountProfile.GetProfileLong(MeleeSeenKey, 0) != MeleeEndSeconds;

    public void UpdateCurrentModeToMelee()
    {
        if (TeamInfo.IsValid)
        {
            UIPopupTips.ShowLocalized("Team_27");
        }
        else if (!CheckModeIsOpen(PVPMODE.MELEE))
        {
            UIPopupTips.ShowLocalized("Mode_Tips_5");
        }
        else
        {
            CurrentMode = PVPMODE.MELEE;
            NotifyTeamStatusChange();
        }
    }

    /// <summary>True only for the first question of a run and player, and only while this opening has not been announced.</summary>
    public bool CheckIsShowMeleePopup()
    {
        bool isFirst = _isFirstPopupMelee;
        _isFirstPopupMelee = false;
        return isFirst && IsPlayable(PVPMODE.MELEE) && !AccountProfile.CheckRedPoint(MeleeAnnouncement);
    }

    /// <summary>Notes that this opening has been announced. The entry must stay unhandled, or the popup comes back.</summary>
    public void SetMeleePopupOpen() => AccountProfile.AddRedPoint(MeleeAnnouncement);

    public bool CheckMeleeTaskIsFinish() => WeekMelee != null && Self.MeleeProgress >= MeleeTarget;

    public void ReqGetMeleeTaskAward() =>
        Ask(new CSTcpMsg(CSMsgID.REQ_GET_MELEE_AWARD) { Req = { GetMeleeAward = new() } }, response =>
        {
            if (response != null && Succeeded(response) && response.GetMeleeAward is { } taken)
            {
                UIPopupAward.Show(AwardConsumeHandler.AddAward(taken.Awards));
                Self.MeleeIsAlreadyGet = true;
                NotifyTeamStatusChange();
            }
        });

    private static void SetOpenMeleeTime() => AccountProfile.SetProfileLong(MeleeSeenKey, MeleeEndSeconds);

    private void MeleePassWeekDay()
    {
        if (CheckModeIsOpen(PVPMODE.MELEE))
        {
            SetMeleePopupOpen();
            NotifyTeamStatusChange();
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_MELEE_TASK_PROGRESS)]
    private void NtfMeleeTaskProgress(CSTcpMsg msg)
    {
        if (msg.Ntf.MeleeTaskProgress is { } news)
        {
            Self.MeleeProgress = (int)news.CurrTaskProgress;
        }
    }
}
