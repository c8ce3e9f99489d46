/*
 * Plays the whole game against a live server and makes answers late, loses them, or takes the
 * windows away that would show a prize. A test first slows the line with Game.Delay, sends a
 * request, then cuts the line, stops the server, switches the account or begins a match.
 * Afterwards AwardPopups.PassThrough or a tip must tell the player the outcome, and a further
 * restart or wait must show nothing more. The screen lock is checked in between, since it keeps
 * the player from paying again. LoseAnswerAndServer and BreakTheLineTwice hold the two sequences
 * that several tests share.
 */
namespace Vexmoor.Client.Tests;

/// <summary>What the server has booked is shown or told once, however late its answer is, and nobody pays a second time.</summary>
public sealed class LateAnswerTests : LiveGameTest
{
    /// <summary>
    /// Becomes part of the path that WaitFor looks up under UIPopupTips, so it must match the text
    /// on the screen exactly.
    /// </summary>
    private const string Worked = "No answer came, but it worked";
    private const uint Wheel = 1;
    private const uint Chest = 3501;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    /// <summary>Each request that moves items, and the word that it ends with; none when it brings goods, which are shown.</summary>
    private static (string Name, Action Ask, string? Word)[] Requests =>
    [
        ("draw", () => Bag.SendEggLotteryCost(Wheel, 1), null),
        ("tickets", () => Bag.SendEggStoreCostCandy(Wheel, 0, 1, 1), null),
        ("chest", () => Bag.OnOpenRandBox(Chest, 1), null),
        ("pack", () => Bag.OnBuyGoods(SHOPTYPE.SHOPTYPE_SPECIAL_GIFT, Packs()[0].Id, 1), null),
        ("sale", () => Bag.ReqSellGoods([new CSDTItem { Id = 15003, InstanceId = 1, Count = 1 }]), null),
        ("letters", () => EmailDataMgr.Instance.ReqCanGetEmailAward(0), null),
        ("trial card", () => Bag.ReqUseGoodsExp(3601), null),
        ("bonus card", () => Bag.ReqUseGoodsBonus(Bag.GetGoodsDatas(ITEMTYPE.EXP_BONUS_CARD)[0].ID, 1), Worked),
        ("pass goods", () => Pass.ReqPasportShopExchange(Pass.GetShopDatas()[0].Id, 1), null),
        ("pass levels", () => Pass.ReqBuyBPLv(1), Worked),
        ("level award", () => Pass.ReqGetBPLvAward(1, PASSPORTLEVALAWARD.LEVELAWARD_FREE), null),
        ("golden pass", () => Pass.ReqBuyBP(Pass.GetAdvanceStageByType(PURCHASETYPE.PURCHASE_INTERNATIONAL)!.Id), null),
        ("task card", () => Pass.OnReqUesTaskCardByTaskId(Pass.GetWeekTaskListByWeek(1)[0].Id), Worked),
        ("pass task", () => Pass.ReqGetBPTaskAward(Pass.GetWeekTaskListByWeek(1)[0].Id), null),
        ("first days", () => ActivitiesDataMgr.Instance.ReqGetTaskAward(1, FirstTask()), null),
        ("new name", () => SelfPlayerInfo.Instance.ReqModifyUserName($"Wren{Time.Real:0}"), Worked),
        ("gift code", () => TypeCode("LANTERN"), null),
        ("what the server refuses", () => TypeCode("NONE"), "No answer came. Nothing was paid"),
    ];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAnswerThatIsLateOrLostIsMadeUpFor(bool isLost)
    {
        string[] goods = ["fair-ticket", "wooden-chest", "fox-trial", "experience-card", "starry-frame", "task-card"];
        // One login serves all the requests, so the stock has to last for the whole list. Two
        // frames are granted because the sale offers the copy with InstanceId 1. The order of the
        // list matters as well: a pass level is bought before the award of level 1 is fetched, and
        // the task card is used before the same task's award.
        Game.LogIn(level: 4, player => player.Grant([.. goods.Select(item => new Award { Id = Server.ItemId(item), Count = 2 }),
            new() { Id = Inventory.Candy, Count = 5000 }, new() { Id = Inventory.Donuts, Count = 2000 },
            new() { Id = Server.ItemId("coins"), Count = 500 }]));
        foreach ((string name, Action ask, string? word) in Requests)
        {
            // A late answer is held back for 7 seconds, longer than the 5.5 that pass below. A
            // lost one is still under way when the line is cut after 0.2 seconds.
            Game.Delay(isLost ? 2 : 7);
            ask();
            Driver.Pass(isLost ? 0.2 : 5.5);
            if (isLost)
            {
                LiveGame.Cut(LineKind.Hall);
                Driver.Pass(0.2);
            }

            // Holds in both cases: neither waiting too long nor losing the line may unlock the
            // screen while the outcome is unknown.
            Assert.True(UIScreenLock.HasInstance, $"Before the answer to '{name}' the screen was open for a second one.");
            if (word == null)
            {
                // Requests without a word have brought goods, and their popups must appear and be
                // closed before the lock is checked again.
                AwardPopups.PassThrough(Driver);
            }
            else
            {
                Driver.WaitFor($"UIPopupTips/{word}");
            }

            Assert.False(UIScreenLock.HasInstance, $"After '{name}' the screen stayed locked.");
        }
    }

