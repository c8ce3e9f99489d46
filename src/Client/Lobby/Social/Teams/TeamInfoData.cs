namespace Vexmoor.Client;

public enum eTeamStatus
{
    Invalid,
    Teaming,
    Pvping,
}

/// <summary>The player's team or room. There is one record, which is only ever cleared and filled again.</summary>
public sealed class TeamInfoData
{
    /// <summary>The avatar of a member whose own is unknown.</summary>
    public const string ChessPath = "Role/Prefabs/p001:p001_q2";

    /// <summary>The player is in a team. One with the id 0 is provisional, until the server has made it.</summary>
    public bool IsValid { get; set; }

    public uint TeamId { get; set; }

    /// <summary>The team to join again after a reconnection; 0 once the player has left it.</summary>
    public uint LastTeamId { get; set; }

    public string? CaptainId { get; set; }

    public PVPMODE Mode { get; set; } = PVPMODE.MODE_MAX;

    public eTeamStatus Status { get; set; }

    public List<string> MemberIds { get; } = [];

    public List<string> ReadyIds { get; } = [];

    /// <summary>Each member's place in the room, from 1.</summary>
    public Dictionary<string, uint> RoomPlayerDict { get; } = [];

    public int RealPlayerCnt => MemberIds.Count(id => !GetManmberIsAi(id));

    public bool GetMemberIsBattle => MemberIds.Any(id => !GetManmberIsAi(id) && IsInMatch(id));

    public bool IsAllReady => MemberIds.All(id => GetManmberIsAi(id) || IsCaptain(id) || ReadyIds.Contains(id));

    public int ReadyNumber => MemberIds.Count(GetManmberIsAi) + ReadyIds.Count;

    /// <summary>Whether the id is that of a computer player.</summary>
    public static bool GetManmberIsAi(string id) => id.StartsWith("ai", StringComparison.OrdinalIgnoreCase);

    public bool IsCaptain(string? userId) => userId != null && userId == CaptainId;

    public bool GetSelfIsCaptain() => IsCaptain(SelfPlayerInfo.Instance.UserId);

    public bool IsInTeam(string userId) => MemberIds.Contains(userId);

    /// <summary>Computer players always are, and so is the captain unless that is somebody else who is in a match or away.</summary>
    public bool IsReady(string userId) => IsCaptain(userId)
        ? GetSelfIsCaptain() || RecordOf(userId) is not { CanInvite: false }
        : ReadyIds.Contains(userId) || GetManmberIsAi(userId);

    /// <summary>Whether the member's game has lost its connection. The place is kept for a while.</summary>
    public bool IsAway(string userId) =>
        userId != SelfPlayerInfo.Instance.UserId
        && RecordOf(userId)?.Status is PLAYERSTATUS.PLAYERSTATUS_OFFLINE or PLAYERSTATUS.PLAYERSTATUS_PVP_OFFLINE;

    public void AddMember(string userId)
    {
        if (!MemberIds.Contains(userId))
        {
            MemberIds.Add(userId);
        }
    }

    public void SetReady(string userId, bool bReady)
    {
        if (!bReady)
        {
            ReadyIds.Remove(userId);
        }
        else if (userId != "" && !ReadyIds.Contains(userId))
        {
            ReadyIds.Add(userId);
        }
    }

    public void AddSlot(string userId, uint slot) => RoomPlayerDict[userId] = slot;

    public void RemoveSlot(string userId) => RoomPlayerDict.Remove(userId);

    /// <summary>A member whose place is unknown, outside the room or somebody else's is given the first free one.</summary>
    public uint GetPlayerSlot(string userId)
    {
        uint size = CfgDataMgr.Instance.GetModeDataCfgInfo(Mode)?.TeamPlayerNum ?? uint.MaxValue;
        if (RoomPlayerDict.TryGetValue(userId, out uint slot) && slot >= 1 && slot <= size && !IsTaken(slot))
        {
            return slot;
        }

        slot = 1;
        while (IsTaken(slot))
        {
            slot++;
        }

        return RoomPlayerDict[userId] = slot;

        bool IsTaken(uint place) => RoomPlayerDict.Any(other => other.Value == place && other.Key != userId);
    }

    /// <param name="newCaptainId">Empty when the captain stays.</param>
    public void RemoveMember(string userId, string? newCaptainId)
    {
        MemberIds.Remove(userId);
        RemoveSlot(userId);
        if (RecordOf(userId) is { Status: PLAYERSTATUS.PLAYERSTATUS_TEAM } record)
        {
            record.Status = PLAYERSTATUS.PLAYERSTATUS_HALL;
            record.NotifyChange();
        }

        if (string.IsNullOrEmpty(newCaptainId))
        {
            return;
        }

        CaptainId = newCaptainId;
        if (GetSelfIsCaptain())
        {
            ReadyIds.Remove(newCaptainId);
        }

        MemberIds.Remove(newCaptainId);
        MemberIds.Insert(0, newCaptainId);
    }

    /// <summary>A person's record, which is asked of the server if need be. None for a computer player.</summary>
    internal static PlayerInfo? RecordOf(string userId) =>
        userId == "" || GetManmberIsAi(userId) ? null : PlayerInfoManager.Instance.GetPlayerInfo(userId, true, true, true);

    internal void Clear()
    {
        IsValid = false;
        TeamId = 0;
        Status = eTeamStatus.Invalid;
        Mode = PVPMODE.MODE_MAX;
        CaptainId = null;
        MemberIds.Clear();
        ReadyIds.Clear();
        RoomPlayerDict.Clear();
    }

    private static bool IsInMatch(string userId) => RecordOf(userId)?.Status == PLAYERSTATUS.PLAYERSTATUS_PVP;
}
