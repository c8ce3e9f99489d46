using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Client;

// Making, joining and leaving a team, and what its members ask of the server.
public sealed partial class TeamManager
{
    private const float LockSeconds = 5;
    private const float CreateLockSeconds = 8;
    private const double ReadyRestSeconds = 0.5;

    /// <summary>When Ready began to rest, in real seconds since the game's start.</summary>
    private double _readyTime = double.NegativeInfinity;

    /// <summary>Forgets the team without telling anybody.</summary>
    public void ClearData() => TeamInfo.Clear();

    public void ClearTeam()
    {
        ClearData();
        UpdateCurrentMode();
    }

    /// <summary>The player alone, as the captain of a team that the server has made.</summary>
    public void CreateTeam(uint teamId, PVPMODE mode)
    {
        CreateTeams(teamId, mode);
        TeamInfo.SetReady(Self.UserId, true);
        NotifyTeamStatusChange();
    }

    /// <summary>Only the record of such a team; with the id 0, a provisional one.</summary>
    public void CreateTeams(uint teamId, PVPMODE mode)
    {
        StandAlone(mode);
        Remember(teamId);
        TeamInfo.IsValid = true;
        TeamInfo.TeamId = teamId;
    }

    public void CreateLocalTeam(PVPMODE mode)
    {
        StandAlone(mode);
        NotifyTeamStatusChange();
    }

    public void JoinTeam(CSRspJoinTeam info)
    {
        ClearData();
        Remember(info.TeamId);
        TeamInfo.IsValid = true;
        TeamInfo.TeamId = info.TeamId;
        TeamInfo.CaptainId = info.Captain;
        CurrentMode = TeamInfo.Mode = info.Mode;
        TeamInfo.AddSlot(Self.UserId, info.SelfSlot);
        TeamInfo.SetReady(info.Captain, true);
        foreach (CSDTTeamSlotPlayer player in info.SlotPlayers)
        {
            TeamInfo.AddSlot(player.Id, player.Slot);
            TeamInfo.AddMember(player.Id);
        }

        TeamInfo.AddMember(info.Captain);
        foreach (string id in info.Ids)
        {
            TeamInfo.AddMember(id);
            if (TeamInfoData.RecordOf(id) is { } record)
            {
                record.Status = PLAYERSTATUS.PLAYERSTATUS_TEAM;
                record.CheckUpdateStatus(true);
                record.NotifyChange();
            }
        }

        foreach (string id in info.ReadyIds)
        {
            TeamInfo.SetReady(id, true);
        }

        IsEnterRoom();
        NotifyTeamStatusChange();
    }

    /// <summary>The callback runs only when the team has been made.</summary>
    public void ReqCreateTeam(PVPMODE mode, Action? callback = null) =>
        Ask(new CSTcpMsg(CSMsgID.REQ_TEAM_GAME) { Req = { TeamGame = new() { Mode = mode } } }, response =>
        {
            if (Succeeded(response) && response.TeamGame is { } made)
            {
                CurrentMode = mode;
                CreateTeam(made.TeamId, mode);
                callback?.Invoke();
                IsEnterRoom();
            }
            else if (TeamInfo is { IsValid: true, TeamId: 0 })
            {
                ClearTeam();
            }
        }, CreateLockSeconds);

    public void ReqJoinLastTeam()
    {
        if (TeamInfo is { IsValid: false, LastTeamId: not 0 })
        {
            SendJoin(TeamInfo.LastTeamId, lockSeconds: 0);
        }
    }

    /// <summary>A game that was started again learns of its team from the match that this plays, where its place is kept.</summary>
    public void ReqJoinTeamOfMatch(IEnumerable<PvpPlayerData> players)
    {
        if (!TeamInfo.IsValid && players.FirstOrDefault(player => player.Id == Self.UserId) is { TeamId: not 0 and var teamId })
        {
            ReqJoinTeam(teamId, bShowLoading: false);
        }
    }

    /// <summary>The server takes the player out of any other team, once this one has a place for them.</summary>
    public void ReqJoinTeam(uint teamId, bool bShowLoading)
    {
        if (IsWithinReach())
        {
            SendJoin(teamId, bShowLoading ? LockSeconds : 0);
        }
    }

    /// <summary>
    /// Follows an invitation; a player who is in a team is asked first whether to leave that. False, with a tip, while the player's own
    /// search or match forbids it.
    /// </summary>
    public bool CommonJoinTeam(uint teamId)
    {
        if (IsMatching() || BattleState.IsInstanceActive)
        {
            UIPopupTips.ShowLocalized(IsMatching() ? "Invite_Tips_4" : "Invite_Tips_5");
            return false;
        }

        if (!TeamInfo.IsValid)
        {
            Join();
            return true;
        }

        UIPopupDialog.Open2(Localization.GetText("Common_Prompt"), Localization.GetText("Team_17"), Localization.GetText("Common_Ok"),
            Localization.GetText("Common_Cancel"), UIPopupDialog.IfConfirmed(Join));
        return true;

        void Join() => ReqJoinTeam(teamId, bShowLoading: false);
    }

