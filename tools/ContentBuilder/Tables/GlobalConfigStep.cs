/*
 * Turns the settings source into a GlobalConfig and stores it as scrambled JSON under the resource
 * key of that class. RecordBinder fills the object first, because the checks then look at bound
 * values, not at the source. The checks report errors and carry on instead of throwing, so one
 * build can list several faults.
 */
using System.Text;

namespace Vexmoor.ContentBuilder;

/// <summary>Builds the client's settings file from content/settings.yaml.</summary>
public sealed class GlobalConfigStep : IContentStep
{
    private const string Source = "settings.yaml";
    private const int Qualities = 5;

    public string Name => "settings";

    public IReadOnlyList<string> Inputs => [Source];

    public IReadOnlyList<string> After => ["names", "texts"];

    public bool ReadsClient => true;

    public void Build(BuildContext context)
    {
        SourceMap source = new SourceReader(Source, context.ReadText(Source)).Read();
        var config = new GlobalConfig();
        new RecordBinder(new BattleCompiler(context), null, 0).Fill(config, source, null);

        void Require(bool holds, string field, string otherwise)
        {
            if (!holds)
            {
                context.Error(Source, source[field]?.Line ?? 0, $"{field}: {otherwise}");
            }
        }

        void RequireKnown(string kind, string field, IEnumerable<string> names)
        {
            // Each unknown name gets an error of its own, but all of them point at the line of the
            // field.
            IReadOnlySet<string> known = context.KnownNames(kind)!;
            foreach (string name in names.Where(name => !known.Contains(name)))
            {
                Require(false, field, Spelling.Unknown(kind, name, known));
            }
        }

        Require(AreVisible(config.QualityColors, Qualities), nameof(config.QualityColors), $"It needs {Qualities} colours.");
        Require(AreVisible(config.QualityDropColors, Qualities + 1), nameof(config.QualityDropColors),
            "It needs one colour more, for \"any\".");
        Require(AreVisible([config.ChatMsgCfg.CampColor], 1), nameof(config.ChatMsgCfg), "It needs a CampColor.");
        Require(config.ChannelCfgs.Count > 0, nameof(config.ChannelCfgs), "It needs a channel.");
        Require(config.HallBgm.Count > 0, nameof(config.HallBgm), "It needs a piece of music.");
        Require(config.MatchingBgm.Count > 0, nameof(config.MatchingBgm), "It needs a piece of music.");
        RequireKnown(AudioManager.ClipNames, nameof(config.HallBgm), config.HallBgm);
        RequireKnown(AudioManager.ClipNames, nameof(config.MatchingBgm), config.MatchingBgm);
        // Each key needs two texts: "Dash" asks for "Dash" and "DashReplace".
        RequireKnown(TextStep.KeyNames, nameof(config.SkillDesc2Config),
            config.SkillDesc2Config.Config.SelectMany(key => new[] { key, key + "Replace" }));

        byte[] json = Encoding.UTF8.GetBytes(JsonMapper.ToJson(config));
        context.AddFile(ResourceConfigAttribute.GetResouceKey<GlobalConfig>()!, Scramble.Running(json));
    }

    /// <summary>
    /// The count must match exactly, so six colours where five belong fail too. A colour with an
    /// alpha of 0 fails as well.
    /// </summary>
    private static bool AreVisible(List<Color> colors, int count) => colors.Count == count && colors.TrueForAll(color => color.A > 0f);
}
