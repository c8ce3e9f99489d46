using System.Reflection;
using System.Text.Json;

namespace Vexmoor.Workbench;

/// <summary>A gallery scene under its name, with its states.</summary>
public sealed class Exhibit
{
    private readonly Func<GalleryScene> _create;
    private readonly Dictionary<string, MethodInfo> _methods = [];
    private GalleryScene? _open;

    private Exhibit(string name, Func<GalleryScene> create) => (Name, _create) = (name, create);

    private Exhibit(Type type)
        : this(Dashed(type.Name.EndsWith("Scene", StringComparison.Ordinal) ? type.Name[..^"Scene".Length] : type.Name),
            () => (GalleryScene)Activator.CreateInstance(type)!)
    {
        _methods = type.GetMethods(BindingFlags.Public | BindingFlags.Instance)
            .Where(method => method.DeclaringType!.IsSubclassOf(typeof(GalleryScene)) && !method.IsSpecialName
                && method.GetParameters() is [])
            .OrderBy(method => method.MetadataToken)
            .ToDictionary(method => Dashed(method.Name));
    }

    public static Exhibit[] Scenes =>
        field ??= [.. Discovery.TypesOf<GalleryScene>().Select(type => new Exhibit(type)).OrderBy(scene => scene.Name)];

    public static Exhibit[] Templates =>
        field ??= [.. Assets.Names(typeof(Template)).Select(key => new Exhibit(key, () => new TemplateExhibit(key)))];

    public string Name { get; }

    public string[] States => field ??= [.. _methods.Keys, .. _create().MoreStates];

    public (int Width, int Height) ShotSize => _create().ShotSize;

    public bool IsSlowToCheck => _create().IsSlowToCheck;

    /// <summary>A scene by its name or its class's, or a template by its key. A scene named like a template shows it.</summary>
    public static Exhibit Find(string name)
    {
        static string Plain(string text) => text.Replace("-", "").ToLowerInvariant();

        return Array.Find(Scenes, scene => Plain(scene.Name) == Plain(name[(name.LastIndexOf('/') + 1)..]))
            ?? Array.Find(Templates, template => Plain(template.Name) == Plain(name))
            ?? throw new UsageException(
                Spelling.Unknown("scene or template", name, Scenes.Concat(Templates).Select(exhibit => exhibit.Name)));
    }

    /// <summary>One by its name, or all scenes that begin alike: "ui-hall*".</summary>
    public static Exhibit[] FindSeveral(string name) =>
        name.EndsWith('*') && Array.FindAll(Scenes, scene => scene.Name.StartsWith(name[..^1], StringComparison.Ordinal)) is [_, ..] several
            ? several
            : [Find(name)];

    /// <summary>The state that the user meant; the first when none was named, and none for a scene without states.</summary>
    public string? FindState(string? name) => name == null
        ? States.FirstOrDefault()
        : Array.Find(States, state => state == name || state == Dashed(name))
            ?? throw new UsageException(States is [] ? $"'{Name}' has no states." : Spelling.Unknown("state", name, States));

    public GalleryScene Open(string? state, int seed = GalleryScene.UsualSeed)
    {
        GameServices.Start();
        EngineRandom.Seed(seed);
        _open = _create();
        _open.Seed = seed;
        _open.Driver = new Driver();
        _open.Open();
        if (state != null && _methods.TryGetValue(state, out MethodInfo? method))
        {
            method.Invoke(_open, BindingFlags.DoNotWrapExceptions, null, null, null);
        }
        else if (state != null)
        {
            _open.ShowState(state);
        }

        return _open;
    }

    /// <summary>Ends the scene and stops the services, which destroys every object but the gallery's own.</summary>
    public void Close()
    {
        _open?.Close();
        _open?.Driver.Dispose();
        _open = null;
        GameServices.Stop();
    }

    private static string Dashed(string name) => JsonNamingPolicy.KebabCaseLower.ConvertName(name);
}
