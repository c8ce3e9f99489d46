/*
 * Builds each template once as a trial and stores its markup, not the built object. While the
 * object lives, its animators are checked and its guide nodes collected; the nodes are checked
 * after the loop, when those of all templates are known. Sources answers the lookups made during a
 * build, so that templates refer to each other as they are in this build. Faults go through its
 * Report, which finds the file behind a template's name.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>Stores every template, after building it once to see that all it names exists.</summary>
public sealed class TemplateStep : IContentStep
{
    /// <summary>These templates get a bundle of their own, which the game does not open.</summary>
    private static readonly string[] SampleFolders = ["Gallery/", "UI/Prefabs/Example/"];

    public string Name => "templates";

    public IReadOnlyList<string> Inputs => [Name];

    public int Stage => 1;

    public bool ReadsClient => true;

    public void Build(BuildContext context)
    {
        var sources = new Sources(context, MarkupFile.ReadAll(context, Name));
        List<BundleItem> samples = [];
        // Keeps the template beside each node, so that a fault found after the loop can still be
        // blamed on it.
        List<(Template Lesson, IGuideNode? Node)> guideNodes = [];
        foreach (Template template in sources.Templates)
        {
            SceneObject root = template.Build(sources);
            // Parts that start out inactive are searched too, as their clips can be just as wrong.
            foreach (string fault in root.GetComponentsInChildren<Animator>(includeInactive: true).SelectMany(FaultsOf))
            {
                sources.Report(template.Name, template.Markup.Line, fault);
            }

            if (root.GetComponent<GuideConfig>() is { } config)
            {
                guideNodes.AddRange(config.GuideLesson.GuideShowNodes.Select(view => (template, (IGuideNode?)view.Node)));
            }

            // Must come after all that reads from the object, and before the next template is
            // built.
            root.DestroyNow();
            if (SampleFolders.Any(folder => NameList.IsIn(template.Name, folder)))
            {
                samples.Add(new BundleItem(template.Name, nameof(Template), BuildContext.Bytes(template.Markup.Write)));
            }
            else
            {
                context.AddAsset<Template>(template.Name, template.Markup.Write);
            }
        }

        // Each node is checked against the nodes of all lessons, so this cannot move into the loop
        // above.
        List<IGuideNode?> allNodes = guideNodes.ConvertAll(entry => entry.Node);
        foreach ((Template lesson, IGuideNode? node) in guideNodes)
        {
            foreach (string fault in GuideConfig.FaultsOf(node, allNodes))
            {
                sources.Report(lesson.Name, lesson.Markup.Line, fault);
            }
        }

        if (samples.Count > 0)
        {
            context.AddFile($"{Assets.ResourcesFolder}/{Assets.SamplesBundle}", BundleFormat.Write([.. samples]));
        }
    }

    /// <summary>
    /// An animator without a controller has nothing to check, and states without a TrackClip drop
    /// out. Clips are checked against the object that carries the animator.
    /// </summary>
    private static IEnumerable<string> FaultsOf(Animator animator) =>
        from clip in (animator.Controller?.States ?? []).Select(state => state.Clip).OfType<TrackClip>()
        from fault in clip.Check(animator.SceneObject)
        select $"State '{clip.Name}' of the controller '{animator.Controller!.Name}': {fault}";

    /// <summary>The templates of this build in place of those of the last.</summary>
    private sealed class Sources(BuildContext context, IEnumerable<MarkupFile> files) : TemplateEnvironment
    {
        /// <summary>
        /// Ignores case just as MarkupFile.ReadAll does. As that has left out repeated keys
        /// already, building this dictionary cannot fail on a duplicate.
        /// </summary>
        private readonly Dictionary<string, (string File, Template Template)> _byKey =
            files.ToDictionary(file => file.Key, file => (file.Path, new Template(file.Markup) { Name = file.Key }),
                StringComparer.OrdinalIgnoreCase);

        public IEnumerable<Template> Templates => _byKey.Values.Select(source => source.Template);

        public override void Report(string template, int line, string message) => context.Error(_byKey[template].File, line, message);

        /// <summary>
        /// A template missing from this build gives null and does not fall back to the base class,
        /// which would hide that it is gone.
        /// </summary>
        public override Asset? FindAsset(string name, Type type) =>
            type == typeof(Template) ? _byKey.GetValueOrDefault(name).Template : base.FindAsset(name, type);

        public override IEnumerable<string> AssetNames(Type type) => type == typeof(Template) ? _byKey.Keys : base.AssetNames(type);

        /// <summary>
        /// Sorting layers come from their own fixed list; other kinds come from what the build has
        /// recorded.
        /// </summary>
        public override IReadOnlySet<string>? KnownNames(string kind) =>
            kind == SortingLayers.NameKind ? SortingLayers.AllNames : context.KnownNames(kind);
    }
}
