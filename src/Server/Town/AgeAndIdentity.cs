/*
 * Stores a player's birthday and whether the form was sent, and tells the game at login which of
 * the two to ask for. The rules are built from the stored Settings at each login, so a changed
 * setting reaches a player at their next one. Here the limits are only sent to the game; no match
 * is counted or refused.
 */
namespace Vexmoor.Server;

/// <summary>The birthday and the personal form, which a game asks for while the settings AgeLimit, DailyMatches and InfoForm say so.</summary>
internal sealed class AgeAndIdentity(World world, Calendar calendar)
{
    private const uint LeastAge = 12;
    private const uint FullAge = 18;

    // A birthday is midnight in the player's own zone.
    private const long ZoneSlack = TimeSpan.SecondsPerDay;

    private static readonly long Earliest = Calendar.SecondsOf("1900-01-01");

    [Handles(CSMsgID.REQ_REPORT_PLAYER_BIRTH)]
    private CSRspReportPlayerBirth ReportBirth(Player player, CSReqReportPlayerBirth request)
    {
        Details details = player.Get<Details>();
        // A birthday can be given once and not changed. The slack of a day on both sides is for
        // the zones: midnight of 1900-01-01 at UTC+9 lies nine hours before Earliest.
        Refuse.If(details.Birthday != 0 || request.Birthday < Earliest - ZoneSlack || request.Birthday > calendar.Seconds + ZoneSlack);
        details.Birthday = request.Birthday;
        return new();
    }

    /// <summary>
    /// Keeps only that a form was sent, nothing of its content; sending it again changes nothing.
    /// </summary>
    [Handles(CSMsgID.REQ_REPORT_INFO_INPUT)]
    private CSRspReportInfoInput ReportForm(Player player)
    {
        player.Get<Details>().HasSentForm = true;
        return new();
    }

    /// <summary>
    /// The game judges age if either limit is on, as both rows depend on it.
    /// </summary>
    [Hears]
    private void Fill(Player player, LoggingIn login)
    {
        Settings settings = world.Get<Settings>();
        login.Answer.Base.Birthday = player.Get<Details>().Birthday;
        login.Answer.Extra.CompleteInfoInput = player.Get<Details>().HasSentForm;
        var rules = new ChannelFunctionData
        {
            ForbiddenLogo = settings.AgeLimit,
            AgeJudge = settings.AgeLimit || settings.DailyMatches > 0,
            InformationInput = settings.InfoForm,
            GameRestrict = settings.DailyMatches > 0,
        };
        // Both rows can be present: with AgeLimit on and DailyMatches at 5, the game gets age 11
        // with count 0 and age 17 with count 5.
        if (settings.AgeLimit)
        {
            rules.PlayLimits.Add(new PlayLimit { Age = LeastAge - 1, Count = 0 });
        }

        if (settings.DailyMatches > 0)
        {
            rules.PlayLimits.Add(new PlayLimit { Age = FullAge - 1, Count = settings.DailyMatches });
        }

        login.Answer.ChannelFunction = rules;
    }

    [Stored("personal-details")]
    private sealed class Details
    {
        /// <summary>Seconds since 1970; 0 until it is given.</summary>
        public long Birthday { get; set; }

        public bool HasSentForm { get; set; }
    }
}
