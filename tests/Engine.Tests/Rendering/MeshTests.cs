/*
 * Fills submeshes out of order, then grows the first and empties the second, to check that each
 * index list stays with its own submesh.
 */
namespace Vexmoor.Engine.Tests;

public sealed class MeshTests
{
    [Fact]
    public void ASubmeshThatGrowsOrShrinksLeavesTheOthersAsTheyWere()
    {
        var mesh = new Mesh();
        mesh.SetIndices([1, 1, 1], submesh: 0);
        mesh.SetIndices([3, 3, 3], submesh: 2);
        mesh.SetIndices([2, 2, 2], submesh: 1);
        mesh.SetIndices([4, 4, 4, 5, 5, 5], submesh: 0);
        mesh.SetIndices([], submesh: 1);

        Assert.Equal([[4, 4, 4, 5, 5, 5], [], [3, 3, 3]], Enumerable.Range(0, 3).Select(i => mesh.GetIndices(i).ToArray()));
    }
}
