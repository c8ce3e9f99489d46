using System.Xml;

namespace Vexmoor.ContentBuilder;

/// <summary>Stores every template, after building it once to see that all it names exists.</summary>
public sealed class TemplateStep : IContentStep
{
    private const string Folder = "templates";

    public string Name => "templates";

    public IReadOnlyList<string> Inputs => [Folder];

    public int Stage => 1;

    public void Build(BuildContext context)
    {
        var sources = new Sources(context);
        foreach (string file in context.Files(Folder, "*.xml"))
        {
            try
            {
                sources.Add(file, MarkupXml.Parse(context.ReadText(file)));
            }
            catch (XmlException exception)
            {
                context.Error(file, exception.LineNumber, exception.Message);
            }
        }

        foreach (Template template in sources.Templates)
        {
            template.Build(sources).DestroyNow();
            context.AddAsset<Template>(template.Name, template.Markup.Write);
        }
    }

    /// <summary>The templates of this build in place of those of the last.</summary>
    private sealed class Sources(BuildContext context) : TemplateEnvironment
    {
        private readonly Dictionary<string, (string File, Template Template)> _byKey = new(StringComparer.OrdinalIgnoreCase);

        public IEnumerable<Template> Templates => _byKey.Values.Select(source => source.Template);

        public void Add(string file, MarkupElement markup)
        {
            string key = markup["key"] ?? file[(Folder.Length + 1)..^".xml".Length];
            var template = new Template(markup with { Attributes = [.. markup.Attributes.Where(attribute => attribute.Name != "key")] }) { Name = key };
            if (!_byKey.TryAdd(key, (file, template)))
                context.Error(file, markup.Line, $"The key '{key}' is already that of {_byKey[key].File}.");
        }

        public override void Report(string template, int line, string message) => context.Error(_byKey[template].File, line, message);

        public override Asset? FindAsset(string name, Type type) =>
            type == typeof(Template) ? _byKey.GetValueOrDefault(name).Template : base.FindAsset(name, type);

        public override IEnumerable<string> AssetNames(Type type) => type == typeof(Template) ? _byKey.Keys : base.AssetNames(type);

        public override IReadOnlySet<string>? KnownNames(string kind) => context.KnownNames(kind);
    }
}
