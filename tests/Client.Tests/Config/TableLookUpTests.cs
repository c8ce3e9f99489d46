/*
 * Checks the look-ups of CfgDataMgr and CupDataMgr on small tables that replace the packaged ones,
 * and on packaged rows where nothing is downloaded. Each test downloads its rows first and then
 * asks, since the managers must drop old indexes when a table changes. Most cases concern the
 * edges: gaps, duplicates, unknown ids, empty tables and values beyond the last row.
 */
namespace Vexmoor.Client.Tests;

public class TableLookUpTests : ConfigTest
{
    /// <summary>
    /// The price is that of the next rename, so 1 rename so far looks for row 2. Where that row is
    /// missing, as in 1, 3, 4, the nearest lower one counts. The largest uint must not wrap round
    /// to 0 when 1 is added.
    /// </summary>
    [Theory]
    [InlineData(new uint[] { 1, 2, 3 }, 0u, 1u)]
    [InlineData(new uint[] { 1, 2, 3 }, 1u, 2u)]
    [InlineData(new uint[] { 1, 2, 3 }, 7u, 3u)]
    [InlineData(new uint[] { 1, 2, 3 }, uint.MaxValue, 3u)]
    [InlineData(new uint[] { 1, 3, 4 }, 1u, 1u)]
    [InlineData(new uint[0], 0u, null)]
    public void TheLastRowPricesAllLaterRenames(uint[] rows, uint renames, uint? expected)
    {
        Download(new SetNameInfo { Datas = { rows.Select(count => new SetNameData { Count = count }) } });

        Assert.Equal(expected, Tables.GetSetNameConsumByCount(renames)?.Count);
    }

    /// <summary>
    /// Finds where the player stood before the gain. From level 3 with 50, a gain of 300 leaves 250
    /// to take back: 200 for level 2, then 50 of level 1's 100, which ends at level 1 with 50.
    /// Levels beyond the table cost as much as its last row, so 250 from level 5 ends at level 3
    /// with 150. A gain too large stops at level 1 with 0, and level 0 is left as it is.
    /// </summary>
    [Theory]
    [InlineData(3, 50, 300, 1, 50)]
    [InlineData(3, 50, 250, 2, 0)]
    [InlineData(2, 30, 20, 2, 10)]
    [InlineData(2, 30, 30, 2, 0)]
    [InlineData(2, 20, 500, 1, 0)]
    [InlineData(1, 5, 10, 1, 0)]
    [InlineData(0, 7, 3, 0, 7)]
    [InlineData(5, 0, 250, 3, 150)]
    public void AGainOfExperienceIsWalkedBack(uint level, uint exp, uint gain, uint startLevel, uint startExp)
    {
        Download(new AccountLevelInfo
        {
            Datas = { new LevelData { Level = 1, NeedExp = 100 },
            new LevelData { Level = 2, NeedExp = 200 } }
        });

        Tables.GetAccountStartData(level, exp, gain, out uint foundLevel, out uint foundExp);

        Assert.Equal((startLevel, startExp), (foundLevel, foundExp));
    }

    [Fact]
    public void AShorterLevelTableLowersTheHighestLevelAndItsLaterRowWins()
    {
        Assert.Equal(30u, Tables.MaxAccountLv);

        Download(new AccountLevelInfo { Datas = { new LevelData { Level = 2, NeedExp = 7 }, new LevelData { Level = 2, NeedExp = 8 } } });

        // Level 30 lies beyond the new table and gets the row of its highest level.
        Assert.Equal((2u, 8u), (Tables.MaxAccountLv, Tables.GetAccountLevelData(30)!.NeedExp));
    }

    [Fact]
    public void WeeklyGamesComeRoundAndDecideTheirCamps()
    {
        // Six weeks repeat, so 7 is week 1 again, and 0 counts as week 6. A negative week has no
        // row.
        Assert.Equal([null, 6u, 1u, 6u, 1u, 6u], new[] { -1, 0, 1, 6, 7, 12 }.Select(week => Tables.GetMeleeData(week)?.Week));
        Assert.Equal([1, 2, 0], new[] { 1, 6, 99 }.Select(rule => Tables.GetModeCampPlayerCount(PVPMODE.MELEE, rule)));
        Assert.Equal(2, Tables.GetModeCampPlayerCount(PVPMODE.TEAM_BATTLE, 1));
    }

    [Fact]
    public void TheModeWithoutRatingIsTheNextPlayableOne()
    {
        Assert.Equal(PVPMODE.CUSTOM, Tables.GetUnchangMMRMode(1, _ => true));
        // The ranked mode is playable here too and is still passed over.
        Assert.Equal(PVPMODE.TEAM_BATTLE, Tables.GetUnchangMMRMode(0, mode => mode is PVPMODE.VEXMOOR_RANK or PVPMODE.TEAM_BATTLE));
        Assert.Equal(PVPMODE.NEW_PLAYER, Tables.GetUnchangMMRMode(0, _ => false));
    }

