/*
 * Answers with a ranking by rating from a snapshot that everybody who asks shares. ReadWhenOld
 * renews the snapshot if needed, then GetRanking swaps the asker's entry for a fresh one, so their
 * own rating is current even if the others' are some seconds old.
 */
namespace Vexmoor.Server;

/// <summary>Everybody with a rating of the running season, residents too, from the best down.</summary>
internal sealed class Ranking(World world, Calendar calendar)
{
    private const int Rows = 50;
    private const uint LastNumberedPlace = 100;

    // Reading all accounts takes long enough for a few who keep asking to hold up everybody's match.
    private const int KeptMs = 10_000;

    private List<Entry> _entries = [];
    private long _readAgainAtMs;
    private int _day;

    [Handles(CSMsgID.REQ_GET_NUM_RANK)]
    private CSRspGetNumRank GetRanking(Player player)
    {
        ReadWhenOld();
        // An asker without a rating is filtered out again, so FindIndex returns -1 and their Rank
        // is 0. Equal ratings are ordered by id, which keeps their places steady between requests.
        List<Entry> ranked = [.. _entries.Where(entry => entry.Id != player.Id).Append(EntryOf(player)).Where(entry => entry.Rating > 0)
            .OrderByDescending(entry => entry.Rating).ThenBy(entry => entry.Id, StringComparer.Ordinal)];
        return new()
        {
            Type = RANKTYPE.RANKTYPE_MMR,
            Rank = ranked.FindIndex(entry => entry.Id == player.Id) + 1,
            RankThreshold = LastNumberedPlace,
            RankTopCount = Rows,
            Items =
            {
                ranked.Take(Rows).Select((entry, index) => new CSDTNumRankItem { Id = entry.Id, Number = entry.Rating, Rank = index + 1 }),
            },
        };
    }

    private static Entry EntryOf(Player player) => new(player.Id, player.Account.Rating);

    private void ReadWhenOld()
    {
        // A new calendar day discards the snapshot even within KeptMs.
        if (calendar.UptimeMs < _readAgainAtMs && _day == calendar.Day)
        {
            return;
        }

        _entries = [.. world.Players.Where(player => calendar.SeasonOf(player) == calendar.Season).Select(EntryOf)];
        _readAgainAtMs = calendar.UptimeMs + KeptMs;
        _day = calendar.Day;
    }

    private readonly record struct Entry(string Id, uint Rating);
}
