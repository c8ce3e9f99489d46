namespace Vexmoor.ContentBuilder.Tests;

/// <summary>The game's own recipes.</summary>
internal static class Recipes
{
    public static string SourceFolder => Path.Combine(Assets.ContentFolder, "../../content");

    public static RecipeBook Figures { get; } = Read("models/recipes.json");

    public static RecipeBook Scenery { get; } = Read("models/scenery.json");

    public static RecipeBook Read(string path) => RecipeBook.Parse(File.ReadAllText(Path.Combine(SourceFolder, path)));

    /// <summary>A file of expected values that lies among these tests.</summary>
    public static RecipeBook ReadExpected(string path) => Read("../tests/ContentBuilder.Tests/" + path);
}
