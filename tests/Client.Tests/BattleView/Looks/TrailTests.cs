/*
 * Checks the effects that run along a line or fly to a target: the bowed arrow, the line follower,
 * the flying trail and the staged chain. Each test builds or allocates its effect, places it with
 * At and then steps frames by hand. Positions, callbacks and pool counts are read between the
 * steps.
 */
namespace Vexmoor.Client.Tests;

public class TrailTests : ClientTest
{
    [Theory]
    [InlineData(new float[] { 1, 4, 5, 4, 1 })]
    [InlineData(new float[] { 1 })]
    public void AnArrowIsABow(float[] heights)
    {
        FXArrowLine arrow = GameObjectPoolMgr.Alloc(ResourceConfigAttribute.GetResouceKey<FXArrowLine>())!.GetComponent<FXArrowLine>()!;
        arrow.VertexCount = heights.Length;
        arrow.Height = 10;
        arrow.OffsetHeight = 1;

        arrow.Open(At(0), At(4));
        Frames(2);

        // The five points lie 1 apart and rise by 16t(1 - t) above the offset: at t = 0.25 that is
        // 1 + 3 = 4, in the middle 1 + 4 = 5. A line of one vertex has no span to divide and stays
        // at the start.
        Assert.Equal(heights.Select((y, x) => new Vector3(x, y, 0)), arrow.LineRender.Positions);
    }

    [Theory]
    [InlineData(true, new float[] { 0, 1, 2, 1, 0, 1, 2 })]
    [InlineData(false, new float[] { 0, 1, 0, 0, 1, 0, 0 })]
    public void AFollowerGoesAlongItsLine(bool isPingPong, float[] places)
    {
        FXLinePathMove follower = At(0).SceneObject.AddComponent<FXLinePathMove>();
        follower.LineRender = At(0).SceneObject.AddComponent<LineRenderer>();
        follower.MoveSpeed = 8;
        follower.IsPingPang = isPingPong;
        follower.LineRender.SetPositions(Vector3.Zero, Vector3.UnitX, 2 * Vector3.UnitX);

        foreach (float place in places)
        {
            // A frame covers 8 * 0.125 = 1 unit, and the first one only places the follower at the
            // start. Without ping-pong, the frame that would reach 2 puts it back at 0, where it
            // spends one more frame.
            Frames(1, 0.125);
            Assert.Equal(place, follower.Transform.Position.X);
        }
    }

    [Fact]
    public void ATrailFliesToItsEndUnderOpenWindowsAndCallsBackOnce()
    {
        int calls = 0;
        Transform parent = SceneObject.CreateRect("Screen").Transform;
        parent.SceneObject.AddComponent<Canvas>().SortingOrder = 50;
        FXMoveTrail.Create<FXEquipMoveInWavehouse>(parent, new Vector3(10, 0, 0), new Vector3(300, 200, 0), () => calls++);

        Frames(48);
        EffectPlayer trail = parent.GetComponentInChildren<EffectPlayer>()!;
        // After 48 frames the trail has arrived but the callback is still due; it comes once, by
        // the time the trail has left its parent. The order 51 is one above the canvas.
        Assert.Equal((0, new Vector3(300, 200, 0)), (calls, trail.Transform.Position));
        Assert.All(trail.SceneObject.GetComponentsInChildren<Drawable>(),
            drawable => Assert.Equal((SortingLayers.Default, 51), (drawable.SortingLayer, drawable.SortingOrder)));
        Frames(120);
        Assert.Equal((1, 0), (calls, parent.ChildCount));
    }

    [Fact]
    public void AChainThatIsHiddenGivesItsStageBack()
    {
        FXChainMoveTrail chain = GameObjectPoolMgr.Alloc("Effect/Prefabs/UI:ui_buffActive")!.GetComponent<FXChainMoveTrail>()!;
        GameObjectPool flying = GameObjectPoolMgr.GetPool(chain.MoveEffectPath);
        chain.Play(At(0), At(4));
        Frames(30);
        // By now the first stage's effect is back in its pool and the flying one is out. Hiding
        // the chain must return that one at once, without another frame.
        Assert.Equal((0, 1), (GameObjectPoolMgr.GetPool(chain.BornEffectPath).UsingCount, flying.UsingCount));

        chain.SceneObject.SetActive(false);
        Assert.Equal(0, flying.UsingCount);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Every call makes a new object, so a follower and its line never share a transform.
    /// </summary>
    private static Transform At(float x)
    {
        Transform place = new SceneObject("Place").Transform;
        place.Position = new Vector3(x, 0, 0);
        return place;
    }
}
