using System.Xml;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// An XML source. Its key is the "key" of its root; else the resource key of the class that both root and file are named like;
/// else its path in its folder without the suffix.
/// </summary>
public sealed record MarkupFile(string Path, string Key, MarkupElement Markup)
{
    /// <summary>Files that are not well-formed or repeat a key are reported and left out.</summary>
    public static IReadOnlyCollection<MarkupFile> ReadAll(BuildContext context, string folder)
    {
        var byKey = new Dictionary<string, MarkupFile>(StringComparer.OrdinalIgnoreCase);
        foreach (string path in context.Files(folder, "*.xml"))
        {
            try
            {
                MarkupElement root = MarkupXml.Parse(context.ReadText(path));
                string key = root["key"] ?? KeyOfClass(root, path) ?? path[(folder.Length + 1)..^".xml".Length];
                root = root with { Attributes = [.. root.Attributes.Where(attribute => attribute.Name != "key")] };
                if (!byKey.TryAdd(key, new MarkupFile(path, key, root)))
                {
                    context.Error(path, root.Line, $"The key '{key}' is already that of {byKey[key].Path}.");
                }
            }
            catch (XmlException exception)
            {
                context.Error(path, exception.LineNumber, exception.Message);
            }
        }
        return byKey.Values;
    }

    private static string? KeyOfClass(MarkupElement root, string path) =>
        root.Tag == System.IO.Path.GetFileNameWithoutExtension(path) && ContentTypes.Find(root.Tag, typeof(Component)) is { } type
            ? ResourceConfigAttribute.GetResouceKey(type)
            : null;
}
