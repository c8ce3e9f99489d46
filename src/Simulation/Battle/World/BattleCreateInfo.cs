/*
 * Turns the battle server's login answer into the settings of a match. Create copies the answer's
 * fields, converts each player through ToPlayerData, looks up the mode configuration and takes
 * Mode from it. DressBots comes last, because it reads PvpMode and numbers a bot's default looks
 * by its place in the sorted PlayerList.
 */
namespace Vexmoor.Simulation;

/// <summary>Everything needed to start a match.</summary>
public sealed partial class BattleCreateInfo
{
    public BattleMode Mode;

    /// <summary>Also the seed of the match.</summary>
    public ulong BattleId;

    /// <summary>The user id of this client's player.</summary>
    public string? HostPlayerId;

    public Type FrameSynchrType;
    public int SequenceInterval = 500;
    public long CreateTime;

    /// <summary>Not 0 when the client returns into a match that is under way.</summary>
    public uint CurSeq;

    public uint MeleeRule;
    public PVPMODE PvpMode;
    public bool AllPlayerReady;
    public BattleModeConfigBase? ModeConfig;
    public bool IsOffline;
    public bool IsGuide;
    public List<BattlePlayerData> PlayerList = [];

    /// <summary>
    /// Both conditions must hold for MeleeRule to choose the configuration by its Id; a melee match
    /// with rule 0 is looked up by PvpMode instead.
    /// </summary>
    public bool IsMeleeModel => PvpMode == PVPMODE.MELEE && MeleeRule != 0;

    public bool IsOfflineModel => IsOffline || IsGuide;

    /// <summary>The match that the battle server describes; null, with an error logged, when no configuration serves its mode.</summary>
    public static BattleCreateInfo? Create(CSRspPvpLogin login, string localUserId)
    {
        // Sorting by ID makes the player list, and with it the bots' default looks, independent of
        // the order in the answer. A match with a sequence other than 0 counts as ready, whatever
        // loading time is left.
        var info = new BattleCreateInfo
        {
            FrameSynchrType = typeof(NetworkFrameSynchr),
            BattleId = login.PvpId,
            CreateTime = login.CreateTime,
            CurSeq = login.CurSeq,
            SequenceInterval = (int)login.SeqUpdate,
            HostPlayerId = localUserId,
            AllPlayerReady = login.LoadingUILeftTime == 0 || login.CurSeq != 0,
            MeleeRule = login.MeleeRule,
            PvpMode = login.Mode,
            PlayerList = login.Players.Select(ToPlayerData).OrderBy(player => player.ID).ToList(),
        };
        // Where several configurations list the same mode, the first in the table wins.
        info.ModeConfig = BattleConfig.Instance.VexmoorModeCustom
            .FirstOrDefault(config => info.IsMeleeModel ? config.Id == info.MeleeRule : config.Modes.Contains(info.PvpMode));
        if (info.ModeConfig == null)
        {
            Log.Write(
                new LogEntry(LogType.Exception, $"未找到战斗模式配置,PvpMode:{info.PvpMode},MeleeRule：{info.MeleeRule}", Environment.StackTrace));
            return null;
        }

        info.Mode = info.ModeConfig.BattleModelType;
        info.DressBots();
        return info;
    }

    /// <summary>Gives a bot the looks that it lacks.</summary>
    public static void FillDefaultPlayerData(BattlePlayerData player, int index)
    {
        // Replaces only ids that are 0. Index 4, for example, gets head icon 14504 and scene skin
        // 10504.
        if (player.HeadIconId == 0)
        {
            player.HeadIconId = (uint)index + 14500;
        }

        if (player.SceneSkinId == 0)
        {
            player.SceneSkinId = (uint)index + 10500;
        }

        if (player.ChessPlayerSkinId == 0)
        {
            // Cycles through 10001 to 10003: index 4 gives 4 % 3 + 10001 = 10002.
            player.ChessPlayerSkinId = (uint)index % 3 + 10001;
        }
    }

    private static BattlePlayerData ToPlayerData(PvpPlayerData player)
    {
        var data = new BattlePlayerData
        {
            ID = player.Index,
            UserId = player.Id,
            UserName = player.UsrName,
            CampId = player.Camp,
            Mmr = player.MMR,
            Level = player.Lvl,
            Cup = player.Cup,
            IsComputer = player.IsRobot,
            HeadIconId = player.HeadPic,
            SceneSkinId = player.SceneSkin,
            ChessPlayerSkinId = player.ChessPlayerSkin,
            AtkEftId = player.DamageEffect,
            CurShowItems = player.CurShowItems,
            EmotionList = player.EmotionList?.List ?? [],
        };
        // Without an item of this type the default CombineEffectId of BattlePlayerData stays.
        if (player.CurShowItems.TryGetValue((uint)ITEMTYPE.CHESS_COMBINE_EFFECT, out uint effect))
        {
            data.CombineEffectId = effect;
        }

        return data;
    }

    private void DressBots()
    {
        int count = 0;
        // Index() numbers the list before the filter, so the index is the bot's place among all
        // players, not among the bots.
        foreach ((int index, BattlePlayerData bot) in PlayerList.Index().Where(entry => entry.Item.IsComputer))
        {
            if (PvpMode == PVPMODE.CUSTOM)
            {
                // The number counts bots only and starts at 1.
                bot.UserName = BattleServices.Texts.GetText("Create_Room_2").Replace("{0}", $"{++count}");
            }

            // A bot with a user id keeps the looks that it was sent, even ids of 0.
            if (string.IsNullOrEmpty(bot.UserId))
            {
                FillDefaultPlayerData(bot, index);
            }
        }
    }
}
