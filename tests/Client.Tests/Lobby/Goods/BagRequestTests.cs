/*
 * Sends single bag, profile and star-up requests over a hall line and checks how the client
 * orders, drops, repeats or batches them. WhileServerStalls keeps answers away while a test makes
 * further requests, and Settle then lets them arrive. Expected values come from the client's own
 * managers and, where the two must match, from Server.Read.
 */
namespace Vexmoor.Client.Tests;

public sealed class BagRequestTests : HallLineTest
{
    private const uint Hare = 10001;
    private const uint Fox = 10002;
    private const uint Moor = 10500;
    private const uint Snow = 10503;

    [Fact]
    public void NewCosmeticsAreWornOneByOneAndThePlayersOwnChoiceIsNotLost()
    {
        string[] gifts = ["emote-laugh", "emote-cry", "ticket-bubble"];
        // Server.Give books the gifts on the server and returns them as awards, and AddAward then
        // books the same ones on the client.
        AwardConsumeHandler.AddAward(gifts.SelectMany(gift => Server.Give(Self.UserId, gift)).ToList());
        List<RESULT?> answers = [];
        WhileServerStalls(() =>
        {
            Frames(2);
            // The client has begun to wear the gifts by itself, so the player's own choice comes
            // while another REQ_SET_ITEM is still unanswered.
            Assert.True(HallRequest.IsAwaited(CSMsgID.REQ_SET_ITEM));
            Bag.ReqGoodsSetting(14502, answer => answers.Add(answer?.Rsp.ErrCode));
        });
        Settle(seconds: 1);

        // A request that ended without an answer would add null, so this also proves that the
        // callback ran once and with a real answer.
        Assert.Equal([RESULT.SUCCESS], answers);
        Assert.Equal((14502u, 12501u), (Self.PlayerInfo.headIconId, Self.PlayerInfo.BubbleId));
        Assert.Equal([12001u, 12003u, 12004u], Bag.GetUsingGoodsIds(ITEMTYPE.EMOTION).Select(item => item.Id));
    }

    [Fact]
    public void LoansThatRunOutAreReplacedRemovedAndAnnouncedOnce()
    {
        Give(("fox-trial", 1), ("snow-trial", 1));
        // Each request settles before the next, because the loans must be in the bag before they
        // can be worn.
        foreach (Action request in (Action[])[() => Bag.ReqUseGoodsExp(3601), () => Bag.ReqUseGoodsExp(3603),
            () => Bag.ReqEquipChessPlayer(2), () => Bag.ReqGoodsSetting(Snow), () => Bag.ReqGoodsCancelSetting(Moor)])
        {
            request();
            Settle();
        }

        Assert.Equal((Fox, Snow), (Self.PlayerInfo.ChessPlayerSkin, Self.PlayerInfo.SceneId));
        int expiries = 0;
        // Counts from before the first expiry. Two loans run out and their removal is tried more
        // than once, yet one announcement is expected.
        Bag.ExpGoodsExpiredDlg += () => expiries++;

        // The server's clock lags at first, so the first removal removes nothing.
        Util.SetSvrUtcTime(Server.Calendar.Seconds + 8 * TimeSpan.SecondsPerDay);
        Settle();
        // The client already wears Hare and Moor again, although the fox is still in the bag.
        Assert.Equal((Hare, Moor, 1), (Self.PlayerInfo.ChessPlayerSkin, Self.PlayerInfo.SceneId, Bag.GetGoodsCount(Fox)));

        MoveClock(TimeSpan.FromDays(8));
        // Now the server's clock agrees that eight days have passed, and the eleven seconds leave
        // time for a further removal.
        Settle(seconds: 11);
        Assert.Equal((1, 0, 0), (expiries, Bag.GetGoodsCount(Fox), Bag.GetGoodsCount(Snow)));

        LogInAgain();
        // The first login lists both expired loans, and the second must not list them again.
        Assert.Equal([Fox, Snow], Bag.GetExpTimeoutNeedShowDatas().Select(goods => goods.ID).Order());
        LogInAgain();
        Assert.Empty(Bag.GetExpTimeoutNeedShowDatas());
    }

