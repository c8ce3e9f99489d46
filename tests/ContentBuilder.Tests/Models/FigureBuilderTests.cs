/*
 * Builds figures from recipes and compares the resulting sculptures with stored sums, bounds and
 * counts. Further tests cover the slack that lets shapes have fewer triangles, the advice given
 * for wrong recipes, and which shapes are two-sided. Most go through Build, which parses a recipe
 * and hands it to FigureBuilder with the shared Book, so names such as colours and weapons are
 * looked up in the game's own recipes.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder.Tests;

public class FigureBuilderTests
{
    private static readonly RecipeBook Book = Recipes.Figures;

    /// <summary>Sums and bounds of twelve figures, as the designers' own builder makes them.</summary>
    private static readonly JsonElement[] Expected = Recipes.ReadExpected("Models/figures.json")["figures"].Items();

    /// <summary>
    /// The cases are indexes into Expected, so a figure added to the JSON file becomes a case by
    /// itself.
    /// </summary>
    public static TheoryData<int> Figures => [.. Enumerable.Range(0, Expected.Length)];

    [Theory]
    [MemberData(nameof(Figures))]
    public void FigureIsBuiltAsDesigned(int index)
    {
        JsonElement expected = Expected[index];
        // The expected row gives only the id, so the three lists are searched together. Single
        // throws if the id is in none of them or in two.
        JsonElement recipe = new[] { "pieces", "monsters", "avatars" }.SelectMany(kind => Book[kind].Items())
            .Single(figure => figure.Field("id").Text() == expected.Field("id").Text());
        var figure = new FigureBuilder(Book, recipe, expected.Field("star").Whole(), new Fineness(expected.Field("detail").Number()));
        Sculpture built = figure.Sculpture.Bake(default);

        // Three corners in a row make a triangle, so 300 corners count as 100.
        Assert.Equal(expected.Field("triangles").Whole(), built.Corners.Count / 3);
        Assert.Equal(expected.Field("parts").Text(), string.Join(' ', built.Parts.Select(part => part.Name)));
        AssertNear(expected.Field("low"), built.AtRest.Select(corner => corner.Position).Aggregate(Vector3.Min), 0.001f);
        AssertNear(expected.Field("high"), built.AtRest.Select(corner => corner.Position).Aggregate(Vector3.Max), 0.001f);
        // Sums over all corners reveal a shape that moved, turned or changed colour inside the
        // figure while the bounds and the triangle count stayed the same. Normals and colours get
        // a wider tolerance than positions.
        AssertNear(expected.Field("positions"), Sum(built.AtRest, corner => corner.Position), 0.03f);
        AssertNear(expected.Field("normals"), Sum(built.Corners, corner => corner.Normal), 1);
        AssertNear(expected.Field("colours"), Sum(built.Corners, corner => corner.Rgb), 1);
        Assert.Equal(expected.Field("occlusion").Number(), built.Corners.Average(corner => corner.Openness), 0.03f);
        // The loop below visits only the nodes that were built, so the count is what catches a
        // missing one.
        Assert.Equal(expected.Field("nodes").Fields().Count(), figure.Nodes.Count());
        foreach (ModelNode node in figure.Nodes)
        {
            // A node's position is relative to its part. RestOf moves it to where the part is at
            // rest, which is how the expected values are given.
            AssertNear(expected.Field("nodes").Field(node.Name), Vector3.Transform(node.Position, built.RestOf(node.Part)), 0.001f);
        }
    }

    /// <summary>
    /// Rows with false must not lose triangles. In the fifth, 20 sides around a radius of 0.4
    /// already lie up to 0.4 * (1 - cos 9°), about 0.005, inside the circle, more than its slack of
    /// 0.001. The last keeps its count although its middle ring bulges by only 0.01 under a slack
    /// of 0.02.
    /// </summary>
    [Theory]
    [InlineData("""{"ball":0.3,"c":"red","n":16}""", 0.02f, true)]
    [InlineData("""{"ball":0.3,"c":"red","n":16,"size":0.1}""", 0.02f, true)]
    [InlineData("""{"lathe":[[0.4,0],[0.41,0.1],[0.4,0.2],"blue",[0.2,0.5],[0,0.5]],"c":"red","n":20}""", 0.02f, true)]
    [InlineData("""{"tube":[[0,0,0,0.05],[0,0.3,0.01,0.05],[0,0.6,0,0.05]],"c":"red","n":8}""", 0.02f, true)]
    [InlineData("""{"lathe":[[0.4,0],[0.4,0.2]],"c":"red","n":20}""", 0.001f, false)]
    [InlineData("""{"box":[0.3,0.3,0.3],"c":"red"}""", 0.02f, false)]
    [InlineData("""{"tube":[[-0.04,0.01,0,0],[-0.02,-0.01,0,0.008],[0.02,-0.01,0,0.008],[0.04,0.01,0,0]],"c":"red","n":4}""", 0.02f, false)]
    [InlineData("""{"lathe":[[0.3,0],[0.31,0.1],[0.3,0.2]],"arc":[0,90],"c":"red","n":8}""", 0.02f, false)]
    public void WithSlackAShapeHasFewerTrianglesButIsAsLarge(string shape, float slack, bool fewer)
    {
        string recipe = """{"parts":{"a":{"shapes":[""" + shape + "]}}}";
        Sculpture usual = Build(recipe), coarse = Build(recipe, new Fineness(1, slack));

        Assert.Equal(fewer, coarse.Corners.Count < usual.Corners.Count);
        // The largest shift of either end of the bounds, axis by axis. With a slack of 0.02 no
        // side may move by more than 0.04.
        var off = Vector3.Max(Vector3.Abs(coarse.Bounds.Min - usual.Bounds.Min), Vector3.Abs(coarse.Bounds.Max - usual.Bounds.Max));
        Assert.InRange(Math.Max(off.X, Math.Max(off.Y, off.Z)), 0, 2 * slack);
    }

    /// <summary>
    /// Each recipe has one mistake, and the test looks for the advice inside the message, so the
    /// rest of the wording may change.
    /// </summary>
    [Theory]
    [InlineData("""{"parts":{"a":{"shapes":[{"ball":1,"c":"crimsen"}]}}}""", "Did you mean 'crimson'?")]
    [InlineData("""{"parts":{"a":{"shapes":[{"use":"plint"}]}}}""", "Did you mean 'plinth'?")]
    [InlineData("""{"parts":{"a":{"shapes":[{"lath":[]}]}}}""", "Did you mean 'lathe'?")]
    [InlineData("""{"parts":{"a":{"shapes":[{"ball":1,"rots":90}]}}}""", "Did you mean 'rot'?")]
    [InlineData("""{"body":"robe","hold":{"r":"sward"}}""", "Did you mean 'sword'?")]
    [InlineData("""{"body":"robe","parts":{"hat":{"on":"heads"}}}""", "Did you mean 'head'?")]
    [InlineData("""{"parts":{"a":{"on":"b"},"b":{"on":"a"}}}""", "sits on itself")]
    public void WrongRecipeSaysWhatWasMeant(string recipe, string advice) =>
        Assert.Contains(advice, Assert.Throws<RecipeException>(() => Build(recipe)).Message);

    /// <summary>
    /// The ball is closed and hides its inside. The lathe turns through only 120 degrees, so its
    /// back can be seen and all its corners must be two-sided.
    /// </summary>
    [Theory]
    [InlineData("""{"ball":0.3,"at":[0,0.5,0],"c":"red"}""", false)]
    [InlineData("""{"lathe":[[0.3,0.1],[0.3,0.9]],"arc":[0,120],"c":"red"}""", true)]
    public void OnlyOpenShapesGetASecondSide(string shape, bool twoSided)
    {
        Sculpture built = Build("""{"parts":{"a":{"shapes":[""" + shape + "]}}}").Bake(default);

        Assert.All(built.Corners, corner => Assert.Equal(twoSided, corner.IsTwoSided));
    }

    private static Sculpture Build(string recipe, Fineness? fineness = null) =>
        new FigureBuilder(Book, JsonSerializer.Deserialize<JsonElement>(recipe), fineness: fineness).Sculpture;

    /// <summary>
    /// Adds each axis in double and rounds once at the end, because a float sum over many corners
    /// would drift with their number and order.
    /// </summary>
    private static Vector3 Sum(List<Corner> corners, Func<Corner, Vector3> value) =>
        new([.. Enumerable.Range(0, 3).Select(axis => (float)corners.Sum(corner => (double)value(corner)[axis]))]);

    /// <summary>
    /// The tolerance holds for each axis on its own, not for the distance between the points.
    /// </summary>
    private static void AssertNear(JsonElement expected, Vector3 actual, float tolerance) =>
        Assert.True(
            Vector3.LessThanOrEqualAll(Vector3.Abs(expected.Triple() - actual), new Vector3(tolerance)), $"{actual} is not {expected}");
}
