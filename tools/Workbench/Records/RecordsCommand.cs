/*
 * Prints the pages of FormatGuide, either all names by group or one page in full. Find resolves a
 * name, and Print shows its fields, those it shares with its group, and its kinds. Pages are tied
 * together by name alone: a page whose name is another page's Group is the head of that group. All
 * tables with long texts go through PrintTable, which breaks them with Lines.
 */
namespace Vexmoor.Workbench;

/// <summary>Prints what designers can write, as the readers of their files take it.</summary>
public sealed class RecordsCommand : ICommand
{
    private const int PageWidth = 130, SentenceWidth = 90;

    public string Name => "records";

    public string Summary => "Tells what designers can write: all names, or one with its fields, their defaults and what they do.";

    public string Operands => "[name]";

    public string Details => """
        A field's line gives its name, what it takes, its default and what it does. A default that is missing is nothing.
        Names are such as buff, clip, FnDamage, FcMoveEntity or AttrType; a part of one finds all that have it.
        """;

    public int Run(Arguments arguments)
    {
        // Program has turned away a second word already, so the other case is no name at all.
        if (arguments.Operands is [var name])
        {
            Print(Find(name));
        }
        else
        {
            PrintAll();
        }

        return 0;
    }

    private static GuidePage Find(string name)
    {
        // Looks for the whole name first, so a name that is also a part of others can still be
        // shown.
        if (FormatGuide.Pages.FirstOrDefault(page => page.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } found)
        {
            return found;
        }

        string[] names = [.. FormatGuide.Pages.Select(page => page.Name)];
        // Parts of names are listed and not opened, even if a single one matches: "damage" alone
        // names FnDamage as a candidate.
        string[] alike = Array.FindAll(names, known => known.Contains(name, StringComparison.OrdinalIgnoreCase));
        throw new UsageException(alike.Length == 0
            ? Spelling.Unknown("name", name, names)
            : $"Nothing is called '{name}' alone. Name one of these: {string.Join(", ", alike)}.");
    }

    private static void PrintAll()
    {
        ILookup<string, GuidePage> groups = FormatGuide.Pages.ToLookup(page => page.Group);
        foreach (IGrouping<string, GuidePage> group in groups)
        {
            // A group without a page of its own has no gist, and trimming then takes away the
            // colon left at the end.
            Console.WriteLine($"\n{group.Key}: {FormatGuide.Pages.FirstOrDefault(page => page.Name == group.Key)?.Gist}".TrimEnd(' ', ':'));
            // Leaves out pages that head a group, since they appear as a heading themselves. Those
            // among the records stay, so that list is whole.
            PrintNames(group.Where(page => !groups.Contains(page.Name) || page.Group == FormatGuide.Records));
        }
    }

    private static void PrintNames(IEnumerable<GuidePage> pages) =>
        Table.Print(pages.OrderBy(page => page.Name, StringComparer.Ordinal).Select(page => new[] { "  " + page.Name, page.Gist }));

    private static void Print(GuidePage page)
    {
        Console.WriteLine($"{page.Name} ({page.Group})");
        // Lines returns one empty line for an empty summary; the filter keeps it from being
        // printed.
        Lines(page.Summary, PageWidth).FindAll(line => line != "").ForEach(Console.WriteLine);
        PrintFields(page.Fields);
        // The page of the group holds the fields common to its members. A group without a page, or
        // without fields, adds nothing.
        if (FormatGuide.Pages.FirstOrDefault(holder => holder.Name == page.Group) is { Fields: not [] } holder)
        {
            Console.WriteLine($"\nBeside these it takes the fields of every {holder.Name}:");
            PrintFields(holder.Fields);
        }

        GuidePage[] kinds = [.. FormatGuide.Pages.Where(kind => kind.Group == page.Name)];
        if (kinds.Length > 0)
        {
            Console.WriteLine("\nIt is one of these:");
            PrintNames(kinds);
        }
    }

    private static void PrintFields(GuideField[] fields)
    {
        PrintTable(fields.Select(field => new[] { "  " + field.Name, field.Form, field.Default, field.Summary }));
        // Explains the choices that the fields refer to. A form is compared word by word, so "list
        // of AttrType" brings up the page AttrType, but a longer word that contains it doesn't.
        PrintTable(FormatGuide.Pages
            .Where(page => page.Group == FormatGuide.Choices && fields.Any(field => field.Form.Split(' ').Contains(page.Name)))
            .Select(page => new[] { "  " + page.Name, string.Join(", ", page.Fields.Select(choice => choice.Name)) }));
    }

    /// <summary>Breaks the last cell of a row into lines.</summary>
    private static void PrintTable(IEnumerable<string[]> rows)
    {
        // Repeats the other cells as blanks: a row of four whose text takes two lines becomes two
        // rows, the second with three empty cells before the rest of the text.
        string[][] lines = [.. rows.SelectMany(row => Lines(row[^1], SentenceWidth).Select((line, index) =>
            (string[])[.. row[..^1].Select(cell => index == 0 ? cell : ""), line]))];
        // Without rows it prints nothing, not even the empty line, so callers needn't check.
        if (lines.Length > 0)
        {
            Console.WriteLine();
            Table.Print(lines);
        }
    }

    /// <summary>At least one, however short the text.</summary>
    private static List<string> Lines(string text, int width)
    {
        List<string> lines = [""];
        foreach (string word in text.Split(' '))
        {
            // The equal sign leaves room for the blank: at width 90, a line of 80 takes a word of
            // 9 and is full, but a word of 10 starts a new line. A word is never cut, so one that
            // is too long overflows.
            if (lines[^1].Length + word.Length >= width)
            {
                lines.Add("");
            }

            lines[^1] = $"{lines[^1]} {word}".TrimStart();
        }

        return lines;
    }
}
