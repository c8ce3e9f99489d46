/*
 * Runs each player's season challenge and the turn from one season to the next. Deeds move the
 * challenge, and TakeAward pays it once. At a turn, an earned but unclaimed award is mailed, the
 * challenge is dropped, and a season that ended is noted as unpaid before the rating is reset.
 * Announce then names the lowest unpaid season to the player, whose Evaluate request pays it and
 * announces the next; IsPaid holds that queue.
 */
namespace Vexmoor.Server;

/// <summary>
/// The rank seasons: each one's challenge, and the evaluation that ends it. An evaluation's index is the season that ended.
/// </summary>
internal sealed class Seasons(Tables tables, Calendar calendar, Conditions conditions)
{
    [Handles(CSMsgID.REQ_GET_SEASON_AWARD)]
    private CSRspGetSeasonAward TakeAward(Player player)
    {
        SeasonData season = Refuse.IfMissing(tables.SeasonOf(calendar.Season));
        Challenge challenge = player.Get<Challenge>();
        Refuse.Unless(HasEarned(player, season));
        Refuse.If(challenge.IsTaken, RESULT.AWARDS_BE_GOTTEN);
        // The mark also keeps Turn from mailing the same award when the season ends.
        challenge.IsTaken = true;
        return new() { Awards = { player.Grant(season.Awards) } };
    }

    // The client takes season and rating from the answer, so they are those of now, however late it asks.
    [Handles(CSMsgID.REQ_RANKSEASON_EVAL)]
    private CSRspRankSeasonEval Evaluate(Player player, CSReqRankSeasonEval request)
    {
        SeasonEnds ends = player.Get<SeasonEnds>();
        // Only a season that has ended for this player has an entry. A paid one is still answered,
        // but without awards.
        Refuse.Unless(ends.IsPaid.TryGetValue(request.Index, out bool isPaid));
        // The present rating belongs to a later time than the season asked for, so 0 is passed and
        // only the noted best counts.
        uint best = player.Get<Career>().BestOf(request.Index, 0);
        var answer = new CSRspRankSeasonEval
        {
            OldIndex = request.Index,
            NewIndex = calendar.Season,
            NewInitMMR = player.Account.Rating,
            OldMaxMMR = best,
        };
        if (!isPaid)
        {
            ends.IsPaid[request.Index] = true;
            // The answer already carries the new season in NewIndex, so the separate notice of it
            // is dropped.
            ends.HasBegunUntold = false;
            answer.Awards.AddRange(player.Grant(tables.SeasonEndAwardsOf(request.Index, tables.CupOf(best).Cup)));
            Announce(player);
        }

        return answer;
    }

    [Hears]
    private void Turn(Player player, SeasonBegan turn)
    {
        SeasonEnds ends = player.Get<SeasonEnds>();
        if (ends.IsPaid.ContainsKey(turn.Previous))
        {
            // The clock has gone back and forth, and a season ends once.
            return;
        }

        // HasEarned reads the challenge and the present rating, so this must come before the
        // challenge is forgotten and the rating reset.
        if (tables.SeasonOf(turn.Previous) is { } season && !player.Get<Challenge>().IsTaken && HasEarned(player, season))
        {
            player.MailUnclaimed(tables.Global.SeasonAwardMailTitle, tables.Global.SeasonAwardMailContent, season.Awards);
        }

        player.Forget<Challenge>();
        ends.HasBegunUntold = turn.Previous == 0;
        // Previous is 0 after an off season, which has no evaluation and leaves the rating alone.
        // Otherwise the last rating is noted before the reset, or the ended season's best could
        // miss it.
        if (turn.Previous != 0)
        {
            player.Get<Career>().NoteRating(turn.Previous, player.Account.Rating);
            ends.IsPaid[turn.Previous] = false;
            player.SetRating(tables.CupOf(player.Account.Rating).SeasonResetScore);
        }

        Announce(player);
    }

    [Hears]
    private void AnnounceAfterLogin(Player player, LoggedIn login) => Announce(player);

    [Hears]
    private void NoteBest(Player player, RatingChanged change) => player.Get<Career>().NoteRating(calendar.SeasonOf(player), change.Rating);

    [Hears]
    private void Count(Player player, Deed deed)
    {
        // Without a running season, or with one that sets no condition, deeds leave the challenge
        // untouched.
        if (tables.SeasonOf(calendar.Season)?.Cond is not { } condition)
        {
            return;
        }

        Challenge challenge = player.Get<Challenge>();
        uint before = challenge.Progress;
        challenge.Progress = conditions.Advance(player, condition, before, deed);
        if (challenge.Progress != before)
        {
            player.Notify(new CSNtfSeasonTaskProgress { CurrTaskProgress = challenge.Progress });
        }
    }

    [Hears]
    private static void Fill(Player player, LoggingIn login)
    {
        login.Answer.Season.SeasonTaskProgress = player.Get<Challenge>().Progress;
        login.Answer.Season.SeasonAwarded = player.Get<Challenge>().IsTaken;
    }

    [Hears]
    private void Describe(Player player, Describing profile) => player.Get<Career>().Describe(profile.Stat, calendar.SeasonOf(player));

    /// <summary>
    /// The present rating counts towards the best, so this holds only while that rating still
    /// belongs to the given season. A season without a condition asks for the cup alone.
    /// </summary>
    private bool HasEarned(Player player, SeasonData season) =>
        tables.CupOf(player.Get<Career>().BestOf(season.Id, player.Account.Rating)).Cup >= season.Cup
        && (season.Cond == null || Conditions.IsMet(season.Cond, player.Get<Challenge>().Progress));

    // A client holds one index at a time: the next is announced when this one has been asked for.
    private void Announce(Player player)
    {
        // Nothing is lost for a player who is away: the state stays as it is, and
        // AnnounceAfterLogin tries again.
        if (!player.IsOnline)
        {
            return;
        }

        SeasonEnds ends = player.Get<SeasonEnds>();
        // The lowest season comes first: of 3 and 4 unpaid, 3 is announced. With none unpaid,
        // DefaultIfEmpty supplies 0, where Min alone would throw.
        uint unpaid = ends.IsPaid.Where(end => !end.Value).Select(end => end.Key).DefaultIfEmpty().Min();
        if (unpaid != 0)
        {
            player.Notify(new CSNtfRankSeasonEval { Index = unpaid });
        }
        else if (ends.HasBegunUntold)
        {
            ends.HasBegunUntold = false;
            player.Notify(new CSNtfOffSeasonToNewSeason { Id = calendar.Season });
        }
    }

    [Stored("season-challenge")]
    private sealed class Challenge
    {
        public uint Progress { get; set; }

        public bool IsTaken { get; set; }
    }

    [Stored("season-ends")]
    private sealed class SeasonEnds
    {
        /// <summary>By the season that ended.</summary>
        public Dictionary<uint, bool> IsPaid { get; } = [];

        /// <summary>The running season followed an off season, and the player has not been told.</summary>
        public bool HasBegunUntold { get; set; }
    }
}
