/*
 * Opens the effect and figure recipes and the battle looks, checks their names against each other,
 * and only then adds the templates from EffectTemplates and FigureTemplates as assets.
 */
using System.Xml.Linq;

namespace Vexmoor.ContentBuilder;

/// <summary>Writes the templates that follow from the recipes: one for each figure, each effect and each shot.</summary>
public sealed class LooksStep : IContentStep
{
    public string Name => "looks";

    public IReadOnlyList<string> Inputs => [BattleLooks.File, EffectsStep.File, FigureRecipe.BookFile, FigureRecipe.CalledFile];

    public IReadOnlyList<string> After => ["effects", "models", NameList.Folder];

    public void Build(BuildContext context)
    {
        RecipeBook effects = RecipeBook.Open(context, EffectsStep.File), figures = RecipeBook.Open(context, FigureRecipe.BookFile);
        FigureRecipe[] recipes = FigureRecipe.All(context, figures);
        BattleLooks looks = context.ReadJson<BattleLooks>(BattleLooks.File);
        looks.Check(context, [.. effects["effects"].Fields().Select(effect => effect.Name)], [.. recipes.Select(recipe => recipe.Id)]);

        // BattleLooks.Check covers the races given in "raceOfFigure"; a race that a figure's own
        // recipe names is checked here.
        foreach (FigureRecipe figure in recipes)
        {
            if (figure.Race is { } race && !looks.Races.ContainsKey(race))
            {
                // Check reports its errors to the context and goes on, but this stops the step at
                // the first unknown race.
                throw new ContentException(figure.File, RecipeException.LineOf(context.ReadText(figure.File), race),
                    Spelling.Unknown("race", race, looks.Races.Keys));
            }
        }

        FigureKeys.Check(context, recipes);
        var templates = new FigureTemplates(figures, effects, looks);
        foreach ((string key, XElement markup) in new EffectTemplates(effects, looks).All().Concat(recipes.SelectMany(templates.Of)))
        {
            // The markup is written to text and parsed again, since MarkupXml.Parse takes a
            // string.
            context.AddAsset<Template>(key, MarkupXml.Parse(markup.ToString()).Write);
        }
    }
}
