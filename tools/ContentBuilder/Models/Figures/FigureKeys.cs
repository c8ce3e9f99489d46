using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// The keys by which the game asks for figures. They are made from each figure's own number, so that a new one moves no other.
/// Records and tables name a figure by its id: "figure/acorn".
/// </summary>
internal sealed class FigureKeys
{
    private const string Reference = "figure/";

    // Pieces, beasts and called ones share one row of three digits.
    private const int NumbersOfAKind = 100;

    private readonly FigureRecipe[] _figures;

    private FigureKeys(FigureRecipe[] figures) => _figures = figures;

    public static FigureKeys Read(BuildContext context)
    {
        FigureRecipe[] figures = FigureRecipe.All(context, RecipeBook.Open(context, FigureRecipe.BookFile));
        Check(context, figures);
        return new FigureKeys(figures);
    }

    public static void Check(BuildContext context, FigureRecipe[] figures)
    {
        foreach (IGrouping<FigureKind, FigureRecipe> kind in figures.GroupBy(figure => figure.Kind))
        {
            Dictionary<int, FigureRecipe> taken = [];
            foreach (FigureRecipe figure in kind)
            {
                int number = NumberOf(figure);
                if (number is > 0 and < NumbersOfAKind && taken.TryAdd(number, figure))
                {
                    continue;
                }

                int free = Enumerable.Range(1, NumbersOfAKind).Except(kind.Select(NumberOf)).First();
                throw new ContentException(figure.File, figure.LineIn(context), taken.TryGetValue(number, out FigureRecipe? other)
                    ? $"'{other.Id}' and '{figure.Id}' have the same number. Give the newer one the next free one: \"number\": {free}."
                    : $"Give '{figure.Id}' a number of its own. The next free one is \"number\": {free}.");
            }
        }
    }

    public static bool IsReference(string value) => value.StartsWith(Reference, StringComparison.Ordinal);

    /// <summary>As in "h008:h008" for a piece, "h101:h101" for a beast, "h201:h201" for a called one and "p001:p001" for an avatar.</summary>
    public static string KeyOf(FigureRecipe figure)
    {
        int number = NumberOf(figure);
        string name = figure.Kind == FigureKind.Avatar ? $"p{number:000}" : $"h{NumbersOfAKind * (int)figure.Kind + number:000}";
        return $"{name}:{name}";
    }

    /// <summary>
    /// As in "role/prefabs/h008:h008s2", for a close-up "role/prefabs/h008:h008s2_q2"; for avatars "role/prefabs/p001:p001_q1" and "_q2".
    /// </summary>
    public static string TemplateOf(FigureRecipe figure, int stars, bool close = false) =>
        $"role/prefabs/{KeyOf(figure)}" + (figure.Kind == FigureKind.Avatar ? (close ? "_q2" : "_q1") : $"s{stars}{(close ? "_q2" : "")}");

    /// <summary>The named avatar, or the named fighter.</summary>
    public FigureRecipe Find(SourceText reference, bool isAvatar)
    {
        string id = reference.Value[Reference.Length..];
        FigureRecipe[] figures = [.. _figures.Where(figure => figure.Kind == FigureKind.Avatar == isAvatar)];
        return Array.Find(figures, figure => figure.Id == id)
            ?? throw reference.Fault(Spelling.Unknown(isAvatar ? "avatar" : "figure", id, figures.Select(figure => figure.Id)));
    }

    public FigureRecipe? FindByTemplate(string key) => Array.Find(_figures, figure => TemplateOf(figure, stars: 1) == key);

    private static int NumberOf(FigureRecipe figure) =>
        figure.Recipe.Field("number") is { ValueKind: JsonValueKind.Number } value && value.TryGetInt32(out int number) ? number : 0;
}
