namespace Vexmoor.Client;

/// <summary>The tabs of the hall's team panel.</summary>
public enum eMainTeamShowType
{
    Friends,
    Team,
}

/// <summary>The mode that the player has chosen, which modes are open, and the player's team.</summary>
public sealed partial class TeamManager : AccountManager<TeamManager>
{
    private const float CheckSeconds = 5;

    private string _lastUserId = "";

    /// <summary>The team, the chosen mode or the weekly game has changed.</summary>
    public event Action? RefreshTeamStatus;

    /// <summary>Asks the hall's team panel for a tab, folded or not.</summary>
    public event Action<eMainTeamShowType, bool>? TeamShowSwitchDlg;

    public TeamInfoData TeamInfo { get; } = new();

    public bool IsInRoom => TeamInfo is { IsValid: true, Mode: PVPMODE.CUSTOM };

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    public override void Initialize()
    {
        base.Initialize();
        Scheduler.Instance.AddLoopTask(OnUpdate, interval: CheckSeconds);
        Self.WeekIndexNtfDlg += MeleePassWeekDay;
        Self.OnReloadNtfDlg += OnRelodNtf;
    }

    public override void Uninitialize()
    {
        Scheduler.Instance.RemoveTask(OnUpdate);
        Self.WeekIndexNtfDlg -= MeleePassWeekDay;
        Self.OnReloadNtfDlg -= OnRelodNtf;
        base.Uninitialize();
    }

    public override void OnLogin(CSRspLogin login)
    {
        _isFirstPopupMelee |= Self.UserId != _lastUserId;
        _lastUserId = Self.UserId;
        SetNewPlayerModeCloseOpen(Self.EnableNewPlayerMode);
        ClearTeam();
        if (HallConnector.Instance.LoginType == LOGINTYPE.LOGIN_RECONNECT)
        {
            ReqJoinLastTeam();
        }
    }

    public override void Clear()
    {
        ClearData();
        TeamInfo.LastTeamId = 0;
        ClearInvites();
    }

    public bool IsInTeam() => TeamInfo.IsValid;

    public bool IsMatching() => Self.MatchingInfo.IsMatching;

    /// <summary>Opens the room's screen if the player is in a room. That screen goes by itself when they no longer are.</summary>
    public void IsEnterRoom()
    {
        if (IsInRoom && !HallCreateRoomState.IsInstanceActive)
        {
            LateAnswers.Instance.KeepUnseen();
            UICreateRoom.OpenUI();
        }
    }

    /// <summary>While anybody listens, a team's mode also becomes the chosen one.</summary>
    public void NotifyTeamStatusChange()
    {
        if (RefreshTeamStatus == null)
        {
            return;
        }

        if (TeamInfo.IsValid)
        {
            CurrentMode = TeamInfo.Mode;
        }

        Guarded.Call(RefreshTeamStatus);
    }

    public void NotifyTeamShowSwitch(eMainTeamShowType tp, bool bFold) => TeamShowSwitchDlg?.Invoke(tp, bFold);

    private void OnUpdate()
    {
        if (Self.Offline)
        {
            return;
        }

        ExpireOneInvite();
        if (CurrentMode == PVPMODE.MELEE && !CheckModeIsOpen(PVPMODE.MELEE))
        {
            UpdateCurrentMode();
        }

        CheckMemberStatus();
    }

    /// <summary>Asks again about members who seem to be away or in a match still, since the team waits for them.</summary>
    private void CheckMemberStatus()
    {
        if (!TeamInfo.IsValid || TeamInfo.MemberIds.Count < 2 || !(HallMainState.IsInstanceActive || HallCreateRoomState.IsInstanceActive))
        {
            return;
        }

        foreach (string id in TeamInfo.MemberIds.ToArray())
        {
            if (id == Self.UserId)
            {
                Self.PlayerInfo.Status = PLAYERSTATUS.PLAYERSTATUS_TEAM;
                Self.PlayerInfo.NotifyChange();
            }
            else if (TeamInfoData.RecordOf(id) is { CanInvite: false })
            {
                PlayerInfoManager.Instance.ReqPlayerStatusInfo(id);
            }
        }
    }
}