    [Fact]
    public void AChestsPrizesAreInTheBagBeforeItsPopupsHaveRun()
    {
        Give(("wooden-chest", 5));
        Bag.OnOpenRandBox(3501, 5);
        Settle();
        // The award popup is still to come, but the five chests are gone and the bag has as many
        // entries as the server's.
        Assert.Equal((true, false, 0), (UIPopupRandomBox.HasInstance, UIPopupAward.HasInstance, Bag.GetGoodsCount(3501)));
        Assert.Equal(Server.Read(Self.UserId, player => player.Inventory.Items.Count), Bag.AllGoods.Count);

        Driver.WaitFor<UIPopupAward>();
        Assert.False(UIPopupRandomBox.HasInstance);
    }

    [Fact]
    public void ProfilesComeInBatchesAndAreFoundByName()
    {
        string friend = Server.Join("Tansy", level: 4).Id;
        PlayerInfoManager players = PlayerInfoManager.Instance;
        List<double> batchTimes = [];
        players.PlayerBaseInfoUpdateDlg += () => batchTimes.Add(Time.Real);
        // Asks for 42 ids in one go. The friend comes last, so its record shows that the end of
        // the queue was served too.
        foreach (string id in Enumerable.Range(0, 39).Select(i => $"Nobody{i}").Concat(["AI_7", Self.UserId, friend]))
        {
            players.GetPlayerInfo(id);
        }

        Settle(seconds: 16);

        Assert.Equal(2, batchTimes.Count);
        Assert.InRange(batchTimes[1] - batchTimes[0], 5, 5.5);
        PlayerInfo record = players.GetPlayerInfo(friend)!;
        Assert.Equal(("Tansy", 4u, true), (record.UserName, record.Level, record.CanInvite));

        PlayerInfo? found = null;
        players.RequestPlayerDetailInfo("TANSY", player => found = player);
        Settle();
        // The search ignores case and must hand out the record that GetPlayerInfo returns, not a
        // second object for the same player.
        Assert.Same(record, found);
    }

    [Fact]
    public void ARequestThatIsDroppedLocksNothing()
    {
        WhileServerStalls(() =>
        {
            Bag.ReqGoodsShowRandom();
            // The first request is still unanswered, so this one is dropped. A lock set for it
            // would have no answer to lift it.
            Bag.ReqGoodsShowRandom(HallRequestOptions.Lock);
            Assert.False(UIScreenLock.HasInstance);
        });
        Settle();
        Bag.ReqGoodsShowRandom(HallRequestOptions.Lock);
        // No frame runs between request and check, so the lock has to appear at once.
        Assert.True(UIScreenLock.HasInstance);
    }

    [Fact]
    public void StarUpsAreReportedOneAfterTheOtherEvenWhenAnAnswerIsLate()
    {
        Server.Change(Self.UserId, player => player.Raise(new MatchFound(new RelayMatch(1, PVPMODE.VEXMOOR, []), Party: null!)));
        uint piece = Server.Tables.Get<ChessInfo>().Datas.First(row => row.Star == 3).ChessId;
        WhileServerStalls(() =>
        {
            // Star 3 builds on star 2, so the order must hold, and the refused id 99999 between
            // them must not stop the third request.
            Self.ChessUnlockInfo.ReqChessCombine(piece, 2);
            Self.ChessUnlockInfo.ReqChessCombine(99999, 2);
            Self.ChessUnlockInfo.ReqChessCombine(piece, 3);
            Frames(2, seconds: 3);
        });
        Settle(seconds: 3);
        Assert.Equal((3u, 1u), (Self.ChessUnlockInfo.GetChessUnlockMaxStar(piece), Self.ChessUnlockInfo.GetChessUnlockMaxStar(99999)));

        Self.Logout();
        LogInAgain();
        // After the logout the client has to get the star from the server again, which shows that
        // it was booked there.
        Assert.True(Self.ChessUnlockInfo.CheckIsUnLock(piece, 3));
    }
}
