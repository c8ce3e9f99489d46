/*
 * Holds a one-player team made of the local user: a login empties it and, unless that login is a
 * reconnection, fills it again through CreateLocalTeam, which raises InfoChangeCallback.
 */
namespace Vexmoor.Client;

/// <summary>The player alone, written as a team. The team that the server knows is <see cref="TeamManager.TeamInfo"/>.</summary>
public sealed class HallTeamInfo : AccountManager<HallTeamInfo>
{
    public event Action? InfoChangeCallback;

    public PVPMODE Mode { get; private set; } = PVPMODE.MODE_MAX;

    public string? CaptainId { get; private set; }

    public List<string> PlayerIdList { get; } = [];

    public override void OnLogin(CSRspLogin login)
    {
        Clear();
        if (HallConnector.Instance.LoginType != LOGINTYPE.LOGIN_RECONNECT)
        {
            CreateLocalTeam(PVPMODE.VEXMOOR);
        }
    }

    public override void Clear()
    {
        Mode = PVPMODE.MODE_MAX;
        CaptainId = null;
        PlayerIdList.Clear();
    }

    public void CreateLocalTeam(PVPMODE mode)
    {
        Clear();
        Mode = mode;
        CaptainId = SelfPlayerInfo.Instance.UserId;
        PlayerIdList.Add(CaptainId);
        // Raised last, so that listeners find the mode, captain and list already filled. Clear by
        // itself tells nobody.
        Guarded.Call(InfoChangeCallback);
    }
}
