/*
 * Checks how a table holder reads its file, builds indexes on demand and keeps both until an
 * update arrives. The tests swap files under a living holder through Download, then look at the
 * rows, the logged errors and the memory allocated.
 */
namespace Vexmoor.Client.Tests;

public class TableHolderTests : ConfigTest
{
    [Fact]
    public void ATableAndItsIndexesAreKeptUntilAnUpdateReplacesThem()
    {
        int updates = 0;
        using var holder = new PbResListHolder<CupInfo, CupData>("Config/resbin/cupinfo", table => table.Datas, () => updates++);
        CupData? First() => holder.First(static row => row.Cup, 1u);
        // The same object twice shows that the table was not parsed again in between.
        Assert.Same(First(), First());

        Download(new CupInfo { Datas = { new CupData { Cup = 1, Score = 5 }, new CupData { Cup = 1, Score = 6 } } });

        // With two rows for one key the index gives the earlier, while the list keeps both.
        Assert.Equal((5u, 2, 1), (First()!.Score, holder.Datas.Count, updates));
    }

    [Fact]
    public void ADamagedDownloadIsSetAsideAndThePackagedTableIsRead()
    {
        Download("Config/resbin/iteminfo.bin", [0x0A, 0x7F, 0x01]);

        Assert.Equal(ITEMTYPE.MONEY, Tables.GetItemType(1000));
        Assert.Contains("iteminfo.bin", Assert.Single(Errors));
        // The damaged file has to be gone from its place, or it would be read again.
        Assert.False(File.Exists(ResUtility.DataPath + "Config/resbin/iteminfo.bin"));
    }

    [Theory]
    [InlineData("Config/resbin/nothing")]
    [InlineData("Config/Localization/English")]
    public void AMissingOrDamagedPackagedTableIsEmptyAndLoggedOnce(string path)
    {
        using var holder = new PbResListHolder<CupInfo, CupData>(path, table => table.Datas);

        Assert.Empty(holder.Datas);
        Assert.Null(holder.First(static row => row.Cup, 1u));
        // Both the list and the index were asked for, yet only one error may appear.
        Assert.Contains(path, Assert.Single(Errors));
    }

    [Fact]
    public void ALookUpAllocatesNothingOnceItsIndexExists()
    {
        static void Ask() => _ = (Tables.GetPropInfoCfgInfo(3001), Tables.GetGoodsDetailById(99), Tables.GetAccountLevelData(99),
            Tables.GetGoodsDatasByEggId(1, disShow: true), Tables.GetGoodsParentId(10002), CupDataMgr.Instance.GetCupDataByScore(900));
        // The first round loads the tables and builds the indexes, so that the second measures
        // look-ups alone.
        Ask();

        long before = GC.GetAllocatedBytesForCurrentThread();
        Ask();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
