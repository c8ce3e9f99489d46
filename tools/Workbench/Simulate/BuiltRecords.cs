/*
 * Points the battle code at the record files in the content folder and installs a dictionary of
 * English texts, which answers with the key itself where it has no text, as when the file is
 * missing.
 */
namespace Vexmoor.Workbench;

/// <summary>Gives the simulation the built battle records and their English names, without starting a client.</summary>
public sealed class BuiltRecords : IBattleTexts
{
    private readonly Dictionary<string, string> _texts = [];

    public static void Load()
    {
        FolderRecordFiles.Use(Assets.ContentFolder);
        var records = new BuiltRecords();
        string texts = Path.Combine(Assets.ContentFolder, ".texts/battle/en.txt");
        foreach (string line in File.Exists(texts) ? File.ReadLines(texts) : [])
        {
            // Splits at the first equals sign only, so a text may contain more of them. Lines
            // without one are skipped, and a repeated key keeps its last text.
            if (line.Split('=', 2) is [var key, var text])
            {
                records._texts[key] = text;
            }
        }

        BattleServices.Texts = records;
    }

    public string GetText(string key) => _texts.GetValueOrDefault(key, key);

    public string ReplaceSkillDesc2(string text) => text;
}
