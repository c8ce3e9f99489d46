namespace Vexmoor.Client;

/// <summary>A row of the mail list.</summary>
public sealed record EmailItem(CSDTMail cSDTMail)
{
    public DateTime dateTime => Util.GetSvrDateTime(cSDTMail.Ts);

    public string Date => $"{dateTime.Year}.{dateTime.Month}.{dateTime.Day}";

    public bool haveAwards => cSDTMail.Awards.Count > 0;

    /// <summary>A mail with gifts counts as read only once they are taken.</summary>
    public bool isRead => cSDTMail.IsGetAward || (!haveAwards && cSDTMail.IsRead);

    /// <summary>Those that wait for the player first; then the newest day, then the highest id.</summary>
    public static List<EmailItem> Sorted(IEnumerable<CSDTMail> mails) =>
    [
        .. mails.Select(mail => new EmailItem(mail))
            .OrderBy(item => item.isRead).ThenByDescending(item => item.dateTime.Date).ThenByDescending(item => item.cSDTMail.Id),
    ];
}
