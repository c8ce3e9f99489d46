namespace Vexmoor.Server;

// A login raises, in this order: AccountMade or the turns of the calendar, DayVisited, Arriving, LoggingIn, LoggedIn.
// Until LoggedIn the player counts as off line and notices are dropped, for the answer holds the new state.

/// <summary>The account has its starting goods, and no name yet.</summary>
public sealed record AccountMade;

/// <summary>The last moment to change what the login answer will show.</summary>
public sealed record Arriving;

/// <summary>Each feature fills its own fields of the answer, and grants nothing. All records that the client needs are present.</summary>
public sealed record LoggingIn(CSReqLogin Request, CSRspLogin Answer);

/// <summary>Notices follow the login answer. There was no <see cref="WentOffline"/> if this login replaces another.</summary>
public sealed record LoggedIn;

public sealed record WentOffline;

/// <summary>Each feature fills its own fields of a profile. The login answer takes its <c>Stat</c> from here too.</summary>
/// <param name="Viewer">Who asks. Without one, the profile holds nothing that its owner can hide.</param>
public sealed record Describing(CSDTPlayerBaseInfo Base, CSDTStat Stat, Player? Viewer);

/// <summary>The status starts as hall or off line; a feature that knows better overwrites it, matches last.</summary>
public sealed record DescribingStatus(CSDTPlayerStatusInfo Status);

/// <summary>Raised for everything granted, stars, experience and the pass too.</summary>
public sealed record Granted(IReadOnlyList<Award> Awards);

/// <summary>Raised before something is booked that the player has read at their screen. Who finds that it said something else refuses.</summary>
/// <param name="IsShownBy">Whether a game with those tables shows just that.</param>
public sealed record OfferTaken(Func<Tables, bool> IsShownBy)
{
    public OfferTaken(Google.Protobuf.IMessage row)
        : this(tables => tables.Contains(row))
    {
    }
}

/// <summary>A card or chest was used up for its effect.</summary>
public sealed record ItemUsed(uint Id, uint Count);

/// <summary>
/// Raise it to send the player a mail. Title and content are texts or text keys; the awards are booked when they are taken.
/// </summary>
public sealed record MailSent(string Title, string Content, IReadOnlyList<Award> Awards, SOURCE Source = SOURCE.MAIL);
