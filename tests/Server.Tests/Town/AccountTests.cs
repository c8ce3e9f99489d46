/*
 * Drives account requests through scripted players against a test server: naming, renaming, gift
 * codes, profile choices and phone binding. The tests send requests with Try, Do or Ask, then log
 * in again or read server state to see what was really kept. The gift codes come from AddCodes,
 * which is handed to the base constructor, and the phone test depends on moving the server clock
 * between requests.
 */
namespace Vexmoor.Server.Tests;

public sealed class AccountTests() : ServerTest(new TestServerOptions { ChangeTables = AddCodes })
{
    private const string Number = "13845674567";

    [Theory]
    [InlineData("Wren", RESULT.SUCCESS)]
    [InlineData("1239", RESULT.SUCCESS)]
    [InlineData("SixteenLettersOk", RESULT.SUCCESS)]
    [InlineData("SeventeenLettersX", RESULT.FAIL)]
    [InlineData("", RESULT.FAIL)]
    [InlineData("888", RESULT.FAIL)]
    [InlineData("Wren (bot)", RESULT.FAIL)]
    [InlineData("<b>Wren</b>", RESULT.FAIL)]
    [InlineData("B\u200Bob", RESULT.FAIL)]
    [InlineData("Bob\uFE0F", RESULT.FAIL)]
    [InlineData("\u3164", RESULT.FAIL)]
    [InlineData("BOB", RESULT.FAIL)]
    [InlineData("MrAsshole", RESULT.DIRTY_WORD)]
    public void ANewAccountTakesOnlyAFreeAndDecentName(string name, RESULT expected)
    {
        // Bob takes his name first, so that "BOB" fails as a duplicate: names that differ only in
        // case count as the same.
        Server.Join("Bob");
        ScriptedPlayer player = Server.Join();
        Assert.Equal(expected, player.Try(new CSReqUserNameSet { UserName = name }));
        // A refused name must leave the account unnamed, which the next login shows as an empty
        // string.
        Assert.Equal(expected == RESULT.SUCCESS ? name : "", player.LogIn().UsrName);
    }

