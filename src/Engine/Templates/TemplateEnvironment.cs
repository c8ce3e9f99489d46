namespace Vexmoor.Engine;

/// <summary>Where a template finds what it names and tells what is wrong. In the game a fault is logged and the rest still shows.</summary>
public class TemplateEnvironment
{
    public virtual void Report(string template, int line, string message) => Log.Error($"{template}({line}): {message}");

    public virtual Asset? FindAsset(string name, Type type) => Assets.Contains(name, type) ? Assets.Load(name, type) : null;

    public virtual IEnumerable<string> AssetNames(Type type) => Assets.Names(type);

    /// <summary>All names of a kind of <see cref="NamesAttribute"/>, or none where they are not checked.</summary>
    public virtual IReadOnlySet<string>? KnownNames(string kind) => null;
}
