/*
 * Checks the windows and widgets that show goods, without a server: cells, previews, the award
 * popup, flying candy, tips, the payment question and trials. Show builds a small page from
 * markup, or a window is opened directly, and the test then advances time by Driver.Pass or Frames
 * and reads what is on the screen. Goods come from the client's own item table through
 * GoodsData.Create. Showing an award never puts it into the bag, and several tests check this at
 * their end.
 */
namespace Vexmoor.Client.Tests;

public sealed class AwardScreenTests : WindowTest
{
    private const uint Candy = 1000, Chest = 3503, Fox = 10002, Owl = 10003, Harbour = 10501, StarEffect = 11751;

    public AwardScreenTests()
    {
        Driver.SettleSeconds = 0.1;
        Driver.ReachSeconds = 3;
    }

    private static BagDataMgr Bag => BagDataMgr.Instance;

    private static List<UIAwardItem> GridCells => UIPopupAward.Instance.Grid.SceneObject.GetComponentsInChildren<UIAwardItem>();

    [Fact]
    public void EveryItemOfTheTableHasAPictureAndAPreview()
    {
        Show("""<Use template="Widgets/Items/Goods" name="Cell"/><Use template="Lobby/Goods/AwardShow" name="Preview" size="350 600"/>""");
        Missing.Forget();
        UIGoodsItem cell = Find<UIGoodsItem>("Cell");
        UIAwardShow preview = Find<UIAwardShow>("Preview");
        GoodsData[] oneOfEach = [.. Enum.GetValues<ITEMTYPE>().SelectMany(type => GoodsData.Create(type, onlyOne: true) ?? [])];
        // Records which parts the preview consists of for one item of each type, to be compared
        // after all items have passed through the same widget.
        string[] parts = [.. oneOfEach.Select(PartsOf)];
        foreach (GoodsData goods in Enum.GetValues<ITEMTYPE>().SelectMany(type => GoodsData.Create(type, onlyOne: false) ?? []))
        {
            cell.InitUI(goods);
            preview.InitUI(goods);
            // A picture, a model or the text named Words counts as a preview, since not every type
            // has a picture to show.
            bool isPreviewed = Find<RectTransform>("Stage").SceneObject.GetComponentsInChildren<Graphic>()
                .Exists(graphic => graphic is Image { Sprite: not null } or ModelView { Shown: not null } or Text { Name: "Words" });
            Assert.True(cell.Cell.Picture.Sprite != null && cell.txtName.Value != "" && isPreviewed, $"Item {goods.ID} is blank.");
            Assert.Equal(goods.Type == ITEMTYPE.HEAD_PIC_FRAME,
                preview.HeadBox.IsActiveAndEnabled && preview.HeadBox.headBox.Sprite != null);
        }

        Assert.DoesNotContain(Logged.Entries, entry => entry.Text.StartsWith("Missing", StringComparison.Ordinal));

        // Whatever was shown before leaves nothing behind.
        Assert.Equal(parts, oneOfEach.Reverse().Select(PartsOf).Reverse());

        string PartsOf(GoodsData goods)
        {
            preview.InitUI(goods);
            return $"{goods.Type}: {string.Join(' ', preview.SceneObject.GetComponentsInChildren<Graphic>().Select(part => part.Name))}";
        }
    }

    [Fact]
    public void ACellFollowsTheCountOfItsGoodsAndTheLatestCallback()
    {
        Show("""<Use template="Widgets/Items/Goods" name="Cell"/>""");
        UIGoodsItem cell = Find<UIGoodsItem>("Cell");
        GoodsData candy = GoodsData.Create(Candy, 5)!;
        List<int> heard = [];
        cell.InitUI(candy, _ => heard.Add(1));
        cell.SetShowCount(true, "2/5");
        // Changes the same object the cell already holds. Setting it up again must read the new
        // count, drop the 2/5 text and replace the first callback instead of adding to it.
        candy.Count = 1200;
        cell.InitUI(candy, _ => heard.Add(2));
        Driver.Tap("Cell");
        Assert.Equal([2], heard);
        Assert.Equal("1,200", cell.Cell.Amount.Value);

        cell.InitUI(candy, bDefCB: true);
        Driver.Tap("Cell");
        Assert.Equal("Candy", Driver.Read("UIPopupTipsExt/TxtTitle"));
        Escape();
        Assert.False(UIPopupTipsExt.HasInstance);
    }

