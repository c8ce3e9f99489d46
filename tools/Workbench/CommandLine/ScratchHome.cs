namespace Vexmoor.Workbench;

/// <summary>
/// An empty player's folder until it is disposed, so that a command neither reads nor changes the player's own settings.
/// A folder that <see cref="Folders.HomeVariable"/> names is used as it is.
/// </summary>
public sealed class ScratchHome : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vexmoor-").FullName;

    public ScratchHome() =>
        Folders.Persistent = Environment.GetEnvironmentVariable(Folders.HomeVariable) is { Length: > 0 } chosen ? chosen : _folder;

    public void Dispose()
    {
        Preferences.Reload();
        Directory.Delete(_folder, recursive: true);
    }
}
