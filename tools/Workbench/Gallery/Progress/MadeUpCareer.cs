/*
 * Makes up players, seasons and standings by arithmetic on a number, so the same call gives the
 * same figures each time. AddSeasons edits a login record before the hall is entered with it,
 * while Rival and Standings read SelfPlayerInfo and so need a player who is logged in. Standings
 * builds the camps from Rival and the player, and LineOf turns each of them into a line of
 * results.
 */
namespace Vexmoor.Workbench;

/// <summary>Seasons, rivals and matches for the scenes of results, ranks and profiles.</summary>
internal static class MadeUpCareer
{
    private static readonly string[] Names =
        ["Bramwell", "Hollis", "Odda", "Corrin", "TamsinOfCauseway", "提灯旅人", "Верба", "Sương", "Jory"];

    /// <summary>
    /// Rival 4 gets id V20000004, the fifth name, picture 14504, level 24 and rating 2420. The
    /// remainders keep the unsigned sums from wrapping: the level stays at 9 or more and the rating
    /// at 550 or more. The number must not be negative, as it picks the name.
    /// </summary>
    public static PlayerInfo Rival(int number) => PlayerInfoManager.Instance.FillPlayerBaseInfo(new CSDTPlayerBaseInfo
    {
        Id = $"V2000{number:0000}",
        UsrName = Names[number % Names.Length],
        HeadPic = 14500 + (uint)number % 6,
        Level = 28 - (uint)number % 20,
        MMR = 3100 - 170 * (uint)(number % 16),
        CurRankSeason = SelfPlayerInfo.Instance.PlayerInfo.season.CurRankSeason,
    })!;

    /// <summary>The player is in the third season.</summary>
    public static void AddSeasons(CSRspLogin login)
    {
        login.Season = new CSDTSeason { CurRankSeason = 3, SeasonTaskProgress = 7 };
        for (uint id = 1; id <= 3; id++)
        {
            // The figures agree with one another: season 3 has 60 matches, 9 of them MVP (15%) and
            // 27 in the top three (45%). Both modes share this one object.
            var figures = new CSDTRankSeasonData
            {
                CompetitionCnt = 20 * id, AvgRank = 47 - 3 * id, MvpCount = 3 * id, MvpProbability = 15,
                Top3Count = 9 * id, Top3Probability = 45, AvgRound = 26,
            };
            login.Stat.SeasonInfo[id] = new CSDTRankSeasonInfo { Id = id, MaxMMR = 470 * id, Modes = { [0] = figures, [1] = figures } };
        }
    }

    /// <param name="place">The player's, from 1.</param>
    /// <param name="isOver">Otherwise the camps above the player's are still playing.</param>
    public static CSDTPvpCampResult Standings(int place, int campSize = 1, bool isOver = true)
    {
        var standings = new CSDTPvpCampResult();
        for (int rank = 0; rank < 8 / campSize; rank++)
        {
            WINTYPE outcome = rank == 0 ? WINTYPE.WINTYPE_WIN : WINTYPE.WINTYPE_FAIL;
            var camp = new CSDTCampData { Camp = (uint)rank + 1, Rank = (uint)rank, WinType = outcome };
            for (int member = 0; member < campSize; member++)
            {
                // Seats run on through the camps: in camps of two, the second camp has seats 2 and
                // 3.
                int seat = rank * campSize + member;
                // The player takes the first seat of the camp at that place, instead of the rival
                // with that number. A place beyond the number of camps leaves the player out.
                PlayerInfo player = rank + 1 == place && member == 0 ? SelfPlayerInfo.Instance.PlayerInfo : Rival(seat);
                // With place 6 and the match not over, camps 1 to 5 still play and 6 to 8 are out.
                camp.PlayerStat.Add(LineOf(player, seat, isOut: isOver || rank + 1 >= place));
            }

            standings.Camp.Add(camp);
        }

        return standings;
    }

    /// <summary>
    /// Later seats did worse, yet rounds stay the sum of wins and losses: seat 7 has 20 rounds, 10
    /// won and 10 lost. It owns 6 pieces where seat 0 owns 10. Seats beyond 12 would wrap the
    /// unsigned figures, and each list of cards needs at least three entries.
    /// </summary>
    private static CSDTPvpPlayerStat LineOf(PlayerInfo player, int seat, bool isOut)
    {
        List<List<ChessmanCardRes>> pieces = ChessmanCardResManager.Instance.HeroCards;
        return new()
        {
            Id = player.UserId,
            UsrName = player.UserName,
            HeadPic = player.headIconId,
            ChessPlayer = player.ChessPlayerSkin,
            MMR = player.MMR,
            Round = 34 - 2 * (uint)seat,
            WinRound = 24 - 2 * (uint)seat,
            FailRound = 10,
            Money = 312 - 27 * (uint)seat,
            IsDeath = isOut,
            ChessList = { Enumerable.Range(0, 10 - seat * 2 / 3)
                .Select(i => pieces[(seat * 7 + i * 4) % pieces.Count][(i + seat) % 3].EntityResId) },
        };
    }
}
