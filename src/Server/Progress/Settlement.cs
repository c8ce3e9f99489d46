/*
 * Turns each settled match into a result message and delivers it to the player. Settle fills the
 * message step by step and adds it to the stored OpenResults, which SendOpenResults empties at
 * once for a player who is on line, or else after the next login. Today and ThisWeek hold what the
 * daily first win and the weekly limits depend on, until the calendar's events drop them. Counters
 * and experience move at the settlement, but goods are granted only on sending.
 */
namespace Vexmoor.Server;

/// <summary>
/// Pays a match. Rating, experience and statistics change at once; the goods wait with the result until that can be sent,
/// for the client books them from it.
/// </summary>
internal sealed class Settlement(Tables tables, Calendar calendar, History history)
{
    private const uint Finished = 1;

    /// <summary>
    /// Goes before listeners of a higher order, so tasks on level or rating that hear the same
    /// match already see the new values.
    /// </summary>
    [Hears(Order = HearsAttribute.First)]
    private void Settle(Player player, MatchSettled match)
    {
        ModeData mode = tables.ModeOf(match.Match.Mode) ?? new ModeData();
        var result =
            new CSNtfPvpStatus { PvpId = match.Match.PvpId, Status = Finished, Mode = match.Match.Mode, MeleeRule = match.Match.MeleeRule };
        // Desertion is not asked here: a deserter's rating still moves with the place.
        if (mode.ChangeMmr && calendar.Season != 0)
        {
            ChangeRating(player, match, result);
        }

        if (!match.IsDeserted)
        {
            AddCandy(player, match, mode, result);
            AddExperience(player, match, mode, result);
            result.ChangeStar = mode.ChangeBattleStar ? tables.PrizeOf(mode.Mode, match.Place)?.BattleStar ?? 0 : 0;
        }

        player.Get<Today>().Matches++;
        player.Get<Career>().Count(match, calendar.SeasonOf(player));
        result.CampResult = StandingsFor(player, match);
        history.Record(player, match, result);
        player.Get<OpenResults>().Results.Add(result);
        SendOpenResults(player);
    }

    [Hears]
    private void SendAfterLogin(Player player, LoggedIn login) => SendOpenResults(player);

    [Hears]
    private static void Fill(Player player, LoggingIn login)
    {
        // The turns of the calendar are raised before LoggingIn, so figures of a past day or week
        // are already gone.
        login.Answer.Extra.DailyFirstWin = player.Get<Today>().HasWon;
        login.Answer.Extra.EvalWeekMoney = player.Get<ThisWeek>().Candy;
        login.Answer.Extra.WeekExp = player.Get<ThisWeek>().Experience;
    }

    [Hears]
    private static void Describe(Player player, Describing profile) => profile.Stat.CompetitionCntDaily = player.Get<Today>().Matches;

    [Hears]
    private static void ResetDay(Player player, DayBegan day) => player.Forget<Today>();

    [Hears]
    private static void ResetWeek(Player player, WeekBegan week) => player.Forget<ThisWeek>();

    private static CSDTPvpCampResult StandingsFor(Player player, MatchSettled match)
    {
        // Only this player's copy gets the new rating, so ChangeRating must have run. Single
        // throws unless exactly one line has the player's id.
        CSDTPvpCampResult standings = match.Standings.Clone();
        standings.Camp.SelectMany(camp => camp.PlayerStat).Single(line => line.Id == player.Id).MMR = player.Account.Rating;
        return standings;
    }

    private void ChangeRating(Player player, MatchSettled match, CSNtfPvpStatus result)
    {
        uint before = player.Account.Rating;
        // A loss stops at what the player has: at a rating of 30, a change of -50 becomes -30 and
        // leaves 0.
        result.MMRChangeOne = (int)Math.Max(-before, tables.RatingChangeOf(before, match.Place, match.Standings.Camp.Count));
        player.Get<Career>().NoteRating(calendar.SeasonOf(player), before);
        player.SetRating((uint)(before + result.MMRChangeOne));
    }

    private void AddCandy(Player player, MatchSettled match, ModeData mode, CSNtfPvpStatus result)
    {
        ThisWeek week = player.Get<ThisWeek>();
        // At the week's limit this is 0, and a bonus card then adds nothing either, for it is a
        // percentage of this amount.
        uint candy = Within(tables.Global.EvalWeekMoneyLimit, week.Candy, tables.CandyOf(mode.Mode, match.Place, match.Figures.RoundsWon));
        week.Candy += candy;
        if (candy > 0)
        {
            result.Award.Add(new Award { Id = Inventory.Candy, Count = candy + Extra(player, ITEMTYPE.CANDY_BONUS_CARD, candy) });
        }

        // Only the upper half wins: of four pairs, the first two.
        Today today = player.Get<Today>();
        // The stricter bound holds: with 8 camps and a FirstWinRank of 3, place 3 wins and place 4
        // does not.
        if (!today.HasWon && match.Place <= Math.Min(mode.FirstWinRank, match.Standings.Camp.Count / 2))
        {
            today.HasWon = true;
            result.DailyFirstWin = true;

            // The client tells the first win's awards from the others by their having a parameter.
            result.Award.AddRange(tables.Global.FirstWinAwards.Select(award => new Award(award) { Para = { 1 } }));
        }
    }

