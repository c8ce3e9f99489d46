/*
 * Puts goods on through the wardrobe screens and checks the outcome in the client's data, in the
 * town behind the hall and in a match as another player sees it. Unowned picks goods to grant, so
 * it has to run before the grant. Swap turns the disc to one of them, puts it on and takes the
 * others of its kind off. AssertTown compares the drawn town with a given board, AssertShownTown
 * with whatever board the player currently has.
 */
namespace Vexmoor.Client.Tests;

public sealed class WardrobeTests : BagScreenTest
{
    private const uint Fox = 10002, SnowTrial = 3603, Snow = 10503;

    /// <summary>
    /// Keeps the sellable types that have a tab on the settings page. TabsOf gives null for the
    /// others, so the tab can be read below without a check.
    /// </summary>
    private static readonly ITEMTYPE[] Kinds = [.. BagDataMgr.CanSellItemTypes.Where(type => UIHallGeneralSetting.TabsOf(type) != null)];

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    [Fact]
    public void WhatIsPutOnIsStillWornAfterARestartAndOthersSeeItInAMatch()
    {
        Game.LogIn();
        uint board = Unowned(ITEMTYPE.SCENE);
        // Picked before the grant, since Unowned skips what the player has. The order is that of
        // Kinds, which lets both be zipped here and compared place by place in the match.
        uint[] items = [.. Kinds.Select(Unowned)];
        Game.Change(player => player.Grant(items.Append(board).Append(Fox).Select(id => new Award { Id = id, Count = 1 })));

        Open("GeneralSetting");
        foreach ((ITEMTYPE kind, uint id) in Kinds.Zip(items))
        {
            Driver.Tap(UIHallGeneralSetting.Instance.Tabs.Btns[UIHallGeneralSetting.TabsOf(kind)!.Value.Tab]);
            Driver.Tap($"UIHallGeneralSetting/Tabs/@ItemType_{kind}");
            Swap(kind, id);
        }

        Driver.Back();
        Open("Scene");
        Swap(ITEMTYPE.SCENE, board);
        Driver.Back();
        Open("ChessPlayer");
        Driver.Tap($"Disc/{Bag.GetGoodsData(Fox)!.ParentId}");
        Driver.Back();
        AssertTown(board);

        // The same check on both sides of the restart shows that the clothes outlive the running
        // client.
        Game.Restart();
        AssertTown(board);
        ScriptedPlayer bob = Server.Join("Bob");
        bob.Do(new CSReqPvp { Mode = PVPMODE.VEXMOOR });
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        Driver.WaitUntil(() => BattleState.IsInstanceActive);
        // The seat is read from what Bob receives, so the check covers what others are told and
        // not what this client believes of itself.
        PvpPlayerData seat = bob.EnterMatch().Players.Single(player => player.Id == Game.Id);
        Assert.Equal(items, Kinds.Select(kind => seat.CurShowItems[(uint)kind]));
        Assert.Equal((board, Fox), (seat.SceneSkin, seat.ChessPlayerSkin));
    }

    [Fact]
    public void TheTownFollowsTheDrawAmongSeveralBoardsAndOneThatRunsOut()
    {
        LogInWith((SnowTrial, 1));
        // The trial item has to be used up first: it is what brings Snow, with the remaining time
        // that the end of this test runs out.
        Bag.ReqUseGoodsExp(SnowTrial);
        Driver.WaitFor<UIPopupUseExp>().Close();
        Bag.ReqGoodsSetting(Snow);
        // With several boards in use the town may differ from one start to the next, so each
        // restart compares the scene with the board that was drawn.
        for (int visits = 0; visits < 3; visits++)
        {
            Game.Restart();
            AssertShownTown();
        }

        // ToList takes a copy first, so cancelling a board can't disturb the loop that is running
        // over those in use.
        foreach (GoodsIds other in Bag.GetUsingGoodsIds(ITEMTYPE.SCENE).Where(worn => worn.Id != Snow).ToList())
        {
            Bag.ReqGoodsCancelSetting(other.Id);
            Driver.Pass(0.5);
        }

        Game.Restart();
        Assert.Equal(Snow, Player.SceneId);
        AssertShownTown();
        // Five seconds beyond the remaining time, so Snow has surely run out and the player must
        // fall back to another board.
        Game.MoveClock(TimeSpan.FromSeconds(Bag.GetGoodsData(Snow)!.RemainTime + 5));
        Driver.WaitUntil(() => Player.SceneId != Snow);
        AssertShownTown();
    }

    [Fact]
    public void ADoubleClickPutsOnWhatWasClicked()
    {
        Game.LogIn();
        Open("GeneralSetting");
        uint portrait = Bag.GetGoodsDatas(ITEMTYPE.HEAD_PIC, bSort: true).First(goods => !goods.IsUsing).ID;
        Driver.SettleSeconds = 0.15;
        Driver.Tap($"Disc/{portrait}");
        // Aimed at the pixel of the first click and not at a name, because the disc may have
        // turned and brought another portrait under the pointer.
        Driver.TapAnyway(Sight.PixelOf(Input.Primary.Position));
        Driver.Pass(1);
        Assert.Equal(portrait, Player.headIconId);
    }