    [Fact]
    public void PrizesGoByQualityThenTypeThenIdAndOnlyFeaturedOnesLoseRepeats()
    {
        const uint Moor = 10500, Hare = 10001, HareFace = 14500, FrogFace = 14501, Fox = 10002;
        static EggAward Prize(uint item, bool isFeatured = false, EGGPOOLTYPE pool = EGGPOOLTYPE.POOL_COMMON) =>
            new() { EggId = 1, AwardItem = item == 0 ? null : new Award { Id = item, Count = 1 }, IsDisplay = isFeatured, PoolType = pool };
        Download(new EggAwardInfo
        {
            Datas =
            {
                Prize(Fox, true), Prize(FrogFace), Prize(Fox, true), Prize(0, true), Prize(999_999, true), Prize(HareFace), Prize(Hare),
                Prize(Moor, true, EGGPOOLTYPE.POOL_MIN_GUARANTEE),
            },
        });

        // The prize without an item and the one with an unknown id drop out. The guaranteed one is
        // missing as well, while the featured Fox stays, and stays twice.
        Assert.Equal([Hare, HareFace, FrogFace, Fox, Fox], Tables.GetGoodsDatasByEggId(1, disShow: false)!.Select(prize => prize.ID));
        Assert.Equal([Moor, Fox], Tables.GetGoodsDatasByEggId(1, disShow: true)!.Select(prize => prize.ID));
        Assert.Equal(3, Tables.GetDicGoodDataByEggId(1)[ITEMTYPE.CHESS_PLAYER_SKIN].Count);
        Assert.Null(Tables.GetGoodsDatasByEggId(2, disShow: false));
    }

    [Fact]
    public void AChestListsItsFinestThingsFirst()
    {
        uint[] items = [10001, 999_999, 11504, 14500, 10002];
        Download(new RandChestAwardInfo
        {
            Datas = { items.Select(id => new RandChestAward { PoolId = 1, AwardItem = new() { Id = id } }) },
        });

        // The best comes first, the reverse of the order in an egg's list. The unknown item is
        // left out.
        Assert.Equal([11504u, 10002u, 14500u, 10001u], Tables.GetAwardByBoxId(3501)!.Select(prize => prize.ID));
        // A chest whose pool has no rows gives an empty list, but an item that is no chest, such
        // as money, gives null.
        Assert.Empty(Tables.GetAwardByBoxId(3502)!);
        Assert.Null(Tables.GetAwardByBoxId(1000));
    }

    [Fact]
    public void RanksAreSortedAndBothEndsHold()
    {
        Download(new CupInfo { Datas = { new uint[] { 3, 1, 2 }.Select(cup => new CupData { Cup = cup, Score = cup * 1000 }) } });
        CupDataMgr cups = CupDataMgr.Instance;

        // The rows arrive unsorted. A score below the lowest rank still gets rank 1, and 1999
        // stays there because rank 2 begins at exactly 2000.
        Assert.Equal([1u, 1u, 2u, 3u], new uint[] { 0, 1999, 2000, 9000 }.Select(score => cups.GetCupDataByScore(score)!.Cup));
        Assert.Equal(3u, cups.GetCupDataByCupID(4)!.Cup);

        Download(new CupInfo());
        // The manager was fetched before this download, so it has to notice the change itself. The
        // check passes only if both look-ups give null.
        Assert.Null(cups.GetCupDataByScore(1) ?? cups.GetCupDataByCupID(1));
    }

    [Fact]
    public void AnItemListedTwiceBelongsToTheLaterAvatar()
    {
        Download(new ChessPlayerInfo
        {
            Datas = { new ChessPlayerData { Id = 1, Skins = { 5, 6 } },
            new ChessPlayerData { Id = 2, Voices = { 6 } } }
        });

        // Item 6 is listed under both avatars and goes to 2. Item 7 is listed nowhere and gives 0.
        Assert.Equal([1u, 2u, 0u], new uint[] { 5, 6, 7 }.Select(Tables.GetGoodsParentId));
    }

    [Fact]
    public void ASeasonShowsItsFirstAndItsLastDay()
    {
        Assert.Equal("2026.10.1-2026.12.31", Tables.GetSeasonTimeDate(4, 0));
        // The number of seasons serves as the id of the last one.
        Assert.Equal("2035.10.1-2035.12.31", Tables.GetBattlePassportTimeDate((uint)Tables.GetSeasonCount, 0));
        // An unknown season gives an empty text and an object with id 0, not null.
        Assert.Equal(("", 0u), (Tables.GetSeasonTimeDate(99, 0), Tables.GetSeasonInfoByID(99).Id));
    }
}