    private void AddExperience(Player player, MatchSettled match, ModeData mode, CSNtfPvpStatus result)
    {
        if (!mode.ChangeExp)
        {
            return;
        }

        ThisWeek week = player.Get<ThisWeek>();
        Account account = player.Account;
        // The second argument is the number of camps placed behind: third of 8 gives 5. It is
        // unsigned, so the place must not exceed the number of camps.
        uint earned = tables.ExperienceOf(match.Figures.Rounds, (uint)match.Standings.Camp.Count - match.Place);
        uint plain = Within(tables.Common.WeekExpLimit, week.Experience, earned);
        uint gained = plain + Extra(player, ITEMTYPE.EXP_BONUS_CARD, plain);
        uint level = account.Level;
        account.Experience += gained;
        // Experience counts within a level, so each step pays NeedExp and carries the rest: 230 at
        // a level that needs 100, before one that needs 120, climbs two levels and leaves 10.
        while (tables.LevelOf(level) is { } row && account.Experience >= row.NeedExp && tables.LevelOf(level + 1) is { } next)
        {
            account.Experience -= row.NeedExp;
            result.LevelUpAward.AddRange(next.Awards.Select(award => award.Clone()));
            level++;
        }

        // The top level's bar fills once, and stays full.
        uint overflow = account.Experience - Math.Min(account.Experience, tables.LevelOf(level)?.NeedExp ?? 0);
        account.Experience -= overflow;
        // Overflow comes off the card's extra first. With 80 of 100 on the top level, a plain 15
        // and an extra 35, the overflow is 30, ChangeExp 20 and ExtraExp 5, and the week counts
        // 15.
        result.ChangeExp = gained - Math.Min(gained, overflow);
        result.ExtraExp = result.ChangeExp - Math.Min(result.ChangeExp, plain);
        week.Experience += result.ChangeExp - result.ExtraExp;
        player.SetLevel(level);
    }

    /// <summary>
    /// Limit 100, used 90 and wanted 25 give 10. The inner Min makes a use above the limit leave 0,
    /// where the unsigned difference would wrap.
    /// </summary>
    private static uint Within(uint limit, uint used, uint wanted) => Math.Min(wanted, limit - Math.Min(limit, used));

    /// <summary>
    /// Fractions are dropped: 50 percent of 25 gives 12.
    /// </summary>
    private uint Extra(Player player, ITEMTYPE card, uint amount) =>
        amount * player.Get<Bonuses>().PercentOf(card, tables, calendar.Seconds) / 100;

    // The client takes level, rating and the week's figures from a result, so they are those of now.
    private void SendOpenResults(Player player)
    {
        if (!player.IsOnline)
        {
            return;
        }

        List<CSNtfPvpStatus> open = player.Get<OpenResults>().Results;
        foreach (CSNtfPvpStatus result in open)
        {
            // Booked before the figures below are read, so that they include what the goods
            // change.
            Book(player, result.Award);
            Book(player, result.LevelUpAward);
            result.Stat = player.Describe().Stat;
            result.Level = player.Account.Level;
            result.CurrencyExp = player.Account.Experience;
            result.WeekExp = player.Get<ThisWeek>().Experience;
            result.EvalWeekMoney = player.Get<ThisWeek>().Candy;
            result.EvalWeekMoneyLimit = tables.Global.EvalWeekMoneyLimit;
            player.Notify(result);
            player.Ask(new ResultSent(result));
        }

        // Results left here would be granted and sent again next time.
        open.Clear();
    }

    private static void Book(Player player, IList<Award> awards)
    {
        List<Award> given = player.GrantStored(awards);
        awards.Clear();
        given.ForEach(awards.Add);
    }

    [Stored("open-results")]
    private sealed class OpenResults
    {
        public List<CSNtfPvpStatus> Results { get; } = [];
    }

    [Stored("matches-today")]
    private sealed class Today
    {
        public uint Matches { get; set; }

        public bool HasWon { get; set; }
    }

    /// <summary>What counts against the week's limits; the extra of a card does not.</summary>
    [Stored("earned-this-week")]
    private sealed class ThisWeek
    {
        public uint Candy { get; set; }

        public uint Experience { get; set; }
    }
}
