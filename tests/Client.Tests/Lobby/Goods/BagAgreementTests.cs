/*
 * Plays random hall requests against the client and a test server and compares both bags after
 * each step. The test picks a row of Requests, Happen runs it either plainly or with a cut line, a
 * late answer or a moved clock, and Settle lets the traffic finish before AssertAgreement.
 * ClientState and ServerState describe the same facts as lines of text, so the two must keep the
 * same wording. All picks go through _dice, which the test seeds first, so the order of rolls
 * decides what a seed plays.
 */
using static Vexmoor.Protocol.ITEMTYPE;

namespace Vexmoor.Client.Tests;

/// <summary>Whatever the player does and whatever happens to the answers, the client's bag is the server's.</summary>
public sealed class BagAgreementTests : HallLineTest
{
    private const int Steps = 250;

    /// <summary>
    /// The unseeded value serves until the test replaces it. A roll made before that would differ
    /// from run to run.
    /// </summary>
    private Random _dice = new();

    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    /// <summary>Every request that changes the bag has a line here. One that the server refuses is as good as any.</summary>
    private (string Name, Action Ask)[] Requests =>
    [
        ("sell", () => Bag.ReqSellGoods([Offer(AnyOwned())])),
        ("sell a spare", () => Bag.ReqSellGoods(Bag.GetCurSellGoodsData(ITEMTYPE_NULL, ITEMQUALITY.MAX).Take(2).Select(Offer))),
        ("wear", () => Bag.ReqGoodsSetting(AnyOwned(Cosmetic()).ID)),
        ("wear a board", () => Bag.ReqGoodsSetting(AnyItem(SCENE))),
        ("wear a skin", () => Bag.ReqGoodsSetting(AnyItem(CHESS_PLAYER_SKIN))),
        ("put away", () => Bag.ReqGoodsCancelSetting(AnyOwned(Cosmetic()).ID)),
        ("portrait", () => Self.ReqChangeHeadIcon(AnyItem(HEAD_PIC))),
        ("avatar", () => Bag.ReqEquipChessPlayer(UpTo(3))),
        ("shuffle", () => Bag.ReqGoodsShowRandom()),
        ("bonus card", () => Bag.ReqUseGoodsBonus(AnyItem(OneOf([EXP_BONUS_CARD, CANDY_BONUS_CARD])), UpTo(2))),
        ("trial card", () => Bag.ReqUseGoodsExp(AnyItem(EXPERIENCE_CARD))),
        ("chest", () => Bag.OnOpenRandBox(AnyItem(RAND_CHEST), (int)UpTo(2))),
        ("tickets", () => Bag.SendEggStoreCostCandy(AnyRow<EggInfo, EggData>(table => table.Datas).Id, UpTo(2) - 1, 1, 1)),
        ("draw", () => Bag.SendEggLotteryCost(AnyRow<EggInfo, EggData>(table => table.Datas).Id, 1)),
        ("pack", () => Bag.OnBuyGoods(SHOPTYPE.SHOPTYPE_SPECIAL_GIFT, AnyRow<GoodsInfo, GoodsDetail>(table => table.Datas).Id, 1)),
        ("pay", () => Buy(OneOf(ShopMgr.Instance.GetChargeDatas()))),
        ("task", () => ActivitiesDataMgr.Instance.ReqGetTaskAward(1, AnyRow<ActivityInfo, ActivityData>(table => table.Datas).Id)),
        ("letter", () => EmailDataMgr.Instance.ReqCanGetEmailAward(UpTo(2) - 1)),
        ("golden pass", () => Pass.ReqBuyBP(UpTo(6))),
        ("pass levels", () => Pass.ReqBuyBPLv(UpTo(3))),
        ("level award", () => Pass.ReqGetBPLvAward(Pass.GetSkipTagertLv(), OneOf(Enum.GetValues<PASSPORTLEVALAWARD>()))),
        ("task card", () => Pass.OnReqUesTaskCardByTaskId(OneOf(Pass.GetWeekTaskListByWeek(1)).Id)),
        ("pass task", () => Pass.ReqGetBPTaskAward(OneOf(Pass.GetWeekTaskListByWeek(1)).Id)),
        ("pass goods", () => Pass.ReqPasportShopExchange(OneOf(Pass.GetShopDatas()).Id, 1)),
        ("rename", () => Self.ReqModifyUserName($"Name{UpTo(999)}")),
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void TheBagsAgreeAfterEveryStep(int seed)
    {
        _dice = new Random(seed);
        // The stock gives requests such as chests, trial cards and bonus cards something to use
        // up. AnyOwned also needs it, because OneOf throws on an empty list.
        Give(("candy", 3000), ("donuts", 500), ("doll", 1), ("fox-trial", 9), ("owl-trial", 9), ("snow-trial", 9), ("candy-card", 9),
            ("experience-card", 9), ("wooden-chest", 12), ("painted-chest", 12), ("fair-chest", 6), ("crowned-chest", 3),
            ("coins", 900), ("task-card", 9), ("starry-frame", 1), ("stars", 1500));
        List<string> story = [];
        for (int step = 0; step < Steps; step++)
        {
            (string name, Action ask) = OneOf(Requests);
            // The arguments of a request are rolled inside its lambda, thus after Happen's own
            // roll and from the bag as it is at that moment.
            story.Add($"{name} {Happen(ask)}");
            Settle();
            if (PracticeStore.HasInstance)
            {
                // A purchase may have opened the practice store. Its confirmation goes through
                // Happen too, so the line can break or the clock can move between order and
                // payment.
                story.Add($"confirm {Happen(PracticeStore.Instance.Confirm)}");
                Settle();
            }

            // A confirmation is an entry of its own, so the last five entries can cover fewer than
            // five steps.
            AssertAgreement($"Step {step}, after: {string.Join("; ", story.TakeLast(5))}");
        }
    }

    /// <summary>
    /// Begins a purchase without finishing it: the test loop confirms it once PracticeStore has an
    /// instance.
    /// </summary>
    private static void Buy(ChargeData product)
    {
        PayManager.Instance.ClearPayInfo();
        PayManager.Instance.StartPay(product);
        Frames(2);
    }

    /// <summary>
    /// Offers one piece however large the stack is: of twelve chests, eleven stay. The InstanceId
    /// tells copies with the same ID apart.
    /// </summary>
    private static CSDTItem Offer(GoodsData goods) => new() { Id = goods.ID, InstanceId = goods.InstanceId, Count = 1 };

    /// <summary>
    /// Skins are left out because both state methods describe them in lines of their own.
    /// </summary>
    private static IEnumerable<ITEMTYPE> WornTypes() => BagDataMgr.CanSellItemTypes.Except([ITEMTYPE_NULL, CHESS_PLAYER_SKIN]);

    /// <summary>
    /// Describes the bag as the client sees it, in the wording of ServerState. The lines may come
    /// in any order, but the ids within one line may not: "[12001 12003]" and "[12003 12001]" count
    /// as different. Copies of one skin share an ID and would repeat the same line, hence Distinct.
    /// </summary>
    private static string[] ClientState() =>
    [
        .. Bag.AllGoods.Select(goods => $"{goods.ID}/{goods.InstanceId} x{goods.Count} until {goods.ExpireTime}"),
        .. WornTypes().Select(type =>
            $"{type} [{string.Join(' ', Bag.GetUsingGoodsIds(type).Select(item => item.Id))}] shows {Bag.GetGoodsShowing(type)?.Id ?? 0}"),
        .. Bag.GetGoodsDatas(CHESS_PLAYER_SKIN).Where(skin => Bag.IsGoodsUsing(skin.ID))
            .Select(skin => $"skin {skin.ID} in use").Distinct(),
        .. Self.PlayerInfo.expBonus.Concat(Self.PlayerInfo.candyBonus).Select(bonus => $"bonus {bonus}"),
        $"pass {Pass.Period} at {Pass.CurLv} with {Pass.CurStarCnt} {Pass.IsCharge}",
        $"avatar {Bag.GetUsingChessPlayer()!.ID} in {Self.PlayerInfo.ChessPlayerSkin}",
        $"{Self.PlayerInfo.UserName} looks {Self.PlayerInfo.headIconId} {Self.PlayerInfo.HeadPicFrame} {Self.PlayerInfo.SceneId}",
    ];

    /// <summary>
    /// Server.Read runs this on the server's player. A fact added here needs its twin in
    /// ClientState, formatted alike down to the 0 that stands for nothing shown.
    /// </summary>
    private static string[] ServerState(Player player) =>
    [
        .. player.Inventory.Items.Select(item => $"{item.Id}/{item.InstanceId} x{item.Count} until {item.SurviveTime}"),
        .. WornTypes().Select(type => $"{type} [{string.Join(' ', player.Looks.InUseOf(type))}] shows {player.Looks.ShownOf(type)}"),
        .. player.Looks.InUseOf(CHESS_PLAYER_SKIN).Select(skin => $"skin {skin} in use"),
        .. player.Get<Bonuses>().Ends.Select(bonus => $"bonus {bonus}"),
        Describe(player.Get<SeasonPass>()),
        $"avatar {player.Looks.Avatar} in {player.Looks.ShownOf(CHESS_PLAYER_SKIN)}",
        $"{player.Account.Name} looks {player.Looks.ShownOf(HEAD_PIC)} "
            + $"{player.Looks.ShownOf(HEAD_PIC_FRAME)} {player.Looks.ShownOf(SCENE)}",
    ];

    /// <summary>
    /// Has to read exactly like the pass line in ClientState, where IsCharge takes the place of
    /// IsGolden().
    /// </summary>
    private static string Describe(SeasonPass pass) => $"pass {pass.Season} at {pass.Level} with {pass.Stars} {pass.IsGolden()}";

    /// <summary>
    /// Runs the request under one of five circumstances and returns words for the story. A roll of
    /// 0 to 3 out of twenty brings trouble, so on average four requests in five run undisturbed.
    /// </summary>
    private string Happen(Action ask)
    {
        switch (_dice.Next(20))
        {
            case 0:
                ask();
                LogInAgain();
                return "with the line cut";
            case 1:
                WhileServerStalls(() =>
                {
                    ask();
                    Frames(2, seconds: 3);
                });
                return "answered too late";
            case 2:
                MoveClock(TimeSpan.FromHours(UpTo(100)));
                Settle();
                ask();
                return "some days later";
            case 3:
                // The gift is booked while the client is offline, so it can't learn of it before
                // the login. The request follows after Settle and may already pick the new item.
                Hall.Disconnect();
                MoveClock(TimeSpan.FromHours(UpTo(100)));
                Server.Give(Self.UserId, $"{AnyItem(Cosmetic())}");
                LogInAgain();
                Settle();
                ask();
                return "after some days away and a gift";
            default:
                ask();
                return "";
        }
    }

    private void AssertAgreement(string when)
    {
        string[] client = ClientState();
        string[] server = Server.Read(Self.UserId, ServerState);
        // Sorting makes the order of the lines irrelevant while repeated lines still count. Except
        // works on sets, so if the sides differ merely in how often a line occurs, both lists in
        // the message are empty.
        Assert.True(client.Order().SequenceEqual(server.Order()),
            $"{when}\nOnly the client has: {string.Join(", ", client.Except(server))}\n"
            + $"Only the server: {string.Join(", ", server.Except(client))}");
    }

    /// <summary>
    /// Next excludes its upper bound, hence the + 1: UpTo(3) gives 1, 2 or 3, and UpTo(2) - 1 gives
    /// 0 or 1.
    /// </summary>
    private uint UpTo(int most) => (uint)_dice.Next(1, most + 1);

    /// <summary>
    /// Needs a list that isn't empty: Next(0) returns 0, and choices[0] then throws.
    /// </summary>
    private T OneOf<T>(IReadOnlyList<T> choices) => choices[_dice.Next(choices.Count)];

    private TRow AnyRow<TTable, TRow>(Func<TTable, IReadOnlyList<TRow>> rowsOf) where TTable : Google.Protobuf.IMessage =>
        OneOf(rowsOf(Server.Tables.Get<TTable>()));

    /// <summary>
    /// Skips the first entry by its position, whereas WornTypes removes ITEMTYPE_NULL by value. The
    /// order of CanSellItemTypes therefore matters here.
    /// </summary>
    private ITEMTYPE Cosmetic() => OneOf([.. BagDataMgr.CanSellItemTypes.Skip(1)]);

    /// <summary>
    /// Picks from the client's item table, owned or not, so many of these requests ask for
    /// something that the player lacks.
    /// </summary>
    private uint AnyItem(ITEMTYPE type) => OneOf(CfgDataMgr.Instance.GetItemBaseDatasByType(type)!).Id;

    private GoodsData AnyOwned() => OneOf([.. Bag.AllGoods]);

    private GoodsData AnyOwned(ITEMTYPE type) => OneOf(Bag.GetGoodsDatas(type));
}
