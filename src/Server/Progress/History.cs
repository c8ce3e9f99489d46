using System.Security.Cryptography;
using Google.Protobuf;

namespace Vexmoor.Server;

/// <summary>Each player's last matches. A match is a public file that is never written again, for clients keep it for ever.</summary>
internal sealed class History(World world, Tables tables, PublicFiles files)
{
    /// <summary>Notes the match as it stands when the player is out; others may play on.</summary>
    public void Record(Player player, MatchSettled match, CSNtfPvpStatus result)
    {
        var record = new PastMatch
        {
            PvpId = result.PvpId,
            Mode = result.Mode,
            Candy = result.Award.FirstOrDefault(award => award.Para.Count == 0)?.Count ?? 0,
            Rating = player.Account.Rating,
            People = [.. match.Match.Players.Where(seat => !seat.IsRobot).Select(seat => seat.Id)],
        };
        Write(player, record, match.Match, result.CampResult);
        List<PastMatch> matches = MatchesOf(player);
        matches.Add(record);
        List<PastMatch> oldest = [.. matches.SkipLast((int)tables.Global.HistoryPvpShowLimit)];
        matches.RemoveRange(0, oldest.Count);
        world.AfterCommit(() => oldest.SelectMany(dropped => dropped.FormerPaths.Append(dropped.Path)).ToList().ForEach(files.Delete));
    }

    /// <summary>Gives everybody the same last table. Whoever has the former path can go on reading that file.</summary>
    [Hears]
    private void Complete(MatchOver over)
    {
        (Player Player, PastMatch Record)[] people =
        [
            .. from seat in over.Match.Players
               let player = world.Find(seat.Id)
               where player != null
               let record = Find(player, over.Match.PvpId)
               where record != null
               select (player, record),
        ];
        CSDTPvpCampResult standings = over.Standings.Clone();
        foreach (CSDTPvpPlayerStat line in standings.Camp.SelectMany(camp => camp.PlayerStat))
        {
            line.MMR = Array.Find(people, person => person.Player.Id == line.Id).Record?.Rating ?? line.MMR;
        }

        foreach ((Player player, PastMatch record) in people)
        {
            Write(player, record, over.Match, standings);
        }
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

    private void Write(Player player, PastMatch record, RelayMatch match, CSDTPvpCampResult standings)
    {
        byte[] content = new PvpHistoryData
        {
            PvpId = match.PvpId,
            CreateTime = match.CreateTime,
            Mode = match.Mode,
            MeleeRule = match.MeleeRule,
            CampResult = standings,
        }.ToByteArray();
        string digest = Fingerprint.Of([content]);
        if (record.Digest == digest)
        {
            return;
        }

        if (record.Path != "")
        {
            record.FormerPaths.Add(record.Path);
        }

        // Match ids repeat between servers, and a name that cannot be guessed keeps the files from being listed.
        record.Path = $"History/{RandomNumberGenerator.GetHexString(24, lowercase: true)}.bin";
        record.Digest = digest;
        record.RoundsWon = [.. standings.Camp.Select(camp => camp.PlayerStat.Max(line => line.WinRound))];
        files.Write(record.Path, content);
        player.Notify(new CSNtfPvpHistory { PvpId = record.PvpId, Path = record.Path });
    }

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

        /// <summary>Of the same match before it was over. A game that has read such a path may still fetch the file.</summary>
        public List<string> FormerPaths { get; } = [];

        /// <summary>Of what the file holds.</summary>
        public string Digest { get; set; } = "";

        public PVPMODE Mode { get; set; }

        /// <summary>What this player got, without the first win of the day.</summary>
        public uint Candy { get; set; }

        /// <summary>The player's, after the match.</summary>
        public uint Rating { get; set; }

        public string[] People { get; set; } = [];

        /// <summary>Of each camp, the best first.</summary>
        public uint[] RoundsWon { get; set; } = [];
    }
}
