namespace Vexmoor.ContentBuilder;

/// <summary>Stores the assets that content/assets describes, after making each once to see that all it names exists.</summary>
public sealed class DescribedAssetStep : IContentStep
{
    public string Name => "assets";

    public IReadOnlyList<string> Inputs => [Name];

    public IReadOnlyList<string> After => ["sprites", "skeletons", "theme"];

    public bool ReadsClient => true;

    public void Build(BuildContext context)
    {
        var sources = new Sources(context, MarkupFile.ReadAll(context, Name).ToDictionary(file => file.Key));
        foreach (MarkupFile file in sources.Files.Values)
        {
            // An asset logs what the game would survive; here that fails the build.
            using var logged = new LogCapture();
            if (AssetMarkup.Build(file.Markup, file.Key, sources) is { } asset)
            {
                context.AddAsset(asset.GetType(), file.Key, BuildContext.Bytes(file.Markup.Write));
            }

            foreach (LogEntry entry in logged.Entries)
            {
                context.Error(file.Path, 0, entry.Text);
            }
        }
    }

    /// <summary>The assets of this build in place of those of the last.</summary>
    private sealed class Sources(BuildContext context, Dictionary<string, MarkupFile> files) : TemplateEnvironment
    {
        public Dictionary<string, MarkupFile> Files => files;

        public override void Report(string template, int line, string message) => context.Error(files[template].Path, line, message);

        public override Asset? FindAsset(string name, Type type) => !IsDescribed(type) ? base.FindAsset(name, type)
            : AssetNames(type).Contains(name) ? AssetMarkup.Build(files[name].Markup, name, this) : null;

        public override IEnumerable<string> AssetNames(Type type) =>
            IsDescribed(type) ? files.Keys.Where(key => files[key].Markup.Tag == type.Name) : base.AssetNames(type);

        private static bool IsDescribed(Type type) => type.IsAssignableTo(typeof(IDescribedAsset));
    }
}
