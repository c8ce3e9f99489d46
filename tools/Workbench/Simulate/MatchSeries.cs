using System.Diagnostics;
using System.Text.Json;

namespace Vexmoor.Workbench;

/// <summary>Plays many matches. Every core gets a process and a run of seeds.</summary>
public static class MatchSeries
{
    public static List<MatchOutcome> Play(MatchSettings settings, int matches)
    {
        // A wrong setting is reported once here, not by every process.
        settings.ToCreateInfo();
        int workers = Math.Min(Environment.ProcessorCount, matches);
        int FirstOf(int worker) => (int)((long)matches * worker / workers);

        Task<List<MatchOutcome>>[] runs =
        [
            .. Enumerable.Range(0, workers)
                .Select(worker => RunProcess(settings with { Seed = settings.Seed + FirstOf(worker) },
                    FirstOf(worker + 1) - FirstOf(worker))),
        ];
        return [.. Task.WhenAll(runs).GetAwaiter().GetResult().SelectMany(outcomes => outcomes)];
    }

    /// <summary>The part of one process: its matches one after the other, a line of JSON each.</summary>
    public static void Work(MatchSettings settings, int matches)
    {
        for (int i = 0; i < matches; i++)
        {
            Console.WriteLine(JsonSerializer.Serialize(MatchRun.Play(settings with { Seed = settings.Seed + i })));
        }
    }

    private static async Task<List<MatchOutcome>> RunProcess(MatchSettings settings, int matches)
    {
        string[] arguments =
        [
            typeof(MatchSeries).Assembly.Location, "simulate", .. settings.ToArguments(), "--matches", $"{matches}", "--boards",
        ];
        using Process process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        List<MatchOutcome> outcomes = [];
        while (await process.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.StartsWith('{'))
            {
                outcomes.Add(JsonSerializer.Deserialize<MatchOutcome>(line)!);
            }
        }

        await process.WaitForExitAsync();
        return outcomes.Count == matches
            ? outcomes
            : throw new IOException($"The process that played seed {settings.Seed + outcomes.Count} ended with code {process.ExitCode}.");
    }
}
