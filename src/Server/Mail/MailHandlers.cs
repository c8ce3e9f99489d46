/*
 * Keeps a stored mailbox for each player, answers requests to read a mail or claim its gifts, and
 * sends mails to the game. A MailSent event ends in Keep, which makes room, stores the mail under
 * the next id and notifies the player. A new account raises such an event, so its welcome mail
 * takes the same path. HasGifts decides both what can be claimed and what may be dropped.
 */
using System.Text.RegularExpressions;

namespace Vexmoor.Server;

[Stored("mailbox")]
public sealed class Mailbox
{
    /// <summary>Never used twice: a game keeps the first copy of an id that it gets.</summary>
    public ulong LastId { get; set; }

    /// <summary>The oldest first.</summary>
    public List<CSDTMail> Mails { get; } = [];
}

/// <summary>Keeps what <see cref="MailSent"/> brings, and pays each mail's gifts once.</summary>
internal sealed partial class MailHandlers(Tables tables, Calendar calendar)
{
    /// <summary>Beyond this the oldest mails go, but never one whose gifts wait.</summary>
    private const int KeptMails = 100;

    private const uint TextsAreKeys = 1;

    private static bool HasGifts(CSDTMail mail) => mail.Awards.Count > 0 && !mail.IsGetAward;

    private static void Deliver(Player player, IEnumerable<CSDTMail> mails) =>
        player.Notify(new CSTcpMsg(CSMsgID.NTF_MAILS) { Ntf = { Mails = { mails } } });

    /// <summary>
    /// Needs an underscore between letters or digits: "Mail_Welcome_Title" matches, "Hello" does
    /// not.
    /// </summary>
    [GeneratedRegex("^[A-Za-z0-9]+(_[A-Za-z0-9]+)+$")]
    private static partial Regex TextKey();

    [Handles(CSMsgID.REQ_READ_MAIL)]
    private static CSRspReadMail Read(Player player, CSReqReadMail request)
    {
        Refuse.IfMissing(player.Get<Mailbox>().Mails.Find(mail => mail.Id == request.Id)).IsRead = true;
        return new() { Id = request.Id };
    }

    [Handles(CSMsgID.REQ_GET_MAIL_AWARD)]
    private static CSRspGetMailAward Claim(Player player, CSReqGetMailAward request)
    {
        // An id of 0 claims all waiting gifts. FindAll copies the matches before the flags below
        // change what HasGifts answers.
        List<CSDTMail> open = player.Get<Mailbox>().Mails.FindAll(mail => HasGifts(mail) && (request.Id == 0 || mail.Id == request.Id));
        Refuse.If(open.Count == 0);
        foreach (CSDTMail mail in open)
        {
            mail.IsRead = true;
            mail.IsGetAward = true;
        }

        return new() { Id = request.Id, Awards = { player.GrantStored(open.SelectMany(mail => mail.Awards).Summed()) } };
    }

    [Hears]
    private static void DeliverAll(Player player, LoggedIn login)
    {
        if (player.Get<Mailbox>().Mails is [_, ..] mails)
        {
            Deliver(player, mails);
        }
    }

    [Hears]
    private void Welcome(Player player, AccountMade made) =>
        player.Raise(new MailSent("Mail_Welcome_Title", "Mail_Welcome_Text", tables.Get<NewAccountInfo>().WelcomeGifts));

    [Hears]
    private void Keep(Player player, MailSent sent)
    {
        Mailbox box = player.Get<Mailbox>();
        // At 100 mails the oldest without waiting gifts goes. If all have gifts, Find gives null
        // and the box grows past 100.
        while (box.Mails.Count >= KeptMails && box.Mails.Find(old => !HasGifts(old)) is { } oldest)
        {
            box.Mails.Remove(oldest);
        }

        // Awards with a count of 0 are dropped, so a mail with no others has no gifts to claim.
        // Clones keep the stored mail apart from the event's awards.
        var mail = new CSDTMail
        {
            Id = ++box.LastId,
            Title = sent.Title,
            Content = sent.Content,
            Awards = { sent.Awards.Where(award => award.Count > 0).Select(award => award.Clone()) },
            Ts = calendar.Seconds,
            Flag = sent.Source != SOURCE.SOURCE_GM && TextKey().IsMatch(sent.Title) ? TextsAreKeys : 0,
            AwardSource = sent.Source,
        };
        box.Mails.Add(mail);
        Deliver(player, [mail]);
    }
}
