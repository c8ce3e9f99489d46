using System.Text.Json;

namespace Vexmoor.Workbench;

/// <param name="Line">To run. None lets time pass, or goes on with the line that runs.</param>
/// <param name="Health">Of everybody in matches; null as the rules have it.</param>
internal sealed record CompanionOrder(string? Line, double Seconds, DateTimeOffset Now, bool IsServerStalled, int? Health);

/// <param name="Passed">While a line runs: the time that it has taken since the last report.</param>
internal sealed record CompanionReport(bool IsDone, double Passed, string Printed, string? Failure, string[] Errors);

/// <summary>A further game of a script. Each order is answered by one report.</summary>
internal sealed class Companion(string name, Invitation server)
    : GameProcess(["drive", "--join", $"{server}", $"--{CompanionGame.Switch}", .. Display])
{
    public string Name => name;

    /// <summary>For how long the game gets no frames.</summary>
    public double FrozenSeconds { get; set; }

    private static string[] Display =>
        Application.Mode == DisplayMode.None ? ["--no-graphics"] : ["--size", $"{Screen.Width}x{Screen.Height}"];

    public CompanionReport Ask(CompanionOrder order)
    {
        Write(JsonSerializer.Serialize(order));
        return JsonSerializer.Deserialize<CompanionReport>(Read() ?? throw new DriverException("The game has ended by itself."))!;
    }
}