    [Fact]
    public void RenamingTakesThePriceOfItsRowWithDonutsForMissingCandy()
    {
        ScriptedPlayer ann = Server.Join();
        // The first name costs nothing. The next attempt fails because Ann cannot pay, and it must
        // leave the old name in place.
        Assert.Empty(Rename(ann, "First").Consumes);
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqUserNameSet { UserName = "Second" }));
        Assert.Equal("First", ann.LogIn().UsrName);

        Server.Give(ann.Id, "candy", 35);
        Server.Give(ann.Id, "donuts", 117);
        // With 35 candy and 117 donuts in hand, this rename reports 30 of one item and 17 of the
        // other. Together the three paid renames use up 30 candy and 117 donuts.
        Assert.Equal([(1000u, 30u), (1001u, 17u)], Rename(ann, "Second").Consumes.Select(cost => (cost.Id, cost.Count)));
        Rename(ann, "Third");
        // Count is 4 because the refused attempt is not counted. Going back to "First" also shows
        // that a name its owner gave up can be taken again.
        Assert.Equal(4u, Rename(ann, "First").Count);
        Assert.Equal((5, 0), (Server.CountOf(ann.Id, "candy"), Server.CountOf(ann.Id, "donuts")));
    }

    [Theory]
    [InlineData(" once ", RESULT.SUCCESS, RESULT.CDKEY_GIFT_ALREADY_GET, RESULT.CDKEY_IS_USED)]
    [InlineData("ALL", RESULT.SUCCESS, RESULT.CDKEY_GIFT_ALREADY_GET, RESULT.SUCCESS)]
    [InlineData("OLD", RESULT.CDKEY_OUT_OF_DATE, RESULT.CDKEY_OUT_OF_DATE, RESULT.CDKEY_OUT_OF_DATE)]
    [InlineData("FAR", RESULT.CDKEY_CHANNEL_MISMATCH, RESULT.CDKEY_CHANNEL_MISMATCH, RESULT.CDKEY_CHANNEL_MISMATCH)]
    [InlineData("", RESULT.CDKEY_NOT_EXIST, RESULT.CDKEY_NOT_EXIST, RESULT.CDKEY_NOT_EXIST)]
    public void AGiftCodePaysOnce(string code, RESULT first, RESULT again, RESULT another)
    {
        ScriptedPlayer ann = Server.Join("Ann");
        var request = new CSReqGetCodeAward { Code = code };
        // The tuple runs from left to right, so Ann redeems twice before Bob tries. For " once ",
        // which matches ONCE despite its case and spaces, Ann's repeat reports her own earlier
        // claim although the single use is spent; Bob gets CDKEY_IS_USED.
        Assert.Equal((first, again, another), (ann.Try(request), ann.Try(request), Server.Join("Bob").Try(request)));
        Assert.Equal(first == RESULT.SUCCESS ? 7 : 0, Server.CountOf(ann.Id, "candy"));
    }

    [Fact]
    public void ChoicesAboutOneselfComeBackAtTheLogin()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        const HISTORYPVPSHOWPERMISSION Nobody = HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_DENIED;
        ann.Do(new CSReqSetHistoryPvpShowPermission { Permission = Nobody });
        // One past Nobody is refused, and the setting stored before it has to survive until the
        // login below.
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqSetHistoryPvpShowPermission { Permission = Nobody + 1 }));
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqReportPlayerBirth { Birthday = long.MaxValue }));
        // A negative birthday is accepted, and once it is set a second report is refused.
        ann.Do(new CSReqReportPlayerBirth { Birthday = -5000 });
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqReportPlayerBirth { Birthday = 5000 }));
        ann.Do(new CSReqReportInfoInput());

        CSRspLogin login = ann.LogIn();
        Assert.Equal((Nobody, -5000, true), (login.Permission.ShowPvpHistory, login.Base.Birthday, login.Extra.CompleteInfoInput));
        Assert.Equal(Nobody, Server.Read(ann.Id, player => player.Describe().Base.HistoryPvpShowPermission));
    }

    [Fact]
    public void APhoneCodeCanNeitherBeGuessedNorKeptNorAskedForWithoutEnd()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        var ask = new CSReqSendVerificationCode { Tel = Number };
        Assert.Equal((RESULT.FUNCTION_NOT_OPEN, RESULT.FUNCTION_NOT_OPEN), (ann.Try(ask), Bind(ann, "0")));
        Server.Command("set PhoneBinding true");
        // The trailing newline matters because a .NET pattern that ends in $ would still match it.
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqSendVerificationCode { Tel = Number + "\n" }));

        ann.Do(ask);
        Assert.Equal(RESULT.FAIL, ann.Try(ask));
        // Five wrong guesses use the code up, so even the right one fails afterwards.
        Assert.All(Enumerable.Range(0, 5), _ => Assert.Equal(RESULT.FAIL, Bind(ann, "wrong")));
        Assert.Equal(RESULT.FAIL, Bind(ann, LastCode()));
        // Four more codes, each a minute after the last, bring the day's total to five; asking
        // again without that wait was refused above.
        for (int sent = 1; sent < 5; sent++)
        {
            Server.MoveClock(TimeSpan.FromMinutes(1));
            ann.Do(ask);
        }

        Server.MoveClock(TimeSpan.FromMinutes(6));
        // Six minutes are enough for the fifth code to expire, and a sixth request hits the daily
        // limit.
        Assert.Equal((RESULT.FAIL, RESULT.BIND_PHONE_NUMBER_DAILY_LIMIT), (Bind(ann, LastCode()), ann.Try(ask)));

        Server.MoveClock(TimeSpan.FromDays(1));
        ann.Do(ask);
        Assert.Equal(RESULT.SUCCESS, Bind(ann, LastCode()));
        Assert.Equal(Number, ann.LogIn().Extra.PhoneNumber);
        // A number bound to Ann cannot be used by Bob, who is refused before he gets a code.
        Assert.Equal(RESULT.PHONE_NUMBER_HAD_BINDED, Server.Join("Bob").Try(ask));
    }

    // Must be static, since a base constructor argument cannot refer to the instance.
    private static void AddCodes(Tables tables)
    {
        var candy = new Award { Id = Inventory.Candy, Count = 7 };
        tables.Replace(new GiftCodeInfo
        {
            Datas =
            {
                new GiftCodeData { Code = "ONCE", MaxUses = 1, Awards = { candy } },
                new GiftCodeData { Code = "ALL", Awards = { candy } },
                new GiftCodeData { Code = "OLD", EndTime = "2020-01-01", Awards = { candy } },
                new GiftCodeData { Code = "FAR", Channel = "far", Awards = { candy } },
            },
        });
    }

    private static CSRspUserNameSet Rename(ScriptedPlayer player, string name) =>
        player.Ask<CSRspUserNameSet>(new CSReqUserNameSet { UserName = name });

    private static RESULT Bind(ScriptedPlayer player, string code) => player.Try(new CSReqBindPhoneNumber { Tel = Number, Code = code });

    // Takes the last six characters of the server's latest message, so call it before the server
    // says anything else.
    private string LastCode() => Server.Said.Last()[^6..];
}
