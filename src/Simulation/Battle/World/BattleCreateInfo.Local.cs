/*
 * Builds the creation info for matches run on this machine under a LocalFrameSynchr. CreateLocal
 * does the common work, and the other factories call it and then adjust the mode, camps or
 * identities. The static settings are read when a match is created, so changing them affects only
 * later ones.
 */
namespace Vexmoor.Simulation;

// Matches without a server. The first player is the local human, the others are bots.
public sealed partial class BattleCreateInfo
{
    private const int FullTable = 8;
    private const uint TestMmr = 9999;

    /// <summary>The seed of every local match; 0 draws a new one each time.</summary>
    public static uint OfflineBattleId { get; set; } = 1;

    public static int OfflinePlayerCnt { get; set; } = 2;

    public static int OfflineBattleConfigIdx { get; set; }

    public static int GuideBattleConfigIdx { get; set; } = 1;

    public static int OfflineMmr { get; set; } = (int)TestMmr;

    /// <summary>The tutorial match, played under the user's own name and looks.</summary>
    public static BattleCreateInfo CreateGuideBattle(string userId, string userName, uint headIconId, uint avatarSkinId)
    {
        BattleCreateInfo info = CreateLocal(BattleMode.Vexmoor, GuideBattleConfigIdx, FullTable, 0);
        info.IsOffline = false;
        info.IsGuide = true;
        // Must equal the first player's UserId, because the context finds HostPlayer by this id.
        info.HostPlayerId = userId;
        foreach ((int index, BattlePlayerData bot) in info.PlayerList.Index())
        {
            bot.UserId = "";
            // Entry 0 is replaced just below, so no text is looked up for it; the bots use indexes
            // 1 to 7.
            bot.UserName = index == 0 ? null : BattleServices.Texts.GetText($"UIBattle_GuidePlayerName_{index}");
        }

        info.PlayerList[0] = new BattlePlayerData
        {
            ID = 1,
            CampId = 1,
            UserId = userId,
            UserName = userName,
            HeadIconId = headIconId,
            ChessPlayerSkinId = avatarSkinId,
        };
        FillDefaultPlayerData(info.PlayerList[0], 0);
        return info;
    }

    public static BattleCreateInfo CreateOffline() =>
        CreateLocal(BattleMode.Vexmoor, OfflineBattleConfigIdx, OfflinePlayerCnt, (uint)OfflineMmr);

    public static BattleCreateInfo CreateTeamBattle(int configIndex)
    {
        BattleCreateInfo info = CreateLocal(BattleMode.VexmoorTeam, configIndex, OfflinePlayerCnt, TestMmr);
        // Two players to a camp: with 8 players there are 4 camps, and indexes 0 and 4 share camp
        // 1. An odd player joins an early camp, so 5 players split 3 to 2. The minimum of 1 avoids
        // a remainder by zero for a single player.
        int camps = Math.Max(1, OfflinePlayerCnt / 2);
        foreach ((int index, BattlePlayerData player) in info.PlayerList.Index())
        {
            player.CampId = (uint)(index % camps + 1);
        }

        return info;
    }

    public static BattleCreateInfo CreateByOtherModel(int configIndex)
    {
        BattleCreateInfo info = CreateLocal(BattleMode.None, configIndex, FullTable, TestMmr);
        // The configuration names the mode, so it can only be set once CreateLocal has chosen one;
        // without a configuration it stays None.
        info.Mode = info.ModeConfig?.BattleModelType ?? BattleMode.None;
        return info;
    }

    /// <summary>A local match under one of the configured modes, each player in a camp of their own.</summary>
    public static BattleCreateInfo CreateLocal(BattleMode mode, int configIndex, int playerCount, uint mmr)
    {
        // An index past the end takes the last configuration: 7 out of 3 gives index 2. An empty
        // array or a negative index gives null. BattleId seeds the match's random source, so a
        // fixed OfflineBattleId repeats the same draws.
        VexmoorModeCfg[] configs = BattleConfig.Instance.VexmoorModeCustom;
        return new BattleCreateInfo
        {
            Mode = mode,
            ModeConfig = configs.ElementAtOrDefault(Math.Min(configs.Length - 1, configIndex)),
            FrameSynchrType = typeof(LocalFrameSynchr),
            BattleId = OfflineBattleId != 0 ? OfflineBattleId : (ulong)EngineRandom.Range(0, int.MaxValue),
            AllPlayerReady = true,
            IsOffline = true,
            HostPlayerId = "1",
            PlayerList = Enumerable.Range(0, playerCount).Select(index => LocalPlayer((uint)index, mmr)).ToList(),
        };
    }

    /// <summary>
    /// Index 0 gets user id "1", which matches HostPlayerId in CreateLocal, and is the only one not
    /// played by the computer. Looks repeat in cycles: index 4 gets scene 10501 and head icon 5,
    /// index 5 gets scene 10502 and icon 1.
    /// </summary>
    private static BattlePlayerData LocalPlayer(uint index, uint mmr) => new()
    {
        ID = index + 1,
        CampId = index + 1,
        UserId = $"{index + 1}",
        UserName = $"玩家{index + 1}",
        IsComputer = index != 0,
        Mmr = mmr,
        ChessPlayerSkinId = 2001,
        SceneSkinId = 10500 + index % 3,
        HeadIconId = index % 5 + 1,
    };
}
