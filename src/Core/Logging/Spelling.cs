/*
 * Picks the candidate with the fewest single-letter insertions, removals and replacements,
 * ignoring case, and can word an error message around it.
 */
namespace Vexmoor.Core;

/// <summary>Finds the name that a misspelt one most likely meant, for error messages.</summary>
public static class Spelling
{
    /// <summary>
    /// Sorting first makes ties fall to the ordinally first name, whatever order the names come in.
    /// Without names the result is null.
    /// </summary>
    public static string? Nearest(string wrong, IEnumerable<string> names) =>
        names.Order(StringComparer.Ordinal).MinBy(name => Distance(wrong, name));

    /// <summary>"Unknown sprite 'buton'. Did you mean 'button'?"</summary>
    public static string Unknown(string what, string wrong, IEnumerable<string> names) =>
        Nearest(wrong, names) is { } nearest ? $"Unknown {what} '{wrong}'. Did you mean '{nearest}'?" : $"Unknown {what} '{wrong}'.";

    private static int Distance(string a, string b)
    {
        // One row of the edit table is enough: row[j] is the cost of turning the letters of a read
        // so far into the first j of b.
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                int replace = diagonal + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(replace, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[b.Length];
    }
}
