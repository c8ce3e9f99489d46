namespace Vexmoor.Server;

/// <summary>Everybody with a rating, residents too, from the best down.</summary>
internal sealed class Ranking(World world)
{
    private const int Rows = 50;
    private const uint LastNumberedPlace = 100;

    [Handles(CSMsgID.REQ_GET_NUM_RANK)]
    private CSRspGetNumRank GetRanking(Player player)
    {
        List<Player> ranked = [.. world.Players.Where(other => other.Account.Rating > 0)
            .OrderByDescending(other => other.Account.Rating).ThenBy(other => other.Id, StringComparer.Ordinal)];
        return new()
        {
            Type = RANKTYPE.RANKTYPE_MMR,
            Rank = ranked.IndexOf(player) + 1,
            RankThreshold = LastNumberedPlace,
            RankTopCount = Rows,
            Items =
            {
                ranked.Take(Rows)
                    .Select((other, index) => new CSDTNumRankItem { Id = other.Id, Number = other.Account.Rating, Rank = index + 1 }),
            },
        };
    }
}
