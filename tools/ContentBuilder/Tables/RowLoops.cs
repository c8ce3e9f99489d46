/*
 * Turns the rows of a table into plain rows without loops or formulas. Expand makes one scope, a
 * set of counter values, for each turn of a loop and expands the loop's body in it, so loops may
 * nest and inner rows see the outer counters. Fill then copies each plain row, choosing among "by"
 * lists and replacing formulas through Evaluate. Rows are produced lazily, so a fault inside them
 * is thrown only while the caller goes through the result.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Scope = System.Collections.Generic.Dictionary<string, long>;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Writes out the rows that a table gives by a rule: "for: {season: 1..40}" with $season, $(season*100 + 1) and "by season:".
/// </summary>
internal static partial class RowLoops
{
    private const string Choice = "by ";
    /// <summary>
    /// The highest counter is 9,999. This bounds each range alone, not the product of several
    /// ranges in one loop.
    /// </summary>
    private const int MaxTurns = 10_000;

    private static readonly DateOnly FirstSeason = new(2026, 1, 1);

    public static IEnumerable<SourceNode> Expand(SourceNode rows) => Expand(rows, []);

    /// <summary>
    /// Both spellings capture into "sum", so the caller need not tell them apart. A sum ends at the
    /// first ")", hence it cannot hold brackets.
    /// </summary>
    [GeneratedRegex(@"\$(?:\((?<sum>[^)]*)\)|(?<sum>\w+))")]
    private static partial Regex Formula();

    private static IEnumerable<SourceNode> Expand(SourceNode rows, Scope scope) =>
        (rows as SourceList ?? throw rows.Fault("Rows are a list: begin each with \"- \".")).Items.SelectMany(row =>
            row is SourceMap loop && loop["for"] is { } ranges
                ? Turns(ranges.AsMap("for"), scope).SelectMany(turn => Expand(BodyOf(loop), turn))
                : [Fill(row, scope)]);

    private static SourceNode BodyOf(SourceMap loop) =>
        loop.Entries.Count == 2 && loop["rows"] is { } rows ? rows : throw loop.Fault("Beside \"for:\" stands \"rows:\" and nothing else.");

    /// <summary>
    /// Several ranges multiply, the last turning fastest: {a: 1..2, b: 1..3} gives six turns,
    /// beginning with a=1 and b=1, 2, 3. Each turn copies its scope, as sharing one would mix up
    /// their counters.
    /// </summary>
    private static IEnumerable<Scope> Turns(SourceMap ranges, Scope outer) => ranges.Entries.Aggregate((IEnumerable<Scope>)[outer],
        (scopes, range) => scopes.SelectMany(scope => Range(range.Value).Select(value => new Scope(scope) { [range.Key.Value] = value })));

    /// <summary>
    /// Both ends count, so 1..40 gives 40 values. The ends must be plain numbers, not formulas.
    /// </summary>
    private static IEnumerable<int> Range(SourceNode node) =>
        (node as SourceText)?.Value.Split("..") is [var from, var to] && int.TryParse(from, out int first) && int.TryParse(to, out int last)
        && first >= 0 && last >= first && last < MaxTurns
            ? Enumerable.Range(first, last - first + 1)
            : throw node.Fault("A range is written like 1..40.");

    /// <summary>
    /// Works on copies, since the same body is filled anew for each turn. Only values are filled,
    /// not the keys of a map. A map is a choice only if its "by" key stands alone; with three
    /// choices, counter 4 takes index (4 + 3 - 1) % 3 = 0, the first again.
    /// </summary>
    private static SourceNode Fill(SourceNode node, Scope scope) => node switch
    {
        SourceText text => text with { Value = Formula().Replace(text.Value, match => Evaluate(match.Groups["sum"].Value, text, scope)) },
        SourceList list => list with { Items = list.Items.ConvertAll(item => Fill(item, scope)) },
        SourceMap { Entries: [var only] } when only.Key.Value.StartsWith(Choice, StringComparison.Ordinal) =>
            Fill(Choose(only, scope), scope),
        _ => (SourceMap)node with
        {
            Entries = ((SourceMap)node).Entries.ConvertAll(entry =>
            entry with { Value = Fill(entry.Value, scope) })
        },
    };

    /// <summary>The first choice for 1, the second for 2, and round again.</summary>
    private static SourceNode Choose(SourceEntry entry, Scope scope) => entry.Value is SourceList { Items: { Count: > 0 } choices }
        ? choices[(int)((Value(entry.Key.Value[Choice.Length..], entry.Key, scope) + choices.Count - 1) % choices.Count)]
        : throw entry.Key.Fault($"After \"{entry.Key.Value}:\" stands a list to choose from.");

    /// <summary>
    /// Knows only sums of products. With season 3, "season*100 + 1" splits into 3 * 100 and 1 and
    /// gives 301. The two named days need a counter called "season", and the last day is the one
    /// before the next season starts.
    /// </summary>
    private static string Evaluate(string sum, SourceText where, Scope scope) => sum switch
    {
        "firstDay" => Day(SeasonStart(Value("season", where, scope))),
        "lastDay" => Day(SeasonStart(Value("season", where, scope) + 1).AddDays(-1)),
        _ => $"{sum.Split('+').Sum(term => Product(term, where, scope))}",
    };

    private static long Product(string term, SourceText where, Scope scope) =>
        term.Split('*', StringSplitOptions.TrimEntries).Aggregate(1L, (product, factor) => product * Value(factor, where, scope));

    /// <summary>
    /// A season lasts three months: season 3 starts 3 * (3 - 1) = 6 months after the first.
    /// </summary>
    private static DateOnly SeasonStart(long season) => FirstSeason.AddMonths(3 * ((int)season - 1));

    private static string Day(DateOnly day) => day.ToString("O", CultureInfo.InvariantCulture);

    /// <summary>
    /// A counter wins over a number, so a counter named "7" would hide the number 7.
    /// </summary>
    private static long Value(string word, SourceText where, Scope scope) =>
        scope.TryGetValue(word, out long value) || long.TryParse(word, out value)
            ? value
            : throw where.Fault(Spelling.Unknown("counter", word, scope.Keys));
}
