/*
 * Pads each cell to the longest one in its column and cuts trailing blanks; a row may be shorter
 * than others, as missing cells count zero.
 */
namespace Vexmoor.Workbench;

/// <summary>Prints rows of cells in aligned columns.</summary>
public static class Table
{
    public static void Print(params IEnumerable<string[]> rows)
    {
        string[][] all = [.. rows];
        int WidthOf(int column) => all.Max(row => column < row.Length ? row[column].Length : 0);

        foreach (string[] row in all)
        {
            Console.WriteLine(string.Join("   ", row.Select((cell, column) => cell.PadRight(WidthOf(column)))).TrimEnd());
        }
    }
}
