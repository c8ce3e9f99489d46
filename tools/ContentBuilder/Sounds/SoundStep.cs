/*
 * Packs the recordings listed in sounds.json into one AudioClip for each sound, with rules drawn
 * from its row and from mix.json. Build reports files without a row, groups the rows into sounds,
 * checks the names that the mix uses, and then adds the assets. Those faults are collected through
 * context.Error, so one run can show several, whereas an unknown bus throws and ends the step at
 * once.
 */
using System.Text.RegularExpressions;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Stores each sound with its rules. Numbered files outside the music are takes of one sound: "battle/swing-2" of "battle/swing".
/// </summary>
public sealed partial class SoundStep : IContentStep
{
    private const string ListFile = "sounds/sounds.json";
    private const string MixFile = "sounds/mix.json";

    public string Name => "sounds";

    public IReadOnlyList<string> Inputs => [Name];

    public void Build(BuildContext context)
    {
        Mix mix = context.ReadJson<Mix>(MixFile);
        Dictionary<string, Take> takes = context.ReadJson<Dictionary<string, Take>>(ListFile);
        foreach (string file in context.Files(Name, "*.ogg").Except(takes.Values.Select(take => $"{Name}/{take.File}")))
        {
            // Cuts off the folder with its slash, and the ending: "sounds/battle/swing-2.ogg"
            // becomes "battle/swing-2", the key its row would have.
            string sound = file[(Name.Length + 1)..^".ogg".Length];
            context.Error(file, 0, $$"""It needs a row in {{ListFile}}: "{{sound}}": {"file": "{{sound}}.ogg", "bus": "ui"}""");
        }

        // "battle/swing" and "battle/swing-2" both fall under "battle/swing", but music keeps its
        // whole key, so a numbered track stays a sound of its own. The bus of each row is looked
        // up here, before any asset is added.
        ILookup<string, Take> sounds = takes.ToLookup(
            entry => BusOf(context, entry.Value, mix).IsMusic ? entry.Key : TakeNumber().Replace(entry.Key, ""), entry => entry.Value);
        // The mix must use the names of sounds and not of takes: "battle/swing-2" is unknown here
        // once it is grouped under "battle/swing".
        foreach (string name in mix.Frequent.Concat([.. mix.LeftOutInCrowds, .. mix.Blows, .. mix.Resumed])
            .Where(name => !sounds.Contains(name)))
        {
            int line = RecipeException.LineOf(context.ReadText(MixFile), name);
            context.Error(MixFile, line, Spelling.Unknown("sound", name, sounds.Select(sound => sound.Key)));
        }

        foreach (IGrouping<string, Take> sound in sounds)
        {
            context.AddAsset<AudioClip>(sound.Key, writer =>
            {
                // The first take speaks for the whole sound: bus, priority and the other rules of
                // later rows have no effect, while Samples and Gain are read for each take. The
                // head states how many takes follow, so the loop must write exactly that many.
                AudioClip.WriteHead(writer, RulesOf(context, sound.Key, sound.First(), mix), sound.Count());
                foreach (Take take in sound)
                {
                    Write(writer, take, context);
                }
            });
        }
    }

    private static void Write(BinaryWriter writer, Take take, BuildContext context)
    {
        string path = "sounds/" + take.File;
        try
        {
            Recording.Write(writer, context.ReadBytes(path), take.Samples, take.Gain);
        }
        catch (ArgumentException)
        {
            // The loop goes on to the next take, so the clip then holds fewer takes than its head
            // states. It never reaches the output, since a step with errors is not committed.
            context.Error(path, 0, "This is no Ogg Vorbis file.");
        }
    }

    /// <summary>
    /// A bus is known by its key in the mix, so the name is copied into the record here.
    /// </summary>
    private static SoundBus BusOf(BuildContext context, Take take, Mix mix) => mix.Buses.TryGetValue(take.Bus, out SoundBus? bus)
        ? bus with { Name = take.Bus }
        : throw new ContentException(
            ListFile, RecipeException.LineOf(context.ReadText(ListFile), take.Bus), Spelling.Unknown("bus", take.Bus, mix.Buses.Keys));

    private static SoundRules RulesOf(BuildContext context, string name, Take take, Mix mix)
    {
        var rules = new SoundRules
        {
            Bus = BusOf(context, take, mix),
            Priority = take.Priority,
            Vary = take.Vary,
            Duck = take.Duck,
            Accent = take.Accent,
            Entries = take.Entries ?? [0],
            IsBlow = mix.Blows.Contains(name),
            IsLeftOutInCrowds = mix.LeftOutInCrowds.Contains(name),
            Resumes = mix.Resumed.Contains(name),
        };
        // Sounds that are not listed as frequent keep the values of AtOnce and Gap that SoundRules
        // sets itself.
        return mix.Frequent.Contains(name) ? rules with { AtOnce = 2, Gap = 0.09f } : rules;
    }

    [GeneratedRegex(@"-\d+$")]
    private static partial Regex TakeNumber();

    /// <summary>The last four are notes for people.</summary>
    private sealed record Take(string File, string Bus, int? Samples = null, float Gain = 0, int Priority = 0, float Vary = 0,
        float Duck = 0, float Accent = 0, int[]? Entries = null,
        float Seconds = 0, bool Loop = false, float Lufs = 0, string Plays = "");

    private sealed record Mix(Dictionary<string, SoundBus> Buses, string[] Frequent, string[] LeftOutInCrowds,
        string[] Blows, string[] Resumed);
}
