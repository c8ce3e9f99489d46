using System.Diagnostics;
using System.Text.Json;

namespace Vexmoor.Workbench;

internal enum PlayerOrder
{
    /// <summary>Log in for the first time, and search for a match.</summary>
    Join,

    /// <summary>Play for a second.</summary>
    Play,

    /// <summary>Start as on any later day, and find the way back into the match.</summary>
    Return,
}

/// <param name="Digest">Of the finished match.</param>
internal sealed record PlayerReport(
    int Round = 0, bool IsOut = false, int CommandsDone = 0, double SecondsToReturn = 0, ulong? Digest = null);

/// <summary>A <see cref="RemotePlayer"/> in a process and a player's folder of its own. Each order is answered by one report.</summary>
internal sealed class PlayerProcess : IDisposable
{
    public const string Switch = "as-player";

    private readonly string _home = Directory.CreateTempSubdirectory("vexmoor-").FullName;
    private readonly ProcessStartInfo _commandLine;
    private Process? _process;

    public PlayerProcess(Invitation invitation, int health)
    {
        invitation.WriteTo(_home);
        _commandLine = new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, "rejoin", $"--{Switch}", "--health", $"{health}"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            Environment = { [Folders.HomeVariable] = _home, ["DOTNET_TieredPGO"] = "0" },
        };
        Start();
    }

    public PlayerReport Report { get; private set; } = new();

    public void Start() => _process = Process.Start(_commandLine);

    public void Give(PlayerOrder order) => _process!.StandardInput.WriteLine(order);

    public void AwaitReport() => Report = JsonSerializer.Deserialize<PlayerReport>(
        _process!.StandardOutput.ReadLine() ?? throw new IOException($"A game has ended by itself after {Report}."))!;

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
        Directory.Delete(_home, recursive: true);
    }
}
