/*
 * Builds the markup of figure templates from the figure recipes, the effect recipes and the battle
 * looks. Of makes one template for each pair of star level and distance, and fills it with Config
 * and, except for avatars, with Feedback. Star sizes are read once and shared by both.
 */
using System.Xml.Linq;

namespace Vexmoor.ContentBuilder;

/// <summary>The templates of figures, under the keys that <see cref="FigureKeys"/> gives them.</summary>
public sealed class FigureTemplates(RecipeBook book, RecipeBook effects, BattleLooks looks)
{
    /// <summary>Leaves an avatar room to grow with its player's wins.</summary>
    private const float AvatarScale = 0.8f;

    /// <summary>
    /// Index 0 is one star. A star entry without a size counts as 1.
    /// </summary>
    private readonly float[] _starSizes = [.. book["stars"].Items().Select(star => star.Field("size").Number(1))];

    /// <summary>
    /// A figure with stars gets two templates for each star level, close and not close: three
    /// levels make six. Without stars it gets two. The key must contain a colon, since the part
    /// after it becomes the name.
    /// </summary>
    public IEnumerable<(string Key, XElement Markup)> Of(FigureRecipe figure) =>
        from stars in Enumerable.Range(1, figure.HasStars ? _starSizes.Length : 1)
        from close in new[] { false, true }
        let key = FigureKeys.TemplateOf(figure, stars, close)
        select (key, new XElement(
            nameof(ModelRenderer), new XAttribute("name", key.Split(':')[1]), new XAttribute("model", figure.ModelName(stars, close)),
            new XElement($"With.{nameof(ActorModelBinder)}"),
            new XElement($"With.{nameof(RoleEntityPerformer)}", Config(figure)),
            figure.Kind == FigureKind.Avatar ? [] : Feedback(figure, stars)));

    private static XElement List(string name, string field, IEnumerable<object> values) =>
        new(name, values.Select(value => new XElement("item", new XAttribute(field, value))));

    /// <summary>A piece's size is in its model; a called one has one model, which grows with its caller's stars.</summary>
    private XElement Config(FigureRecipe figure) => new("config", figure.Kind switch
    {
        FigureKind.Called => [List("lvlConfig", "sceneScale", _starSizes.Cast<object>())],
        FigureKind.Avatar => new[]
        {
            List("lvlConfig", "sceneScale", [AvatarScale]),
            List("showUpVoices", "audio", [$"Sound/Voice:{figure.Id}-hello"]),
            List("winVoices", "audio", [$"Sound/Voice:{figure.Id}-cheer", $"Sound/Voice:{figure.Id}-laugh"]),
        },
        _ => [],
    });

    /// <summary>
    /// Builds the hit and death feedback and the ring, which starts inactive. The race in the
    /// figure's own recipe wins over "raceOfFigure". A race without looks or without "bits" stops
    /// the build with a message that tells where to add it.
    /// </summary>
    private XElement[] Feedback(FigureRecipe figure, int stars)
    {
        string race = figure.Race ?? looks.RaceOfFigure.GetValueOrDefault(figure.Id, "");
        BattleLooks.Stuff stuff = looks.Races.GetValueOrDefault(race)
            ?? throw new ContentException(BattleLooks.File, 0,
                $"Give '{figure.Id}' one of the races under \"races\", in \"raceOfFigure\".");
        string bits = effects["races"].Field(race).Field("bits").Text()
            ?? throw new ContentException(EffectsStep.File, 0, $"Give the race '{race}' its \"bits\" under \"races\".");
        // Only a piece takes its star size here: a recipe size of 1.2 and a star size of 1.5 make
        // a ring of 1.8. The others keep the recipe size.
        float size = figure.Recipe.Field("size").Number(1) * (figure.Kind == FigureKind.Piece ? _starSizes[stars - 1] : 1);
        return
        [
            new XElement(
                $"With.{nameof(UnitFeedback)}", new XAttribute("ring", "#Ring"),
                new XAttribute("bitsEffect", $"Effect/{bits}"),
                new XAttribute("hitSound", stuff.Hit), new XAttribute("deathSound", stuff.Death)),
            new XElement(
                nameof(EffectPlayer), new XAttribute("name", "Ring"), new XAttribute("effect", "stand"), new XAttribute("scale", size),
                new XAttribute("active", false)),
        ];
    }
}
