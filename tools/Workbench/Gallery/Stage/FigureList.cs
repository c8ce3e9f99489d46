using System.Text.Json;

namespace Vexmoor.Workbench;

/// <summary>The figures of the recipes, in their order.</summary>
internal static class FigureList
{
    public static (string Id, string Name)[] Read(string list)
    {
        using JsonDocument recipes =
            JsonDocument.Parse(File.ReadAllBytes(Path.Combine(Assets.ContentFolder, "../../content/models/recipes.json")));
        return [.. recipes.RootElement.GetProperty(list).EnumerateArray()
            .Select(f => (f.GetProperty("id").ToString(), f.GetProperty("name").ToString()))];
    }
}