    [Fact]
    public void ListsAreShownInOrderWithTheirSkinsAndBoardsFirst()
    {
        AppendAward secondHarbour = Award(Harbour);
        secondHarbour.award.InstanceId = 1;
        // Four awards go in and three come out, because the table has no item 999999. Fox and
        // Harbour are presented singly before the grid, which keeps the given order. The empty
        // list adds nothing, and the eleven chests wait as a list of their own.
        UIPopupAward.Show([Award(Fox), Award(Candy, 800), secondHarbour, Award(999_999)]);
        UIPopupAward.Show(Array.Empty<AppendAward>());
        UIPopupAward.Show([.. Enumerable.Repeat(Award(Chest), 11)], "Second");
        foreach (uint staged in (uint[])[Fox, Harbour])
        {
            Driver.Pass(1.2);
            Assert.Equal(GoodsData.GetGoodsName(staged), Driver.Read("UIPopupAward/Captions/txtName"));
            Assert.Equal(staged == Fox ? "Now yours" : "A spare copy", Driver.Read("UIPopupAward/txtPrompt"));
            Assert.Equal(staged == Fox, UIPopupAward.Instance.Stage.RoleNode.Shown != null);
            Driver.Tap("@Award_Continue");
        }

        Assert.Equal([Fox, Candy, Harbour], GridCells.Select(cell => cell.Data!.ID));
        Driver.Tap("UIPopupAward/awardItem[0]");
        Assert.True(UIPopupTipsExt.HasInstance);
        Driver.Tap("@Common_Get");

        Escape();
        // Equal items are not merged: eleven chests fill eleven cells, enough to make the list
        // scroll.
        Assert.Equal(("Second", 11), (UIPopupAward.Instance.Grid.txtTitle.Value, GridCells.Count));
        Assert.True(UIPopupAward.Instance.Grid.svAwards.Vertical);
        Driver.Tap("@Common_Get");
        Assert.False(UIPopupAward.HasInstance);
        Assert.Equal(0, Bag.GetGoodsCount(Candy));
    }

    [Fact]
    public void AQueuedListRunsThroughWithoutATouch()
    {
        UIPopupAward.Show([Award(Candy, 7), Award(Chest)], bQueue: true);
        // After 1.5 seconds the second item is in view, and by 2.4 seconds the window has closed
        // by itself.
        Driver.Pass(1.5);
        Assert.Equal(Chest, UIPopupAward.Instance.Queue.awardItem.Data!.ID);
        Driver.Pass(0.9);
        Assert.False(UIPopupAward.HasInstance);
    }

    [Fact]
    public void TouchingASkinPreviewsItAndAListThatComesAsTheWindowEndsIsShown()
    {
        Show("""<Use template="Widgets/Items/Goods" name="Cell"/>""");
        Find<UIGoodsItem>("Cell").InitUI(GoodsData.Create(Owl, 1), bDefCB: true);
        Driver.Tap("Cell");
        Assert.False(UIPopupAward.Instance.Stage.txtPrompt.ActiveSelf);

        // Ends the only presentation and adds a list before the next frame, when the window is
        // about to close. The new list must not be lost with it.
        UIPopupAward.Instance.Stage.ShowNext();
        UIPopupAward.Show(Award(Candy));
        Frames(2);
        Assert.Equal(Candy, Assert.Single(GridCells).Data!.ID);
        Assert.Equal(0, Bag.GetGoodsCount(Owl));
    }

    [Theory]
    [InlineData(100, 20, -95)]
    [InlineData(7, 5, -5)]
    [InlineData(1, 5, 0)]
    [InlineData(0, 5, 0)]
    public void AFlightHidesTheGainAndGivesItBackIconByIcon(int gain, int icons, int afterFirstIcon)
    {
        // The gain is already counted, so the display starts too low by the whole amount and each
        // landing icon gives a share back.
        UIPopupAwardFly.ShowCandy(gain, null, Vector3.Zero, null, ITEMTYPE.MONEY);
        Assert.Equal(-gain, Bag.CandyShowBias);
        Frames(15, seconds: 0.05);
        // With 100 on 20 icons each gives back 5, leaving -95. With 7 on 5 icons the first gives
        // 2, leaving -5 for the rest, and a gain of 1 is settled by the first icon.
        Assert.Equal(afterFirstIcon, Bag.CandyShowBias);
        // Two frames per icon, 0.1 seconds: 38 frames for 20 icons, 8 for 5. The flight is still
        // running after them and ends within four more.
        Frames(2 * icons - 2, seconds: 0.05);
        Assert.True(UIPopupAwardFly.HasInstance);
        Frames(4, seconds: 0.05);
        Assert.Equal((false, 0), (UIPopupAwardFly.HasInstance, Bag.CandyShowBias));
    }

