namespace Vexmoor.Server;

/// <summary>Pictures shared, and what the operator adds to the game: a request to rate it, and a code to invite others with.</summary>
internal sealed class PlatformHandlers(World world, Tables tables, Calendar calendar)
{
    [Handles(CSMsgID.REQ_SHARE)]
    private static CSRspShare Share(Player player)
    {
        player.Raise(new PictureShared());
        return new();
    }

    // The game asks once in each window.
    [Hears]
    private void Fill(Player player, LoggingIn login)
    {
        Settings settings = world.Get<Settings>();
        login.Answer.Extra.RivodavuInviteCode = settings.InviteCode;
        if (settings.RatingRequest && tables.SeasonOf(calendar.Season) is { } season)
        {
            login.Answer.CommentBeginTime = Calendar.SecondsOf(season.BeginDate);
            login.Answer.CommentEndTime = Calendar.SecondsOf(season.EndDate) + TimeSpan.SecondsPerDay - 1;
        }
    }
}
