/*
 * Checks the book as it is opened from within a running match: how it keeps its place, how it gets
 * on with the match's own panels, and what it offers there alone. Each test takes a seat with Sit
 * before it taps the button, and the match can go on behind the book.
 */
namespace Vexmoor.Client.Tests;

public sealed class MatchBookTests : SeatedMatchTest
{
    [Fact]
    public void The_match_goes_on_behind_the_book_which_opens_again_where_it_was_left()
    {
        Sit(round: 2);
        Driver.Tap("Button_BaiKe");
        // Without a team there is nobody to ask for a piece. The team test at the end taps this
        // same button.
        Assert.False(Driver.IsShown("UIBattlePicBook/Button_Askfor"));
        Driver.Tap("item_1/Skill");
        Assert.True(UIBubbleTips.Instance.CheckAcitve(BubbleTipType.Skill));

        Driver.Tap("btnPicLineUp/clickArea");
        Driver.Tap("item_0/Left");
        Driver.Tap("picBack/item_0");
        Driver.Tap("MainPieces/Icon(Clone)[0]");
        Assert.True(UIPopupChessTips.IsVisable);
        // The tip is left open on purpose while the match moves on to the battle, which must close
        // neither it nor the book.
        PlayUntil(() => Match.CurPhase == RoundPhase.Battle, frameSeconds: 0.5);

        Driver.Back();
        // The first step back closes just the tip, and only the second one closes the book.
        Assert.Equal((true, false), (UIBattlePicBook.IsVisable, UIPopupChessTips.HasInstance));
        Driver.Back();
        Assert.False(UIBattlePicBook.IsVisable);
        Driver.Tap("Button_BaiKe");
        Assert.Equal(AttachTab.PicBattleChessLineUp, UIBattlePicBook.Instance.picBack.CurrentTab);
        Assert.True(Driver.IsShown("@Book_LineUpsIntro"));

        Driver.Tap("item_0/Left");
        // Leaving the tab and coming back drops the chosen line-up, and the introduction shows
        // again.
        Driver.Tap("btnPicGameManual/clickArea");
        Driver.Tap("btnPicLineUp/clickArea");
        Assert.True(Driver.IsShown("@Book_LineUpsIntro"));
    }

    [Fact]
    public void A_tap_in_the_books_tree_leaves_the_matchs_own_tree_alone()
    {
        Sit();
        Driver.Tap("Button_BaiKe");
        Driver.Tap("btnPicBookEquip/clickArea");

        // The match has a compose tree of its own, which must not react to a tap on the one in the
        // book.
        Driver.Tap("UIEquipAnimCtrl/UIEquipElement(Clone)[0]");

        Assert.False(UIEquipComposeTreePanel.Instance.IsOpen);
    }

    [Fact]
    public void An_open_shop_does_not_show_beside_the_clock_above_the_book()
    {
        Sit();
        UISwitchViewControl.Instance.OpenView(UIHeroSelectPanel.Instance.SceneObject);
        Driver.WaitFor("GuideButton_Fresh");

        Driver.Tap("Button_BaiKe");
        Assert.False(Driver.IsShown("GuideButton_Fresh"));

        Driver.Back();
        // A tap, and not just a look, shows that the button can be used again.
        Driver.Tap("GuideButton_Fresh");
    }

    [Fact]
    public void The_book_gives_way_to_the_finish_screen()
    {
        Sit();
        Driver.Tap("Button_BaiKe");

        UIBattlePlayerFinish.ShowSelfFinish(8);

        Assert.False(UIBattlePicBook.IsVisable);
    }

    [Fact]
    public void A_piece_that_was_taken_out_comes_last_with_a_mark_that_explains_it()
    {
        Sit();
        Driver.Tap("Button_BaiKe");
        UIPicBookBattleHero list = UIBattlePicBook.Instance.picBack.Find<UIPicBookBattleHero>()!;
        ChessmanCardRes first = list.Pieces[0];
        uint[] removed = BattleConfig.Instance.RemoveHeroChessmanIds;
        // The config is shared by everything that runs, so the old ids are kept and put back in
        // the finally block, even when a check fails.
        BattleConfig.Instance.RemoveHeroChessmanIds = [first.CardResId];
        try
        {
            // Choosing the piece's own race makes the list anew with the changed config. The piece
            // stays in it but moves from first to last.
            Driver.Tap("UIDropdownRace/Header");
            Driver.Tap($"UIDropdownRace/{first.Races[0].LocalizedName}");
            Assert.Equal(first, list.Pieces[^1]);

            Driver.Tap("UIBattlePicBook/picBan");
            Assert.True(Driver.IsShown("@PicComment_10"));
        }
        finally
        {
            BattleConfig.Instance.RemoveHeroChessmanIds = removed;
        }
    }

    [Fact]
    public void In_a_team_a_row_asks_the_teammate_for_its_piece()
    {
        Sit(mode: TeamMode);
        Driver.Tap("Button_BaiKe");
        Driver.Tap("item_0/Button_Askfor");
        Assert.True(Driver.IsShown("@UIBattle_TeamPvp_06"));
    }
}
