/*
 * Exercises the bag through client requests: selling, wearing, using cards and opening chests. The
 * constructor joins Ann, and Server.Give puts items straight into her account, by name or by
 * number. Do and Ask are for requests that should succeed, Try for those whose RESULT matters.
 * Effects are then read from the answer, from a new login or from the account itself.
 */
using Google.Protobuf;

namespace Vexmoor.Server.Tests;

public sealed class BagTests : ServerTest
{
    private const uint Fox = 10002;
    private const uint Moor = 10500;
    private const uint CandyCard = 3051;
    private const uint WoodenChest = 3501;
    private const uint FoxTrial = 3601;
    private const long Day = TimeSpan.SecondsPerDay;

    private readonly ScriptedPlayer _ann;

    public BagTests() => _ann = Server.Join("Ann");

    [Fact]
    public void WhatIsNotAllowedIsRefusedAndChangesNothing()
    {
        Array.ForEach(["moor", "candy-card", "wooden-chest", "fox", "fox-trial", "candy"], item => Server.Give(_ann.Id, item));
        CSRspLogin before = _ann.LogIn();
        // These requests fail for different reasons: a count of zero or too many, a wrong
        // instance, an item of the wrong kind or one not owned. The sale with two entries asks for
        // two cards in total, so entries must be added up and not checked one by one.
        IMessage[] requests =
        [
            Sale(Moor, 1, instance: 0), Sale(Moor, 2, instance: 1), Sale(Moor, 1, instance: 2), Sale(CandyCard, 0), Sale(WoodenChest, 1),
            new CSReqSellItem { Items = { Sale(CandyCard, 1).Items, Sale(CandyCard, 1).Items } },
            new CSReqSetItem { ItemId = 10503 }, new CSReqSetItem { ItemId = 1000 }, new CSReqHeadPicSet { HeadPic = Moor },
            new CSReqUnsetItem { ItemId = Moor }, new CSReqUnsetItem { ItemId = 12003 }, new CSReqUseChessPlayer { Id = 3 },
            new CSReqUseBonusCard { ItemId = CandyCard }, new CSReqUseBonusCard { ItemId = CandyCard, Count = 2 },
            new CSReqUseBonusCard { ItemId = WoodenChest, Count = 1 }, new CSReqUseExperienceCard { Id = FoxTrial },
            Chests(WoodenChest, 0), Chests(WoodenChest, 2), Chests(CandyCard, 1), new CSReqOpenRandChest(),
            new CSReqChessCombine { ChessId = Server.Tables.Get<ChessInfo>().Datas[0].ChessId, Star = 1 },
        ];

        Assert.All(requests, request => Assert.Equal(RESULT.FAIL, _ann.Try(request)));
        // Asking to remove items that have not expired is no error: the request succeeds and
        // removes nothing.
        Assert.Empty(_ann.Ask<CSRspRemoveExpireItem>(new CSReqRemoveExpireItem { Ids = { Fox, Moor } }).RemoveIds);

        CSRspLogin after = _ann.LogIn();
        Assert.Equal(before.Items, after.Items);
        Assert.Equal((before.Base, before.Extra), (after.Base, after.Extra));
    }

    [Fact]
    public void ASalePaysForEachItem()
    {
        Server.Give(_ann.Id, "candy-card", 5);
        _ann.Do(Sale(CandyCard, 3));
        // Three of five cards are sold at 30 candy each, which leaves 2 cards and 90 candy.
        Assert.Equal((2, 90), (Server.CountOf(_ann.Id, "candy-card"), Server.CountOf(_ann.Id, "candy")));
    }

    [Fact]
    public void AFullListDropsItsOldestItem()
    {
        foreach (uint board in (uint[])[10501, 10502, 10503, 10502])
        {
            Server.Give(_ann.Id, $"{board}");
            _ann.Do(new CSReqSetItem { ItemId = board });
        }

        // Setting 10502 a second time neither doubles it nor moves it to the end.
        Assert.Equal([10501u, 10502u, 10503u], _ann.LogIn().CommonRandList.Single(worn => worn.Type == ITEMTYPE.SCENE).List);
        // 10502 was set last, so taking it off has to name another from the list as its successor.
        Assert.Equal(10501u, _ann.Ask<CSRspUnsetItem>(new CSReqUnsetItem { ItemId = 10502 }).NewId);
        // Thirty draws must yield both remaining boards and no other. With even chances, one of
        // them would be missed about twice in a billion runs.
        Assert.Equal([10501u, 10503u], Enumerable.Range(0, 30)
            .Select(_ => _ann.Ask<CSRspRandomItem>(new CSReqRandomItem()).Ids[(uint)ITEMTYPE.SCENE]).Distinct().Order());
    }

    [Fact]
    public void CardsAddToWhatIsStillRunning()
    {
        long start = Server.Calendar.Seconds;
        Server.Give(_ann.Id, "candy-card", 3);
        Server.Give(_ann.Id, "fox-trial", 2);
        _ann.Do(new CSReqUseBonusCard { ItemId = CandyCard, Count = 2 });
        _ann.Do(new CSReqUseExperienceCard { Id = FoxTrial });
        Server.MoveClock(TimeSpan.FromDays(1));

        // Two cards of a day each ran until start + 2 days. A third, used after one day, extends
        // that end to 3 days; counted from the moment of use it would give only 2. The trials last
        // 3 days each, so they end at 6.
        Assert.Equal(start + 3 * Day, _ann.Ask<CSRspUseBonusCard>(new CSReqUseBonusCard { ItemId = CandyCard, Count = 1 }).ExpiredTime);
        Assert.Equal(start + 6 * Day, _ann.Ask<CSRspUseExperienceCard>(new CSReqUseExperienceCard { Id = FoxTrial }).SurviveTime);
        // The end is exclusive: at start + 3 days the bonus is already 0. A candy card gives no
        // experience bonus.
        Assert.Equal((50u, 0u, 0u), Server.Read(_ann.Id, player => (
            Percent(player, ITEMTYPE.CANDY_BONUS_CARD, start + Day),
            Percent(player, ITEMTYPE.CANDY_BONUS_CARD, start + 3 * Day),
            Percent(player, ITEMTYPE.EXP_BONUS_CARD, start + Day))));

        uint Percent(Player player, ITEMTYPE card, long now) => player.Get<Bonuses>().PercentOf(card, Server.Tables, now);
    }

    [Fact]
    public void ChestsGiveOnePrizeEachByWeight()
    {
        Server.Give(_ann.Id, "wooden-chest", 1000);
        CSRspOpenRandChest opened = _ann.Ask<CSRspOpenRandChest>(Chests(WoodenChest, 1000));

        // A candy prize is 40 candy, so the bag tells how many there were. Together with the other
        // prizes they must make exactly 1000, one for each chest. The division relies on Ann
        // starting with fewer than 40 candy.
        long candyPrizes = Server.CountOf(_ann.Id, "candy") / 40;
        Assert.InRange(candyPrizes, 300, 400);
        Assert.Equal(1000, candyPrizes + opened.Awards.Where(prize => prize.Id != Inventory.Candy).Sum(prize => prize.Count));
    }

    private static CSReqSellItem Sale(uint id, uint count, ulong instance = 0) =>
        new() { Items = { new CSDTItem { Id = id, Count = count, InstanceId = instance } } };

    private static CSReqOpenRandChest Chests(uint id, uint count) => new() { Consumes = { new Consume { Id = id, Count = count } } };
}
