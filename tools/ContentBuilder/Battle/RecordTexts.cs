/*
 * Collects the texts of records by language and resolves their placeholders. Add checks parts and
 * languages, finds the source value of each placeholder with Labelled and lets Mention write it.
 * Mention asks Numbers for a path and, if there is one, adds it to the record's DescParams and
 * writes its index. So Numbers must hold the finished records before Add runs, and the records may
 * be serialized and Files read only after it.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Makes the language texts of records. "{damage}" in a text stands for the value labelled !damage, at the record's star:
/// it becomes a placeholder that the game fills from the records, or where that can't be, the number itself.
/// </summary>
internal sealed partial class RecordTexts
{
    private static readonly string[] Languages = ["en", "zh"];

    /// <summary>
    /// Ordinal sorting keeps the order of the lines independent of culture and of the order in
    /// which records are added.
    /// </summary>
    private readonly Dictionary<string, SortedDictionary<string, string>> _texts =
        Languages.ToDictionary(language => language, _ => new SortedDictionary<string, string>(StringComparer.Ordinal));

    /// <summary>
    /// RecordBinder puts labels in here while it fills objects, and Mention gets them back as
    /// paths.
    /// </summary>
    public LiveNumbers Numbers { get; } = new();

    /// <summary>For each language, its "key=text" lines.</summary>
    public IEnumerable<(string Language, string Lines)> Files =>
        _texts.Select(file => (file.Key, string.Concat(file.Value.Select(text => $"{text.Key}={text.Value.Replace("\n", "\\n")}\n"))));

    public void Add(Source source, BattleMetas metas, List<SourceRecord> records)
    {
        (string prefix, string suffix, string[] parts) = KeysOf(source, metas);
        foreach ((SourceText part, SourceNode value) in source.Texts.Entries)
        {
            if (!parts.Contains(part.Value))
            {
                throw part.Fault(Spelling.Unknown("text", part.Value, parts));
            }

            SourceMap translations = value.AsMap("A text");
            if (translations.Entries.Find(entry => !Languages.Contains(entry.Key.Value))?.Key is { } unknown)
            {
                throw unknown.Fault(Spelling.Unknown("language", unknown.Value, Languages));
            }

            foreach (string language in Languages)
            {
                SourceText text = translations[language] as SourceText ?? throw part.Fault($"This text is missing in '{language}'.");
                _texts[language][$"{prefix}_{part.Value}{suffix}"] = Placeholder().Replace(text.Value.Trim(), match =>
                {
                    (SourceText labelled, SourceRecord[] owners) = Labelled(text, match.Groups[1].Value, source.Owner, records);
                    return Mention(labelled, owners, source, ParamsOf(source.Record, part.Value));
                });
            }
        }
    }

    /// <summary>
    /// The name must begin with a letter, so a "{0}" written by hand is left as it is.
    /// </summary>
    [GeneratedRegex(@"\{([A-Za-z][\w-]*)\}")]
    private static partial Regex Placeholder();

    /// <summary>
    /// Identity effects are named by their index in the identity that holds them: the third effect
    /// of identity 7 has the key Identity_7_Efect_2. That identity must already be in metas, or the
    /// effect is refused.
    /// </summary>
    private static (string Prefix, string Suffix, string[] Parts) KeysOf(Source source, BattleMetas metas) => source.Record switch
    {
        EntityRes entity => ($"Entity_{entity.ResID}", "", ["Name", "Desc"]),
        SkillRes skill => ($"Skill_{skill.ResId}", "", ["Name", "Desc", "Desc2"]),
        BuffRes buff => ($"Buff_{buff.ResId}", "", ["Name", "Desc"]),
        EquipmentRes equipment => ($"Equipment_{equipment.ResId}", "", ["Name", "Desc", "Desc2"]),
        IdentityRes identity => ($"Identity_{identity.ResId}", "", ["Name", "Desc"]),
        IdentityEffectRes level when metas.IdentityList.Find(identity => identity.Effects.Contains(level)) is { } identity =>
            ($"Identity_{identity.ResId}", $"_{Array.IndexOf(identity.Effects, level)}", ["Efect", "Efect2"]),
        _ => throw source.Texts.Fault($"A {source.Record.GetType().Name} has no texts."),
    };

    /// <summary>The field whose member paths fill the placeholders of a text; null for a text that the game shows as it stands.</summary>
    private static FieldInfo? ParamsOf(object record, string part) =>
        part is "Desc2" or "Efect" or "Efect2" ? record.GetType().GetField(nameof(SkillRes.DescParams)) : null;

    /// <summary>Looks in the text's own record first, then in the other records of its file.</summary>
    private static (SourceText Value, SourceRecord[] Owners) Labelled(
        SourceText text, string label, SourceRecord owner, List<SourceRecord> records)
    {
        // The owners are returned with the value, so that PathTo searches the same records in
        // which the label was found.
        SourceRecord[] owners = owner.Body.Values().Any(value => value.Label == label)
            ? [owner]
            : [.. records.Where(record => record.Name.File == owner.Name.File)];
        SourceText[] values = [.. owners.SelectMany(record => record.Body.Values())];
        // A label may occur more than once as long as the written values are equal; the first then
        // stands for them.
        return values.Where(value => value.Label == label).DistinctBy(value => value.Value).ToArray() switch
        {
            [var only] => (only, owners),
            [] => throw text.Fault(Spelling.Unknown("label", label, values.Select(value => value.Label).OfType<string>())),
            [var first, var second, ..] =>
                throw text.Fault($"Different values are labelled !{label}, in lines {first.Line} and {second.Line}."),
        };
    }

    /// <summary>What stands in a text for a labelled value. A record without stars shows the values of all.</summary>
    private string Mention(SourceText value, SourceRecord[] owners, Source source, FieldInfo? descParams)
    {
        // With values 10, 20 and 30, a record with stars shows 20 at star 1, while one without
        // shows 10/20/30, or a placeholder in place of each number.
        string[] byStar = Units.ByStar(value);
        return source.Owner.HasStars ? At(source.Star) : string.Join('/', Enumerable.Range(0, byStar.Length).Select(At));

        string At(int star)
        {
            // Past its end a value repeats its last entry, so a single one serves for all stars.
            string shown = Units.Shown(byStar[Math.Min(star, byStar.Length - 1)]);
            if (descParams == null || Numbers.PathTo(value.Label!, owners, star, shown, source.Record) is not { } path)
            {
                return shown;
            }

            // The languages share this array, so a path added for one is found again for the next
            // and keeps its index. The first path gives {0}.
            string[] paths = (string[])descParams.GetValue(source.Record)!;
            if (!paths.Contains(path))
            {
                descParams.SetValue(source.Record, paths = [.. paths, path]);
            }

            return $"{{{Array.IndexOf(paths, path)}}}";
        }
    }

    /// <summary>
    /// Record receives the paths, Owner is where labels are looked up first, and Star counts from
    /// zero.
    /// </summary>
    public sealed record Source(object Record, SourceMap Texts, SourceRecord Owner, int Star);
}
