namespace Vexmoor.Workbench;

/// <summary>
/// An empty player's folder until it is disposed, so that a command neither reads nor changes the player's own settings.
/// A <see cref="GameProcess"/> has one that outlives it.
/// </summary>
public sealed class ScratchHome : IDisposable
{
    /// <summary>The environment variable that names it. It isn't that of players, who may have set theirs.</summary>
    internal const string Variable = "VEXMOOR_SCRATCH_HOME";

    private readonly string _folder = Directory.CreateTempSubdirectory("vexmoor-").FullName;

    public ScratchHome() => Folders.Persistent = Environment.GetEnvironmentVariable(Variable) ?? _folder;

    public void Dispose()
    {
        Preferences.Reload();
        Directory.Delete(_folder, recursive: true);
    }
}
