using System.Text.RegularExpressions;

namespace Vexmoor.ContentBuilder;

/// <summary>Makes the language texts of records. "{damage}" in a text becomes the value labelled !damage, at the record's star.</summary>
internal sealed partial class RecordTexts
{
    private static readonly string[] Languages = ["en", "zh"];

    private readonly Dictionary<string, SortedDictionary<string, string>> _texts =
        Languages.ToDictionary(language => language, _ => new SortedDictionary<string, string>(StringComparer.Ordinal));

    /// <summary>For each language, its "key=text" lines.</summary>
    public IEnumerable<(string Language, string Lines)> Files =>
        _texts.Select(file => (file.Key, string.Concat(file.Value.Select(text => $"{text.Key}={text.Value.Replace("\n", "\\n")}\n"))));

    public void Add(Source source, BattleMetas metas, List<SourceRecord> records)
    {
        (string prefix, string suffix, string[] parts) = KeysOf(source, metas);
        foreach ((SourceText part, SourceNode value) in source.Texts.Entries)
        {
            if (!parts.Contains(part.Value))
                throw part.Fault(Spelling.Unknown("text", part.Value, parts));

            SourceMap translations = value.AsMap("A text");
            if (translations.Entries.Find(entry => !Languages.Contains(entry.Key.Value))?.Key is { } unknown)
                throw unknown.Fault(Spelling.Unknown("language", unknown.Value, Languages));

            foreach (string language in Languages)
            {
                SourceText text = translations[language] as SourceText ?? throw part.Fault($"This text is missing in '{language}'.");
                _texts[language][$"{prefix}_{part.Value}{suffix}"] =
                    Placeholder().Replace(text.Value.Trim(), match => Labelled(text, match.Groups[1].Value, source, records));
            }
        }
    }

    [GeneratedRegex(@"\{([A-Za-z][\w-]*)\}")]
    private static partial Regex Placeholder();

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

    /// <summary>Looks in the text's own record first, then in the other records of its file.</summary>
    private static string Labelled(SourceText text, string label, Source source, List<SourceRecord> records)
    {
        SourceText[] inFile =
            [.. records.Where(record => record.Name.File == source.Owner.Name.File).SelectMany(record => record.Body.Values())];
        SourceText[] own = [.. source.Owner.Body.Values().Where(value => value.Label == label)];
        SourceText[] found = [.. (own.Length > 0 ? own : inFile.Where(value => value.Label == label)).DistinctBy(value => value.Value)];
        if (found.Length == 0)
            throw text.Fault(Spelling.Unknown("label", label, inFile.Select(value => value.Label).OfType<string>()));
        if (found.Length > 1)
            throw text.Fault($"Different values are labelled !{label}, in lines {found[0].Line} and {found[1].Line}.");

        string[] byStar = Units.ByStar(found[0]);
        return source.Owner.HasStars
            ? Units.Shown(byStar[Math.Min(source.Star, byStar.Length - 1)])
            : string.Join('/', byStar.Select(Units.Shown));
    }

    public sealed record Source(object Record, SourceMap Texts, SourceRecord Owner, int Star);
}
