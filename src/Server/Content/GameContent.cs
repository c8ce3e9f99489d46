namespace Vexmoor.Server;

/// <summary>
/// What a player has who is up to date: the release, with the newest update. It never changes, so that all of a match have the same; for
/// another update the server starts anew, see <see cref="UpdateWatch"/>.
/// </summary>
public sealed class GameContent
{
    /// <summary>The resource version that stands for the files that came with the game.</summary>
    public const string PackagedVersion = "1.0";

    private readonly PublishedUpdates _updates;
    private readonly Dictionary<string, byte[]?> _records;
    private readonly Dictionary<string, Tables> _tables = [];

    /// <exception cref="StartException">A table is missing or damaged.</exception>
    public GameContent(ServerOptions options, PublishedUpdates updates)
    {
        _updates = updates;
        UpdateFolder? update = updates.Newest?.Update;
        Version = update?.Version ?? PackagedVersion;
        Tables = update == null && options.Tables is { } given ? given : updates.ReadTables(update);
        _records = MatchBuild.Records.ToDictionary(record => record, record => updates.Read(update, record));
        string release = MatchBuild.UpdateOf(PackagedVersion, updates.Read(null, UpdateFolder.ListName) ?? []);
        string current = update?.ToldVersion ?? release;
        Build = MatchBuild.VersionOf(current, ReadRecord);
        _tables[current] = Tables;
        if (update != null)
        {
            // What games without the update show. The next release may take the place of this one's files while the server runs.
            _tables[release] = updates.ReadTables(null);
        }
    }

    /// <summary>The resource version, as in "2.0".</summary>
    public string Version { get; }

    public Tables Tables { get; }

    /// <summary>What such a player's game says of itself, see <see cref="MatchBuild.VersionOf"/>.</summary>
    public string Build { get; }

    /// <summary>One of <see cref="MatchBuild.Records"/>, as it is packaged; null for a missing one.</summary>
    public byte[]? ReadRecord(string record) => _records[record];

    public bool HasUpdate => Version != PackagedVersion;

    public string Describe() => HasUpdate ? $"update {Version}" : "the release";

    /// <summary>A game that has missed an update, or has one that was taken back or corrected.</summary>
    public bool IsOld(CSReqLogin game) => UpdateIn(game.ResourceVersion) != UpdateIn(Build);

    /// <summary>Whether the game computes other matches.</summary>
    public bool IsAnother(CSReqLogin game) => !MatchBuild.AreSame(game.ResourceVersion, Build);

    /// <summary>The tables that a game shows; null when they are no longer there, or came with another release.</summary>
    public Tables? TablesOf(CSReqLogin game)
    {
        string version = MatchBuild.ResourcesOf(game.ResourceVersion);
        if (_tables.TryGetValue(version, out Tables? known))
        {
            return known;
        }

        // A game may tell any text, so only what exists is remembered.
        Tables? found = _updates.TablesOf(version);
        return found == null ? null : _tables[version] = found;
    }

    /// <summary>Without an update all releases are alike.</summary>
    private static string UpdateIn(string version)
    {
        string resources = MatchBuild.ResourcesOf(version);
        return UpdateFolder.NumberOf(resources) == 1 ? PackagedVersion : resources;
    }
}
