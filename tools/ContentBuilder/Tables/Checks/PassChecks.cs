/*
 * Checks that the season pass can be bought, climbed and played in each season. Run first tests
 * what the seasons share: the levels, the offers, the shop and the ids of the tasks. It then
 * groups awards and tasks by season and hands each season its own rows, through CheckAwards and
 * CheckTasks, which passes linked tasks on to CheckChain. Besides the tables it needs the
 * BuildContext, because some awards depend on a template file on disk.
 */
using Vexmoor.Client;
using static Vexmoor.Protocol.PASSPORTTASKTYPE;

namespace Vexmoor.ContentBuilder;

/// <summary>The season pass: every season has a whole one.</summary>
internal sealed class PassChecks(TableSet tables, BuildContext context)
{
    /// <summary>
    /// The least product of a level's BattleStar and BattleStarPriceCount. With a
    /// BattleStarPriceCount of 100, a BattleStar of 100 just passes, while 99 gives 9,900 and
    /// fails.
    /// </summary>
    private const int StarsPerPrice = 10_000;

    public void Run()
    {
        PassportLevelInfo levels = tables.Get<PassportLevelInfo>();
        tables.RequireCounted(levels, levels.Datas, row => row.Level, "Level");
        foreach (PassportLevelData level in levels.Datas)
        {
            // The cast comes before the multiplication, so the product is worked out in 64 bits
            // and large values do not wrap around to a small one.
            tables.Require((long)level.BattleStar * tables.Get<CommonInfo>().BattleStarPriceCount >= StarsPerPrice, level,
                "This level would cost nothing. Raise BattleStar, or BattleStarPriceCount in common.");
        }

        CheckSales();
        tables.RequireUnique(tables.Get<PassportTaskInfo>().Datas, task => task.Id, "Id");
        foreach (PassportTaskData task in tables.Get<PassportTaskInfo>().Datas)
        {
            bool isShown = task.Season > 0 && task.Type != PASSPORTTASKTYPE_NULL && (task.Type != WEEKLY_TASK || task.Week > 0);
            tables.Require(isShown, task, "A task needs a Season and a Type, and a WEEKLY_TASK its Week, or nobody would see it.");
        }

        // A lookup gives an empty sequence for a season without rows, so such a season reaches the
        // checks below and is reported, where a dictionary would throw.
        ILookup<uint, PassportLevelAwardData> awards = tables.Get<PassportLevelAwardInfo>().Datas.ToLookup(row => row.Season);
        ILookup<uint, PassportTaskData> tasks = tables.Get<PassportTaskInfo>().Datas.ToLookup(row => row.Season);
        foreach (SeasonData season in tables.Get<SeasonInfo>().Datas)
        {
            CheckAwards(season, [.. awards[season.Id]], levels.Datas.Select(level => level.Level));
            CheckTasks(season, [.. tasks[season.Id]]);
        }
    }

    private void CheckSales()
    {
        PassportInfo offers = tables.Get<PassportInfo>();
        tables.RequireUnique(offers.Datas, offer => offer.Id, "Id");
        // The values come from the enum, so a new PURCHASETYPE at once needs an offer of both
        // types below.
        foreach (PURCHASETYPE sale in Enum.GetValues<PURCHASETYPE>())
        {
            foreach (PASSPORTTYPE type in (PASSPORTTYPE[])[PASSPORTTYPE.PASSPORT_ADVANCE, PASSPORTTYPE.PASSPORT_ADVANCE_SUPER])
            {
                tables.Require(offers.Datas.Any(offer => offer.PurchaseType == sale && offer.Type == type), offers,
                    $"{sale} needs a {type}.");
            }
        }

        foreach (PassportData offer in offers.Datas)
        {
            bool isOnSale = offer.OnSaleBeginTime != "";
            // Consumes must hold exactly one price. On sale, Para holds one number above 0 and
            // below Count: Count 500 with Para [400] passes, Para [500] does not. Without a sale
            // Para must be empty.
            bool hasPrice = offer.Consumes is [var price] && tables.TypeOf(price.Id) is ITEMTYPE.MONEY or ITEMTYPE.DIAMOND
                && (isOnSale ? price.Para is [> 0 and var reduced] && reduced < price.Count : price.Para.Count == 0);
            tables.Require(hasPrice, offer,
                "An offer has one price in candy or donuts, and a lower one exactly when it has an OnSaleBeginTime.");
        }

        tables.RequireUnique(tables.Get<PassportShopInfo>().Datas, goods => goods.Id, "Id");
        foreach (PassportShopData goods in tables.Get<PassportShopInfo>().Datas)
        {
            tables.Require(goods is { Awards.Count: > 0, Consumes.Count: 1 }, goods, "Goods need Awards and one price.");
        }
    }

