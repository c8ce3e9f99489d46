/*
 * Lays models out on sheets. Each scene takes the same path in Open: LayOut fixes the grid,
 * PaintRow paints the bands, and Show places each model by an index that counts cells from left to
 * right and top to bottom. FigureList supplies ids and names from the recipes, while the props are
 * found by their asset names.
 */
using System.Text.Json;

namespace Vexmoor.Workbench;

/// <summary>The forty pieces, a row for each price.</summary>
public sealed class PiecesScene : SheetScene
{
    private static readonly (string Top, string Bottom)[] Bands =
        [("#778a94", "#29343e"), ("#5aa0ac", "#173d49"), ("#6f7fd2", "#202a70"), ("#a562ae", "#43184f"), ("#c6834e", "#52280f")];

    protected internal override (int Width, int Height) ShotSize => (1568, 1260);

    protected internal override void Open()
    {
        LayOut(columns: 8, rows: Bands.Length, cellHeight: 1.9f);
        foreach ((int row, (string top, string bottom)) in Bands.Index())
            PaintRow(row, top, bottom);
        // Cells fill in recipe order, so a row matches a price only while the recipes are sorted
        // by price with eight pieces to each.
        foreach ((int i, (string id, string name)) in FigureList.Read("pieces").Index())
            Show(i, $"figure/{id}-1-close", name);
    }
}

/// <summary>Every fifth piece with one, two and three stars.</summary>
public sealed class StarsScene : SheetScene
{
    protected internal override void Open()
    {
        LayOut(columns: 8, rows: 3, cellHeight: 2.3f);
        for (int stars = 1; stars <= 3; stars++)
        {
            PaintRow(stars - 1, "#6a5aa0", "#2a2048");
            // Chunk cuts the pieces into fives and five[^1] takes the last, so indexes 4, 9, 14
            // and so on; forty pieces fill the eight columns. The index restarts for each number
            // of stars: 2 stars and i = 3 give cell 11, the fourth in the second row.
            foreach ((int i, (string id, string name)) in FigureList.Read("pieces").Chunk(5).Select(five => five[^1]).Index())
                Show(8 * (stars - 1) + i, $"figure/{id}-{stars}-close", name);
        }
    }
}

/// <summary>The monsters of the wild rounds and the players' own figures.</summary>
public sealed class MonstersAndAvatarsScene : SheetScene
{
    protected internal override void Open()
    {
        LayOut(columns: 6, rows: 2, cellHeight: 3.6f);
        PaintRow(0, "#5f7f5a", "#22362c");
        PaintRow(1, "#6a5aa0", "#2a2048");
        // The avatars follow straight after the monsters, so they begin the second row only if
        // there are exactly six monsters.
        foreach ((int i, (string id, string name)) in FigureList.Read("monsters").Concat(FigureList.Read("avatars")).Index())
            Show(i, $"figure/{id}-close", name);
    }
}

/// <summary>Every prop, brought to one size.</summary>
public sealed class PropsScene : SheetScene
{
    protected internal override IEnumerable<string> MoreStates => [];

    protected internal override void Open()
    {
        const int Columns = 12;
        string[] props = [.. Assets.Names(typeof(Model)).Where(name => name.StartsWith("prop/"))];
        // Rounds up: 25 props need (25 + 11) / 12 = 3 rows.
        int rows = (props.Length + Columns - 1) / Columns;
        LayOut(Columns, rows, cellHeight: 1.6f);
        for (int row = 0; row < rows; row++)
            PaintRow(row, "#7a54a4", "#563a7c");

        foreach ((int i, string prop) in props.Index())
        {
            Bounds bounds = Assets.Load<Model>(prop)!.Bounds;
            // The greater of the height and 0.9 of the breadth decides the scale: height 2 and
            // breadth 1 give 1.05 / 2 = 0.525.
            float size = 1.05f / Math.Max(bounds.Size.Y, 0.9f * Math.Max(bounds.Size.X, bounds.Size.Z));
            // Moves the model so that its lowest point rests on the stand; the offset is scaled
            // because the bounds are those of the unscaled model.
            Show(i, prop, prop["prop/".Length..], size).Transform.LocalPosition = Vector3.UnitY * -bounds.Min.Y * size;
        }
    }
}

/// <summary>The figures of the recipes, in their order.</summary>
internal static class FigureList
{
    public static (string Id, string Name)[] Read(string list)
    {
        using JsonDocument recipes = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(Assets.ContentFolder, "../../content/models/recipes.json")));
        // The strings are copied into the array before the document is disposed; a query returned
        // unread would reach into it too late.
        return [.. recipes.RootElement.GetProperty(list).EnumerateArray().Select(f => (f.GetProperty("id").ToString(), f.GetProperty("name").ToString()))];
    }
}
