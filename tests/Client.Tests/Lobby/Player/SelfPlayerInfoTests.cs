/*
 * Feeds made-up login answers to SelfPlayerInfo and looks at what follows in the managers that
 * depend on it: the bag, the profile, the records, the guide and the known players. Most tests log
 * in through Logins, change one part of the answer and read the result. Several log in twice or
 * more, since what passes from one account to the next matters as much as the login itself.
 */
using System.Net;
using static Vexmoor.Client.Tests.Logins;

namespace Vexmoor.Client.Tests;

public sealed class SelfPlayerInfoTests : ClientTest
{
    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    [Fact]
    public void OnlyAnotherAccountIsAChangeAndOnlyARealRiseIsALevelUp()
    {
        List<string> heard = [];
        Self.AccountChangeCallback += () => heard.Add("change");
        Self.LoginCallback += login => heard.Add(login?.Id ?? "none");
        // Adds "up" for a higher level and nothing for other properties, so a false level-up shows
        // as an extra word in the list.
        Self.playerProperty.OnIPropertyChange += (id, old, now) =>
            heard.AddRange(id == PropertyType.PROPERTY_LEVEL && now > old ? ["up"] : []);

        LogIn("V1");
        LogIn("V1");
        LogIn("V1", login => login.Base.Level = 6);
        LogIn("V2", login => login.Base.Level = 9);
        Self.Login(null);

        // The second V1 is no change, and its rise from 5 to 6 is heard before the login. V2 comes
        // with level 9, but a higher level of another account is no rise. A null login is heard as
        // "none" and not as a change.
        Assert.Equal(["change", "V1", "V1", "up", "V1", "change", "V2", "none"], heard);
    }

    [Fact]
    public void AnIncompleteAnswerChangesNothing()
    {
        LogIn("V1");
        Assert.Throws<ArgumentException>(() => LogIn("V2", login => login.Melee = null));
        // The answer is checked before anything is taken from it, so both the player and the open
        // profile still belong to V1.
        Assert.Equal(("V1", "V1"), (Self.UserId, AccountProfile.Accout));
    }

    /// <summary>
    /// 16:30:00 is 16 × 3600 + 30 × 60 = 59400 seconds, and a fourth field is ignored. Too few
    /// fields or no numbers give 57601, one second past 16:00.
    /// </summary>
    [Theory]
    [InlineData("16:30:00", 59400)]
    [InlineData("16:30:00:99", 59400)]
    [InlineData("16:30", 57601)]
    [InlineData("a:b:c", 57601)]
    public void TheDailyRefreshTimeIsReadOrFallsBack(string text, int seconds)
    {
        LogIn(adjust: login => login.RefreshTimeDaily = text);
        Assert.Equal(seconds, Self.PlayerInfo.ServerRefreshTime);
    }

    /// <summary>
    /// Spaces go from the middle too. The long name ends before the emoji, so no half of its
    /// surrogate pair is left. Of the two rows of digits only one is refused, so digits alone are
    /// no reason.
    /// </summary>
    [Theory]
    [InlineData("  ab c ", "abc", null)]
    [InlineData("abcdefghijklmno😀XYZ", "abcdefghijklmno", null)]
    [InlineData("12345678", "12345678", "SetName_3")]
    [InlineData("12345679", "12345679", null)]
    [InlineData(" ", "", "SetName_2")]
    public void NamesAreCleanedAndChecked(string typed, string legal, string? error)
    {
        Assert.Equal(legal, Self.MakeUserNameLegal(typed));
        // The check gets the cleaned name, so a single space arrives as an empty one.
        Assert.Equal(error, Self.CheckUserNameError(legal));
    }

