using System.Text.Json;

namespace Vexmoor.ContentBuilder;

public enum FigureKind
{
    Piece,
    Monster,

    /// <summary>A pet or another thing that a piece calls into the fight.</summary>
    Called,
    Avatar,
}

/// <summary>The recipe of one figure.</summary>
public sealed record FigureRecipe(FigureKind Kind, JsonElement Recipe)
{
    public const string BookFile = "models/recipes.json", CalledFile = "models/called.json";

    public string File => Kind == FigureKind.Called ? CalledFile : BookFile;

    public string Id => Recipe.Field("id").Text()
        ?? throw new ContentException(File, 0, $"The figure with the name '{Recipe.Field("name").Text()}' has no \"id\".");

    /// <summary>The first, which decides how a hit looks and sounds.</summary>
    public string? Race => Recipe.Field("race").Items().FirstOrDefault().Text();

    public static FigureRecipe[] All(BuildContext context, RecipeBook book) =>
    [
        .. Of(FigureKind.Piece, book["pieces"]),
        .. Of(FigureKind.Monster, book["monsters"]),
        .. Of(FigureKind.Called, RecipeBook.Open(context, CalledFile).Root),
        .. Of(FigureKind.Avatar, book["avatars"]),
    ];

    /// <summary>It has a template for each star.</summary>
    public bool HasStars => Kind is FigureKind.Piece or FigureKind.Called;

    /// <summary>Only pieces have a model for each star.</summary>
    public string ModelName(int stars, bool close) =>
        $"figure/{Id}{(Kind == FigureKind.Piece ? $"-{stars}" : "")}{(close ? "-close" : "")}";

    public int LineIn(BuildContext context)
    {
        string text = context.ReadText(File);
        return text.AsSpan(0, Math.Max(0, text.LastIndexOf($"\"id\": \"{Id}\"", StringComparison.Ordinal))).Count('\n') + 1;
    }

    private static IEnumerable<FigureRecipe> Of(FigureKind kind, JsonElement list) =>
        list.Items().Select(recipe => new FigureRecipe(kind, recipe));
}
