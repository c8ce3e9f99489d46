/*
 * Carries out the operator's commands on the clock, accounts, mails and settings; a returned text
 * is the reply, and input out of range is thrown as ServerConsole.Wrong. Words arrive as typed
 * parameters, but Mail and Set call the console's Parse themselves where the type depends on the
 * input. Changes to the clock, a bag, a level or a rating end in AskToLogInAgain, which kicks
 * those who are online after the commit.
 */
using System.Reflection;

namespace Vexmoor.Server;

internal sealed class OperatorCommands(World world, Calendar calendar, Tables tables, ServerConsole console)
{
    [Command("clock", "shows the time, or moves it forward: +3d, +5h, +10m, +30s")]
    private string Clock(string? move = null)
    {
        if (move == null)
        {
            return $"{calendar.Now:yyyy-MM-dd HH:mm:ss} UTC, week {calendar.Week}, season {calendar.Season}.";
        }

        TimeSpan span = ServerConsole.SpanOf(move)
            ?? throw ServerConsole.Wrong("The clock only moves forward, by up to ten years: +3d, +5h, +10m or +30s.");
        calendar.MoveForward(span);
        foreach (Player player in world.Online)
        {
            AskToLogInAgain(player);
        }

        return $"It is {calendar.Now + span:yyyy-MM-dd HH:mm:ss} UTC.";
    }

    /// <summary>
    /// The status is cut at its first underscore and the part behind it is shown, later underscores
    /// included; a name without one would fail here.
    /// </summary>
    [Command("players", "lists the accounts")]
    private string Players() => string.Join('\n', world.Players.Where(player => !player.IsResident)
        .Select(player => $"{player.Id}  {player.Account.Name,-16}  level {player.Account.Level,2}  rating {player.Account.Rating,4}  "
            + player.DescribeStatus().PlayerStatus.ToString().Split('_', 2)[1].ToLowerInvariant())
        .DefaultIfEmpty("There are no accounts yet."));

    [Command("give", "puts an item into a bag: give V10000001 candy 500")]
    private void Give(Player player, ItemData item, uint count = 1)
    {
        player.Grant(item.Id, count);
        AskToLogInAgain(player);
    }

    [Command("level", "sets an account's level")]
    private void Level(Player player, uint level)
    {
        if (level < 1 || level > tables.Common.LevelMax)
        {
            throw ServerConsole.Wrong($"Levels go from 1 to {tables.Common.LevelMax}.");
        }

        // Progress made in the old level must not count towards the new one.
        player.Account.Experience = 0;
        player.SetLevel(level);
        AskToLogInAgain(player);
    }

    [Command("rating", "sets an account's rating")]
    private void Rating(Player player, ushort rating)
    {
        player.SetRating(rating);
        AskToLogInAgain(player);
    }

    /// <summary>
    /// The receiver is a text and not a Player because it may be the word all, which means the
    /// accounts that are not residents.
    /// </summary>
    [Command("mail", "sends a mail to a player or to all: mail all Hello \"Have fun\" \"100 candy\" fox")]
    private string Mail(string player, string title, string text, params string[] goods)
    {
        // The goods are parsed before the first mail is raised, so a failure in one of them stops
        // the command with nothing sent.
        Award[] awards = [.. goods.Select(AwardOf)];
        Player[] receivers = player == "all"
            ? [.. world.Players.Where(account => !account.IsResident)]
            : [(Player)console.Parse(player, typeof(Player))];
        foreach (Player receiver in receivers)
        {
            receiver.Raise(new MailSent(title, text, awards, SOURCE.SOURCE_GM));
        }

        return $"Mails sent: {receivers.Length}.";
    }

    [Command("set", "lists the settings, or changes one")]
    private string Set(string? setting = null, string? value = null)
    {
        Settings settings = world.Get<Settings>();
        PropertyInfo[] all = typeof(Settings).GetProperties();
        // Without a name the whole list matches; with one, case does not matter.
        PropertyInfo[] named = [.. all.Where(known => setting == null || known.Name.Equals(setting, StringComparison.OrdinalIgnoreCase))];
        if (named.Length == 0)
        {
            throw ServerConsole.Wrong(Spelling.Unknown("setting", setting!, all.Select(known => known.Name)));
        }

        if (value != null)
        {
            // A value can only follow a name, so named[0] is the setting asked for. It is changed
            // before the event is raised, so that listeners read the new value.
            named[0].SetValue(settings, console.Parse(value, named[0].PropertyType));
            world.Raise(new SettingsChanged());
        }

        return string.Join('\n', named.Select(known => $"{known.Name} = {known.GetValue(settings)}"));
    }

    private Award AwardOf(string amount)
    {
        // Splits into two pieces at most: "100 candy" gives a count of 100, and "fox" alone a
        // count of 1. A name with a space needs a count in front, as in "1 red fox", or its first
        // word is parsed as the count.
        string[] words = amount.Split(' ', 2);
        uint count = words.Length == 2 ? (uint)console.Parse(words[0], typeof(uint)) : 1;
        return new Award { Id = ((ItemData)console.Parse(words[^1], typeof(ItemData))).Id, Count = count };
    }

    // No notice carries the time or a whole bag, but the game answers this kick by logging in again.
    private void AskToLogInAgain(Player player) => world.AfterCommit(() => player.Session?.Hall.Kick(REASON.INACTIVE));
}
