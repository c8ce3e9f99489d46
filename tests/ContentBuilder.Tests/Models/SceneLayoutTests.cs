/*
 * Checks where SceneLayout puts props: enough grass, none of it in the walking area, heights
 * within limits, and an error when a scatter finds no room.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder.Tests;

public class SceneLayoutTests
{
    private static readonly JsonElement Moor = Recipes.Scenery["boards"].Item(0);

    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void NoPropStandsWhereFiguresWalk(float twinDistance)
    {
        Placement[] props = [.. new SceneLayout(Moor, twinDistance).Placements];

        Assert.True(props.Count(prop => prop.Prop == "grass") >= 160);
        // The area reaches from -5.35 to 5.35 in X, and to 15.35 with a twin distance of 10. That
        // bound is compared apart because patterns take only constants.
        Assert.DoesNotContain(props, prop =>
            prop.Position is { X: > -5.35f, Z: > -6.5f and < 4.95f } && prop.Position.X < 5.35f + twinDistance);
        Assert.All(props, prop => Assert.InRange(prop.Position.Y, -0.5f, 0.6f));
    }

    [Fact]
    public void AScatterWithoutRoomIsAnErrorAndNoEndlessSearch()
    {
        JsonElement scene = JsonSerializer
            .Deserialize<JsonElement>("""{"keep":[[0,0,9]],"scatter":[{"id":"grass","n":3,"box":[-1,-1,1,1]}]}""");

        // ToList runs through the placements inside Throws, so an error raised during the
        // enumeration is caught as well.
        Assert.Contains("only 0 of 3", Assert.Throws<RecipeException>(() => new SceneLayout(scene).Placements.ToList()).Message);
    }
}