    /// <summary>The callback runs only when the player is out.</summary>
    public void ReqLeaveTeam(Action? callBack = null) => Ask(new CSTcpMsg(CSMsgID.REQ_LEAVE_TEAM), response =>
    {
        if (response?.ErrCode != RESULT.TEAM_DISMISSED && !Succeeded(response))
        {
            return;
        }

        ClearTeam();
        Remember(0);
        TellInHall(Localization.GetText("Team_23"));
        callBack?.Invoke();
    });

    /// <summary>Removes a person from the team or room, if the captain means it.</summary>
    public void AskToRemove(PlayerInfo member)
    {
        // The place may have changed hands by the time of the answer.
        string id = member.UserId;
        string question = IsInRoom ? "Create_Room_Tips_Content_4" : "Team_Remove";
        UIPopupDialog.OpenYesNo(Localization.GetText("Create_Room_Tips_12"), Localization.GetText(question, member.UserName),
            UIPopupDialog.IfConfirmed(() =>
            {
                if (TeamInfo.IsInTeam(id))
                {
                    ReqKickOffPlayer(id, isAi: false, slot: 0);
                }
                else
                {
                    UIPopupTips.ShowLocalized("Create_Room_Tips_13");
                }
            }));
    }

    public void ReqKickOffPlayer(string userId, bool isAi, uint slot)
    {
        if (IsWithinReach())
        {
            HallRequest.Send(new CSTcpMsg(CSMsgID.REQ_KICKOFF_TEAM_PLAYER)
            {
                Req = { KickOffTeamPlayer = new() { Id = userId, IsAI = isAi, Slot = isAi ? slot : 0 } },
            }, options: HallRequestOptions.TimeOutTip | HallRequestOptions.CanRepeat);
        }
    }

    /// <summary>Turns the captain's team into a room. The server knows no other change of a team's mode.</summary>
    public void ReqSwitchMode()
    {
        if (CurrentMode != PVPMODE.CUSTOM)
        {
            Ask(new CSTcpMsg(CSMsgID.REQ_SET_TEAM_MODE) { Req = { SetTeamMode = new() { Mode = PVPMODE.CUSTOM } } },
                response => Succeeded(response), lockSeconds: 0);
        }
    }

    public void ReqAddRoomAI() =>
        Ask(new CSTcpMsg(CSMsgID.REQ_ADD_AI_TO_TEAM) { Req = { AddAiToTeam = new() } }, response =>
        {
            if (response is { ErrCode: not RESULT.SUCCESS })
            {
                UIPopupTips.ShowLocalized("Create_Room_Tips_Content_6");
            }
            else
            {
                Succeeded(response);
            }
        }, lockSeconds: 0);

    /// <summary><paramref name="found"/> is told the captain's id and the number of players, if there is such a room.</summary>
    /// <param name="isAwaited">Is asked when the answer comes. An answer that nobody awaits any more is dropped, also a refusal.</param>
    public void ReqSearchRoom(uint teamId, Func<bool> isAwaited, Action<string, uint> found, bool locksScreen) =>
        Ask(new CSTcpMsg(CSMsgID.REQ_SEARCH_TEAM) { Req = { SearchTeam = new() { TeamId = teamId } } }, response =>
        {
            if (!isAwaited())
            {
                return;
            }

            if (response is { ErrCode: RESULT.SUCCESS, SearchTeam: { Captain: not "" } room })
            {
                found(room.Captain, room.PlayerNum);
            }
            else if (Succeeded(response))
            {
                UIPopupTips.ShowLocalized("Create_Room_Tips_7");
            }
        }, locksScreen ? LockSeconds : 0, HallRequestOptions.InTimeOnly | HallRequestOptions.CanRepeat);

    /// <summary>
    /// A press on Ready, whose button then offers the opposite: the second press of a double click would take the first back.
    /// </summary>
    public void SwitchReady()
    {
        if (Time.Real - _readyTime >= ReadyRestSeconds)
        {
            ReqTeamReady(!TeamInfo.IsReady(Self.UserId));
            return;
        }

        // Somebody who goes on pressing still means the first press.
        _readyTime = Time.Real;
    }

    public void ReqTeamReady(bool ready) =>
        Ask(new CSTcpMsg(CSMsgID.REQ_TEAM_READY) { Req = { TeamReady = new() { Id = Self.UserId, IsReady = ready } } },
            response => Succeeded(response));

