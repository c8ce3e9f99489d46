/*
 * Tests selling, using and opening what is in the bag, through the bag's own pages and popups. A
 * test logs in with a chosen stock by LogInWith, opens a page by Open or OpenProps, acts by taps
 * and keys, and mostly compares the remaining amounts through AssertOwns. Cells are addressed by
 * position, such as item_1, so the order of the stock on the page matters. Several tests tap twice
 * or press a key too often, to show that one confirmation has one effect.
 */
namespace Vexmoor.Client.Tests;

public sealed class BagPageTests : BagScreenTest
{
    private const uint Candy = 1000, ExperienceCard = 3001, Chest = 3501, FoxTrial = 3601, Fox = 10002, Emote = 12002;

    [Fact]
    public void TheAmountStaysWithinWhatIsOwnedAndADoubleClickSellsOnce()
    {
        LogInWith((ExperienceCard, 22));
        OpenProps();
        Driver.Tap("UIHallBagProps/BtnSell");
        AmountPicker picker = UIPopupBagSellSelect.Instance.Picker;
        // The picker is pushed past both ends: More may not exceed the 22 owned, Less may not go
        // below 1, and a typed 999 falls back to 22.
        Driver.TapAnyway("Picker/More");
        Assert.Equal(22, picker.Value);
        Driver.Drag("Picker/Knob", "at:10,400");
        Driver.TapAnyway("Picker/Less");
        Assert.Equal(1, picker.Value);
        Driver.Type("Picker/Number", "999");
        Assert.Equal(22, picker.Value);
        // A little over half of the slider comes to 12 of 22, which More then raises to 13.
        picker.sliCnt.Value = 0.55f;
        Driver.Tap("Picker/More");
        Assert.Equal("13/22", Driver.Read("Picker/txtSelectCount"));

        // It ends the number, and sells nothing yet.
        Driver.PressKey(Key.Enter);
        Driver.DoubleTap("UIPopupBagSellSelect/btnOk");
        Assert.True(UIPopupAwardFly.HasInstance);
        // 22 - 13 leaves 9. Had the second click sold as well, fewer would be left and the candy
        // below would not match.
        AssertOwns(ExperienceCard, 9);
        int price = (int)Bag.GetGoodsData(ExperienceCard)!.BaseData!.ConvertAwards[0].Count;
        AssertOwns(Candy, 13 * price);

        Driver.Tap("UIHallBagProps/BtnSell");
        Assert.Equal("9/9", Driver.Read("Picker/txtSelectCount"));
        Driver.Tap("UIPopupBagSellSelect/btnOk");
        AssertOwns(ExperienceCard, 0);
        // Both sales together, 13 + 9, have paid for all 22 cards.
        AssertOwns(Candy, 22 * price);
        Assert.False(Driver.IsShown("UIHallBagProps/BtnSell"));
    }

    [Fact]
    public void SpareCopiesAreSoldOneByOneAndTheFirstStays()
    {
        LogInWith((Emote, 3));
        Open("Bag");
        Assert.False(Driver.IsShown("UIHallBagSell/togLeaveOne"), "Nothing here stacks, so the switch would change nothing.");
        Driver.Tap("UIHallBagSell/item_0");
        Driver.Tap("UIHallBagSell/BtnSell");
        Driver.Tap("UIPopupBagSellSelect/btnOk");
        // Logging in again while the sale is still being asked about has to take the open popup
        // away.
        Game.LogInAgain();
        Assert.False(UIPopupBagSellSelect.HasInstance || UIPopupDialog.HasInstance, "A question of the old bag was left over.");

        // The choice is kept, and a tap ends it.
        Driver.Tap("UIHallBagSell/item_0");
        // Three copies go down to 2 and then 1. The tap above has cleared the old choice, so each
        // round selects its copy anew, and each sale needs a second confirmation.
        for (int left = 2; left > 0; left--)
        {
            Driver.Tap("UIHallBagSell/item_0");
            Driver.Tap("UIHallBagSell/BtnSell");
            Driver.DoubleTap("UIPopupBagSellSelect/btnOk");
            Driver.Tap("UIPopupDialog/@Common_Ok");
            AssertOwns(Emote, left);
        }

        // One copy is still owned, but the page counts as empty because that copy is not for sale.
        Assert.True(Driver.IsShown("UIHallBagSell/goEmpty"));
    }

    [Fact]
    public void OfAStackThePlayerMayHideTheOneThatStaysAndTheChoiceIsKept()
    {
        LogInWith((Emote, 1));
        // The emote is made stackable before two more are added, which gives one stack of 3. With
        // the switch on, the cell shows 3 - 1 = 2.
        Bag.GetGoodsData(Emote)!.BaseData!.CanMultiply = true;
        Bag.AddGoods(Emote, 0, 2);
        Open("Bag");
        Driver.Tap("UIHallBagSell/togLeaveOne");
        Assert.Equal("2", Driver.Read("UIHallBagSell/item_0/Amount"));
        Driver.Back();
        Open("Bag");
        Assert.True(UIHallBag.Instance.Pages.Find<UIHallBagSell>()!.togLeaveOne.Value);
    }