    [Theory]
    [InlineData(1117555200, 0, 17, false)] // 1 June 2005 at UTC+8, which is still May in UTC
    [InlineData(1114905600, 0, 18, false)]
    [InlineData(1241136000, 2, 14, false)]
    [InlineData(1241136000, 3, 14, true)]
    [InlineData(1304208000, 1, 12, true)]
    public void TheAgeLimitsTheMatchesOfADay(long birthday, uint played, uint age, bool isLimited)
    {
        LogIn(adjust: login =>
        {
            login.Base.Birthday = birthday;
            login.Stat.CompetitionCntDaily = played;
            // An entry holds for its age and below, and the lowest that fits counts: at 14 it is
            // three matches, at 12 one, and at 17 none applies. The entry for 8 allows no match,
            // which makes 9 the least age.
            login.ChannelFunction = new() { GameRestrict = true, PlayLimits = { Limit(16, 3), Limit(12, 1), Limit(8, 0) } };
        });

        Assert.Equal((age, 9u, true), (Self.CurAge, Self.LeastAgeLimit, Self.CheckAgeOk()));
        // The limit is reached when as many matches are played as allowed: at 14, two are still
        // fine and three are not.
        Assert.Equal(isLimited, Self.CheckGameRoundLimit(bShowTips: false));

        static PlayLimit Limit(uint age, uint count) => new() { Age = age, Count = count };
    }

