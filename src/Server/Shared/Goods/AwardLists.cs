namespace Vexmoor.Server;

internal static class AwardLists
{
    /// <summary>One award for each item, in the order in which the items first appear.</summary>
    public static List<Award> Summed(this IEnumerable<Award> awards) =>
        [.. awards.GroupBy(award => award.Id, (id, same) => new Award { Id = id, Count = (uint)same.Sum(award => award.Count) })];
}
