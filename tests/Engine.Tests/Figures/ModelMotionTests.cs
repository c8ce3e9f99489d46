/*
 * Checks how stored motions move the nodes of a model. The constructor gives a figure the sign
 * model and a controller built from four motions, both read back from their written form. The
 * tests play a motion, advance the animator by hand or through frames, and compare the position of
 * the node "tip", which rests at (1, 2, 0). It hangs on the arm that the motions move, turn or
 * scale, so a single point tells which pose is in force.
 */
namespace Vexmoor.Engine.Tests;

public sealed class ModelMotionTests : IDisposable
{
    /// <summary>
    /// Each motion here lasts one second, and its track, if any, holds a single key, so the pose is
    /// constant and fades can be calculated by hand. Idle has no track and leaves the figure at
    /// rest.
    /// </summary>
    private static readonly ModelMotion[] Motions =
    [
        new("idle", 1, MotionEnd.Loop, 0, []),
        new("run", 1, MotionEnd.Loop, 0, [Held(MotionChannel.Move, new Vector3(0, 0, 4))]),
        new("spin", 1, MotionEnd.Return, 0, [Held(MotionChannel.Turn, new Vector3(0, 450, 0))]) { Event = "down", EventTime = 0.5f },
        new("death", 1, MotionEnd.Hold, 0, [Held(MotionChannel.Scale, new Vector3(3))]),
    ];

    private readonly Animator _animator;
    private readonly ModelRenderer _renderer = new SceneObject("Figure").AddComponent<ModelRenderer>();

    public ModelMotionTests()
    {
        _renderer.Model = TestModels.Stored<Model>(TestModels.Sign().Write);
        _animator = _renderer.SceneObject.AddComponent<Animator>();
        _animator.Controller = TestModels.Stored<MotionSet>(writer => MotionSet.Write(writer, Motions)).Controller;
    }

    private Vector3 Tip => _renderer.Transform.Find("tip")!.Position;

    /// <summary>
    /// The scene is shared static state, so the figure has to be removed before the next test
    /// builds its own.
    /// </summary>
    public void Dispose() => Scene.Clear();

    [Theory]
    [InlineData(MotionEase.Linear, 0.25f)]
    [InlineData(MotionEase.Smooth, 0.15625f)]
    [InlineData(MotionEase.In, 0.0625f)]
    [InlineData(MotionEase.Out, 0.4375f)]
    [InlineData(MotionEase.Late, 0.0039f)]
    [InlineData(MotionEase.Hold, 0)]
    [InlineData(MotionEase.Back, 0.8172f)]
    [InlineData(MotionEase.Boing, 1.2012f)]
    public void ATrackEasesToItsKeysAndStaysBeyondThem(MotionEase ease, float atAQuarter)
    {
        var track = new MotionTrack("arm", MotionChannel.Move, [new(1, Vector3.Zero, default), new(5, Vector3.One, ease)]);

        // Time 2 lies a quarter of the way between the keys at 1 and 5. Smooth, for example, gives
        // 0.25² × (3 - 0.5) = 0.15625. The ease is the one given with the later key.
        Assert.Equal(atAQuarter, track.Evaluate(2).X, 0.001f);
        // Before the first and after the last key the track keeps that key's value, even for Back
        // and Boing.
        Assert.Equal((Vector3.Zero, Vector3.One), (track.Evaluate(0), track.Evaluate(9)));
    }

    [Fact]
    public void ALoopLastsWhileItsFlagIsSetAndNodesFollowTheFade()
    {
        _animator.Play("run");
        _animator.SetBool("run", true);
        // Five seconds are five rounds; the flag named after the motion keeps it going.
        _animator.Advance(5);
        AssertNear(new Vector3(1, 2, 4), Tip);

        _animator.SetBool("run", false);
        _animator.Advance(MotionSet.BlendSeconds / 4);
        Assert.Equal("idle", _animator.CurrentState!.Name);
        // A quarter of the fade from z = 4 to z = 0 leaves 3. The state already counts as idle
        // while its pose is still being blended in.
        AssertNear(new Vector3(1, 2, 3), Tip);
    }

    [Fact]
    public void AClipRaisesItsEventAtItsSpeedAndReturnsTheShortWayRound()
    {
        var events = new List<string>();
        _animator.OnEvent.Add(events.Add);
        _animator.SetFloat("spin_speed", 2);
        _animator.Play("spin");
        // At double speed 0.2 s bring the clip to 0.4, just short of its event at 0.5. The next
        // 0.31 s bring it past its end at 1, so the event has come once and the return begins.
        _animator.Advance(0.2f);
        Assert.Empty(events);
        // 450 degrees is one full turn and 90 more, which carries the tip from +x to -z.
        AssertNear(new Vector3(0, 2, -1), Tip);

        _animator.Advance(0.31f);
        _animator.Advance(MotionSet.BlendSeconds / 2);
        Assert.Equal(["down"], events);
        // Halfway back the arm stands at 45 degrees. Unwinding all 450 would put it at 225, on the
        // opposite side.
        AssertNear(new Vector3(0.7071f, 2, -0.7071f), Tip);
    }

    [Fact]
    public void AHeldClipStaysAtItsEnd()
    {
        _animator.Play("death");
        FrameLoop.Advance(3);

        // The clip ended after one second, but its scale of 3 stays. It stretches the tip's
        // distance along the arm, not the arm's height of 2.
        AssertNear(new Vector3(3, 2, 0), Tip);
    }

    [Fact]
    public void ACopyMovesItsOwnNodes()
    {
        SceneObject copy = _renderer.SceneObject.Clone();
        copy.GetComponent<Animator>()!.Play("death");
        FrameLoop.Advance(0.1);

        // The copy has to drive its own child: if its animator still pointed at the original's
        // nodes, the next check would find Tip moved.
        AssertNear(new Vector3(3, 2, 0), Assert.Single(copy.Transform.Children.ToArray()).Position);
        AssertNear(new Vector3(1, 2, 0), Tip);
    }

    private static MotionTrack Held(MotionChannel channel, Vector3 value) => new("arm", channel, [new(0, value, default)]);

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"{actual} is not {expected}");
}
