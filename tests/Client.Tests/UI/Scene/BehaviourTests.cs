/*
 * Checks small scene components that act over time: blinking, moving, hiding, turning, flipping
 * sprites and shaping lines. Make and With build an object from markup, and Frames(count, seconds)
 * drives the clock, so the expected values follow from exact times. Several tests destroy, switch
 * off or replace something halfway, to show what a component keeps and what it lets go.
 */
namespace Vexmoor.Client.Tests;

public class BehaviourTests : SceneSpriteTest
{
    [Fact]
    public void ABlinkPeaksAfterItsIntervalAndLeavesOtherValuesAlone()
    {
        Renderer sprite = Make<Renderer>("<SpriteRenderer><MeshRenderer/></SpriteRenderer>");
        Renderer mesh = sprite.GetComponentInChildren<MeshRenderer>()!;
        var tint = new PropertyBlock();
        tint.SetFloat("_Tint", 3);
        mesh.SetPropertyBlock(tint);
        ObjectBlinker.AddBlink(sprite.SceneObject, interval: 0.1f, duration: 0.25f);
        Frames(1, 0.1);
        // One interval of 0.1 s brings the peak. The blinker sits on the sprite but also reaches
        // the mesh below it, and uses a different property for each kind of renderer.
        Assert.Equal((2, 1), (ValueOf(sprite, "_Brightness").X, ValueOf(mesh, "_BlendColor").W));

        Frames(2, 0.1);
        Assert.Null(sprite.GetComponent<ObjectBlinker>());
        // After 0.3 s the blink of 0.25 s is over: its own value is back at 0, while the _Tint set
        // beforehand is still there.
        Assert.Equal((0, 3), (ValueOf(mesh, "_BlendColor").W, ValueOf(mesh, "_Tint").X));
    }

    [Fact]
    public void APathIsWalkedEvenlyRoundCornersAndRepeatedPoints()
    {
        var walker = new SceneObject("Walker");
        // The path is 2 long. At speed 0.75 the walker stands at 0.75, then at 1.5, which is 0.5
        // past the corner, and 2.25 is held at the end. The repeated point adds a stretch without
        // length or direction, which must not stop or turn the walker.
        ObjectPathMover.StartMove(walker, [Vector3.Zero, Vector3.UnitX, Vector3.UnitX, new(1, -1, 0)], speed: 0.75f);
        Frames(1, 1);
        Assert.Equal("0.75 0, 1 0", Text([walker.Transform.Position.XY, walker.Transform.Up.XY]));
        Frames(1, 1);
        Assert.Equal(new Vector3(1, -0.5f, 0), walker.Transform.Position);
        Frames(1, 1);
        Assert.Equal(new Vector3(1, -1, 0), walker.Transform.Position);
    }

    [Fact]
    public void ATraceOutlivesItsTargetAndGivesBackACleanCopy()
    {
        SceneObject shot = GameObjectPoolMgr.Alloc("Scene/Spark")!, target = new("Target");
        target.Transform.Position = new Vector3(8, 0, 0);
        TraceDestroyObject.StartTrace(shot, Vector3.Zero, time: 0.1f);
        // The second trace replaces the first, whose 0.1 s would have been over before the check.
        TraceDestroyObject.StartTrace(shot, target.Transform, time: 1);
        // The target goes before any frame has run, so its position must already be known from the
        // start of the trace.
        target.DestroyNow();
        Frames(1, 0.5);
        // Half the time covers a quarter of the way, 0.5 * 0.5 * 8 = 2, so the shot speeds up as
        // it flies.
        Assert.Equal("2 0, 1 0", Text([shot.Transform.Position.XY, shot.Transform.Forward.XY]));

        Frames(1, 0.5);
        // Getting the same object from the pool proves that it was given back, and the next line
        // that its tracing component did not go with it.
        Assert.Same(shot, GameObjectPoolMgr.Alloc("Scene/Spark"));
        Assert.Null(shot.GetComponent<TraceDestroyObject>());
    }

    [Fact]
    public void TimersStartAgainWithEachActivation()
    {
        SceneObject spawned = AutoDestroyObject.Spawn("Scene/Fire", 1, null, default)!, hiding = With<AutoHide>().SceneObject;
        Frames(1, 0.6);
        foreach (SceneObject timed in new[] { spawned, hiding })
        {
            timed.SetActive(false);
            timed.SetActive(true);
        }

        // 1.2 s have now passed in all, more than the life of 1 s, but only 0.6 s since the
        // objects were switched on again.
        Frames(1, 0.6);
        Assert.True(spawned.ActiveSelf && hiding.ActiveSelf);
        Frames(1, 0.6);
        Assert.False(spawned.ActiveInHierarchy || hiding.ActiveSelf);
        Assert.Null(AutoDestroyObject.Spawn("Scene/Nothing", 1, null, default));
        // The unknown template returns null and also logs an error, which has to be accepted here
        // as expected.
        AcceptErrors("Scene/Nothing");
    }

