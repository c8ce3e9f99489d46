/*
 * Measures eight fights and prints a table with a row for each step of a frame, one for the whole
 * frame and one for the aims a derived class gives. Run loads the records, lets AdjustRecords
 * change them, and only then builds the FightCosts, which do their fighting in their constructors.
 * Printing afterwards only reads what they kept.
 */
namespace Vexmoor.Workbench;

/// <summary>Prints what a board's frame costs over several fights of twenty pieces, step by step.</summary>
public abstract class BoardBench : IBench
{
    private const int Fights = 8;
    private const int Runs = 4;

    public abstract string Name { get; }

    public abstract string Summary { get; }

    protected abstract bool Equipped { get; }

    protected abstract string[] Aims { get; }

    public void Run()
    {
        BuiltRecords.Load();
        AdjustRecords();
        _ = new FightCost(0, Runs, Equipped); // Until the code is compiled at its best.
        FightCost[] fights = [.. Enumerable.Range(0, Fights).Select(seed => new FightCost(seed, Runs, Equipped))];
        BattleAreaStep[] steps = Enum.GetValues<BattleAreaStep>();

        string[] Row(string name, params BattleAreaStep[] summed)
        {
            // Holds one array per frame, over all fights together, with the cost of each summed
            // step, so a fight with more frames weighs more in the mean.
            Cost[][] frames = [.. fights.SelectMany(fight => Enumerable.Range(0, fight.Frames)
                .Select(frame => Array.ConvertAll(summed, step => fight.Of(frame, step))))];
            double[] times = Array.ConvertAll(frames, frame => frame.Sum(cost => cost.Microseconds));
            // The maximum is taken per row: two steps may have their dearest frames at different
            // times, so that column need not add up to its whole-frame row.
            return [name, $"{times.Average():F1}", $"{times.Max():F1}", $"{frames.Average(frame => frame.Sum(cost => cost.Bytes)):0.##}"];
        }

        Table.Print(
        [
            ["step of a frame", "mean microseconds", "in the dearest frame", "heap bytes"],
            .. steps.Select(step => Row($"{step}", step)),
            Row("whole frame", steps),
            ["aim", .. Aims, "0"],
        ]);
        Console.WriteLine($"{fights.Sum(fight => fight.FramesThatAllocate)} of {fights.Sum(fight => fight.Frames)} frames allocated.");
    }

    protected virtual void AdjustRecords()
    {
    }
}
