using System.Security.Cryptography;
using Google.Protobuf;

namespace Vexmoor.Server;

/// <summary>Each player's last matches. A match is a public file that is never written again, for clients keep it for ever.</summary>
internal sealed class History(World world, Tables tables, Calendar calendar, PublicFiles files)
{
    public void Record(Player player, MatchSettled match, CSNtfPvpStatus result)
    {
        // Match ids repeat between servers, and a name that cannot be guessed keeps the files from being listed.
        string path = $"History/{RandomNumberGenerator.GetHexString(24, lowercase: true)}.bin";
        var file = new PvpHistoryData
        {
            PvpId = result.PvpId,
            CreateTime = calendar.Seconds,
            Mode = result.Mode,
            MeleeRule = result.MeleeRule,
            CampResult = result.CampResult,
        };
        files.Write(path, file.ToByteArray());

        List<PastMatch> matches = MatchesOf(player);
        matches.Add(new PastMatch
        {
            PvpId = result.PvpId,
            Path = path,
            Mode = result.Mode,
            Candy = result.Award.FirstOrDefault(award => award.Para.Count == 0)?.Count ?? 0,
            People = [.. match.Match.Players.Where(seat => !seat.IsRobot).Select(seat => seat.Id)],
            RoundsWon = match.IsDeserted ? [] : [.. match.Standings.Camp.Select(camp => camp.PlayerStat.Max(line => line.WinRound))],
        });
        List<PastMatch> oldest = [.. matches.SkipLast((int)tables.Global.HistoryPvpShowLimit)];
        matches.RemoveRange(0, oldest.Count);
        world.AfterCommit(() => oldest.ForEach(dropped => files.Delete(dropped.Path)));
        player.Notify(new CSNtfPvpHistory { PvpId = result.PvpId, Path = path });
    }

    /// <summary>Computer players get nothing; their figure is what a person would have got.</summary>
    [Handles(CSMsgID.REQ_GET_EVAL_AWARD)]
    private CSRspGetEvalAward GetAwards(Player player, CSReqGetEvalAward request)
    {
        PastMatch match = Refuse.IfMissing(Find(player, request.PvpId));
        var answer = new CSRspGetEvalAward();
        foreach (string id in match.People)
        {
            if (world.Find(id) is { } person && Find(person, request.PvpId) is { } settled)
            {
                answer.PlayerAwards[id] = CandyAward(settled.Candy);
            }
        }

        foreach (uint rank in request.RobotRankList.Where(rank => rank < match.RoundsWon.Length))
        {
            answer.RobotAwards[rank] = CandyAward(tables.CandyOf(match.Mode, rank + 1, match.RoundsWon[rank]));
        }

        return answer;
    }

    [Hears]
    private static void Fill(Player player, LoggingIn login) => login.Answer.Extra.HistoryPvp.Add(PathsOf(player));

    [Hears]
    private static void Describe(Player player, Describing profile)
    {
        if (profile.Viewer is { } viewer && MaySee(viewer, player))
        {
            profile.Base.PvpHistory.Add(PathsOf(player));
        }
    }

    // Whoever knows a path can read the file.
    private static bool MaySee(Player viewer, Player owner) => viewer.Id == owner.Id || owner.Get<Privacy>().History switch
    {
        HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_ALL => true,
        HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_FANS => owner.Get<Relations>().IsMutual(viewer.Id),
        _ => false,
    };

    private static List<PastMatch> MatchesOf(Player player) => player.Get<PastMatches>().Matches;

    private static PastMatch? Find(Player player, ulong pvpId) => MatchesOf(player).Find(match => match.PvpId == pvpId);

    private static Dictionary<ulong, string> PathsOf(Player player) =>
        MatchesOf(player).ToDictionary(match => match.PvpId, match => match.Path);

    private static CSDTEvalAward CandyAward(uint count) => new() { Awards = { new Award { Id = Inventory.Candy, Count = count } } };

    [Stored("history")]
    private sealed class PastMatches
    {
        /// <summary>The oldest first.</summary>
        public List<PastMatch> Matches { get; } = [];
    }

    private sealed class PastMatch
    {
        public ulong PvpId { get; set; }

        public string Path { get; set; } = "";

        public PVPMODE Mode { get; set; }

        /// <summary>What this player got, without the first win of the day.</summary>
        public uint Candy { get; set; }

        public string[] People { get; set; } = [];

        /// <summary>Of each camp, the best first; none when nobody saw the end.</summary>
        public uint[] RoundsWon { get; set; } = [];
    }
}
