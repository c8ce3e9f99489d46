namespace Vexmoor.Engine;

/// <summary>A tree of scene objects that is read once and copied many times: a screen, a widget, an effect, a scene.</summary>
public sealed class Template(MarkupElement markup) : Asset, IStoredAsset
{
    private SceneObject? _prototype;

    public MarkupElement Markup { get; } = markup;

    /// <summary>Stands in no scene, so nothing in it runs. To be read and copied, never changed.</summary>
    public SceneObject Prototype => _prototype ??= Build(new TemplateEnvironment());

    public static Asset Read(BinaryReader reader) => new Template(MarkupElement.Read(reader));

    /// <inheritdoc cref="SceneObject.Clone(Transform?)"/>
    public SceneObject Instantiate(Transform? parent = null) => Prototype.Clone(parent);

    /// <summary>
    /// Reads the markup into a new tree outside every scene; the root is named like the key's last part unless it says otherwise.
    /// </summary>
    public SceneObject Build(TemplateEnvironment environment) => new TemplateBuilder(environment).Build(this);

    protected override void Release() => _prototype?.DestroyNow();
}