    [Fact]
    public void ASecondBonusIsConfirmedAndATrialIsUsedSinglyAndReportedWhenItEnds()
    {
        LogInWith((ExperienceCard, 3), (FoxTrial, 3));
        OpenProps();
        IPlayerProperty counters = SelfPlayerInfo.Instance.playerProperty;
        // Puts the weekly bonus count at its maximum, so that the first use is met with a
        // question, which is then cancelled.
        counters.SetProperty(PropertyType.PROPERTY_WEEKEXPCOUNT, counters.GetProperty(PropertyType.PROPERTY_MAXWEEKEXPCOUNT));
        Use();
        Assert.Contains(Localization.GetText("Bag_37"), Driver.Read("UIPopupDialog"));
        Driver.Tap("UIPopupDialog/@Common_Cancel");
        Driver.Back();
        // A week later the limit no longer applies. The first card is used without a question, and
        // the second asks because a bonus is already running. Confirming it leaves 3 - 2 = 1.
        Game.MoveClock(TimeSpan.FromDays(7));
        Use();
        Use();
        Assert.Contains(Localization.GetText("Bag_38"), Driver.Read("UIPopupDialog"));
        Driver.Tap("UIPopupDialog/@Common_Ok");
        AssertOwns(ExperienceCard, 1);

        Driver.Tap("UIHallBagProps/item_1");
        Driver.Tap("UIHallBagProps/BtnUse");
        // Three trial cards are owned, but the picker offers only one at a time.
        Assert.Equal("1/1", Driver.Read("Picker/txtSelectCount"));
        Driver.Tap("UIPopupBagPropsSelect/btnOk");
        Driver.WaitFor<UIPopupUseExp>().Close();
        AssertOwns(FoxTrial, 2);

        // Five seconds past the remaining time, so that the trial has certainly run out by the new
        // clock.
        Game.MoveClock(TimeSpan.FromSeconds(Bag.GetGoodsData(Fox)!.RemainTime + 5));
        Driver.WaitUntil(() => Bag.GetGoodsData(Fox) == null);
        Driver.Back();
        Game.ClosePopups();
        // The notice about the ended trial comes when the bag is opened, hence the way out and in
        // again.
        Open("Bag");
        Assert.Contains(GoodsData.GetGoodsName(Fox), Driver.Read("UIPopupRules"));

        void Use()
        {
            Driver.Tap("UIHallBagProps/BtnUse");
            Driver.Tap("UIPopupBagPropsSelect/btnOk");
        }
    }

    [Fact]
    public void TheLastChestsAreOpenedFromTheirContentsAndTheWayBackLeadsThroughTheBag()
    {
        LogInWith((Chest, 2));
        OpenProps();
        Driver.Tap("UIHallBagProps/BtnPreview");
        OpenAll();

        // More of them come while their contents are still open.
        Game.Give("wooden-chest", 3);
        // The open button went away with the last chest and has to return for the new ones, with
        // the page never left.
        OpenAll();

        Driver.Back();
        Assert.True(Driver.IsShown("UIHallBagProps"));
        Driver.Back();
        AssertQuietHall();

        void OpenAll()
        {
            Driver.Tap("UIHallRandomBox/BtnOpen");
            Driver.Tap("Picker/Most");
            Driver.DoubleTap("UIPopupBagUseBox/btnOk");
            Assert.True(UIPopupRandomBox.Instance.boxOpen.SceneObject.ActiveSelf);
            Driver.Tap("UIPopupRandomBox/Veil");
            Assert.False(UIPopupRandomBox.HasInstance);
            Driver.WaitFor<UIPopupAward>().Close();
            AssertOwns(Chest, 0);
            // With no chest left the page stays open but offers nothing more to open.
            Assert.False(Driver.IsShown("UIHallRandomBox/BtnOpen"));
        }
    }

    [Fact]
    public void EntersTooManyAfterTheLastChestUseNoCard()
    {
        LogInWith((ExperienceCard, 1), (Chest, 1));
        OpenProps();
        Driver.Tap("UIHallBagProps/item_1");
        // Twelve presses are more than one chest needs. Once it is gone, the surplus ones must not
        // reach the experience card next to it, which would start its bonus.
        for (int i = 0; i < 12; i++)
        {
            Driver.PressKey(Key.Enter);
            Driver.Pass(1);
        }

        Assert.Equal((0, false), (Bag.GetGoodsCount(Chest), Bag.GetHasEXPBuffStart(out _)));
    }

    [Fact]
    public void AHugeBagHasNoMoreCellsThanFitAndScrollsWithoutAllocation()
    {
        LogInWith([.. Enumerable.Range(0, 8).Select(kind => (Emote + (uint)kind, 251u))]);
        Open("Bag");
        ScrollViewFiller list = UIHallBag.Instance.Pages.Find<UIHallBagSell>()!.Grid.List;
        // 8 kinds of 251 copies make 2008, or 2000 without the one of each kind that stays. The
        // range admits both.
        Assert.InRange(list.ItemsParams!.Count, 2000, 2010);
        Assert.InRange(list.ScrollView!.Content!.ChildCount, 1, 50);

        // The first sweep is a warm-up in which cells and caches may still be created. Only the
        // second is measured, and it may not allocate a single byte on this thread.
        Sweep();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Sweep();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Sweep()
        {
            // Steps of 7 go from 0 to 1995, so the list is made to jump and refill its cells 286
            // times.
            for (int index = 0; index < 2000; index += 7)
            {
                list.SkipToIndex(index);
                list.RefreshItems();
            }
        }
    }

    private void OpenProps()
    {
        Open("Bag");
        Driver.Tap("UIHallBag/btnBagProps");
    }
}
