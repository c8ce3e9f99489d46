/*
 * Build reads the English texts first, as the model, then goes through the languages: Read gathers
 * a language's entries, Compare reports where they depart from the model, and the entries are
 * added to the output, one line each. Mistakes in entries go to context.Error and the work goes
 * on, whereas a misplaced file or an unknown language throws. Word lists come last and do not
 * depend on the languages.
 */
using System.Text;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Writes a language file for each folder "texts/code", with the texts that earlier steps left in ".texts/step/code.txt" of the output,
/// and the word lists. Every language must have the keys and placeholders of the English one.
/// </summary>
public sealed class TextStep : IContentStep
{
    public const string KeyNames = "text key";
    public const string LanguageNames = "language";

    private const string Words = "words";

    public string Name => "texts";

    public IReadOnlyList<string> Inputs => [Name, Words];

    /// <summary>
    /// Read also goes through this list to find made texts, so a step that leaves texts for this
    /// one must be named here.
    /// </summary>
    public IReadOnlyList<string> After => ["battle"];

    public void Build(BuildContext context)
    {
        OrderedDictionary<string, TextEntry> english = Read(context, GameLanguage.English.Code);
        List<string> languages = [];
        // One file stands for its whole folder here: texts/en/bag.txt and texts/en/shop.txt both
        // give "en", and Read then fetches the folder's files itself.
        foreach (string file in context.Files(Name, "*.txt").DistinctBy(CodeOf))
        {
            string code = CodeOf(file);
            GameLanguage language = GameLanguage.Find(code)
                ?? throw new ContentException(file, 0, Spelling.Unknown("language", code, GameLanguage.All.Select(known => known.Code)));
            OrderedDictionary<string, TextEntry> texts = Read(context, code);
            Compare(context, code, texts, english);
            byte[] lines = Encoding.UTF8.GetBytes(string.Concat(texts.Values.Select(entry => $"{entry.Key}={entry.Text}\n")));
            context.AddFile($"{Localization.ResPath}/{language.Name}{ResUtility.DataSuffix}", Scramble.Running(lines));
            languages.Add(language.Name);
        }

        context.AddNames(LanguageNames, languages);
        context.AddNames(KeyNames, english.Keys);
        context.AddAsset<Localization>(Localization.Key!, writer => writer.Write(GameLanguage.English.Name));
        foreach (string file in context.Files(Words, "*.txt"))
        {
            AddWords(context, file);
        }
    }

    private static string CodeOf(string file) => file.Split('/') is [_, string code, _, ..]
        ? code
        : throw new ContentException(file, 0, "Texts belong into the folder of their language, such as texts/en/bag.txt.");

    private static void AddWords(BuildContext context, string file)
    {
        // Trimming comes before the filter, so an indented "//" line is dropped too, and a "\r"
        // before the line break goes as well.
        IEnumerable<string> words =
            context.ReadText(file).Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Where(line => !line.StartsWith("//", StringComparison.Ordinal));
        context.AddFile($"Config/restxt/{Path.GetFileNameWithoutExtension(file)}{ResUtility.DataSuffix}",
            Encoding.UTF8.GetBytes(string.Join('\n', words)));
    }

    private static void Compare(
        BuildContext context, string code, OrderedDictionary<string, TextEntry> texts, OrderedDictionary<string, TextEntry> english)
    {
        foreach (TextEntry missing in english.Values.Where(entry => !texts.ContainsKey(entry.Key)))
        {
            // For "de", texts/en/bag.txt becomes texts/de/bag.txt. An entry made by a step has the
            // step's name as its file, which holds no such folder and stays as it is.
            string file = missing.File.Replace($"/{GameLanguage.English.Code}/", $"/{code}/");
            context.Error(missing.File, missing.Line, $"The key '{missing.Key}' is missing in {file}. Add it there.");
        }

        // Only the set of placeholders counts: "{0} of {1}" and "{1}: {0:N0}" both give "{0} {1}",
        // so a translation may reorder, repeat or format them.
        foreach (TextEntry entry in texts.Values)
        {
            if (!english.TryGetValue(entry.Key, out TextEntry? model))
            {
                context.Error(entry.File, entry.Line, $"English has no such key. {Spelling.Unknown("key", entry.Key, english.Keys)}");
            }
            else if (TextFile.PlaceholdersOf(model.Text) is var wanted && wanted != TextFile.PlaceholdersOf(entry.Text))
            {
                context.Error(entry.File, entry.Line,
                    $"'{entry.Key}' must have the placeholders of the English text: {(wanted == "" ? "none" : wanted)}.");
            }
        }
    }

    private OrderedDictionary<string, TextEntry> Read(BuildContext context, string code)
    {
        IEnumerable<TextEntry> written =
            context.Files($"{Name}/{code}", "*.txt").SelectMany(file => TextFile.Parse(context, file, context.ReadText(file)));
        IEnumerable<TextEntry> made =
            After.Select(step => (Step: step, Path: Path.Combine(context.OutputFolder, ".texts", step, $"{code}.txt")))
            .Where(file => File.Exists(file.Path))
            .SelectMany(file => TextFile.Parse(context, file.Step, File.ReadAllText(file.Path)));
        var texts = new OrderedDictionary<string, TextEntry>();
        // Made entries come first, so a key that is both made and written is reported at the
        // written line. The first entry stays in the table.
        foreach (TextEntry entry in made.Concat(written))
        {
            if (!texts.TryAdd(entry.Key, entry))
            {
                context.Error(entry.File, entry.Line,
                    $"The key '{entry.Key}' is already in {texts[entry.Key].File}({texts[entry.Key].Line}). Remove one.");
            }
        }

        return texts;
    }
}