    [Fact]
    public void APrizeThatIsStillHiddenIsShownOnceAlthoughTheLineBreaks()
    {
        Game.LogIn(level: 4, player => player.Grant([new() { Id = Chest, Count = 2 }, new() { Id = Inventory.Candy, Count = 5000 }]));
        Bag.OnOpenRandBox(Chest, 1);
        Driver.WaitFor<UIPopupRandomBox>();
        // The chest is booked, but its prize is still behind the random box. The logins must bring
        // it up again.
        BreakTheLineTwice();
        AwardPopups.PassThrough(Driver);

        // The tickets are shown first, and the turn that they pay for follows.
        Driver.Tap("CityStoreButton/ButtonClick");
        // Asks for tickets and a turn at once. The line breaks first while the tickets are shown
        // and then while the wheel is open, so both prizes are at risk in turn.
        Bag.SendEggStoreCostCandy(Wheel, 0, 1, 1);
        Driver.WaitFor<UIPopupAward>();
        BreakTheLineTwice();
        AwardPopups.PassThrough(Driver);
        Driver.WaitFor<UIHallEggShop>();
        BreakTheLineTwice();
        AwardPopups.PassThrough(Driver);
        BagCheck.WaitUntilEqual(Driver, Game);
        // One of the two chests was opened, and the bought ticket went into the turn. A request
        // repeated after a login would show in these counts.
        Assert.Equal((1, 0), (Server.CountOf(Game.Id, "wooden-chest"), Server.CountOf(Game.Id, "fair-ticket")));

        Bag.OnOpenRandBox(Chest, 1);
        Driver.WaitFor<UIPopupRandomBox>();
        // Puts an award popup that the server knows nothing of next to the chest's hidden prize.
        // After the switch of accounts neither may appear.
        UIPopupAward.Show(AwardConsumeHandler.AddAward([new() { Id = Chest, Count = 1 }]));
        Game.SwitchAccount("Bob", level: 4, _ => { });
        Game.ClosePopups();
        Driver.Pass(5);
        Assert.False(UIPopupAward.HasInstance);
    }