    [Theory]
    [InlineData(0, 0, eTipsPos.Above)]
    [InlineData(-400, 0, eTipsPos.Right)]
    [InlineData(620, 0, eTipsPos.Left)]
    [InlineData(10, 300, eTipsPos.Below)]
    [InlineData(-620, -330, eTipsPos.Right)]
    public void ATipFacesTheMiddleStaysOnTheScreenAndGoesAtTheNextTouch(float x, float y, eTipsPos expected)
    {
        UILink page = Show($"""<Rect name="Thing" size="84" x="{x}" y="{y}"/>""");
        // Eight lines make the tip tall, so near an edge or corner it has to be shifted to stay on
        // the screen.
        UIPopupTipsExt.ShowItem(page.Get("Thing"), "", string.Join('\n', Enumerable.Repeat("Words", 8)));
        Frames(2);
        UIPopupTipsExt tip = UIPopupTipsExt.Instance;
        Rect box = tip.TraRoot.BoundsIn(tip.RectTransform);
        Assert.Equal((expected, false), (tip.Placement, tip.TxtTitle.SceneObject.ActiveSelf));
        Assert.True(tip.RectTransform.Rect.Contains(box.Min) && tip.RectTransform.Rect.Contains(box.Max));

        Do(InputEvent.Press(Vector2.One), InputEvent.Release(Vector2.One));
        Assert.False(UIPopupTipsExt.HasInstance);
    }

    [Theory]
    [InlineData(120, 0, 0, true, false)]
    [InlineData(100, 5, 0, true, true)]
    [InlineData(0, 30, 1, false, true)]
    public void APaymentShowsWhatIsSpentAndItsActionMayAskAgain(uint candy, uint donuts, uint type, bool showsCandy, bool showsDonuts)
    {
        int paid = 0;
        // The action opens the same popup anew while the first is being confirmed. Closing the
        // first must not take the second with it, and cancelling the second leaves paid at 0.
        UIPopupCandyTips.OpenUI(candy, donuts, () => UIPopupCandyTips.OpenUI(1, 0, () => paid++, "Again", "?"), "Buy", "?", type);
        UIPopupCandyTips popup = UIPopupCandyTips.Instance;
        Assert.Equal((showsCandy, showsDonuts, showsCandy && showsDonuts),
            (popup.moenyCandy.ActiveSelf, popup.diamondCandy.ActiveSelf, popup.textDes.ActiveSelf));

        Driver.Tap("@Award_Pay");
        Assert.Equal("Again", Driver.Read("UIPopupCandyTips/Title"));
        Driver.Tap("@Common_Cancel");
        Assert.Equal((0, false), (paid, UIPopupCandyTips.HasInstance));
    }

    [Theory]
    [InlineData(0, -1.25f, 0, -2.5f)]
    [InlineData(1, 0, 0.395f, -1.314f)]
    [InlineData(2, 1.25f, 0, -2.5f)]
    public void AHitEffectCirclesOnceInFourSeconds(double seconds, float x, float y, float z)
    {
        Show("""<Use template="Lobby/Goods/AwardShow" name="Preview"/>""");
        Transform effect = new SceneObject("Effect").Transform;
        Find<UIAwardShow>("Preview").Orbit(effect, seconds);
        Assert.InRange(Vector3.Distance(new Vector3(x, y, z), effect.LocalPosition), 0, 0.002f);
    }

    [Fact]
    public void AStarEffectOffersItsReplayUnlessAnotherItemCameFirst()
    {
        Show("""<Use template="Lobby/Goods/AwardShow" name="Preview"/>""");
        UIAwardShow preview = Find<UIAwardShow>("Preview");
        preview.InitUI(GoodsData.Create(StarEffect, 1)!);
        Driver.Tap("btnPlay");
        preview.InitUI(GoodsData.Create(Harbour, 1)!);
        // Long enough for the replay button of the star effect to have come back, had the change
        // of item not called it off.
        Driver.Pass(2.5);
        Assert.False(IsShown("btnPlay"));
    }

    [Fact]
    public void ATrialSaysWhenItsTimeIsUp()
    {
        GoodsData owl = GoodsData.Create(Owl, 1)!;
        // The end lies three seconds ahead on the server's clock, so the text changes while the
        // popup is open.
        owl.ExpireTime = Util.GetSvrUtcTime() + 3;
        UIPopupUseExp.Show(owl);
        Assert.StartsWith("Time left", Driver.Read("TxtRemain"));
        Driver.Pass(3.5);
        Assert.Equal("Time is up", Driver.Read("TxtRemain"));
    }

    private static AppendAward Award(uint id, uint count = 1) => new(new Award { Id = id, Count = count }, 0);
}
