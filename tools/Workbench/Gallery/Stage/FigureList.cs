namespace Vexmoor.Workbench;

/// <summary>The figures of the recipes, in their order.</summary>
internal static class FigureList
{
    public static (string Id, string Name)[] Read(string list) =>
    [
        .. ContentSources.ReadJson("models/recipes.json").GetProperty(list).EnumerateArray()
            .Select(f => (f.GetProperty("id").ToString(), f.GetProperty("name").ToString())),
    ];
}
