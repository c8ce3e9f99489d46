using System.Diagnostics;
using System.Text.Json;

namespace Vexmoor.Workbench;

/// <param name="Line">To run. None lets time pass, or goes on with the line that runs.</param>
internal sealed record CompanionOrder(string? Line, double Seconds, DateTimeOffset Now, bool IsServerStalled);

/// <param name="Passed">While a line runs: the time that it has taken since the last report.</param>
internal sealed record CompanionReport(bool IsDone, double Passed, string Printed, string? Failure, string[] Errors);

/// <summary>A further game of a script: a process with a player's folder of its own. Each order is answered by one report.</summary>
internal sealed class Companion : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("vexmoor-").FullName;
    private readonly ProcessStartInfo _commandLine;
    private Process? _process;

    public Companion(string name, Invitation server)
    {
        Name = name;
        string[] display = Application.Mode == DisplayMode.None ? ["--no-graphics"] : ["--size", $"{Screen.Width}x{Screen.Height}"];
        _commandLine = new ProcessStartInfo("dotnet",
            [typeof(Program).Assembly.Location, "drive", "--join", $"{server}", $"--{CompanionGame.Switch}", .. display])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            Environment = { [Folders.HomeVariable] = _home, ["DOTNET_TieredPGO"] = "0" },
        };
    }

    public string Name { get; }

    public bool IsRunning => _process != null;

    /// <summary>For how long the game gets no frames.</summary>
    public double FrozenSeconds { get; set; }

    public void Start() => _process = Process.Start(_commandLine);

    public CompanionReport Ask(CompanionOrder order)
    {
        _process!.StandardInput.WriteLine(JsonSerializer.Serialize(order));
        return JsonSerializer.Deserialize<CompanionReport>(
            _process.StandardOutput.ReadLine() ?? throw new DriverException("The game has ended by itself."))!;
    }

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
