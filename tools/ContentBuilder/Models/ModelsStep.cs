using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Builds figures, props and places from their recipes. The assets are named "figure/acorn-2" (two stars), "figure/troll",
/// each also with "-close" for close-ups, "prop/lantern", "place/moor" and, with a second board, "place/moor-team".
/// </summary>
public sealed class ModelsStep : IContentStep
{
    /// <summary>Change it with any code that changes what is built from the same recipes.</summary>
    private const string Version = "models 6";

    private const string SceneryFile = "models/scenery.json";
    private const float CloseDetail = 2, TeamBoardDistance = 21, BaseRadius = 0.38f;

    public string Name => "models";

    public IReadOnlyList<string> Inputs => [FigureRecipe.BookFile, FigureRecipe.CalledFile, SceneryFile];

    public void Build(BuildContext context)
    {
        RecipeBook figures = RecipeBook.Open(context, FigureRecipe.BookFile), scenery = RecipeBook.Open(context, SceneryFile);
        FigureRecipe[] recipes = FigureRecipe.All(context, figures);
        RefuseTwins(context, recipes);
        List<(string File, Action Build)> jobs =
        [
            .. SceneryJobs(context, scenery, figures).Select(job => (SceneryFile, job)),
            .. recipes.Select(figure => (figure.File, (Action)(() => FigureFields.Check(figure)))),
            .. FigureJobs(context, figures, recipes),
        ];
        Parallel.ForEach(Partitioner.Create(jobs, loadBalance: true), job =>
        {
            try
            {
                job.Build();
            }
            catch (RecipeException fault)
            {
                context.Error(job.File, RecipeException.LineOf(context.ReadText(job.File), fault.Word), fault.Message);
            }
        });
    }

    private static void RefuseTwins(BuildContext context, FigureRecipe[] figures)
    {
        if (figures.GroupBy(figure => figure.ModelName(1, close: false)).FirstOrDefault(same => same.Count() > 1)?.Last() is { } twin)
        {
            string text = context.ReadText(twin.File);
            int entry = Math.Max(0, text.LastIndexOf($"\"id\": \"{twin.Id}\"", StringComparison.Ordinal));
            throw new ContentException(twin.File, text.AsSpan(0, entry).Count('\n') + 1, $"There already is a figure '{twin.Id}'. Rename one.");
        }
    }

    private static string IdOf(JsonElement recipe) => recipe.Field("id").Text() ?? throw new RecipeException("A recipe has no id.", "");

    private static string Digest(RecipeBook book, params string[] sections) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(sections.Select(section => book[section])))));

    private static void Add<T>(BuildContext context, string name, string sources, Action<BinaryWriter> write)
        where T : Asset, IStoredAsset
    {
        try
        {
            context.AddAsset<T>(
                name, BuildContext.Cached(Version, Encoding.UTF8.GetBytes(name + sources), () => BuildContext.Bytes(write)));
        }
        catch (Exception fault) when (fault is InvalidOperationException or FormatException or ArgumentException)
        {
            throw new RecipeException($"A field in the recipe of '{name}' has the wrong form. {fault.Message}", name.Split('/', '-')[1]);
        }
    }

    private static IEnumerable<Action> SceneryJobs(BuildContext context, RecipeBook book, RecipeBook figures)
    {
        string shared = Digest(book, "palette", "materials", "kits", "props", "match") + Digest(figures, "light", "card");
        JsonElement[] scenes = [.. book["town"].Items(), .. book["boards"].Items(), .. book["scenes"].Items()];
        JsonElement Complete(JsonElement scene, int steps = 0)
        {
            if (scene.Field("like").Text() is not { } like)
            {
                return scene;
            }

            if (steps == scenes.Length)
            {
                throw new RecipeException($"The place '{IdOf(scene)}' is like one that is like it in turn. One of them must stand alone.", IdOf(scene));
            }

            int model = Array.FindIndex(scenes, other => IdOf(other) == like);
            return model < 0
                ? throw RecipeException.Unknown("place", like, scenes.Select(IdOf))
                : Complete(scenes[model], steps + 1).With(scene);
        }

        Action Place(JsonElement scene, string suffix = "", float twinDistance = 0) => () =>
        {
            JsonElement whole = Complete(scene);
            Add<Place>(context, $"place/{IdOf(scene)}{suffix}", shared + whole, writer =>
                new SceneryBuilder(book.Repainted(whole.Field("palette")), whole, twinDistance).Build().Write(writer));
        };

        Action Prop(JsonElement prop) => () => Add<Model>(context, $"prop/{IdOf(prop)}", shared, writer =>
            (new FigureBuilder(book, prop).ToPlan(LayerBuilder.UseOf(prop)) with { Studio = LookReader.ReadStudio(figures) })
                .Write(writer));

        return
        [
            .. scenes.Select(scene => Place(scene)),
            .. book["boards"].Items().Take(1).Select(board => Place(board, "-team", TeamBoardDistance)),
            .. book["props"].Items().Select(Prop),
        ];
    }

    private static IEnumerable<(string File, Action Build)> FigureJobs(BuildContext context, RecipeBook book, FigureRecipe[] figures)
    {
        string shared = Digest(book, "palette", "materials", "light", "card", "stars", "kits", "bodies", "weapons");
        var motionSets = new ConcurrentDictionary<string, bool>();
        return
            from figure in figures
            let recipe = figure.Recipe
            from stars in Enumerable.Range(1, figure.Kind == FigureKind.Piece ? book["stars"].Items().Length : 1)
            from close in new[] { true, false }
            select (figure.File, (Action)(() =>
            {
                var motions = new MotionSetBuilder(book, recipe);
                if (motionSets.TryAdd(motions.Name, true))
                {
                    Add<MotionSet>(context, motions.Name, Digest(book, "animations"), writer => MotionSet.Write(writer, motions.Build()));
                }

                string name = figure.ModelName(stars, close);
                Add<Model>(context, name, shared + recipe, writer =>
                {
                    ModelPlan plan =
                        new FigureBuilder(book, recipe, stars, close ? CloseDetail : 1).ToPlan(new(HasOutline: true, CastsShadow: true));
                    (plan with { Motions = motions.Name, FootRadius = BaseRadius * plan.Size, Studio = LookReader.ReadStudio(book) })
                        .Write(writer);
                });
            }));
    }
}
