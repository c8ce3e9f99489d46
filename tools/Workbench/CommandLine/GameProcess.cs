using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>One more game: this tool as a process of its own, with a player's folder of its own, which follows lines of text.</summary>
internal abstract class GameProcess : IDisposable
{
    private readonly ProcessStartInfo _commandLine;
    private Process? _process;

    protected GameProcess(params string[] arguments) =>
        _commandLine = new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, .. arguments])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            Environment = { [ScratchHome.Variable] = Home, ["DOTNET_TieredPGO"] = "0" },
        };

    public bool IsRunning => _process != null;

    protected string Home { get; } = Directory.CreateTempSubdirectory("vexmoor-").FullName;

    public void Start() => _process = Process.Start(_commandLine);

    public void Kill()
    {
        _process?.Kill();
        _process?.WaitForExit();
        _process?.Dispose();
        _process = null;
    }

    public void Dispose()
    {
        Kill();
        Directory.Delete(Home, recursive: true);
    }

    protected void Write(string line) => _process!.StandardInput.WriteLine(line);

    /// <summary>Null when the game has ended by itself.</summary>
    protected string? Read() => _process!.StandardOutput.ReadLine();
}
