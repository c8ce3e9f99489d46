/*
 * Tracks which events are open for the account and tells the screens when that changes. Login
 * resets everything through OnGetActivityDataInfo; later notices add groups, remove them or turn
 * the day. The availability properties all start from _groups, so a group has to be listed there
 * before its event counts as open. Handlers change the state first and raise DataChgDlg last, so
 * listeners read finished data.
 */
namespace Vexmoor.Client;

/// <summary>Which events are open: a new player's calendar, and the packs for the first purchase.</summary>
public sealed partial class ActivitiesDataMgr : AccountManager<ActivitiesDataMgr>
{
    private const float DayTurnSeconds = 2;

    /// <summary>
    /// Holds each group once; AddGroup sees to that.
    /// </summary>
    private readonly List<ACTIVITYTYPE> _groups = [];

    public event Action? DataChgDlg;

    /// <summary>With the id of the task.</summary>
    public event Action<uint>? TaskChangeDlg;

    /// <summary>After any purchase has been delivered.</summary>
    public event Action? OnPaySuccess;

    /// <summary>The open events, in the order in which they became known.</summary>
    public IReadOnlyList<ACTIVITYTYPE> ActivityGroupList => _groups;

    public bool IsNoviceActivityAvaliable => _groups.Contains(ACTIVITYTYPE.ACTIVITY_NEW_PLAYER);

    public bool IsActivityAvaliable => IsFirstChargeActivityAvaliable || IsNoviceActivityAvaliable;

    public override void Initialize()
    {
        base.Initialize();
        // Undone in Uninitialize; without that, a share would still be reported after this manager
        // is shut down.
        ShareMgr.Instance.ShareCalledDlg += ShareGameInfo;
        RedPoints.Register(AttachTab.NoviceActivity, CheckNoviceActivityCanGetRewards);
    }

    public override void Uninitialize()
    {
        base.Uninitialize();
        ShareMgr.Instance.ShareCalledDlg -= ShareGameInfo;
    }

    public override void OnLogin(CSRspLogin login) => OnGetActivityDataInfo(login.Activity, login.FirstCharge);

    public override void Clear()
    {
        _groups.Clear();
        _days.Clear();
        FirstChargeInfo.Clear();
        NoviceStartTimeStamp = 0;
        // A waiting retry would otherwise send its share report after the account's data is gone.
        Scheduler.Instance.StopCoroutine(ref _shareRetry);
    }

    public void OnGetActivityDataInfo(CSDTActivity activity, IDictionary<uint, uint> firstCharge)
    {
        _groups.Clear();
        // Comes before the update, which only fills in tasks that exist already.
        MakeTasks();
        UpdateNoviceActivityInfo(activity);
        // Copied, because deliveries add to this dictionary and Clear empties it, which must not
        // reach into the login message.
        FirstChargeInfo = new Dictionary<uint, uint>(firstCharge);
        NotifyDataChange();
    }

    /// <summary>
    /// Only adds groups: one missing from the message stays open until NtfRemoveActivity or a reset
    /// takes it out. It raises no event itself, so the caller has to.
    /// </summary>
    public void UpdateNoviceActivityInfo(CSDTActivity activity)
    {
        foreach ((uint id, CSDTActivityGroup group) in activity.Groups)
        {
            AddGroup((ACTIVITYTYPE)id);
            if (id == CfgDataMgr.NewPlayerGroup)
            {
                UpdateTasks(group);
            }
        }
    }

    /// <summary>
    /// Other types end without a tip.
    /// </summary>
    private static void ShowActivityEndTips(ACTIVITYTYPE type)
    {
        if (type is ACTIVITYTYPE.ACTIVITY_NEW_PLAYER or ACTIVITYTYPE.ACTIVITY_FIRST_CHARGE)
        {
            string name = Localization.GetText(type == ACTIVITYTYPE.ACTIVITY_NEW_PLAYER ? "Activity_Novice" : "Activity_FirstCharge");
            UIPopupTips.Show(name + Localization.GetText("BattlePassport_Tips_14"));
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PASS_DAY)]
    private void NtfSharePassDay(CSTcpMsg msg)
    {
        if (msg.Ntf.PassDay?.Activity is { } activity)
        {
            // The new states are stored at once, but listeners hear of them only after the delay,
            // when CurDay has moved on as well.
            UpdateNoviceActivityInfo(activity);

            // The calendar's day turns a second after this notice, and the red points with it.
            Scheduler.Instance.AddSingleTask(NotifyDataChange, DayTurnSeconds);
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_REMOVE_ACTIVITY)]
    private void NtfRemoveActivity(CSTcpMsg msg)
    {
        if (msg.Ntf.RemoveActivity is not { } removal)
        {
            return;
        }

        foreach (uint id in removal.GroupId)
        {
            _groups.Remove((ACTIVITYTYPE)id);
            // Shown for a removed group even if it wasn't listed here.
            ShowActivityEndTips((ACTIVITYTYPE)id);
        }

        NotifyDataChange();
    }

    [CsTcpMsgCallback(CSMsgID.NTF_ACTIVITY_DATA)]
    private void NtfActivityData(CSTcpMsg msg)
    {
        if (msg.Ntf.ActivityData is not { } change)
        {
            return;
        }

        var group = (ACTIVITYTYPE)change.GroupId;
        // The first purchase is listed only while payment is open; other groups are listed
        // regardless. Listeners are told in either case.
        if (group != ACTIVITYTYPE.ACTIVITY_FIRST_CHARGE || PayManager.PayOpened)
        {
            AddGroup(group);
        }

        NotifyDataChange();
    }

    private void AddGroup(ACTIVITYTYPE group)
    {
        // Remove takes out one entry only, so a duplicate would keep an event open after its
        // removal.
        if (!_groups.Contains(group))
        {
            _groups.Add(group);
        }
    }

    private void NotifyDataChange() => Guarded.Call(DataChgDlg);
}
