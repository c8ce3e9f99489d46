namespace Vexmoor.Client;

/// <summary>An award that is in the bag already, with the count that the player held before it.</summary>
public sealed record AppendAward(Award award, int OldVal1);

/// <summary>Books the awards and costs of the server's messages in the bag. Call it when the message arrives; popups only show.</summary>
public static class AwardConsumeHandler
{
    private static BagDataMgr Bag => BagDataMgr.Instance;

    public static List<AppendAward> AddAward(IEnumerable<Award>? awards) => [.. (awards ?? []).Select(AddAward)];

    public static AppendAward AddAward(Award award)
    {
        var applied = new AppendAward(award.Clone(), Bag.GetGoodsCount(award.Id, (uint)award.InstanceId));
        Bag.AddGoods(award);
        return applied;
    }

    public static bool CheckCanConsume(IEnumerable<Consume>? cons) => (cons ?? []).All(CheckCanConsume);

    public static bool CheckCanConsume(Consume con) => Bag.GetGoodsData(con.Id, (uint)con.InstanceId)?.Count >= con.Count;

    public static void Consume(IEnumerable<Consume?>? cons)
    {
        foreach (Consume? con in cons ?? [])
        {
            Consume(con);
        }
    }

    public static void Consume(Consume? con) => Bag.ConsumeGoods(con);
}
