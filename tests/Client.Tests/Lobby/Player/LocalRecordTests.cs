/*
 * Tests what is kept on this computer for each account, together with the random names and the
 * ladder arithmetic. Setting AccountProfile.Accout chooses whose profile is read and written, so
 * the tests change it to force a save and a fresh read.
 */
namespace Vexmoor.Client.Tests;

public sealed class LocalRecordTests : ConfigTest
{
    [Fact]
    public void QuittingWithoutALogoutKeepsTheMarks()
    {
        AccountProfile.Accout = "V1";
        AccountProfile.AddRedPoint("announced");
        // The services stop with no logout before, so stopping must itself write the profile.
        GameServices.Stop();

        GameServices.Start();
        AccountProfile.Accout = "V1";
        Assert.Equal(RedPointState.New, AccountProfile.GetRedPointState("announced"));
    }

    [Fact]
    public void AProfileIsReadLineByLineAndKeepsLineFeeds()
    {
        // A line is split at its first equals sign, so "a=b=c" gives "b=c" and "k==b" gives "=b".
        // An empty value reads as the fallback, a line without a key is passed over, and the
        // spaces around n and 12 are cut off.
        SafeFile.Write($"{Home}/AccountProfile/V1.dat", "a=b=c\nk==b\nempty=\n=nameless\n  n = 12 \nword=abc\n"u8);
        AccountProfile.Accout = "V1";
        AccountProfile.SetProfileString("poem", "one\ntwo");
        AccountProfile.AddRedPoint("task_1");
        // Going to V2 and back writes V1 to disk and reads it again, so the line feed in the poem
        // has to survive the file.
        AccountProfile.Accout = "V2";
        AccountProfile.Accout = "V1";

        Assert.Equal(["b=c", "=b", "none", "one\ntwo"],
            ((string[])["a", "k", "empty", "poem"]).Select(key => AccountProfile.GetProfileString(key, "none")));
        Assert.Equal((12, -1), (AccountProfile.GetProfileInt("n"), AccountProfile.GetProfileInt("word", -1)));
        // The name is taken as a beginning, so "task_" finds the mark of task_1.
        Assert.True(AccountProfile.CheckRedPoint("task_"));

        AccountProfile.HandleRedPoint("task_1");
        // A mark once handled stays handled, even when it is added again.
        AccountProfile.AddRedPoint("task_1");
        Assert.Equal(RedPointState.Handled, AccountProfile.GetRedPointState("task_1"));
    }

    [Fact]
    public void AnIdCannotLeadTheProfileOutOfItsFolder()
    {
        AccountProfile.Accout = "../escaped";
        AccountProfile.Save();
        string file = Directory.GetFiles(Home, "*.dat", SearchOption.AllDirectories).Single();
        // The id holds a path, yet the one profile written must lie in the folder itself.
        Assert.Equal(Path.Combine(Home, "AccountProfile"), Path.GetDirectoryName(file));
    }

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.ChineseSimplified)]
    public void RandomNamesAreAcceptedAsTheyAre(SystemLanguage language)
    {
        Localization.Instance.SetLanguage(language);
        string[] names = RandomRoleName.GetMutliRandomNames(2000);

        // Names are drawn at random and may repeat, so only a lower limit of different ones can be
        // asked for.
        Assert.InRange(names.Distinct().Count(), 500, 2000);
        Assert.All(names, name =>
        {
            Assert.Equal(name, SelfPlayerInfo.Instance.MakeUserNameLegal(name));
            Assert.False(name == "" || name.Contains('-') || Util.IsBadWord(name), name);
        });
    }

    /// <summary>
    /// Positions are shares of the way to the next cup: 950 of 1000 is 0.95, and 1100 is 0.1 of the
    /// second step. 40 after a gain of 90 would mean -50 before, so the start is held at 0. The
    /// highest cup has no next one, and its position is 0.
    /// </summary>
    [Theory]
    [InlineData(150, 1100, 950, 0.95f, 0.1f, 1, false, 5)]
    [InlineData(-60, 960, 1020, 0.02f, 0.96f, 1, false, 3)]
    [InlineData(90, 40, 0, 0f, 0.04f, 0, false, 4)]
    [InlineData(10, 2005, 1995, 0.995f, 0f, 1, false, 1)]
    [InlineData(10, 2500, 2490, 0f, 0f, 0, true, 1)]
    public void AMatchMovesThePlayerOnTheLadder(int change, uint after, uint before, float from, float to, uint cups, bool isTop, int speed)
    {
        // Replaces the cup table by cups at 0, 1000 and 2000.
        Download(new CupInfo { Datas = { Enumerable.Range(0, 3).Select(i => new CupData { Cup = (uint)i + 1, Score = (uint)i * 1000 }) } });
        CupChange move = CupDataMgr.Instance.CalcCupChangeProgress(20, 5, change, 0, after);
        Assert.Equal((before, from, to, cups, isTop, speed),
            (move.oldMMR, move.oldNorMMR, move.newNorMMR, move.cupChangeCount, move.isMaxCup, move.ratioMMR));
    }
}