    [Fact]
    public void AShortDiscStopsAtItsEndsAndALongOneWrapsAround()
    {
        Game.LogIn();
        Open("GeneralSetting");
        int count = Bag.GetGoodsDatas(ITEMTYPE.HEAD_PIC).Count;
        // An unrelated tween that runs for 1000 seconds. If dragging the disc stopped more than
        // the disc's own movement, the IsPlaying check below would fail.
        Tween other = Tween.To(null, () => 0f, _ => { }, 1f, seconds: 1000);
        Assert.Equal($"1/{count}", DragTo("at:1014,20"));
        DragTo("at:1014,740");
        DragTo("at:1014,740");
        // Reading the last place again after repeated drags shows that a short disc stays at its
        // end and doesn't go round to 1.
        Assert.Equal($"{count}/{count}", DragTo("at:1014,740"));
        Assert.Equal(Bag.GetGoodsDatas(ITEMTYPE.HEAD_PIC)[^1], UIHallGeneralSetting.Instance.Page.Preview.curGoodsData);
        Assert.True(other.IsPlaying);
        other.Kill();

        List<GoodsData> all = GoodsData.Create(ITEMTYPE.HEAD_PIC, onlyOne: false)!;
        Game.Change(player => player.Grant(all.Select(portrait => new Award { Id = portrait.ID, Count = 1 })));
        // Runs once more than there are places left, to step over the end. With 12 portraits and a
        // start at 5 it scrolls 8 times: seven reach 12 and the eighth wraps to 1.
        for (int place = int.Parse(Driver.Read("Disc/TxtIdx").Split('/')[0], provider: null); place <= all.Count; place++)
        {
            Driver.Scroll("Disc/TxtIdx", 1);
        }

        Driver.Pass(1);
        Assert.Equal($"1/{all.Count}", Driver.Read("Disc/TxtIdx"));

        // As a touchpad sends it.
        for (int part = 0; part < 8; part++)
        {
            // Eight quarters make two whole steps, so the place goes from 1 to 3. Parts too small
            // for a step must add up, neither being lost nor counting as a full one.
            Driver.Scroll("Disc/TxtIdx", 0.25f);
        }

        Driver.Pass(1);
        Assert.Equal($"3/{all.Count}", Driver.Read("Disc/TxtIdx"));

        string DragTo(string end)
        {
            Driver.Drag("Disc/TxtIdx", end);
            Driver.Pass(1);
            return Driver.Read("Disc/TxtIdx");
        }
    }

    [Fact]
    public void NewThingsHaveRedPointsUntilTheirPageIsLeftAndABoardCanBeLookedAt()
    {
        Game.LogIn();
        uint board = Unowned(ITEMTYPE.SCENE);
        AwardConsumeHandler.AddAward([.. Server.Give(Game.Id, $"{Unowned(ITEMTYPE.CHAT_BUBBLE)}"), .. Server.Give(Game.Id, $"{board}")]);
        Open("GeneralSetting");
        // Two things are new, but the count is 1: the board belongs to the scene page and not to
        // this one.
        Assert.Equal("1", Driver.Read("UIHallGeneralSetting/Tabs/RedPoint"));
        Driver.Tap("UIHallGeneralSetting/@Bag_TabChat");
        Driver.Tap("UIHallGeneralSetting/@ItemType_CHAT_BUBBLE");
        Assert.True(Driver.IsShown("Disc/NewMark"));
        Driver.Back();
        Assert.Equal(0, Bag.GeneralSettingRedPointCnt());

        FunctionSkip.OpenUI(Bag.GetGoodsData(board));
        Driver.Tap("UIHallScene/btnBattle");
        Assert.Equal(Bag.GetGoodsData(board)!.ModelRes, MainCityManager.Instance.CurrentSence);
        Driver.Tap("UIHallScenePreview/Back");
        Assert.False(CityMain.IsVisable || CityModelCamera.IsVisable, "The town is drawn behind a page that covers it.");
        Driver.Tap("UIHallScene/Back");
        AssertQuietHall();
        // Looking at a board must not put it on. The town is back at the player's own scene, and
        // leaving the page has cleared the board's mark.
        Assert.Equal((Player.SceneName, 0), (MainCityManager.Instance.CurrentSence, Bag.GetNewGoodsCnt(ITEMTYPE.SCENE)));
    }

    /// <summary>
    /// First throws if the player already owns everything of the type, so this suits only players
    /// with something left to get.
    /// </summary>
    private static uint Unowned(ITEMTYPE type) =>
        GoodsData.Create(type, onlyOne: false)!.First(goods => Bag.GetGoodsData(goods.ID) == null).ID;

    // Puts the one on, and takes off whatever else is still in use.
    private void Swap(ITEMTYPE kind, uint id)
    {
        // Ten turns at most, so an id that never comes into view can't keep the loop going.
        for (int turns = 0; turns < 10 && !Driver.IsShown($"Disc/{id}"); turns++)
        {
            Driver.Scroll("Disc/TxtIdx", 1);
        }

        Driver.Pass(1);
        Driver.Tap($"Disc/{id}");
        Driver.Pass(1);
        Assert.Equal(GoodsData.GetGoodsName(id), Driver.Find("Preview").GetComponent<UIAwardShow>()!.txtName.Value);
        foreach (GoodsIds other in Bag.GetUsingGoodsIds(kind).Where(worn => worn.Id != id).ToList())
        {
            // A tap on something that is worn takes it off, which leaves the chosen id as the only
            // one in use.
            Driver.Tap($"Disc/{other.Id}");
        }

        Assert.Equal([new GoodsIds(id)], Bag.GetUsingGoodsIds(kind));
    }

    private void AssertShownTown()
    {
        AssertQuietHall();
        Assert.Equal(Player.SceneName, MainCityManager.Instance.CurrentSence);
    }

    private void AssertTown(uint board)
    {
        AssertQuietHall();
        Assert.Equal((GoodsData.GetModelPath(board, bHigh: false), GoodsData.GetModelPath(Fox, bHigh: true)),
            (MainCityManager.Instance.CurrentSence, CityMain.BackModel!.CharacterObjPath));
    }
}
