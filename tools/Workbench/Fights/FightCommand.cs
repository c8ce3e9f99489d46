/*
 * Parses two line-ups, plays them in a Skirmish and prints a row for each unit, the outcome and a
 * digest of the board. The records have to be in use before parsing, because LineUp looks up
 * pieces and equipment by name in them. The FightLog is attached after the Skirmish has set its
 * board up and before Run, so it counts from the first frame.
 */
namespace Vexmoor.Workbench;

/// <summary>Lets two line-ups from the content fight without a window.</summary>
public sealed class FightCommand : ICommand
{
    private static readonly string[] Header = ["unit", "health left", "dealt", "taken", "regained", "casts"];

    public string Name => "fight";

    public string Summary => "Lets two line-ups fight, without a window.";

    public string Details => $"A line-up is {LineUp.Syntax}.\nFor example: ./dev fight mossback,acorn:2 kindle+fair-sword";

    public string Operands => "<left> <right>";

    public IReadOnlyList<Option> Options =>
    [
        new("seed", "The same seed gives the same fight (1).", "number"),
        new("log", "Tells every cast, hit, buff and death."),
    ];

    public int Run(Arguments arguments)
    {
        FolderRecordFiles.Use(Assets.ContentFolder);
        List<ChessmanCardData> left = LineUp.Parse(arguments.Operand(0, "the left line-up"));
        List<ChessmanCardData> right = LineUp.Parse(arguments.Operand(1, "the right line-up"));
        using var fight = new Skirmish(left, right, (ulong)arguments.Number("seed", 1));
        // The log counts with or without the option, as the table needs it; without it the told
        // lines go to a null writer.
        var log = new FightLog(fight.Area, arguments.Has("log") ? Console.Out : TextWriter.Null);
        BattleAreaResultParam result = fight.Run();

        // The sort is stable, so the left camp (1) comes before the right (2) and units keep the
        // order in which they joined.
        Table.Print([Header, .. log.Fighters.OrderBy(fighter => fighter.Camp).Select(Row)]);
        string outcome = result.Result switch
        {
            WINTYPE.WINTYPE_WIN => "Left wins",
            WINTYPE.WINTYPE_FAIL => "Right wins",
            _ => "A draw",
        };
        Console.WriteLine($"{outcome} after {result.RunTimeMs / 1000.0:0.0} s. Digest {StateDigest.OfBoard(fight.Area):x16}");
        return 0;
    }

    private static string[] Row(FightLog.Fighter fighter)
    {
        // A unit that has died, or that its handle no longer yields, shows 0.
        long health = fighter.Unit.Value is { IsAlive: true } unit ? unit.HpAttr.Value : 0;
        long[] amounts = [health, fighter.Dealt, fighter.Taken, fighter.Regained];
        return [fighter.Name, .. amounts.Select(FightLog.Amount), $"{fighter.Casts}"];
    }
}
