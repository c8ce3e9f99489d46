namespace Vexmoor.Client;

/// <summary>
/// The host's list of login channels, "hall:1;2|test:2;5". An entry without ids is passed over; an id that is no number is 0.
/// </summary>
internal sealed class LoginTypes
{
    public LoginTypes(string list)
    {
        List<int> all = [];
        foreach (string entry in list.Split('|'))
        {
            if (entry.Split(':') is not [var tag, var ids, ..]
                || ids.Split(';', StringSplitOptions.RemoveEmptyEntries) is not [_, ..] words)
            {
                continue;
            }

            all.AddRange(ByServer[tag] = [.. words.Select(word => int.TryParse(word, out int id) ? id : 0)]);
        }

        All = [.. all.Distinct()];
    }

    public Dictionary<string, int[]> ByServer { get; } = [];

    public int[] All { get; }
}
