namespace Vexmoor.Simulation;

/// <summary>Reading the mode's tables, whose last entry holds for everything beyond it.</summary>
public static class RuleTables
{
    public static T? AtOrLast<T>(this T[] table, int index) => table.Length == 0 ? default : table[Math.Min(index, table.Length - 1)];
}
