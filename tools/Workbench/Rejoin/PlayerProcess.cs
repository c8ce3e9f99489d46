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

    /// <summary>Log in to the account whose secret follows.</summary>
    LogIn,

    /// <summary>Do what the line of a drive script says that follows.</summary>
    Drive,
}

/// <param name="Digest">Of the finished match.</param>
internal sealed record PlayerReport(
    int Round = 0, bool IsOut = false, int CommandsDone = 0, double SecondsToReturn = 0, ulong? Digest = null)
{
    /// <summary>What the last line of a script has printed.</summary>
    public string Printed { get; init; } = "";

    /// <summary>That line has failed, and printed why.</summary>
    public bool HasFailed { get; init; }

    /// <summary>The lobby's page on top; none outside the hall.</summary>
    public string? Page { get; init; }

    /// <summary>The main page is still going through its results and popups.</summary>
    public bool IsHeldUp { get; init; }

    /// <summary>The ids of the team or room, joined by spaces.</summary>
    public string Team { get; init; } = "";
}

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

    public void Give(PlayerOrder order, string operand = "") => _process!.StandardInput.WriteLine($"{order} {operand}");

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
