using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>
/// A game in a process of its own, driven line by line. A process runs one match at a time, so two real players need two.
/// </summary>
public sealed class GameProcess : IDisposable
{
    private const string Done = "(done)";

    private readonly Process _process;
    private readonly Task<string> _errors;

    /// <param name="home">Its player's folder: started on the same one again, it is the same account.</param>
    public GameProcess(Invitation invitation, string home)
    {
        string[] words = [typeof(GameProcess).Assembly.Location, "drive", "--no-graphics", "--join", $"{invitation}"];
        _process = Process.Start(new ProcessStartInfo("dotnet", words)
        {
            Environment = { [Folders.HomeVariable] = home },
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        _errors = _process.StandardError.ReadToEndAsync();
    }

    /// <summary>Runs lines of a drive script and returns what they printed.</summary>
    /// <exception cref="IOException">A line failed, which ends the game.</exception>
    public async Task<string> Do(params string[] lines)
    {
        await _process.StandardInput.WriteLineAsync(string.Join('\n', [.. lines, $"echo {Done}"]));
        List<string> printed = [];
        while ((await _process.StandardOutput.ReadLineAsync() ?? throw new IOException(await _errors)) is not Done and var line)
        {
            printed.Add(line);
        }

        return string.Join('\n', printed);
    }

    /// <summary>Ends the script. Throws when the game has logged an error.</summary>
    public async Task Finish()
    {
        _process.StandardInput.Close();
        await _process.WaitForExitAsync();
        if (_process.ExitCode != 0)
        {
            throw new IOException(await _errors);
        }
    }

    /// <summary>Kills it if it still runs.</summary>
    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
    }
}
