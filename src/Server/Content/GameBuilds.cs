namespace Vexmoor.Server;

/// <summary>Knows the build that every game here must be: the server's own, with the newest update of its resources.</summary>
public sealed class GameBuilds(ServerOptions options, PublicFiles files)
{
    private readonly Dictionary<string, string> _byUpdate = [];

    /// <summary>What an equal game with the newest resources says of itself, see <see cref="MatchBuild.VersionOf"/>.</summary>
    public string NewestFor(string gameVersion)
    {
        string resources = files.ResourceVersionOf(gameVersion);
        string update = resources == PublicFiles.PackagedVersion ? "" : PublicFiles.UpdateFolder(gameVersion, resources);
        if (!_byUpdate.TryGetValue(update, out string? newest))
        {
            newest = MatchBuild.VersionOf(resources, record => files.ReadUpdated(update, record, resources) ?? ReadPackaged(record));
            _byUpdate.Add(update, newest);
        }

        return newest;
    }

    public bool HasOldResources(CSReqLogin game) =>
        PublicFiles.ReleaseOf(game.ResourceVersion) != PublicFiles.ReleaseOf(files.ResourceVersionOf(game.ApkVersion));

    public bool IsAnother(CSReqLogin game) => !MatchBuild.AreSame(game.ResourceVersion, NewestFor(game.ApkVersion));

    private byte[]? ReadPackaged(string record)
    {
        string path = Path.Combine(options.ContentFolder, record);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }
}
