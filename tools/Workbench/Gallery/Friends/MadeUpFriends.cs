/*
 * Fills the player, friend and team managers with made-up people for the scenes of the hall.
 * `Meet` first registers each person's details and then delivers the notices about follows and
 * blocks, which refer to people only by the ids from `IdOf`. `Join` hands a team straight to the
 * `TeamManager`, and scenes send further notices through `Hear`.
 */
using Google.Protobuf;

namespace Vexmoor.Workbench;

/// <summary>People around the made-up player, told to the real managers as the server would.</summary>
internal static class MadeUpFriends
{
    private static readonly (string Name, uint Rating, PLAYERSTATUS Status)[] People =
    [
        ("Hollis", 1460, PLAYERSTATUS.PLAYERSTATUS_HALL),
        ("Corrin", 620, PLAYERSTATUS.PLAYERSTATUS_TEAM),
        ("WWWWWWWWWWWWWW", 2700, PLAYERSTATUS.PLAYERSTATUS_HALL),
        ("Tamsin", 1900, PLAYERSTATUS.PLAYERSTATUS_PVP),
        ("Odda", 980, PLAYERSTATUS.PLAYERSTATUS_OFFLINE),
        ("Jory", 150, PLAYERSTATUS.PLAYERSTATUS_OFFLINE),
        ("Pip", 1100, PLAYERSTATUS.PLAYERSTATUS_OFFLINE),
        ("Marl", 300, PLAYERSTATUS.PLAYERSTATUS_OFFLINE),
    ];

    /// <summary>
    /// Index 0 is "V10000002" and index 7 is "V10000009". Other scenes pick people by this index,
    /// so the order of `People` matters to them.
    /// </summary>
    public static string IdOf(int index) => $"V{10000002 + index}";

    public static void Hear(IMessage notice) => HallConnector.Instance.Network.Deliver(Server.Notices.Of(notice));

    /// <summary>The player follows all but the last, who is blocked. Every other one follows back.</summary>
    public static void Meet()
    {
        IReadOnlyList<ItemData> portraits = CfgDataMgr.Instance.GetItemBaseDatasByType(ITEMTYPE.HEAD_PIC)!;
        IReadOnlyList<ItemData> skins = CfgDataMgr.Instance.GetItemBaseDatasByType(ITEMTYPE.CHESS_PLAYER_SKIN)!;
        foreach ((int index, (string name, uint rating, PLAYERSTATUS status)) in People.Index())
        {
            // The level follows from the rating by whole division: 1460 gives 4 + 14 = 18, and 150
            // gives 5. Portraits and skins start at the second item and wrap round when there are
            // fewer than people.
            PlayerInfo player = PlayerInfoManager.Instance.FillPlayerBaseInfo(new CSDTPlayerBaseInfo
            {
                Id = IdOf(index), UsrName = name, MMR = rating, Level = 4 + rating / 100, CurRankSeason = 1,
                HeadPic = portraits[(index + 1) % portraits.Count].Id,
            })!;
            player.Status = status;
            player.ChessPlayerSkin = skins[(index + 1) % skins.Count].Id;
        }

        int[] followed = [.. Enumerable.Range(0, People.Length - 1)];
        // Covers indexes 0 to 6, with true for 0, 2, 4 and 6. The new follower below is index 1,
        // who is false here.
        Hear(new CSNtfFollowList { Follows = { followed.ToDictionary(IdOf, index => index % 2 == 0) } });
        Hear(new CSNtfBlacklist { Blacklist = { [IdOf(People.Length - 1)] = 1 } });
        Hear(new CSNtfNewFollower { Fans = IdOf(1) });
    }

    /// <summary>Puts the player into a team with these others, the first of whom is ready.</summary>
    public static void Join(PVPMODE mode, string captain, params string[] others)
    {
        // False sorts before true and the sort is stable, so the captain comes first and gets slot
        // 1 while the rest keep their order. The captain must be the player or one of `others`, or
        // nobody is moved to the front.
        string[] ids = [.. others.Prepend(MadeUpPlayer.Id).OrderBy(id => id != captain)];
        TeamManager.Instance.JoinTeam(new CSRspJoinTeam
        {
            TeamId = 482_913, Mode = mode, Captain = captain, ReadyIds = { others.Take(1) },
            SlotPlayers = { ids.Select((id, index) => new CSDTTeamSlotPlayer { Id = id, Slot = (uint)index + 1 }) },
        });
    }
}