    [Fact]
    public void ABillboardTurnsLikeTheCameraOfItsLayer()
    {
        FaceToCamera board = With<FaceToCamera>();
        Camera.Transform.LocalEulerAngles = new Vector3(40, 0, 0);
        Frames();
        Assert.Equal(Camera.Transform.Rotation, board.Transform.Rotation);

        board.SceneObject.Layer = Layers.Hidden;
        Camera.Transform.LocalEulerAngles = default;
        Frames();
        // On a layer that the camera does not show, the board keeps its old rotation while the
        // camera turns back.
        Assert.NotEqual(Camera.Transform.Rotation, board.Transform.Rotation);
    }

    [Fact]
    public void AFigureIsBoundInTemplatesAndByCode()
    {
        ActorModelBinder authored =
            Make<ActorModelBinder>("<ModelRenderer model='figure/acorn-1'><With.ActorModelBinder/></ModelRenderer>");
        ActorModelBinder added =
            Make<ModelRenderer>("<ModelRenderer model='figure/acorn-1'/>").SceneObject.AddComponent<ActorModelBinder>();
        Assert.All([authored, added], binder =>
            Assert.Equal((binder.Transform, "m_buff", binder.SceneObject),
                (binder.HudNode!.Parent, binder.HudNode.Name, binder.Anim!.SceneObject)));
    }

    /// <summary>
    /// With four sprites the index is the ratio times 4, rounded down: 0.25 gives 1 and 0.99 gives
    /// 3. A ratio of 1 would give 4, past the end, and is held at 3.
    /// </summary>
    [Theory]
    [InlineData(0.25f, "icon/mail")]
    [InlineData(0.99f, "icon/star")]
    [InlineData(1, "icon/star")]
    public void SpritesAreFlippedByProgress(float ratio, string expected)
    {
        SpriteAnim flip = Make<SpriteAnim>("""
            <SpriteRenderer><With.SpriteAnim renderer='#' sprites='icon/map, icon/mail, icon/egg, icon/star' animTime='0'/></SpriteRenderer>
            """);
        flip.Ratio = ratio;
        Frames();
        Assert.Equal(expected, flip.Renderer!.Sprite!.Name);
    }

    [Fact]
    public void AWandererNeverStraysBeyondItsPull()
    {
        RandomMove wanderer = With<RandomMove>("radius='0.3' speed='2' rotSpeed='0.2'");
        Frames(600);
        // The lower limit shows that the wanderer really leaves its radius of 0.3, the upper one
        // that it is held near 1. The distance is read once, after 600 frames.
        Assert.InRange(wanderer.Transform.LocalPosition.Length(), 0.5f, 1.001f);
    }

    [Fact]
    public void ALinkFollowsANodeWhileItIsThere()
    {
        LineRendererBinder link = Make<LineRendererBinder>("<LineRendererBinder><LineRenderer active='false'/></LineRendererBinder>");
        var node = new SceneObject("End");
        link.SetStart(Vector3.One);
        link.SetEnd(node.Transform);
        node.Transform.Position = Vector3.UnitX;
        Frames();
        // No frame runs between this move and the destruction, so the line ends at the last place
        // it saw, UnitX.
        node.Transform.Position = Vector3.UnitY;
        node.DestroyNow();
        Frames();
        Assert.Equal([Vector3.One, Vector3.UnitX], link.GetComponentInChildren<LineRenderer>(includeInactive: true)!.Positions);
    }

    [Fact]
    public void AnAnimatedLineKeepsItsPointsWhenTheirNumberChanges()
    {
        LineRebdererAni bolt = Make<LineRebdererAni>(
            "<LineRenderer rotation='0 90 0' scale='2'><With.LineRebdererAni lengthOfLineRenderer='3' genSuiSpeed='0'/></LineRenderer>");
        string With(int count)
        {
            bolt.lengthOfLineRenderer = count;
            bolt.Refresh();
            return Text(bolt.GetComponent<LineRenderer>()!.Positions.Select(point => point.XY));
        }

        // The calls build on each other from left to right: a fourth point repeats the last one,
        // fewer points cut the end off, and a negative count gives none. Rotation and scale leave
        // the points unchanged, as they are local.
        Assert.Equal(["0 0, 1 0, 2 0", "0 0, 1 0, 2 0, 2 0", "0 0", ""], [With(3), With(4), With(1), With(-1)]);
    }

    /// <summary>
    /// The trail takes the largest scale regardless of sign, 2 * 4 = 8. The line along x takes the
    /// scale across it, 2 * 3 = 6, and without points the width stays 2.
    /// </summary>
    [Theory]
    [InlineData("<TrailRenderer widthMultiplier='2'><With.TrailScaler/></TrailRenderer>", 8)]
    [InlineData("<LineRenderer widthMultiplier='2' positions='0 0 0, 1 0 0'><With.LineScaler/></LineRenderer>", 6)]
    [InlineData("<LineRenderer widthMultiplier='2'><With.LineScaler/></LineRenderer>", 2)]
    public void AStripGrowsWithItsObject(string xml, float width)
    {
        StripRenderer strip = Make<StripRenderer>(xml);
        strip.Transform.LocalScale = new Vector3(1, 3, -4);
        Frames();
        Assert.Equal(width, strip.WidthMultiplier);
    }
}
