namespace Vexmoor.Server;

internal static class AwardLists
{
    /// <summary>One award for each item, in the order in which the items first appear.</summary>
    public static List<Award> Summed(this IEnumerable<Award> awards) =>
        [.. awards.GroupBy(award => award.Id, (id, same) => new Award { Id = id, Count = (uint)same.Sum(award => award.Count) })];

    /// <summary>Mails what was earned and is still unclaimed when its time ends. There is no mail without awards.</summary>
    public static void MailUnclaimed(this Player player, string title, string content, IEnumerable<Award> awards)
    {
        if (awards.Summed() is [_, ..] unclaimed)
        {
            player.Raise(new MailSent(title, content, unclaimed));
        }
    }
}
