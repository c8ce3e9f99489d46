/*
 * Collects the named assets and the templates, groups them by the bundle that their key leads to,
 * and writes one file for each bundle. Pack either takes an item from the bundles already in the
 * resources folder, under a new name, or makes a template that shows the asset. The atlas list
 * goes in as a bundle of its own, and the manifest is written last from the full set of bundle
 * names. The steps that fill the resources folder must therefore have run before Build.
 */
using System.Text;
using System.Xml;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Packs what the game loads by resource key: every template under its own key, and what content/names lists.
/// Writes the bundles under their digest names, the atlas list and the manifest.
/// </summary>
public sealed class BundleStep : IContentStep
{
    public const string KeyNames = "resource key";

    /// <summary>Templates that only other templates and the tools use.</summary>
    private static readonly string[] Unpacked = ["Widgets/", "Gallery/"];

    public string Name => "bundles";

    public IReadOnlyList<string> Inputs => [NameList.Folder];

    public int Stage => 2;

    public bool ReadsClient => true;

    public void Build(BuildContext context)
    {
        List<NamedAsset> assets = NameList.Read(context, _ => true);
        // A template is added under its own key only if no listed name has that key, ignoring
        // case, so an entry in the lists takes the place of the template. Empty parameters make
        // Pack take it as it was built.
        assets.AddRange(Assets.Names(typeof(Template))
            .Where(key => !Unpacked.Any(folder => NameList.IsIn(key, folder)))
            .Except(assets.Select(asset => asset.Key).ToArray(), StringComparer.OrdinalIgnoreCase)
            .Select(key => new NamedAsset(key, key, typeof(Template), "", "templates", 0)));

        // Items are found by name and kind together, since a picture and a template may share a
        // name. DistinctBy keeps the first of equal pairs; without it ToDictionary would throw.
        Dictionary<(string, string), BundleItem> built =
            Directory.GetFiles(Path.Combine(context.OutputFolder, Assets.ResourcesFolder), "*.bundle")
            .SelectMany(BundleFormat.Read).DistinctBy(item => (item.Name, item.Kind)).ToDictionary(item => (item.Name, item.Kind));
        // Ordinal sorting makes the order of writing independent of culture and of the order of
        // the names.
        var bundles =
            new SortedDictionary<string, BundleItem[]>(StringComparer.Ordinal) { [UIAtlasManager.ConfigBundle] = AtlasList(assets) };
        foreach (IGrouping<string, NamedAsset> bundle in assets.GroupBy(BundleOf))
        {
            bundles[bundle.Key] = [.. bundle.Select(asset => Pack(context, asset, built))];
        }

        foreach ((string name, BundleItem[] items) in bundles)
        {
            Write(context, ABPlatform.GetAbMd5Name(name), items);
        }

        // What a packed asset names is built in, so no bundle needs another.
        var manifest = new AssetBundleManifest(bundles.ToDictionary(bundle => bundle.Key, _ => Array.Empty<string>()));
        // The manifest goes under its plain name rather than a digest, and is not listed in
        // itself.
        Write(context, ABPlatform.ManifestName,
            [new(AssetBundleManifest.AssetName, nameof(AssetBundleManifest), BuildContext.Bytes(manifest.Write))]);
        context.AddNames(KeyNames, assets.Select(asset => asset.Key));
    }

    private static string BundleOf(NamedAsset asset) => ABTool.Normalize(EngineResABPath.Of(asset.Key).ABName);

    private static void Write(BuildContext context, string file, BundleItem[] items) =>
        context.AddFile(ABPlatform.GetBaseRelativePath() + file, BundleFormat.Write(items));

    /// <summary>
    /// Makes one record for each atlas, stored as JSON under the atlas's bundle name. Sprites are
    /// grouped by their whole bundle name. Backgrounds are grouped by the part before the last
    /// slash, so bundles "a/b/c" and "a/b/d" share the record "a/b"; their bundle names must hold a
    /// slash.
    /// </summary>
    private static BundleItem[] AtlasList(IEnumerable<NamedAsset> assets) =>
    [
        .. from picture in assets
           where picture.Kind == typeof(Sprite) || picture.Kind == typeof(Texture2D)
           let mode = picture.Kind == typeof(Texture2D)
               ? UIAtlasMode.FullBG
               : NameList.IsIn(picture.Key, NameList.Icons) ? UIAtlasMode.Icons : UIAtlasMode.Atlas
           let bundle = BundleOf(picture)
           group picture.AssetName by (Mode: mode, Name: mode == UIAtlasMode.FullBG ? bundle[..bundle.LastIndexOf('/')] : bundle) into atlas
           let record = new UIAtlas { Mode = atlas.Key.Mode, ABName = atlas.Key.Name, Sprites = [.. atlas] }
           select new BundleItem(record.ABName, nameof(TextAsset), Encoding.UTF8.GetBytes(JsonMapper.ToJson(record))),
    ];

    private static BundleItem Pack(BuildContext context, NamedAsset asset, Dictionary<(string, string), BundleItem> built)
    {
        // No markup means that the built item is reused with only its name changed. It must exist
        // under the asset's source and kind, or the lookup throws.
        if (MarkupOf(asset) is not { } xml)
        {
            return built[(asset.Source, asset.Kind.Name)] with { Name = asset.AssetName };
        }

        try
        {
            var template = new Template(MarkupXml.Parse(xml)) { Name = asset.AssetName };
            // The built result is destroyed at once, as only the markup is packed. Building it
            // here lets problems reach the Reporter while the content is being made.
            template.Build(new Reporter(context, asset)).DestroyNow();
            return new BundleItem(asset.AssetName, nameof(Template), BuildContext.Bytes(template.Markup.Write));
        }
        catch (XmlException exception)
        {
            // The parameters were pasted into the markup as text, so a syntax error is reported at
            // the line of the list that holds them.
            throw new ContentException(asset.File, asset.Line, $"Write each value as name=\"value\". {exception.Message}");
        }
    }

    /// <summary>The template that shows the asset; none for an asset that is packed as it is.</summary>
    private static string? MarkupOf(NamedAsset asset) =>
        asset.Kind == typeof(Model) ? $"<{nameof(ModelRenderer)} model=\"{asset.Source}\" {asset.Parameters}/>"
        : asset.Kind == typeof(Place) ? $"<Node><{nameof(Scenery)} place=\"{asset.Source}\" {asset.Parameters}/></Node>"
        : asset.Kind == typeof(Template) && asset.Parameters != "" ? $"<Use template=\"{asset.Source}\" {asset.Parameters}/>"
        : null;

    /// <summary>
    /// Passes a template's problems on as errors at the asset's line in the name list, in place of
    /// the position inside the generated markup, which exists in no file.
    /// </summary>
    private sealed class Reporter(BuildContext context, NamedAsset asset) : TemplateEnvironment
    {
        public override void Report(string template, int line, string message) => context.Error(asset.File, asset.Line, message);

        public override IReadOnlySet<string>? KnownNames(string kind) => context.KnownNames(kind);
    }
}