    private void CheckAwards(SeasonData season, PassportLevelAwardData[] awards, IEnumerable<uint> levels)
    {
        // Sorting the rows lets them stand in any order, while the comparison still finds gaps,
        // repeats and extras. For levels 1, 2, 3 the rows 3, 1, 2 pass and 1, 2, 2, 3 fail. The
        // levels themselves are taken in table order, so that has to be ascending.
        tables.Require(awards.Select(row => row.Level).Order().SequenceEqual(levels), tables.Get<PassportLevelAwardInfo>(),
            $"Season {season.Id} needs one row for each level of the pass.");
        foreach (PassportLevelAwardData row in awards)
        {
            tables.Require(row is { Awards.Count: <= 1, ChargeAwards.Count: <= 2 }, row,
                "A level has room for one free and two golden awards.");
            string popup = $"templates/{UIPopupPassportLvAward.KeyPrefix}{row.SpecialTip}.xml";
            // The file is looked for only when the tip is neither empty nor the common one.
            tables.Require(row.SpecialTip is "" or BattlePassportMgr.CommonSpecialTip || File.Exists(context.FullPath(popup)), row,
                $"This SpecialTip needs {popup}.");
        }
    }

    private void CheckTasks(SeasonData season, PassportTaskData[] tasks)
    {
        PassportTaskInfo table = tables.Get<PassportTaskInfo>();
        // The last day counts, hence the 1 added: an end 27 days after the beginning gives 27 / 7
        // + 1 = 4 weeks, and 28 days give 5. Dates that do not parse count as 0 days, which still
        // asks for week 1.
        int weeks = (TableDates.DaysFrom(season.PassportBeginDate, season.PassportEndDate) ?? 0) / 7 + 1;
        for (int week = 1; week <= weeks; week++)
        {
            tables.Require(tasks.Any(task => task.Type == WEEKLY_TASK && task.Week == week), table,
                $"Week {week} of season {season.Id} has no task.");
        }

        // One or more tasks of each refresh type will do, but exactly one may count the season's
        // others. The nested pattern does not match a task without a Cond, so a missing one does
        // no harm here.
        bool hasHeads = tasks.Any(task => task.Type == DAILY_REFRESH) && tasks.Any(task => task.Type == WEEKLY_REFRESH)
            && tasks.Count(task => task is { Type: SEASON_TASK, Cond.Type: CONDTYPE.COMPLETE_SEASON_CHALLENGE }) == 1;
        tables.Require(hasHeads, table,
            $"Season {season.Id} needs a {DAILY_REFRESH}, a {WEEKLY_REFRESH} and one task that counts the others.");
        foreach (PassportTaskData task in tasks)
        {
            tables.Require(task is { Title: not "", Desc: not "", Awards.Count: > 0 }, task, "A task needs Title, Desc and Awards.");
            // Compares two truth values: both numbers are 0, or neither is.
            tables.Require(task.SeriesID == 0 == (task.CondGroup == 0), task, "SeriesID and CondGroup go together.");
        }

        foreach (IGrouping<uint, PassportTaskData> chain in tasks.Where(task => task.SeriesID != 0).GroupBy(task => task.SeriesID))
        {
            CheckChain(chain);
        }
    }

    /// <summary>
    /// GroupBy keeps the order of the table, so the stages of a chain must be written in the order
    /// they are played. With SeriesID 40, the CondGroups 40, 41, 42 need the PreCondGroups 0, 40,
    /// 41; swapping the last two rows fails.
    /// </summary>
    private void CheckChain(IGrouping<uint, PassportTaskData> chain)
    {
        tables.RequireUnique(chain, stage => stage.CondGroup, "CondGroup");
        // 0 marks that no stage has been seen yet, and it is also the PreCondGroup that the first
        // stage must have.
        uint before = 0;
        foreach (PassportTaskData stage in chain)
        {
            tables.Require(stage.PreCondGroup == before && (before != 0 || stage.CondGroup == chain.Key), stage,
                "A chain begins with PreCondGroup 0 and its SeriesID as CondGroup; each later stage names the one before.");
            before = stage.CondGroup;
        }
    }
}
