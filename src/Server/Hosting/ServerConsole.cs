/*
 * Turns a line from the operator into a call of a method marked with CommandAttribute, and the
 * outcome into a ConsoleReply. Execute splits the line and hands the words to Run inside
 * world.Transact; Run finds the method, checks the number of words and has Parse convert them to
 * the parameter types. The method's signature is thus the syntax of its command, and UsageOf
 * prints it from the same source. Bad input is thrown as the Refusal that Wrong builds.
 */
using System.ComponentModel;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Vexmoor.Server;

/// <summary>
/// IsDone is false when the command was refused, and Text then holds the reason. A blank line
/// counts as done, with an empty text.
/// </summary>
public readonly record struct ConsoleReply(bool IsDone, string Text);

/// <summary>Runs the operator's commands, each in one transaction.</summary>
internal sealed partial class ServerConsole(Features features, World world, Tables tables)
{
    private static readonly (MethodInfo Method, CommandAttribute Command)[] Commands =
        [.. Features.With<CommandAttribute>().OrderBy(found => found.Attribute.Name, StringComparer.Ordinal)];

    public ConsoleReply Execute(string line)
    {
        string[] words = [.. Word().Matches(line).Select(match => match.Groups["word"].Value.Replace("\\\"", "\""))];
        string reply = "";
        Refusal? refusal = words.Length == 0 ? null : world.Transact(() => reply = Run(words[0], words[1..]));
        return new ConsoleReply(refusal == null, refusal?.Message ?? reply);
    }

    /// <summary>Ends a command with a line that says what is wrong.</summary>
    public static Refusal Wrong(string reason) => new(RESULT.FAIL, reason);

    public object Parse(string word, Type type)
    {
        if (type == typeof(Player))
        {
            return world.Search(word) ?? throw Wrong($"There is no player '{word}'. \"players\" lists them.");
        }

        if (type == typeof(ItemData))
        {
            // Suggestions leave out what precedes the first underscore: "a_b_c" is offered as
            // "b_c", and a name without one stays whole.
            return tables.Item(word)
                ?? throw Wrong(Spelling.Unknown("item", word, tables.Get<ItemInfo>().Datas.Select(item => item.Name.Split('_', 2)[^1])));
        }

        try
        {
            // ChangeType cannot convert to a Nullable, so the type inside it is the target.
            return Convert.ChangeType(word, Nullable.GetUnderlyingType(type) ?? type, CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw Wrong($"'{word}' must be {(type == typeof(bool) ? "true or false" : "a whole number from 0")}.");
        }
    }

    /// <summary>
    /// The quoted form is tried first, so "" gives an empty word. A quote that is never closed
    /// falls to the second form and stays part of its word.
    /// </summary>
    [GeneratedRegex("""
        "(?<word>(\\"|[^"])*)"|(?<word>\S+)
        """)]
    private static partial Regex Word();

    private static bool TakesRest(ParameterInfo parameter) => parameter.ParameterType == typeof(string[]);

    /// <summary>"+3d", "+5h", "+10m" or "+30s", up to ten years; none for anything else.</summary>
    public static TimeSpan? SpanOf(string word)
    {
        if (word is not ['+', .. var digits, var unit] || !uint.TryParse(digits, NumberStyles.None, null, out uint count))
        {
            return null;
        }

        // The long factor makes the product a long, so even the largest uint times a day's seconds
        // does not overflow. "+3d" gives 3 * 86400 = 259200; an unknown unit gives 0, which the
        // next line turns into null.
        long seconds = count * unit switch { 'd' => TimeSpan.SecondsPerDay, 'h' => 3600, 'm' => 60, 's' => 1, _ => 0L };
        return seconds > 0 && seconds <= 3660 * TimeSpan.SecondsPerDay ? TimeSpan.FromSeconds(seconds) : null;
    }

    private static string UsageOf(MethodInfo method, CommandAttribute command) => command.Name + string.Concat(
        method.GetParameters()
            .Select(part => TakesRest(part) ? $" [{part.Name}...]" : part.IsOptional ? $" [{part.Name}]" : $" <{part.Name}>"));

    [Command("help", "this list; put a text of several words in quotes, and write \\\" for a quote in it")]
    private static string Help() => string.Join('\n',
    [
        .. Table(Commands.Select(found => (UsageOf(found.Method, found.Command), found.Command.Help))),
        "",
        "What \"set\" changes:",
        .. Table(typeof(Settings).GetProperties().Select(setting =>
            (setting.Name, setting.GetCustomAttribute<DescriptionAttribute>()?.Description ?? ""))),
    ]);

    private static IEnumerable<string> Table(IEnumerable<(string Name, string Meaning)> rows)
    {
        (string Name, string Meaning)[] all = [.. rows];
        // Max throws on an empty sequence, so a table needs at least one row.
        int width = all.Max(row => row.Name.Length);
        return all.Select(row => $"{row.Name.PadRight(width)}  {row.Meaning}");
    }

    private string Run(string name, string[] words)
    {
        (MethodInfo? method, CommandAttribute command) = Array.Find(Commands, found => found.Command.Name == name);
        // Array.Find answers an unknown name with the default tuple, whose method is null. Names
        // must match in case too.
        if (method == null)
        {
            throw Wrong(Spelling.Unknown("command", name, Commands.Select(found => found.Command.Name)));
        }

        ParameterInfo[] parameters = method.GetParameters();
        if (words.Length < parameters.Count(part => !part.IsOptional && !TakesRest(part))
            || (words.Length > parameters.Length && !parameters.Any(TakesRest)))
        {
            throw Wrong($"Write: {UsageOf(method, command)}");
        }

        // Words go to parameters by position. A string[] takes all from its own position on,
        // possibly none, so it belongs last; an optional parameter without a word gets its
        // default.
        object?[] arguments =
        [
            .. parameters.Select((part, i) =>
                TakesRest(part) ? words.Skip(i).ToArray() : i < words.Length ? Parse(words[i], part.ParameterType) : part.DefaultValue),
        ];
        // A command that returns no string, such as a void one, is answered with "Done."
        return features.Call(method, arguments) as string ?? "Done.";
    }
}
