/*
 * Turns the animations section of a recipe book into the clips of one figure. The constructor
 * settles only two words, the set and the attack, and besides the animations nothing else shapes
 * the result, so figures with an equal Name can share one list. Build has ReadSets walk from the
 * set through its bases, while ReadClip, ReadTrack and ReadKeys turn the JSON into motions. It
 * then marks landings and adds copies under further names.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Gathers the clips of a figure: those of its set and of the sets below it, and the same under the names that the game plays.
/// </summary>
public sealed class MotionSetBuilder
{
    private static readonly Dictionary<string, MotionEase> Eases = new()
    {
        ["io"] = MotionEase.Smooth,
        ["lin"] = MotionEase.Linear,
        ["in"] = MotionEase.In,
        ["out"] = MotionEase.Out,
        ["pow"] = MotionEase.Late,
        ["hold"] = MotionEase.Hold,
        ["back"] = MotionEase.Back,
        ["boing"] = MotionEase.Boing,
    };

    private static readonly Dictionary<string, MotionChannel> Channels =
        new() { ["p"] = MotionChannel.Move, ["r"] = MotionChannel.Turn, ["s"] = MotionChannel.Scale };

    private readonly RecipeBook _book;
    private readonly string _set;
    private readonly string _attack;

    public MotionSetBuilder(RecipeBook book, JsonElement figure)
    {
        _book = book;
        _set = figure.Field("set").Or(FigureBuilder.BodyOf(book, figure).Field("set")).Text() ?? "";
        // The left hand counts only when the right holds nothing. Bare hands, or a weapon without
        // an attack of its own, give "swing", so Build then needs a clip "attack_swing".
        string? weapon = figure.Field("hold").Field("r").Or(figure.Field("hold").Field("l")).Text();
        _attack = (weapon == null ? null : book["weapons"].Entry(weapon, "weapon").Field("attack").Text()) ?? "swing";
    }

    /// <summary>Equal for all figures that move and strike alike.</summary>
    public string Name => $"motions/{_set}-{_attack}";

    public List<ModelMotion> Build()
    {
        Dictionary<string, ModelMotion> own = ReadSets();
        ModelMotion Clip(string name) => own.GetValueOrDefault(name) ?? throw RecipeException.Unknown("clip", name, own.Keys);
        ModelMotion As(string name, string clip, MotionEnd? end = null) => Clip(clip) with { Name = name, End = end ?? Clip(clip).End };
        // The event takes the name that the motion has by now, so Landing must wrap As: the copy
        // of "run" gets "jump_down", not "run_down".
        static ModelMotion Landing(ModelMotion motion) => motion with { Event = motion.Name + "_down", EventTime = LandingTime(motion) };

        // Must come before the list is put together, because the spread of own.Values has to pick
        // up the version with the event.
        own["born"] = Landing(Clip("born"));
        return
        [
            .. own.Values.OrderByDescending(motion => motion.Name == "idle"),
            .. Enumerable.Range(1, 5).Select(number => As($"attack0{number}", "attack_" + _attack)),
            As("skill01", "skill"), As("death", "die"), As("vertigo", "dizzy"),
            As("upgrade", "victory", MotionEnd.Return), Landing(As("jump", "run", MotionEnd.Return)),
            As("walk", "run"), As("provoke", "attack_cast"),
        ];
    }

    /// <summary>When the figure has first come down again.</summary>
    private static float LandingTime(ModelMotion motion)
    {
        // False sorts before true, so a track of the root wins over one of the body.
        MotionKey[] keys = motion.Tracks.Where(track => track is { Channel: MotionChannel.Move, Part: "root" or "body" })
            .OrderBy(track => track.Part != "root").FirstOrDefault()?.Keys ?? [];
        // Takes the end of the first stretch between two keys on which the height falls: heights
        // 0, 0.5, 0 at times 0, 0.3, 0.6 give 0.6. Without a fall it is the clip's length.
        return keys.Zip(keys.Skip(1)).Where(way => way.Second.Value.Y < way.First.Value.Y).Select(way => way.Second.Time)
            .FirstOrDefault(motion.Length);
    }

    private static ModelMotion ReadClip(JsonProperty clip)
    {
        JsonElement fields = clip.Value.Only("len", "loop", "hold", "mark", "parts", "fade", "flash");
        MotionTrack[] tracks =
        [
            .. fields.Field("parts").Fields().Select(ReadTrack),
            new("root", MotionChannel.Fade, ReadKeys(fields.Field("fade"), 1)),
            new("root", MotionChannel.Flash, ReadKeys(fields.Field("flash"), 1)),
        ];
        MotionEnd end = fields.Field("loop").Flag() ? MotionEnd.Loop : fields.Field("hold").Flag() ? MotionEnd.Hold : MotionEnd.Return;
        return new ModelMotion(
            clip.Name, fields.Field("len").Number(1), end, fields.Field("mark").Number(), [.. tracks.Where(t => t.Keys.Length > 0)]);
    }

    private static MotionTrack ReadTrack(JsonProperty track) =>
        track.Name.Split('.') is [string part, string letter] && Channels.TryGetValue(letter, out MotionChannel channel)
            ? new MotionTrack(part, channel, ReadKeys(track.Value, 3))
            : throw new RecipeException($"The track '{track.Name}' must end in .p, .r or .s.", track.Name);

    private static MotionKey[] ReadKeys(JsonElement keys, int values) => Array.ConvertAll(keys.Items(), key =>
    {
        // The ease follows the time and the values: in [0.5, 0, 1, 0, "out"] it is item 4, and for
        // a fade or flash item 2.
        string ease = key.Item(1 + values).Text() ?? "io";
        return new MotionKey(key.Item(0).Number(), values == 1 ? key.Item(1).Triple() : key.Triple(1),
            Eases.TryGetValue(ease, out MotionEase known) ? known : throw RecipeException.Unknown("ease", ease, Eases.Keys));
    });

    private Dictionary<string, ModelMotion> ReadSets()
    {
        var clips = new Dictionary<string, ModelMotion>();
        var seen = new HashSet<string>();
        // Goes from the set to its base and on. TryAdd keeps the first clip of a name, so a set
        // overrides the sets below it. The walk ends at a set without a base, or at one already
        // seen, so a ring of bases cannot run for ever.
        for (string? name = _set; name != null && seen.Add(name);)
        {
            JsonElement set = _book["animations"].Entry(name, "set of clips").Only("base", "clips");
            foreach (JsonProperty clip in set.Field("clips").Fields())
            {
                clips.TryAdd(clip.Name, ReadClip(clip));
            }

            name = set.Field("base").Text();
        }

        return clips;
    }
}
