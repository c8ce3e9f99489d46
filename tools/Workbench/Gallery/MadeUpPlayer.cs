/*
 * Composes a complete login answer in memory and passes it to the player's manager, so that
 * screens find a level, a bag, skins and cosmetics. LogIn fills the fixed parts, lets AddCosmetics
 * add goods for each sellable type, copies the worn ones into the base data, applies the caller's
 * change and logs in. It can be called repeatedly, since it logs the previous player out first.
 */
namespace Vexmoor.Workbench;

/// <summary>A player in mid-career for gallery scenes, logged into the real managers without a server.</summary>
public static class MadeUpPlayer
{
    public const string Id = "V10000001";

    private const uint Hare = 10001;
    private const uint Owl = 10003;

    /// <summary>
    /// Item IDs with the number owned of each; every pair becomes one bag entry.
    /// </summary>
    private static readonly Dictionary<uint, uint> Stacks = new()
    {
        [1000] = 2480, [1001] = 360, [1003] = 145, [3001] = 2, [3051] = 3, [3201] = 1, [3401] = 4, [3501] = 5, [3503] = 1, [3601] = 1,
    };

    /// <param name="adjust">Adds a feature's own part to the login answer, or changes the player.</param>
    public static void LogIn(Action<CSRspLogin>? adjust = null)
    {
        // All times are in seconds: the player registered 60 days before this moment, and the Owl
        // skin runs out 50 hours after it.
        long now = Util.GetSvrUtcTime();
        var login = new CSRspLogin
        {
            Id = Id,
            UsrName = "Bramblewick",
            ServerTime = now,
            RefreshTimeDaily = "00:00:00",
            RefreshTimeWeekly = 1,
            DiamondCoefficient = 10,
            Base = new() { Level = 12, Exp = 340, ChessPlayer = 1 },
            Stat = new()
            {
                MMR = 1240, CompetitionCnt = 86, MvpCnt = 14, ChessPlayerSkin = Hare, RegisterTime = now - 60 * TimeSpan.SecondsPerDay,
            },
            Extra = new()
            {
                WeekIndex = 1, WeekExp = 640, EvalWeekMoney = 180, EvalWeekMoneyLimit = 600, HistoryPvpShowLimit = 20,
                EnableNewPlayerMode = true, ChatShielding = true,
            },
            Season = new() { CurRankSeason = 1 },
            Melee = new() { MeleeBeginWeekDay = 1, MeleeEndWeekDay = 7 },
            Activity = new(),
            ChessPlayers = { new CSDTChessPlayer { Id = 1, Skin = Hare, Skins = { Hare } } },
            Items =
            {
                Stacks.Select(stack => new CSDTItem { Id = stack.Key, Count = stack.Value }),
                new CSDTItem { Id = Hare, Count = 1 },
                new CSDTItem { Id = Owl, Count = 1, SurviveTime = now + 50 * TimeSpan.SecondsPerHour },
            },
        };
        // Skins are left out because the answer above already lists them, and the null type has no
        // goods to own.
        foreach (ITEMTYPE type in BagDataMgr.CanSellItemTypes.Except([ITEMTYPE.ITEMTYPE_NULL, ITEMTYPE.CHESS_PLAYER_SKIN]))
        {
            AddCosmetics(login, type);
        }

        // These read what AddCosmetics stored, so they must follow the loop. Each of the four
        // types has to be among the sellable ones, or its key is missing and the lookup throws.
        login.Base.HeadPic = login.Base.CurShowItems[(uint)ITEMTYPE.HEAD_PIC];
        login.Base.Scene = login.Base.CurShowItems[(uint)ITEMTYPE.SCENE];
        login.Base.ChatBubble = login.Base.CurShowItems[(uint)ITEMTYPE.CHAT_BUBBLE];
        login.Base.DamageEffect = login.Base.CurShowItems[(uint)ITEMTYPE.CHESS_EFFECTS];
        // Runs last before the login, so a caller can override anything set above, including the
        // worn items.
        adjust?.Invoke(login);
        SelfPlayerInfo.Instance.Logout();
        SelfPlayerInfo.Instance.Login(login);
    }

    // Owns the first half of the type and a spare copy of the last of those. Wears the first, or all of them if they are emotes.
    private static void AddCosmetics(CSRspLogin login, ITEMTYPE type)
    {
        IReadOnlyList<ItemData> all = CfgDataMgr.Instance.GetItemBaseDatasByType(type)!;
        // Rounds up, so that a single item is still owned: 5 items give 3, and 1 gives 1. A type
        // without items would give an empty array, and the index from the end below would throw.
        uint[] owned = [.. all.Take((all.Count + 1) / 2).Select(item => item.Id)];
        login.Items.Add(owned.Select(id => new CSDTItem { Id = id, Count = 1 }));
        // The spare has the same item ID as an entry above, and its InstanceId of 1 tells the two
        // apart.
        login.Items.Add(new CSDTItem { Id = owned[^1], Count = 1, InstanceId = 1 });
        login.CommonRandList.Add(new CSDTCommonRandList { Type = type, List = { type == ITEMTYPE.EMOTION ? owned : owned[..1] } });
        login.Base.CurShowItems[(uint)type] = owned[0];
    }
}
