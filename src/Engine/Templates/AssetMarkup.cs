namespace Vexmoor.Engine;

/// <summary>Makes described assets.</summary>
public static class AssetMarkup
{
    /// <summary>Faults go to the environment; none when the root names no such class.</summary>
    public static Asset? Build(MarkupElement markup, string name, TemplateEnvironment environment)
    {
        var scope = new TemplateScope(environment, name);
        if (ContentTypes.Find(markup.Tag, typeof(IDescribedAsset)) is not { } type)
        {
            scope.Report(markup.Line, Spelling.Unknown("kind of asset", markup.Tag, ContentTypes.NamesOf(typeof(IDescribedAsset))));
            return null;
        }

        var asset = (Asset)new MemberReader(scope, home: null).SetAll(Activator.CreateInstance(type)!, markup);
        asset.Name = name;
        scope.Try(markup.Line, ((IDescribedAsset)asset).Complete);
        return asset;
    }
}
