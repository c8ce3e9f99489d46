namespace Vexmoor.Client.Tests;

public sealed class MatchBookTests : SeatedMatchTest
{
    [Fact]
    public void The_match_goes_on_behind_the_book_which_opens_again_where_it_was_left()
    {
        Sit(round: 2);
        Driver.Tap("Button_BaiKe");
        Assert.False(Driver.IsShown("UIBattlePicBook/Button_Askfor"));
        Driver.Tap("item_1/Skill");
        Assert.True(UIBubbleTips.Instance.CheckAcitve(BubbleTipType.Skill));

        Driver.Tap("btnPicLineUp/clickArea");
        Driver.Tap("item_0/Left");
        Driver.Tap("picBack/item_0");
        Driver.Tap("MainPieces/Icon(Clone)[0]");
        Assert.True(UIPopupChessTips.IsVisable);
        PlayUntil(() => Match.CurPhase == RoundPhase.Battle, frameSeconds: 0.5);

        Driver.Back();
        Assert.False(UIBattlePicBook.IsVisable || UIPopupChessTips.HasInstance);
        Driver.Tap("Button_BaiKe");
        Assert.Equal(AttachTab.PicBattleChessLineUp, UIBattlePicBook.Instance.picBack.CurrentTab);

        Driver.Tap("btnPicGameManual/clickArea");
        Driver.Tap("btnPicLineUp/clickArea");
        Assert.True(Driver.IsShown("@Book_LineUpsIntro"));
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
