namespace Vexmoor.ContentBuilder;

/// <summary>
/// What a fight adds to the recipes: for each sound the effects that it comes with, how high shots rise that no skill describes,
/// the seconds until an effect strikes that the rules start together with the damage, the effects that are as wide as the board,
/// and for each race or single figure what a hit and its fall sound like.
/// </summary>
public sealed record BattleLooks(
    Dictionary<string, string[]> Sounds, Dictionary<string, float> Arches, Dictionary<string, BattleLooks.Stuff> Races,
    Dictionary<string, string> RaceOfFigure, Dictionary<string, float> RunUps, string[] Rails)
{
    public const string File = "effects/battle.json";

    public string SoundOf(string effect) => Sounds.FirstOrDefault(sound => sound.Value.Contains(effect)).Key ?? "";

    public void Check(BuildContext context, string[] effects, string[] figures)
    {
        Require("effect", Sounds.Values.SelectMany(names => names).Concat(Arches.Keys).Concat(RunUps.Keys).Concat(Rails), effects);
        Require("figure", RaceOfFigure.Keys, figures);
        Require("race", RaceOfFigure.Values, Races.Keys);
        Require("sound", Sounds.Keys.Concat(Races.Values.SelectMany(stuff => new[] { stuff.Hit, stuff.Death })),
            context.KnownNames(AudioManager.ClipNames)!);

        void Require(string kind, IEnumerable<string> used, IEnumerable<string> known)
        {
            foreach (string name in used.Except(known))
            {
                context.Error(File, RecipeException.LineOf(context.ReadText(File), name), Spelling.Unknown(kind, name, known));
            }
        }
    }

    /// <summary>The sounds of a figure that is hit and that falls.</summary>
    public sealed record Stuff(string Hit, string Death);
}
