using System.Runtime.CompilerServices;

namespace Vexmoor.ContentBuilder.Tests;

/// <summary>The game's own recipes.</summary>
internal static class Recipes
{
    public static RecipeBook Figures { get; } = Read("../../../content/models/recipes.json");

    public static RecipeBook Scenery { get; } = Read("../../../content/models/scenery.json");

    public static RecipeBook Read(string path, [CallerFilePath] string here = "") =>
        RecipeBook.Parse(File.ReadAllText(Path.Combine(Path.GetDirectoryName(here)!, path)));
}
