/*
 * Times the reading of every table file twice and then a few look-ups by key. The order in Run
 * matters: the first load has to come before anything else has used the parsers, and the services
 * that answer the look-ups start only after both loads. LoadAll reads the files directly, while
 * LookUp goes through the running data managers and gives a finished row of the table.
 */
using System.Diagnostics;
using Google.Protobuf;

namespace Vexmoor.Workbench;

/// <summary>Loading all tables, as a start meets it and once the code is compiled, and what a list's cell pays for a look-up.</summary>
public sealed class TablesBench : IBench
{
    public string Name => "tables";

    public string Summary => "loading the tables, and looking up a row";

    public void Run()
    {
        TimeSpan busyBefore = Environment.CpuUsage.TotalTime;
        long start = Stopwatch.GetTimestamp();
        LoadAll();
        double first = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        // Counts all threads, so it can be more than the elapsed time if the load runs on several.
        double busy = (Environment.CpuUsage.TotalTime - busyBefore).TotalMilliseconds;
        Cost again = Measure.Run(LoadAll);

        GameServices.Start();
        CfgDataMgr tables = CfgDataMgr.Instance;
        Table.Print(
        [
            ["step", "time", "heap bytes"],
            [$"all {TableFile.All.Count} tables, first time", $"{first:F1} ms", ""],
            ["  of that on the processor", $"{busy:F1} ms", ""],
            [$"all {TableFile.All.Count} tables, again", $"{again.Milliseconds:F1} ms", $"{again.Bytes:F0}"],
            LookUp("an item", () => tables.GetItemBaseData(13503)),
            LookUp("the last season's task", () => tables.GetBattlePassportTaskDataById(40243)),
            LookUp("a wheel's prizes", () => tables.GetGoodsDatasByEggId(140, disShow: false)),
            LookUp("the rank of a rating", () => CupDataMgr.Instance.GetCupDataByScore(700)),
        ]);
        GameServices.Stop();
    }

    private static void LoadAll()
    {
        foreach (TableFile table in TableFile.All)
        {
            // The rows are thrown away, as only the reading counts. A table that gives null ends
            // the benchmark with a message that names its path.
            _ = ResUtility.ReadChecked<IMessage>(table.Path, table.Parser.ParseFrom)
                ?? throw new UsageException($"{table.Path} is not built.");
        }
    }

    private static string[] LookUp(string what, Action find)
    {
        // Given in nanoseconds, unlike the loads, which are in milliseconds.
        Cost cost = Measure.Each(find);
        return [what, $"{cost.Nanoseconds:F0} ns", $"{cost.Bytes:F0}"];
    }
}
