/*
 * Turns the recipe files into stored assets by way of a list of independent jobs. Build opens the
 * books, refuses double ids and then lists checks and builders together, which run in parallel and
 * in no fixed order. Each builder hands Add a name, the text of its sources and a writer, and the
 * name and sources make the key under which the bytes are cached. A RecipeException in a job
 * becomes an error at a line of its file, and the other jobs go on. The jobs for figures share one
 * record of the motion sets already taken.
 */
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
    private const string Version = "models 17";

    private const string SceneryFile = "models/scenery.json";
    private static readonly string[] PropFields =
        ["id", "colors", "parts", "detail", "ink", "noCast", "floor", "ao", "air", "vary", "glow", "lamp"];

    private const float CloseDetail = 2, TeamBoardDistance = 21, BaseRadius = 0.38f;

    /// <summary>How far, in pixels, an edge of a far mesh may lie from its place.</summary>
    private const float FarPixelsOff = 1.9f;

    /// <summary>The share of a figure's corners above which a far mesh is not worth its place.</summary>
    private const float MostFarCorners = 0.9f;

    /// <summary>
    /// Far has the usual detail but may stray from the true shape. Dividing by Model.FarPixels
    /// turns the allowance from pixels into a share of the figure's size on screen.
    /// </summary>
    private static readonly Fineness Usual = new(1), Close = new(CloseDetail), Far = new(1, FarPixelsOff / Model.FarPixels);

    public string Name => "models";

    public IReadOnlyList<string> Inputs => [FigureRecipe.BookFile, FigureRecipe.CalledFile, SceneryFile];

    public void Build(BuildContext context)
    {
        RecipeBook figures = RecipeBook.Open(context, FigureRecipe.BookFile), scenery = RecipeBook.Open(context, SceneryFile);
        FigureRecipe[] recipes = FigureRecipe.All(context, figures);
        RefuseTwins(context, recipes);
        List<Job> jobs =
        [
            new(FigureRecipe.BookFile, "", () => figures.Root.Only(
                "palette", "materials", "light", "card", "stars", "kits", "bodies", "weapons", "animations", "pieces", "monsters",
                "avatars")),
            new(SceneryFile, "", () => scenery.Root.Only("palette", "materials", "kits", "props", "match", "boards", "scenes", "town")),
            .. SceneryJobs(context, scenery, figures),
            new(FigureRecipe.BookFile, "bodies", () => CheckColors(figures, recipes)),
            new(FigureRecipe.BookFile, "animations", () => CheckTracks(figures, recipes)),
            .. recipes.Select(figure => new Job(figure.File, figure.Id, () => FigureFields.Check(figure))),
            .. FigureJobs(context, figures, recipes),
        ];
        // Jobs differ much in work, so threads fetch them as they become free instead of getting
        // fixed ranges. A job must not count on another having run. Exceptions other than
        // RecipeException are not caught here and leave the loop inside an AggregateException.
        Parallel.ForEach(Partitioner.Create(jobs, loadBalance: true), job =>
        {
            try
            {
                job.Build();
            }
            catch (RecipeException fault)
            {
                context.Error(job.File, RecipeException.LineOf(context.ReadText(job.File), fault.Word, job.Entry), fault.Message);
            }
        });
    }

    private static void RefuseTwins(BuildContext context, FigureRecipe[] figures)
    {
        // Ids must differ across all kinds, since each becomes part of a "figure/" name. The last
        // of the group is blamed: if a piece and a monster share an id, it is the monster, which
        // All lists later.
        if (figures.GroupBy(figure => figure.Id).FirstOrDefault(same => same.Count() > 1)?.Last() is { } twin)
        {
            throw new ContentException(twin.File, twin.LineIn(context), $"There already is a figure '{twin.Id}'. Rename one.");
        }
    }

    /// <summary>The colours of bodies and stars may also be for the parts of one figure, or for a weapon.</summary>
    private static void CheckColors(RecipeBook book, FigureRecipe[] figures)
    {
        IEnumerable<JsonElement> shapes =
            PartsOf(book, figures).Concat(book["weapons"].Fields()).SelectMany(owner => owner.Value.Field("shapes").Items());
        // Gathers the colours used by the shapes of all parts and weapons. With is called below
        // only for its exception on a name that neither these nor the default slots know; its
        // result is dropped.
        string[] painted = [.. new ShapeEmitter(book, stars: 1, Usual).ColorsOf(shapes)];
        foreach (JsonElement owner in book["bodies"].Fields().Select(body => body.Value).Concat(book["stars"].Items()))
        {
            ColorSlots.Default.With(owner.Field("colors"), painted);
        }
    }

    /// <summary>Figures share clips, so a track may be for a part that only some of them have.</summary>
    private static void CheckTracks(RecipeBook book, FigureRecipe[] figures)
    {
        // The root is added by hand because tracks may move it though no recipe lists it as a
        // part. For the track "hand_r.p" the name looked up is "hand_r".
        string[] parts = [FigureBuilder.Root, .. PartsOf(book, figures).Select(part => part.Name)];
        foreach (string track in book["animations"].Fields().SelectMany(set => set.Value.Field("clips").Fields())
            .SelectMany(clip => clip.Value.Field("parts").Fields()).Select(track => track.Name))
        {
            if (track.Split('.')[0] is var part && !parts.Contains(part))
            {
                throw new RecipeException(Spelling.Unknown("part", part, parts), track);
            }
        }
    }

    private static IEnumerable<JsonProperty> PartsOf(RecipeBook book, FigureRecipe[] figures) =>
        book["bodies"].Fields().Select(body => body.Value).Concat(figures.Select(figure => figure.Recipe))
            .SelectMany(owner => owner.Field("parts").Fields());

    private static string IdOf(JsonElement recipe) => recipe.Field("id").Text() ?? throw new RecipeException("A recipe has no id.", "");

    /// <summary>
    /// Hashes the sections as they are written, so even a change of spacing gives a new digest.
    /// </summary>
    private static string Digest(RecipeBook book, params string[] sections) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(sections.Select(section => book[section])))));

    /// <summary>
    /// The sources must cover all that the writer reads and the name does not tell. Otherwise a
    /// changed recipe would keep its key and get the old bytes back.
    /// </summary>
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
            // The second piece of the name leads the error to its entry: "figure/acorn-2" gives
            // "acorn".
            throw new RecipeException($"A field in the recipe of '{name}' has the wrong form. {fault.Message}", name.Split('/', '-')[1]);
        }
    }

    private static IEnumerable<Job> SceneryJobs(BuildContext context, RecipeBook book, RecipeBook figures)
    {
        // Props take their studio from the figures' book, so sections of that book count here too.
        string shared = Digest(book, "palette", "materials", "kits", "props", "match") + Digest(figures, "light", "card");
        JsonElement[] scenes = [.. book["town"].Items(), .. book["boards"].Items(), .. book["scenes"].Items()];
        JsonElement Complete(JsonElement scene, int steps = 0)
        {
            if (scene.Field("like").Text() is not { } like)
            {
                return scene;
            }

            // A chain without a ring visits each place at most once, so as many steps as there are
            // places prove a ring. Of three places, the longest sound chain takes two steps.
            if (steps == scenes.Length)
            {
                throw new RecipeException($"The place '{IdOf(scene)}' is like one that is like it in turn. One of them must stand alone.", IdOf(scene));
            }

            int model = Array.FindIndex(scenes, other => IdOf(other) == like);
            return model < 0
                ? throw RecipeException.Unknown("place", like, scenes.Select(IdOf))
                : Complete(scenes[model], steps + 1).With(scene);
        }

        Job Place(JsonElement scene, string suffix = "", float twinDistance = 0) => new(SceneryFile, IdOf(scene), () =>
        {
            // Completed inside the job, so that a fault in the chain is reported at this place.
            // The key holds the completed text, so a change in the place it is like also rebuilds
            // it.
            JsonElement whole = Complete(scene);
            Add<Place>(context, $"place/{IdOf(scene)}{suffix}", shared + whole, writer =>
                new SceneryBuilder(book.Repainted(whole.Field("palette")), whole, twinDistance).Build().Write(writer));
        });

        // The shared digest already contains all props, so the recipe is not added to the sources;
        // a change to one prop renews the key of every prop.
        Job Prop(JsonElement prop) => new(SceneryFile, IdOf(prop), () => Add<Model>(context, $"prop/{IdOf(prop)}", shared, writer =>
            (new FigureBuilder(book, prop.Only(PropFields)).ToPlan(LayerBuilder.UseOf(prop)) with { Studio = LookReader.ReadStudio(figures) })
                .Write(writer)));

        // The first board is built twice, the second time as "-team" with a twin at
        // TeamBoardDistance.
        return
        [
            .. scenes.Select(scene => Place(scene)),
            .. book["boards"].Items().Take(1).Select(board => Place(board, "-team", TeamBoardDistance)),
            .. book["props"].Items().Select(Prop),
        ];
    }

    private static IEnumerable<Job> FigureJobs(BuildContext context, RecipeBook book, FigureRecipe[] figures)
    {
        // The animations are left out because a model holds only the name of its motion set.
        // Changing a clip therefore leaves the models' keys alone.
        string shared = Digest(book, "palette", "materials", "light", "card", "stars", "kits", "bodies", "weapons");
        var motionSets = new ConcurrentDictionary<string, bool>();
        // With three entries in "stars", a piece gives six jobs, close and usual for each star;
        // other kinds give two.
        return
            from entry in figures
            let recipe = entry.Recipe
            from stars in Enumerable.Range(1, entry.Kind == FigureKind.Piece ? book["stars"].Items().Length : 1)
            from close in new[] { true, false }
            select new Job(entry.File, entry.Id, () =>
            {
                var motions = new MotionSetBuilder(book, recipe);
                // Many jobs meet the same motion set at once, and TryAdd lets just one of them
                // build it. The name carries set and attack, so the digest of the animations is
                // enough as its source.
                if (motionSets.TryAdd(motions.Name, true))
                {
                    Add<MotionSet>(context, motions.Name, Digest(book, "animations"), writer => MotionSet.Write(writer, motions.Build()));
                }

                string name = entry.ModelName(stars, close);
                Add<Model>(context, name, shared + recipe, writer =>
                {
                    var use = new SurfaceUse(HasOutline: true, CastsShadow: true);
                    var figure = new FigureBuilder(book, recipe, stars, close ? Close : Usual);
                    FigureBuilder? far = close ? null : new FigureBuilder(book, recipe, stars, Far);
                    // For a close-up far is null and the comparison false, so it gets no far mesh.
                    // Otherwise, with 1000 corners in the figure, the far one needs fewer than 900
                    // to be kept.
                    bool savesMuch = far?.Sculpture.Corners.Count < MostFarCorners * figure.Sculpture.Corners.Count;
                    ModelPlan plan = figure.ToPlan(use) with { FarMesh = savesMuch ? far!.ToMesh(use) : null };
                    (plan with { Motions = motions.Name, FootRadius = BaseRadius * plan.Size, Studio = LookReader.ReadStudio(book) })
                        .Write(writer);
                });
            });
    }

    /// <summary>What is built from the entry of that name in a file.</summary>
    private sealed record Job(string File, string Entry, Action Build);
}
