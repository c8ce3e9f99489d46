/*
 * Fills the shared part of the login answer. LoginHandlers raises LoggingIn with an almost empty
 * answer; Fill writes account, calendar and table values into it, copies the inventory and leaves
 * the worn items to FillLooks. Listeners that run later overwrite or extend these values, so this
 * one has to come first. TellSettings sends two of the same settings to players who are already
 * online, because they will not read a new login answer.
 */
namespace Vexmoor.Server;

/// <summary>The part of the login answer that belongs to no feature, and the values that hold where no feature says otherwise.</summary>
internal sealed class LoginAnswer(World world, Tables tables, Calendar calendar)
{
    /// <summary>
    /// Runs before the listeners without an order. ActivityHandlers replaces the empty Activity set
    /// here, and ItemHandlers adds bonuses to Extra, which has to exist by then.
    /// </summary>
    [Hears(Order = HearsAttribute.First)]
    private void Fill(Player player, LoggingIn login)
    {
        CSRspLogin answer = login.Answer;
        GlobalInfo global = tables.Global;
        Settings settings = world.Get<Settings>();

        answer.UsrName = player.Account.Name;
        answer.ServerTime = calendar.Seconds;
        answer.RefreshTimeDaily = "00:00:00";
        answer.RefreshTimeWeekly = 1;
        answer.DiamondCoefficient = global.DiamondCoefficient;
        answer.EvalWeekMoneyLimit = global.EvalWeekMoneyLimit;
        answer.WorldChatLimit = settings.WorldChatLevel;
        answer.Stat = player.Describe().Stat;
        answer.Season = new CSDTSeason { CurRankSeason = calendar.Season };
        answer.Melee = new CSDTMelee { MeleeBeginWeekDay = global.MeleeBeginWeekDay, MeleeEndWeekDay = global.MeleeEndWeekDay };
        answer.Activity = new CSDTActivity();
        answer.Notice = new CSDTNoticeInfo();
        answer.Permission = new CSDTPermission();
        answer.Extra = new CSDTExtra
        {
            WeekIndex = calendar.Week,
            EnableNewPlayerMode = settings.NewPlayerMode,
            EvalWeekMoneyLimit = global.EvalWeekMoneyLimit,
            HistoryPvpShowLimit = global.HistoryPvpShowLimit,
        };

        // The sell page keeps the first copy that it meets, which must be the worn one.
        answer.Items.AddRange(player.Inventory.Items.OrderBy(item => (item.Id, item.InstanceId)).Select(item => item.Clone()));
        FillLooks(player, answer);
    }

    /// <summary>
    /// Sends the two settings that Fill also puts in the login answer, so a setting added to one
    /// probably belongs in the other.
    /// </summary>
    [Hears]
    private void TellSettings(SettingsChanged changed)
    {
        Settings settings = world.Get<Settings>();
        foreach (Player player in world.Online)
        {
            player.Notify(new CSNtfReload { WorldChatLimit = settings.WorldChatLevel, EnableNewPlayerMode = settings.NewPlayerMode });
        }
    }

    private void FillLooks(Player player, CSRspLogin answer)
    {
        Looks looks = player.Looks;
        answer.Base = new CSDTBase
        {
            Level = player.Account.Level,
            Exp = player.Account.Experience,
            ChessPlayer = looks.Avatar,
            HeadPic = looks.ShownOf(ITEMTYPE.HEAD_PIC),
            Scene = looks.ShownOf(ITEMTYPE.SCENE),
            DamageEffect = looks.ShownOf(ITEMTYPE.CHESS_EFFECTS),
            ChatBubble = looks.ShownOf(ITEMTYPE.CHAT_BUBBLE),
            CurShowItems = { looks.ShowItems() },
        };
        // Every avatar of the table gets an entry, with skin 0 when none is shown for it. The
        // lists in use mix the items of all avatars, so Intersect keeps those of this one: with 5,
        // 8 and 9 in use and 8 and 9 on the avatar's row, the entry holds 8 and 9.
        answer.ChessPlayers.AddRange(tables.Get<ChessPlayerInfo>().Datas.Select(avatar => new CSDTChessPlayer
        {
            Id = avatar.Id,
            Skin = looks.Skins.GetValueOrDefault(avatar.Id),
            Skins = { looks.InUseOf(ITEMTYPE.CHESS_PLAYER_SKIN).Intersect(avatar.Skins) },
            Actions = { looks.InUseOf(ITEMTYPE.CHESS_PLAYER_ACTION).Intersect(avatar.Actions) },
            Pictures = { looks.InUseOf(ITEMTYPE.CHESS_PLAYER_PICTURE).Intersect(avatar.Pictures) },
            Voices = { looks.InUseOf(ITEMTYPE.CHESS_PLAYER_VOICE).Intersect(avatar.Voices) },
        }));
        // Types whose items belong to avatars went out above, so they are left out here. The first
        // item decides for its whole list, and the count is tested before it is read.
        answer.CommonRandList.AddRange(looks.InUse
            .Where(worn => worn.Value.Count > 0 && tables.AvatarOf(worn.Value[0]) == null)
            .Select(worn => new CSDTCommonRandList { Type = worn.Key, List = { worn.Value } }));
    }
}
