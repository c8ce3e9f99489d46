/*
 * Plays the mailbox through a running client and a live test server: commands send letters, the
 * windows or a direct request claim them, and the results are compared in the client's list, its
 * bag and the server's candy count. The two live tests log in before anything else, while the
 * sorting test hands its letters straight to EmailItem.Sorted. CloseAwards must follow a claim
 * made through the windows, because the award popup covers the mailbox.
 */
namespace Vexmoor.Client.Tests;

public class MailTests : LiveGameTest
{
    private static EmailDataMgr Mailbox => EmailDataMgr.Instance;

    [Fact]
    public void TheWelcomeLetterAndLaterOnesGiveTheirGiftsOnce()
    {
        Game.LogIn();
        long before = Server.CountOf(Game.Id, "candy");
        Assert.True(Driver.IsShown("CityEmailButton/GoRedPoint"));
        Driver.Tap("CityEmailButton/ButtonClick");
        Driver.Tap("UIEmail/@Mail_Welcome_Title");
        Assert.Equal(0, Mailbox.GetRedCountMakeRead());
        Driver.Tap("UIEmailInformation/BtnAccept");
        CloseAwards();
        Assert.True(Driver.IsShown("UIEmailInformation/TextIsAccept"));

        Game.Command("mail all One Text \"5 candy\"");
        Game.Command("mail all Two Text \"7 candy\"");
        Game.Command("mail all Three Text");
        Driver.Tap("UIEmail/BtnAllAccept");
        CloseAwards();
        // The gain of 312 is 300 from the welcome letter, 5 from One and 7 from Two. Three carries
        // no gift, so claiming all leaves it unread.
        Assert.Equal(before + 312, BagDataMgr.Instance.GetGoodsData(Inventory.Candy, 0)!.Count);
        Assert.Equal(["Three"], LettersWithARedPoint());

        Game.LogInAgain();
        Assert.Equal((4, 1, false), (Mailbox.GetEmailList().Count, Mailbox.GetRedCountMakeRead(), Mailbox.CheckEmailCanGet()));
        Assert.Equal(before + 312, Server.CountOf(Game.Id, "candy"));
        Game.Command("mail all Four Text \"9 candy\"");
        Driver.Tap("UIEmail/BtnAllAccept");
        CloseAwards();
        Assert.Equal((before + 321, false), (Server.CountOf(Game.Id, "candy"), Mailbox.CheckEmailCanGet()));
        Driver.Back();
        Driver.Back();
        Driver.WaitFor<UIHallMain>();
    }

    [Fact]
    public void ALetterThatComesWhileAllAreBeingClaimedIsClaimedWithThem()
    {
        Game.LogIn();
        string id = Game.Id;
        Driver.WaitsForAnswers = false;
        Game.Delay(0.5);
        // Queued on the server's loop before the claim is sent, so the letter arrives while the
        // delayed claim is still unanswered.
        Server.Host!.Loop.Post(() => Server.Host.Game.Execute($"mail {id} One Text \"5 candy\""));
        Mailbox.ReqCanGetEmailAward(0);
        Driver.WaitFor<UIPopupAward>();
        Assert.Equal((2, false), (Mailbox.GetEmailList().Count, Mailbox.CheckEmailCanGet()));
    }

    [Fact]
    public void LettersThatWaitComeFirstAndNewerDaysBeforeOlder()
    {
        CSDTMail[] mails =
        [
            new() { Id = 5, Ts = Day(3) },
            new() { Id = 7, Ts = Day(4), IsRead = true, IsGetAward = true, Awards = { new Award() } },
            new() { Id = 8, Ts = Day(2) },
            new() { Id = 9, Ts = Day(3), IsRead = true, Awards = { new Award() } },
        ];
        // Letter 7 is the newest but is read and claimed, so it comes last. Letter 9 is read, yet
        // its unclaimed award keeps it among the waiting ones.
        Assert.Equal([9ul, 5ul, 8ul, 7ul], EmailItem.Sorted(mails).Select(item => item.cSDTMail.Id));

        static long Day(int day) => day * TimeSpan.SecondsPerDay;
    }

    private static IEnumerable<string> LettersWithARedPoint() => UIEmail.Instance.SceneObject
        .GetComponentsInChildren<UIEmailSysRowItem>().Where(row => row.GoRedPoint.ActiveInHierarchy).Select(row => row.TextTtitle.Value);

    private void CloseAwards()
    {
        Driver.WaitFor<UIPopupAward>();
        // One press may not close the popup; the limit of ten keeps a stuck one from hanging the
        // test.
        for (int presses = 0; UIPopupAward.HasInstance && presses < 10; presses++)
        {
            Driver.Back();
        }
    }
}