    [Fact]
    public void AdvertsTakeTurnsAndSurviveAShorterList()
    {
        LogIn(adjust: login => login.Ads = new() { Data = { Advert(1), Advert(2, shown: 3), Advert(3), Advert(4) } });
        // The second advert has been shown as often as its limit allows and is passed over. A
        // limit of 0 does not hold the others back.
        Assert.Equal([1, 3], [Self.GetAdsData()!.Id, Self.GetAdsData()!.Id]);

        // The turn has moved on beyond the first place, where the new list has its only advert, so
        // it must begin again.
        LogIn(adjust: login => login.Ads = new() { Data = { Advert(7) } });
        Assert.Equal(7, Self.GetAdsData()!.Id);

        static CSDTAds Advert(uint id, uint shown = 0) => new() { Id = id, ShowCount = shown, ShowLimit = shown, EndTime = Now + 9999 };
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NothingOfOneAccountIsLeftForTheNext(bool logsOut)
    {
        BagDataMgr bag = BagDataMgr.Instance;
        // From here to the token, each store that keeps something of an account is filled, to be
        // found empty after V2 has logged in.
        LogIn("V1", login => login.Chess[7] = 3);
        AwardConsumeHandler.AddAward([new Award { Id = 12003, Count = 1 }, new Award { Id = 1000, Count = 50 }]);
        bag.CandyShowBias = -50;
        bag.CurSelectedGoods = bag.GetGoodsData(12003);
        bag.SetEggsOnOffer(new() { Eggs = { CfgDataMgr.Instance.GetEggDataByID(140)!.Id } });
        var offer = new CSDTGoodsInfo { Type = SHOPTYPE.SHOPTYPE_EGG };
        bag.OnOnNtfNewStoreItem(new() { Ntf = { RefreshGoods = new() { Goods = { offer } } } });
        bag.AddToExpTimeoutNeedShow(10002);
        AccountProfile.SetProfileInt("mine", 1);
        RecordMgr.Instance.SetBool(eRecordName.HallMain, eRecordKey.ChatPanel, true);
        PlayerInfoManager.Instance.AddPlayerInfoCache("V7", "Odo");
        Self.FBToken = "token";

        // Without the logout, V2 logs in directly over V1, and the login itself has to clear
        // everything.
        if (logsOut)
        {
            Self.Logout();
        }

        LogIn("V2");

        Assert.Empty(bag.AllGoods);
        Assert.Equal((0, 0, null), (bag.CandyShowValue, bag.GetHallMainPortraitRedPointCnt(), bag.CurSelectedGoods));
        Assert.False(bag.GetEggData(out _));
        // The bag still had an egg offer from V1, so a time shown here would belong to the other
        // account.
        Assert.Equal("", bag.GetNextUpdateTimeByType(SHOPTYPE.SHOPTYPE_EGG));
        Assert.Empty(bag.GetExpTimeoutNeedShowDatas());
        Assert.False(Self.ChessUnlockInfo.CheckIsUnLock(7, 2));
        Assert.Equal(0, AccountProfile.GetProfileInt("mine"));
        Assert.False(RecordMgr.Instance.GetBool(eRecordName.HallMain, eRecordKey.ChatPanel, out _));
        // With autoCreate on, asking would itself make the entry.
        Assert.Null(PlayerInfoManager.Instance.GetPlayerInfo("V7", autoCreate: false));
        Assert.True(Self.IsFBExpired);

        LogIn("V1");
        // The profile of V1 was put aside and not deleted, so its value is back.
        Assert.Equal(1, AccountProfile.GetProfileInt("mine"));
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheSameIdOnAnotherServerIsAnotherAccountAndMarksOfEarlierVersionsStay()
    {
        // A profile named by the id alone, without a server. The first server entered takes it
        // over.
        SafeFile.Write($"{Home}/AccountProfile/V1.dat", "seen=1\n"u8);
        var server = new Invitation(IPEndPoint.Parse("127.0.0.1:3060"), "abcdefghijkmnpqr");
        Enter(server);
        Assert.Equal(1, AccountProfile.GetProfileInt("seen"));
        GuideManager.SetGuideProgress(GuideManager.GuideProgressState.Guiding);

        // Address and id stay the same and only the key differs, which is enough to make it
        // another account with nothing in its profile.
        Enter(server with { Key = "ABCDEFGHIJKMNPQR" });
        Assert.Equal((0, GuideManager.GuideProgressState.None), (AccountProfile.GetProfileInt("seen"), GuideManager.GetGuideProgress()));

        Enter(server);
        Assert.Equal((1, GuideManager.GuideProgressState.Guiding), (AccountProfile.GetProfileInt("seen"), GuideManager.GetGuideProgress()));

        static void Enter(Invitation server)
        {
            // The logout comes before the new invitation, so that the profile is closed while its
            // own server is still the current one.
            Self.Logout();
            server.WriteTo(Folders.Persistent);
            LogIn("V1");
        }
    }

    [Fact]
    public void WhoeverLeftTheTutorialInAnEarlierVersionStillFindsIt()
    {
        // The progress lies under an older key in the preferences, and the profile of V1 has none
        // yet.
        Preferences.SetInt("V1_GuideProgressState", (int)GuideManager.GuideProgressState.Guiding);
        LogIn("V1");
        Assert.Equal(GuideManager.GuideProgressState.Guiding, GuideManager.GetGuideProgress());

        GuideManager.SetGuideProgress(GuideManager.GuideProgressState.Over);
        Self.Logout();
        LogIn("V1");
        // The old entry said Guiding, and it must not win over the newer state at the next login.
        Assert.Equal(GuideManager.GuideProgressState.Over, GuideManager.GetGuideProgress());
    }

    [Fact]
    public void PlayersMetInPassingAreForgottenUnlessTheirProfileIsKnown()
    {
        PlayerInfoManager players = PlayerInfoManager.Instance;
        // P0 gets a real profile here and is then met in passing like the rest, which must not
        // make it one of those to be forgotten.
        players.FillPlayerBaseInfo(new() { Id = "P0", HeadPic = 14500 });
        for (int i = 0; i < 202; i++)
        {
            players.AddPlayerInfoCache($"P{i}", "Somebody");
        }

        // P1 to P201 are 201 players known by name only, one more than are kept, so the oldest,
        // P1, is gone and P2 remains. With autoCreate off, the question does not bring P1 back.
        Assert.Equal([true, false, true], Enumerable.Range(0, 3).Select(i => players.GetPlayerInfo($"P{i}", autoCreate: false) != null));
    }
}
