/*
 * Builds a RelayMatch from the parties that Matchmaker has put together. Arrange seats the people,
 * adds bots made to resemble them, and then numbers all seats and gives each its camp and cup.
 * People and bots are dressed by the same method, people from their own looks and bots from items
 * drawn at random. NextId changes a stored counter, and Matchmaker calls Arrange inside a
 * transaction.
 */
namespace Vexmoor.Server;

/// <summary>Makes a match of parties: its id, its camps, and bots for the empty seats.</summary>
public sealed class Seating(World world, Tables tables, Calendar calendar, Random random)
{
    private const int RandomIdBits = 20;
    private const int BotRatingSpread = 120;

    public RelayMatch Arrange(IReadOnlyList<Party> parties)
    {
        ModeData mode = tables.ModeOf(parties[0].Mode)!;
        MeleeData? weekly = mode.Mode == PVPMODE.MELEE ? tables.WeeklyGameOf(calendar.Week) : null;
        // The weekly game's camp size goes before the mode's. At least 1, as the seat index is
        // divided by it below.
        int campSize = (int)Math.Max(1, weekly?.CampPlayerCount ?? mode.CampPlayerCount);

        // Larger parties first, so that no camp is split between a party and a stranger.
        List<PvpPlayerData> seats =
            [.. parties.OrderByDescending(party => party.Members.Count).SelectMany(party => party.Members.Select(id => SeatOf(id, party)))];
        // A custom room names its own number of bots. Elsewhere they fill what is left: 8 places
        // and 3 people make 5 bots.
        int bots = mode.Mode == PVPMODE.CUSTOM ? parties[0].Bots : (int)mode.PlayerNum - seats.Count;
        // BotsLike yields one bot at a time, so Take builds no more than are needed. There can be
        // no more bots than the table has names.
        seats.AddRange([.. BotsLike(seats).Take(bots)]);

        foreach ((int index, PvpPlayerData seat) in seats.Index())
        {
            seat.Index = (uint)index + 1;
            // With camps of 4, indexes 0 to 3 are camp 1 and 4 to 7 are camp 2.
            seat.Camp = (uint)(index / campSize) + 1;
            seat.Cup = tables.CupOf(seat.MMR).Cup;
            seat.CurRankSeason = calendar.Season;
        }

        return new RelayMatch(NextId(), mode.Mode, seats) { MeleeRule = weekly?.Rule ?? 0, CreateTime = calendar.Seconds };
    }

    private static PvpPlayerData Dressed(Looks looks) => new()
    {
        HeadPic = looks.ShownOf(ITEMTYPE.HEAD_PIC),
        ChessPlayerSkin = looks.ShownOf(ITEMTYPE.CHESS_PLAYER_SKIN),
        SceneSkin = looks.ShownOf(ITEMTYPE.SCENE),
        DamageEffect = looks.ShownOf(ITEMTYPE.CHESS_EFFECTS),
        CurShowItems = { looks.ShowItems() },
        EmotionList = new CSDTCommonRandList { Type = ITEMTYPE.EMOTION, List = { looks.InUseOf(ITEMTYPE.EMOTION) } },
    };

    // The id orders the history and seeds the match: it rises, never comes again, and cannot be foreseen.
    private ulong NextId()
    {
        Counter counter = world.Get<Counter>();
        // Adding 1 keeps the counter rising when two matches open in one second or the clock goes
        // back.
        counter.Last = Math.Max(counter.Last + 1, (ulong)calendar.Seconds);
        // The shift comes before the "or": the counter fills the high bits and the random draw the
        // low 20. A counter of 5 and a draw of 7 give 5 * 1048576 + 7 = 5242887.
        return counter.Last << RandomIdBits | (uint)random.Next(1 << RandomIdBits);
    }

    private PvpPlayerData SeatOf(string id, Party party)
    {
        Player player = world.Open(id);
        return new PvpPlayerData(Dressed(player.Looks))
        {
            Id = id,
            UsrName = player.Account.Name,
            Lvl = player.Account.Level,
            MMR = player.Account.Rating,
            TeamId = party.TeamId,
            TeamPlayerNum = (uint)party.Members.Count,
        };
    }

    private IEnumerable<PvpPlayerData> BotsLike(List<PvpPlayerData> people)
    {
        BotInfo bots = tables.Get<BotInfo>();
        // Average throws on an empty list, so at least one person must be seated.
        int rating = (int)people.Average(person => person.MMR);
        int level = (int)people.Average(person => person.Lvl);
        uint[] portraits = [.. bots.Portraits];
        (int Index, string Name)[] names = [.. bots.Bots.Index()];
        random.Shuffle(portraits);
        random.Shuffle(names);
        // The index was taken before the shuffle, so a name keeps the same AI_ id in every match.
        // Portraits repeat only after all are used: with 3 of them, place 3 gets the first again.
        foreach ((int place, (int index, string name)) in names.Index())
        {
            var looks = new Looks();
            looks.Dress(tables,
            [
                portraits[place % portraits.Length],
                bots.Skins[random.Next(bots.Skins.Count)],
                bots.Scenes[random.Next(bots.Scenes.Count)],
                .. tables.Get<NewAccountInfo>().Worn,
            ]);
            // The upper bound of Next is exclusive, so the level moves by -2 to 2 and the rating
            // by -120 to 120. Abs keeps the rating from going below zero: 50 - 120 becomes 70.
            yield return new PvpPlayerData(Dressed(looks))
            {
                Id = $"AI_{index + 1}",
                UsrName = name + NameRules.BotMark,
                IsRobot = true,
                Lvl = (uint)Math.Clamp(level + random.Next(-2, 3), 1, tables.Common.LevelMax),
                MMR = (uint)Math.Abs(rating + random.Next(-BotRatingSpread, BotRatingSpread + 1)),
            };
        }
    }

    [Stored("match-counter")]
    private sealed class Counter
    {
        public ulong Last { get; set; }
    }
}
