namespace Vexmoor.Workbench;

/// <summary>An empty player's folder until it is disposed, so that a command neither reads nor changes the player's own settings.</summary>
public sealed class ScratchHome : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vexmoor-").FullName;

    public ScratchHome() => Folders.Persistent = _folder;

    public void Dispose()
    {
        Preferences.Reload();
        Directory.Delete(_folder, recursive: true);
    }
}
