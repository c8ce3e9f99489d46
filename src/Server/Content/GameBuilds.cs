namespace Vexmoor.Server;

/// <summary>Knows the build that every game here must be: the server's own, with the newest update of its resources.</summary>
public sealed class GameBuilds(ServerOptions options, PublicFiles files)
{
    private string? _packaged;

    /// <summary>What an equal game with the newest resources says of itself, see <see cref="MatchBuild.VersionOf"/>.</summary>
    public string NewestFor(string gameVersion)
    {
        string resources = files.ResourceVersionOf(gameVersion);
        return resources == PublicFiles.PackagedVersion
            ? _packaged ??= MatchBuild.VersionOf(resources, ReadPackaged)
            : MatchBuild.VersionOf(resources, record => files.ReadUpdated(gameVersion, resources, record) ?? ReadPackaged(record));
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