    [Fact]
    public void WhoConnectsAgainCannotPayASecondTimeMeanwhile()
    {
        Game.LogIn(level: 4, player => player.Grant(Server.ItemId("fair-ticket"), 2));
        LoseAnswerAndServer();

        // Button1 accepts the offer to connect again. No frame runs before the next check, so the
        // lock must be there at once, before the login has told how the draw ended.
        UIPopupDialog.Close(ButtonType.Button1);

        Assert.True(UIScreenLock.HasInstance);
        AwardPopups.PassThrough(Driver);
        Assert.False(UIScreenLock.HasInstance);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLeavesIsToldAtTheNextLogin(bool closesGame)
    {
        Game.LogIn(level: 4, player => player.Grant(Server.ItemId("fair-ticket"), 2));
        LoseAnswerAndServer();

        if (closesGame)
        {
            Game.Restart();
        }
        else
        {
            // Button2 declines to connect again, so the player leaves without having closed the
            // game.
            UIPopupDialog.Close(ButtonType.Button2);
        }

        AwardPopups.PassThrough(Driver);
        // The prize has now been seen. One more start shows that this was remembered beyond the
        // running game.
        Game.Restart();
        Assert.False(UIPopupAward.HasInstance);
    }

    [Fact]
    public void WhoClosesTheGameInDoubtHearsAtTheNextLoginThatNothingWasPaid()
    {
        Game.LogIn(level: 4);
        Game.Delay(2);
        TypeCode("NONE");
        Driver.Pass(0.2);

        // The server works through what has arrived before it stops, so its answer could still come.
        LiveGame.Cut(LineKind.Hall);
        Server.Stop();
        // The server may start again only after this message is up, or the game could connect by
        // itself and get its result before it is closed.
        Driver.WaitFor("@NetExp_0");
        Server.Start();

        Game.Reopen();
        // The code was refused, so there is no prize to show. The player must still hear that the
        // matter is settled.
        Driver.WaitFor("UIPopupTips/@Late_Nothing");
    }

    [Fact]
    public void NobodyIsToldOfAnotherAccountsPrize()
    {
        Game.LogIn(level: 4, player => player.Grant(Server.ItemId("fair-ticket"), 2));
        LoseAnswerAndServer();

        Game.SwitchAccount("Bob", level: 4, player => player.Grant(Server.ItemId("wooden-chest"), 2));

        // Neither a prize nor a tip may appear, since even a tip would speak of a request that the
        // second account never made.
        Assert.False(UIPopupAward.HasInstance || UIPopupTips.HasInstance);
    }

    /// <summary>A match takes every window of the town away, and shows no awards itself.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatComesWhileAMatchBeginsIsShownAfterIt(bool isInMatch)
    {
        Game.LogIn(level: 4, player => player.Grant(Server.ItemId("fair-ticket"), 2));
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        // Chooses the moment of the draw: within the running match, or while the player still
        // waits for one.
        Driver.WaitUntil(() => isInMatch ? BattleState.IsInstanceActive : UIHallMatching.HasInstance);

        // The answer needs 0.3 seconds and the line is cut after 0.1, so the draw is booked but
        // its answer is lost.
        Game.Delay(0.3);
        Bag.SendEggLotteryCost(Wheel, 1);
        Driver.Pass(0.1);
        LiveGame.Cut(LineKind.Hall);
        // One ticket left of two shows that the client has learned of the draw. Without this wait,
        // the missing popup below could just mean that the news hadn't come yet.
        Driver.WaitUntil(() => BattleState.IsInstanceActive && Bag.GetGoodsCount(Server.ItemId("fair-ticket")) == 1);
        Driver.Pass(2);
        Assert.False(UIPopupAward.HasInstance);

        BattleState.Instance.ProcessLeaveBattle();
        AwardPopups.PassThrough(Driver);
        // Showing the prize after the match must also settle it for later starts.
        Game.Restart();
        Assert.False(UIPopupAward.HasInstance);
    }

    [Theory]
    [InlineData(nameof(UIHallEggShop))]
    [InlineData(nameof(UIPopupRandomBox))]
    [InlineData(nameof(UIPopupAward))]
    [InlineData(nameof(UIEmail))]
    public void PrizesThatAMatchTakesAwayAreShownOnceAfterIt(string window)
    {
        Game.LogIn(level: 4, player => player.Grant([new() { Id = Chest, Count = 1 }, new() { Id = Server.ItemId("fair-ticket"), Count = 1 }]));
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        Driver.WaitUntil(() => UIHallMatching.HasInstance);
        // The match is already being sought, so each case has to bring its window up before it
        // begins. The shop and the letters are entered first, because their prizes appear there.
        switch (window)
        {
            case nameof(UIHallEggShop):
                HallShopState.Enter();
                Bag.SendEggLotteryCost(Wheel, 1);
                break;
            case nameof(UIPopupRandomBox):
                Bag.OnOpenRandBox(Chest, 1);
                break;
            case nameof(UIEmail):
                HallEmailState.Enter();
                EmailDataMgr.Instance.ReqCanGetEmailAward(0);
                break;
            default:
                // Two popups in a row: the match takes away the first while the second still waits
                // behind it.
                UIPopupAward.Show(AwardConsumeHandler.AddAward([new() { Id = Chest, Count = 1 }]), "First");
                UIPopupAward.Show(AwardConsumeHandler.AddAward([new() { Id = Chest, Count = 1 }]), "Second");
                break;
        }

        // The prize has to be on its way on the screen before the match starts. Otherwise the test
        // would cover an answer that comes during the match.
        Driver.WaitFor(window);
        Driver.WaitUntil(() => BattleState.IsInstanceActive);
        Driver.Pass(1);
        BattleState.Instance.ProcessLeaveBattle();
        Driver.WaitFor<UIPopupAward>();
        // "First" must lead again, which proves that the order survived. Unseen then counts both
        // awards, against one in the other cases.
        Assert.Equal(window == nameof(UIPopupAward) ? "First" : "Rewards", UIPopupAward.Instance.Grid.txtTitle.Value);
        Assert.Equal(window == nameof(UIPopupAward) ? 2 : 1, UIPopupAward.Unseen.Count());
        AwardPopups.PassThrough(Driver);
        Driver.Pass(3);
        Assert.False(UIPopupAward.HasInstance);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void PrizesThatARoomTakesAwayAreShownOnceBackInTown(bool isInShop)
    {
        Game.LogIn(level: 4, player => player.Grant(Server.ItemId("fair-ticket"), 1));
        if (isInShop)
        {
            HallShopState.Enter();
            Bag.SendEggLotteryCost(Wheel, 1);
            Driver.WaitFor<UIHallEggShop>();
        }
        else
        {
            EmailDataMgr.Instance.ReqCanGetEmailAward(0);
            Driver.WaitFor<UIPopupAward>();
        }

        // Creating a room leaves the town without any match, so the prizes must wait for a
        // different way back.
        TeamManager.Instance.ReqCreateTeam(PVPMODE.CUSTOM);
        Driver.WaitFor<UICreateRoom>();
        Assert.False(UIPopupAward.HasInstance);

        TeamManager.Instance.ReqLeaveTeam();
        if (isInShop)
        {
            // Leaving the room leads back to the shop, and one step further back is the town,
            // where the prize is due.
            Driver.WaitFor<UIHallShop>();
            Driver.Back();
        }

        Driver.WaitFor<UIPopupAward>();
        // A single entry shows that the prize was kept once, not once for each window that went
        // away.
        Assert.Single(UIPopupAward.Unseen);
        AwardPopups.PassThrough(Driver);
        Driver.Pass(3);
        Assert.False(UIPopupAward.HasInstance);
    }

    /// <summary>The game asks for both by itself, also at the login that a missing answer of theirs would bring.</summary>
    [Fact]
    public void ASlowServerIsNotAskedForOneLoginAfterAnother()
    {
        // The paid order and the season change below make the game send two requests of its own
        // accord. If a late answer to them led to a new login, that login would send them again,
        // and so on without end.
        Game.LogIn(level: 4, player => player.SetRating(1190));
        new PaidOrders(Game.Id).Add("practice-0");
        int logins = 0;
        // Attached after the first login, so the count covers the logins that follow the restart.
        // The delay is set anew at each of them to keep the answers late.
        Bag.LoginDlg += () =>
        {
            logins++;
            Game.Delay(seconds: 7);
        };
        Server.Restart();
        // Client and server move by the same 60 days, so their clocks still agree afterwards.
        Driver.MoveClock(TimeSpan.FromDays(60));
        Server.MoveClock(TimeSpan.FromDays(60));
        Driver.Pass(60);

        Assert.Equal(1, logins);
        Assert.NotNull(SeasonMgr.Instance.CloneRankSeason);
        // A new PaidOrders reads what is stored for the account, so the order is really settled
        // and not just forgotten by one object.
        Assert.Empty(new PaidOrders(Game.Id).All);
    }

    /// <summary>
    /// Searches days 0 to 8 for a task whose award can be fetched, and throws if there is none.
    /// </summary>
    private static uint FirstTask() =>
        Enumerable.Range(0, 9).SelectMany(day => ActivitiesDataMgr.Instance.GetNoviceTasksInfo((uint)day)).First(task => task.CanGot).Id;

    /// <summary>The server books a draw and is gone before it has answered. It's back when the game asks whether to connect again.</summary>
    private void LoseAnswerAndServer()
    {
        // The caller must have granted exactly two fair tickets: the wait below takes a count of 1
        // as proof that the draw is booked.
        Game.Delay(2);
        Bag.SendEggLotteryCost(Wheel, 1);
        Driver.Pass(0.2);
        LiveGame.Cut(LineKind.Hall);

        // No frame runs until the draw is booked, so the game can't connect again before the server is gone.
        Assert.True(SpinWait.SpinUntil(() => Server.CountOf(Game.Id, "fair-ticket") == 1, TimeSpan.FromSeconds(20)));
        Server.Stop();
        // The server stays down until the game asks. If it came back sooner, the game might
        // connect again without the question that the callers answer.
        Driver.WaitFor("@NetExp_0");
        Server.Start();
    }

    private void BreakTheLineTwice()
    {
        // The second login catches a prize that the first one wrongly marks as shown before the
        // player has seen it.
        Game.LogInAgain();
        Game.LogInAgain();
    }

    private static void TypeCode(string code)
    {
        // Goes through the popup as a player would: the code is read from the input field when
        // OnSecond confirms it.
        UIPopupCodeAward.OpenUI(null);
        UIPopupCodeAward.Instance.InputField.Value = code;
        UIPopupCodeAward.Instance.OnSecond();
    }

    /// <summary>
    /// Returns an empty list if the shop has nothing, so a caller that takes the first pack then
    /// fails on the index.
    /// </summary>
    private static List<GoodsDetail> Packs() => Bag.GalcGoodsInfoByType(SHOPTYPE.SHOPTYPE_SPECIAL_GIFT, out List<GoodsDetail> packs) ? packs : [];
}
