namespace Vexmoor.Server;

/// <summary>Opens and closes a player's pass. What was earned and never claimed is handed out at the close.</summary>
internal sealed class PassSeasons(PassRules rules, Calendar calendar)
{
    /// <summary>Asking again changes nothing.</summary>
    [Handles(CSMsgID.REQ_ACTIVATE_PASSPORT)]
    private static CSRspActivatePassport Activate(Player player)
    {
        SeasonPass pass = PassRules.RunningOf(player);
        if (pass.Type == PASSPORTTYPE.PASSPORT_UNACTIVATED)
        {
            pass.Type = PASSPORTTYPE.PASSPORT_FREE;
        }

        return new();
    }

    [Hears(Order = HearsAttribute.First)]
    private void OpenFirst(Player player, AccountMade made) => Turn(player);

    [Hears]
    private void OpenNext(Player player, PassSeasonBegan season) => Turn(player);

    // The season table may have changed since the last login.
    [Hears]
    private void Check(Player player, Arriving arrival) => Turn(player);

    [Hears]
    private void Fill(Player player, LoggingIn login) => login.Answer.Passport = rules.Describe(player.Get<SeasonPass>());

    [Hears]
    private void Fill(Player player, TellingWeek week) => week.Notice.Passport = rules.Describe(player.Get<SeasonPass>());

    [Hears]
    private void HandOutAfterLogin(Player player, LoggedIn login)
    {
        if (player.Get<Leftovers>() is not { Levels: [], Tasks: [] })
        {
            Tell(player, hasClosed: true);
        }
    }

    private void Turn(Player player)
    {
        SeasonPass old = player.Get<SeasonPass>();
        uint season = calendar.PassSeason;
        if (old.Season == season)
        {
            return;
        }

        KeepUnclaimed(old, player.Get<Leftovers>());
        Dictionary<uint, SeasonPass> closed = player.Get<ClosedPasses>().BySeason;
        player.Replace(closed.Remove(season, out SeasonPass? reopened) ? reopened : new SeasonPass { Season = season });
        if (old.Season != 0)
        {
            closed.Keys.Where(earlier => earlier < old.Season).ToList().ForEach(earlier => closed.Remove(earlier));
            closed[old.Season] = old;
        }

        if (player.IsOnline)
        {
            Tell(player, hasClosed: old.Season != 0);
        }
    }

    // The stars of unclaimed tasks still raise the old pass, never the new one.
    private void KeepUnclaimed(SeasonPass pass, Leftovers leftovers)
    {
        List<Award> earned = pass.Take(rules.TasksOf(pass));
        rules.AddStars(pass, (uint)earned.Where(rules.IsStar).Sum(award => award.Count));
        leftovers.Tasks.AddRange(earned.Where(award => !rules.IsStar(award)));
        leftovers.Levels.AddRange(rules.AwardsOf(pass)
            .Where(row => row.Level <= pass.Level)
            .SelectMany(row => pass.Take(row, PASSPORTLEVALAWARD.LEVELAWARD_ALL)));
    }

    // After a close the client has no pass, also when its login has just brought the new one. So an opening always follows.
    private void Tell(Player player, bool hasClosed)
    {
        if (hasClosed)
        {
            Leftovers leftovers = player.Get<Leftovers>();
            player.Notify(new CSNtfPassportClose
            {
                PassportLevelAwards = { player.GrantStored(leftovers.Levels.Summed()) },
                PassportTaskAwards = { player.GrantStored(leftovers.Tasks.Summed()) },
            });
            player.Forget<Leftovers>();
        }

        if (player.Get<SeasonPass>() is { Season: not 0 } pass)
        {
            player.Notify(new CSNtfPassportOpen { Passport = rules.Describe(pass) });
        }
    }

    /// <summary>A pass that a wrong clock has closed comes back when the clock is right again.</summary>
    [Stored("closed-passes")]
    private sealed class ClosedPasses
    {
        public Dictionary<uint, SeasonPass> BySeason { get; } = [];
    }

    /// <summary>Waits for the player to be on line.</summary>
    [Stored("pass-leftovers")]
    private sealed class Leftovers
    {
        public List<Award> Levels { get; } = [];

        public List<Award> Tasks { get; } = [];
    }
}
