namespace Vexmoor.Server;

/// <summary>Knows the build that every game here must be: the server's own, with the newest update of its resources.</summary>
public sealed class GameBuilds(ServerOptions options, PublicFiles files)
{
    private string? _packaged;
    private (string Files, string Version) _updated;

    /// <summary>What an equal game with the newest resources says of itself, see <see cref="MatchBuild.VersionOf"/>.</summary>
    public string NewestFor(string gameVersion)
    {
        string resources = files.ResourceVersionOf(gameVersion);
        if (resources == PublicFiles.PackagedVersion)
        {
            return _packaged ??= MatchBuild.VersionOf(resources, ReadPackaged);
        }

        // Looked at before the files are read: one that is replaced meanwhile differs at the next look.
        string state = string.Join(' ', MatchBuild.Records.Select(record => files.StateOfUpdated(gameVersion, resources, record)));
        if (_updated.Files != state)
        {
            _updated = (state,
                MatchBuild.VersionOf(resources, record => files.ReadUpdated(gameVersion, resources, record) ?? ReadPackaged(record)));
        }

        return _updated.Version;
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
