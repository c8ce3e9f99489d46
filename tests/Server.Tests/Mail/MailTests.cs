/*
 * Checks the mailbox through a scripted player: letters are sent by the mail command or by raising
 * MailSent on the player, read back from the hall notices by MailsOf, and claimed with
 * CSReqGetMailAward. A request with an Id claims one letter, and one without claims all that are
 * open. Item counts on the server confirm what was really given.
 */
namespace Vexmoor.Server.Tests;

public class MailTests : ServerTest
{
    [Fact]
    public void GiftsAreGivenOnce()
    {
        ScriptedPlayer ann = Server.Join();
        CSDTMail welcome = Assert.Single(MailsOf(ann));
        Assert.Equal(1u, welcome.Flag);
        Server.Command($"mail {ann.Id} Not_A_Key Text \"7 candy\"");
        CSDTMail given = MailsOf(ann)[^1];
        Assert.Equal(0u, given.Flag);

        ann.Do(new CSReqGetMailAward { Id = given.Id });
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqGetMailAward { Id = given.Id }));
        Assert.Equal(7, Server.CountOf(ann.Id, "candy"));

        // Many letters with the same gifts give one sum of each.
        Server.Change(ann.Id, player => player.Raise(new MailSent("Again", "", welcome.Awards)));
        // The welcome letter is still unclaimed and the second one carries the same gifts, so each
        // gift must come back as one entry with twice its count.
        Assert.Equal(
            welcome.Awards.Select(gift => (gift.Id, 2 * gift.Count)),
            ann.Ask<CSRspGetMailAward>(new CSReqGetMailAward()).Awards.Select(gift => (gift.Id, gift.Count)));

        Server.Restart();
        ann.LogIn();
        Assert.All(MailsOf(ann), mail => Assert.True(mail is { IsRead: true, IsGetAward: true }));
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqGetMailAward()));
    }

    [Fact]
    public void AFullMailboxLosesOldLettersButNoGifts()
    {
        ScriptedPlayer ann = Server.Join();
        // With the welcome letter there are 121, of which 100 stay. The welcome letter keeps its
        // place because its gifts are unclaimed, so letters 0 to 20 go and "21" is next.
        Server.Change(ann.Id, player =>
            Enumerable.Range(0, 120).ToList().ForEach(number => player.Raise(new MailSent($"{number}", "", []))));
        ann.LogIn();
        List<CSDTMail> mails = MailsOf(ann);
        Assert.Equal((100, "Mail_Welcome_Title", "21"), (mails.Count, mails[0].Title, mails[1].Title));
    }

    [Fact]
    public void AGiftThatTheTablesNoLongerHaveHoldsUpNoOther()
    {
        ScriptedPlayer ann = Server.Join();
        Server.Change(ann.Id, player => player.Raise(new MailSent("", "", [new() { Id = 999_999, Count = 1 }, new() { Id = 1000, Count = 7 }])));
        // Added up before the claim from all letters, the welcome letter included.
        long candy = MailsOf(ann).SelectMany(mail => mail.Awards).Where(gift => gift.Id == Inventory.Candy).Sum(gift => gift.Count);
        ann.Do(new CSReqGetMailAward());
        Assert.Equal(candy, Server.CountOf(ann.Id, "candy"));
        // The unknown gift is dropped with the claim. It does not leave the letter open for a
        // second one.
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqGetMailAward()));
    }

    /// <summary>
    /// Collects the letters of all notices held, so a letter announced twice would also be counted
    /// twice.
    /// </summary>
    private static List<CSDTMail> MailsOf(ScriptedPlayer player) => [.. player.Hall.Notices.SelectMany(notice => notice.Ntf.Mails)];
}