    /// <summary>
    /// False, with a tip, while the line is down and the player has a team to come back to. What waited for the next login would arrive
    /// before the game's way back into the team: Play would lead the captain out of it, into a match alone.
    /// </summary>
    public bool IsWithinReach()
    {
        bool isCutOff = TeamInfo.LastTeamId != 0 && !HallRequest.IsOnline;
        if (isCutOff)
        {
            UIPopupTips.ShowLocalized("Login_11", negativeFeedbackAudio: true);
        }

        return !isCutOff;
    }

    private void Ask(CSTcpMsg request, Action<CSRspBody?> answered, float lockSeconds = LockSeconds, HallRequestOptions more = default)
    {
        if (IsWithinReach())
        {
            Send(request, answered, lockSeconds, more);
        }
    }

    /// <summary>Sends under a screen lock, or without one for 0 seconds. The response is null when none came.</summary>
    private static void Send(CSTcpMsg request, Action<CSRspBody?> answered, float lockSeconds, HallRequestOptions more = default) =>
        HallRequest.Send(request, then: answer => answered(answer?.Rsp),
            options: more | (lockSeconds > 0 ? HallRequestOptions.Lock : default), lockSeconds: lockSeconds);

    private void SendJoin(uint teamId, float lockSeconds) =>
        Send(new CSTcpMsg(CSMsgID.REQ_JOIN_TEAM) { Req = { JoinTeam = new() { TeamId = teamId } } }, response =>
        {
            if (response is { ErrCode: RESULT.SUCCESS, JoinTeam: { } info })
            {
                OnJoined(info);
            }
            else if (response != null)
            {
                OnJoinRefused(teamId, response.ErrCode);
            }
            else if (teamId != TeamInfo.LastTeamId)
            {
                // The way back into the last team is asked for by the game itself.
                Succeeded(response);
            }
        }, lockSeconds);

    /// <summary>Tells the player of a time-out or a refusal.</summary>
    private static bool Succeeded([NotNullWhen(true)] CSRspBody? response)
    {
        if (response?.ErrCode == RESULT.SUCCESS)
        {
            return true;
        }

        UIPopupTips.Show(response == null ? Localization.GetText("NetworkMsgTimeOut") : GameUtil.GetErrorCodeMsg((uint)response.ErrCode));
        return false;
    }

    private static void TellInHall(string? text, bool isGood = false, bool isBad = false)
    {
        if (HallState.IsInstanceActive)
        {
            UIPopupTips.Show(text, positiveFeedbackAudio: isGood, negativeFeedbackAudio: isBad);
        }
    }

    /// <summary>The team to join again after a lost connection, or 0. What was written in the last one goes with it.</summary>
    private void Remember(uint teamId)
    {
        if (TeamInfo.LastTeamId != teamId)
        {
            TeamInfo.LastTeamId = teamId;
            ChatMgr.Instance.TeamStateChange();
        }
    }

    private void StandAlone(PVPMODE mode)
    {
        ClearData();
        TeamInfo.Mode = mode;
        TeamInfo.CaptainId = Self.UserId;
        TeamInfo.AddMember(Self.UserId);
    }

    private void OnJoined(CSRspJoinTeam info)
    {
        UIPopupTeamInvites.DestroyInstance();
        UICreateRoomFindPopup.DestroyInstance();
        DelectInviteDataByTeamId(info.TeamId);

        // After a lost connection the server knows whether the player was ready.
        bool isBack = TeamInfo.LastTeamId == info.TeamId;
        bool staysUnready = isBack || (TeamInfo.IsValid && !TeamInfo.IsReady(Self.UserId));
        JoinTeam(info);
        if (!isBack)
        {
            TellInHall(Localization.GetText("Team_22"), isGood: true);
        }

        if (HallState.IsInstanceActive && !staysUnready)
        {
            ReqTeamReady(true);
        }

        NotifyTeamShowSwitch(eMainTeamShowType.Team, false);
    }

    private void OnJoinRefused(uint teamId, RESULT result)
    {
        if (result == RESULT.TEAM_DISMISSED && TeamInfo.LastTeamId == teamId)
        {
            Remember(0);
        }

        if (result is RESULT.TEAM_DISMISSED or RESULT.TEAM_PLAYERS_FULL)
        {
            DelectInviteDataByTeamId(teamId);
        }

        string? reason = result switch
        {
            RESULT.FAIL => Localization.GetText("Team_0"),
            RESULT.TEAM_MATCHING => Localization.GetText(IsMatching() ? "Invite_Tips_4" : "Team_1"),
            RESULT.TEAM_PVPING => Localization.GetText("Team_2"),
            RESULT.TEAM_DISMISSED => Localization.GetText("Team_3"),
            RESULT.TEAM_PLAYERS_FULL => Localization.GetText("Team_25"),
            RESULT.TEAM_NOT_READY => Localization.GetText("Team_7"),
            _ => null,
        };
        TellInHall(reason ?? GameUtil.GetErrorCodeMsg((uint)result), isBad: reason != null);
    }
}
