/*
 * Checks how submitted things become a picture: axes, sorting, batching, depth and what happens
 * when one of them is faulty. Each test but the shader one builds a small scene with the
 * DrawingTest helpers and reads pixels from a captured frame.
 */
namespace Vexmoor.Engine.Tests;

public sealed class RenderQueueTests : DrawingTest
{
    [Fact]
    public void EveryShaderCompiles()
    {
        Assert.All(Shader.All,
            shader => Assert.True(shader.Compile(new Material(shader), forMesh: true), string.Join('\n', Logged.Entries)));
    }

    [Fact]
    public void RightIsRightAndUpIsUp()
    {
        AddSquare(Red, new Vector3(16, 16, 0));
        Texture2D picture = Draw();
        // Two empty quadrants are checked as well, so a mirrored axis cannot pass.
        AssertPixel(Red, picture, 16, 16);
        AssertPixel(Color.Black, picture, -16, 16);
        AssertPixel(Color.Black, picture, 16, -16);
    }

    // Red is submitted first, and is on top only by the first rule in which the two differ.
    [Theory]
    [InlineData(1, -5, -5, 5, true)]
    [InlineData(0, 1, -5, 5, true)]
    [InlineData(0, 0, 1, 5, true)]
    [InlineData(0, 0, 0, -1, true)]
    [InlineData(0, 0, 0, 0, false)]
    [InlineData(-1, 5, 5, -5, false)]
    public void OrderIsLayerThenOrderThenQueueThenDistanceThenSubmission(int layer, int order, int queue, float z, bool redOnTop)
    {
        // The camera stands at z -100, so z -1 puts red nearer than green and z 5 farther away.
        SpriteRenderer red = AddSquare(Red, new Vector3(0, 0, z));
        red.SortingLayer = layer;
        red.SortingOrder = order;
        red.Material.RenderQueue = RenderQueues.Transparent + queue;
        AddSquare(Green);
        AssertPixel(redOnTop ? Red : Green, Draw());
    }

    [Fact]
    public void EqualThingsShareADrawCallAndAllocateNothing()
    {
        Mesh mesh = LitSquare(Green);
        Mesh other = LitSquare(Blue);
        for (int i = 0; i < 40; i++)
        {
            // The two meshes alternate in depth, so drawing strictly by distance would switch mesh
            // 39 times.
            Add<MeshRenderer>(new Vector3(i - 20, 20, i)).Mesh = i % 2 == 0 ? mesh : other;
            AddSquare(Red, new Vector3(i - 20, -20, i));
        }

        Texture2D picture = Draw();
        AssertPixel(Green, picture, -20, 20);
        // Only the last square, i = 39, reaches this pixel: it spans x 11 to 27, the one before it
        // ends at 26.
        AssertPixel(Blue, picture, 26, 20);
        // One call for each mesh and one for the forty sprites.
        Assert.Equal(3, Graphics.Statistics.DrawCalls);

        // The first frame lets buffers grow and caches fill, so only the second is measured. Draw
        // would not do here, as it captures a picture.
        FrameLoop.Advance(0.1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.Advance(0.1);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void AModelStandsBetweenFlatThingsWhateverItsDepth()
    {
        Camera.FlatDrawsResetDepth = true;
        Add<MeshRenderer>(new Vector3(0, 0, -50)).Mesh = LitSquare(Red);
        SpriteRenderer panel = AddSquare(Green, size: 40);
        (panel.SortingOrder, panel.Material.State) = (1, panel.Material.State with { DepthTest = false });
        // The blue model is farther away than the red one but sorted above the panel. Where they
        // overlap, at x 4, it shows only if the panel made the renderer forget red's depth.
        MeshRenderer model = Add<MeshRenderer>(new Vector3(8, 0, 50));
        (model.Mesh, model.SortingOrder) = (LitSquare(Blue), 2);

        Texture2D picture = Draw();
        AssertPixel(Green, picture, -4);
        AssertPixel(Blue, picture, 4);
    }

    [Fact]
    public void AFaultyDrawableOrMeshDoesNotStopTheOthers()
    {
        Add<Custom>().Draws = _ => throw new InvalidOperationException("broken");
        Mesh mesh = Add<MeshRenderer>().Mesh = LitSquare(Red);
        // The mesh has four vertices, so index 99 points past them.
        mesh.SetIndices([0, 1, 99]);
        AddSquare(Green);
        AssertPixel(Green, Draw());
        // One entry for the exception and one for the mesh.
        Assert.Equal(2, Logged.Entries.Count);
    }
}
