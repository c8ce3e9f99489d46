/*
 * Checks effects, particle emitters, trails and lines by running frames and then looking at pixels
 * or counting living particles. Play wraps a single layer in an effect and gives it to a new
 * player, while AddEmitter starts an emitter with known timing. Shows reads a pixel by its
 * distance from the picture's centre, so scene positions such as (20, 0) serve directly as places
 * to look. Many checks pair a place that must be lit with one that must stay dark, which tells a
 * moved shape from a smeared or doubled one.
 */
namespace Vexmoor.Engine.Tests;

public sealed class EffectPlayerTests : DrawingTest
{
    private static readonly EffectPlace Own = new(EffectNode.Point);

    [Fact]
    public void AnObjectFromAPoolStartsLikeANewOne()
    {
        EffectPlayer player = Play(Square(life: 0.5f), loops: false);
        int finished = 0;
        player.Finished += () => finished++;
        player.TargetPoint = Vector3.One;
        // The particle lives 0.5 s, so after 0.6 s the effect is over, although its timing says 1,
        // and Finished has been raised once.
        FrameLoop.Advance(0.6);
        AssertPixel(Color.Black, Draw());
        Assert.Equal((false, 1), (player.IsPlaying, finished));

        // Switching the object off and on is what a pool does on reuse. The effect must start
        // again at the new position, and the target point set above must be gone.
        player.SceneObject.SetActive(false);
        player.SceneObject.SetActive(true);
        player.Transform.Position = new Vector3(20, 0, 0);
        Texture2D picture = Draw();
        Assert.True(Shows(picture, 20, 0) && !Shows(picture, 0, 0));
        Assert.Null(player.TargetPoint);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 20)]
    public void ParticlesStayWhereTheyWereBornUnlessTheyFollow(bool follows, int x)
    {
        EffectLayer layer = Square(life: 5);
        EffectPlayer player = Play(layer with { Emission = layer.Emission with { Follows = follows } }, loops: false);
        // The 201 steps of 0.02 s take 4.02 s, less than the life of 5, so the first particle is
        // still there. The object goes from x = 0 to x = 20, and the position is set before each
        // step, so the birth happens at 0.
        for (int frame = 0; frame <= 200; frame++)
        {
            player.Transform.Position = new Vector3(frame / 10f, 0, 0);
            FrameLoop.Step(0.02);
        }

        Texture2D picture = Draw();
        // 20 - x is the other end of the path: lit at 0 means dark at 20, and the reverse.
        Assert.True(Shows(picture, x, 0) && !Shows(picture, 20 - x, 0));
    }

    [Fact]
    public void ALoopGoesOnWithoutAllocatingUntilItIsStoppedAndThenFades()
    {
        EffectPlayer player = Play(Square(life: 0), loops: true);
        // Two and a half seconds take the loop past its first rounds, so one-time allocations are
        // done before the count is read. The counter covers this thread only.
        FrameLoop.Advance(2.5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.Advance(0.5);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        player.Stop();
        FrameLoop.Advance(0.1);
        // A tenth of a second after Stop the square must be partly faded, neither gone nor at full
        // strength; 0.2 s later the player has ended.
        Assert.InRange(Screen.Capture().GetPixel(Size / 2, Size / 2).R, 0.2f, 0.8f);
        FrameLoop.Advance(0.2);
        Assert.False(player.IsPlaying);
    }

    [Fact]
    public void ALineEffectFollowsBothItsEnds()
    {
        var emission = new Emission { On = Own, Follows = true };
        var flight = new Flight { To = new EffectPlace(EffectNode.Spine, IsOnTarget: true) };
        var beam = new EffectLayer(LayerKind.Beam, emission, flight, new ParticleLook(), new StripShape { Steps = 4, JagSeconds = 9 });
        EffectPlayer player = Play(beam with { Pictures = [0], Width = 6 }, loops: true);

        // The beam runs from the player to its target point. The first pair of ends makes a level
        // line through (0, 20), the second an upright one at x = 20 that must leave the old place
        // dark.
        player.Transform.Position = new Vector3(-25, 20, 0);
        player.TargetPoint = new Vector3(25, 20, 0);
        Assert.True(Shows(Draw(), 0, 20));
        player.Transform.Position = new Vector3(20, -25, 0);
        player.TargetPoint = new Vector3(20, 25, 0);
        Texture2D picture = Draw();
        Assert.True(Shows(picture, 20, -10) && !Shows(picture, 0, 20));
    }

    [Theory]
    [InlineData(false, 0.12f)]
    [InlineData(true, 0)]
    public void ShakesTogetherStayWithinTheirLimit(bool lessMotion, float strongest)
    {
        (Camera.IsMain, EffectDirector.LessMotion) = (true, lessMotion);
        Play(Square(life: 0.5f) with { Kind = LayerKind.Shake, Size = 3 }, loops: false);
        FrameLoop.Advance(0.1);
        // This switch is static, so it is set back before the assertions, which would otherwise
        // leave it on for other tests when they fail.
        EffectDirector.LessMotion = false;
        Assert.Equal(strongest, Camera.Shake.Length(), 0.001f);
        // By now 0.6 s have passed, more than the layer's life of 0.5, so the camera must be back
        // at exactly zero.
        FrameLoop.Advance(0.5);
        Assert.Equal(default, Camera.Shake);
    }

    [Fact]
    public void AStoppedEmitterLetsItsParticlesLiveToTheirEnd()
    {
        ParticleEmitter emitter = AddEmitter();
        Assert.Equal(0.5f, emitter.StartDelay);
        Assert.Equal(1.9f, emitter.StartLifetime, 0.001f);
        // Births come at 0.5, 0.6 and so on, and each particle lives 1 s. At 2.05 s those from 1.1
        // to 2.0 are alive, ten of them; at 2.55 s, with no births after Stop, 1.6 to 2.0 remain,
        // five. The odd 0.05 keeps the counts away from a birth or death.
        FrameLoop.Advance(2.05);
        Assert.Equal(10, CountLiving(emitter));
        emitter.Stop();
        FrameLoop.Advance(0.5);
        Assert.Equal(5, CountLiving(emitter));
    }

    [Fact]
    public void SimulatingHoldsThePictureOfAllSystemsBelow()
    {
        (ParticleEmitter? parent, ParticleEmitter? child) = (AddEmitter(), AddEmitter());
        child.Transform.SetParent(parent.Transform);
        // Simulating the parent also sets the child to 0.75 s, with births at 0.5, 0.6 and 0.7,
        // and holds it there while a second of frames passes. Without a restart, 0.2 s more reach
        // 0.95 s and add the births at 0.8 and 0.9.
        parent.Simulate(0.75f);
        FrameLoop.Advance(1);
        Assert.Equal(3, CountLiving(child));
        child.Simulate(0.2f, restart: false);
        Assert.Equal(5, CountLiving(child));
    }

    [Fact]
    public void ATrailShowsTheLastStretchAndNoStreakAfterReuse()
    {
        TrailRenderer trail = Add<TrailRenderer>(new Vector3(-30, 0, 0));
        (trail.WidthMultiplier, trail.Seconds) = (8, 0.25f);
        // Thirty frames carry the trail from x = -30 to 30. Its 0.25 s cover the last 15 frames,
        // or 30 units, so it reaches back to about x = 0: 15 is lit and -15 is not.
        for (int frame = 0; frame < 30; frame++)
        {
            trail.Transform.Position += new Vector3(2, 0, 0);
            FrameLoop.Step(1 / 60.0);
        }

        Assert.True(Shows(Screen.Capture(), 15, 0) && !Shows(Screen.Capture(), -15, 0));
        trail.SceneObject.SetActive(false);
        trail.SceneObject.SetActive(true);
        // The object jumps from 30 back to -30 after it is switched on. Points kept from before
        // would draw a streak across the centre.
        trail.Transform.Position = new Vector3(-30, 0, 0);
        Assert.False(Shows(Draw(), 0, 0));
    }

    [Fact]
    public void ALineRunsThroughItsPointsInItsOwnSpace()
    {
        LineRenderer line = Add<LineRenderer>(new Vector3(0, 20, 0));
        (line.WidthMultiplier, line.UseWorldSpace) = (8, false);
        // The points are relative to the object at height 20, so the line passes through (0, 20)
        // in the scene. A single point, set below, draws nothing.
        line.SetPositions(new Vector3(-20, 0, 0), new Vector3(20, 0, 0));
        Assert.True(Shows(Draw(), 0, 20));
        line.PositionCount = 1;
        Assert.False(Shows(Draw(), 0, 20));
    }

    private static bool Shows(Texture2D picture, int x, int y) => picture.GetPixel((Size / 2) + x, (Size / 2) + y).R > 0.1f;

    private static EffectLayer Square(float life) =>
        new(LayerKind.Picture, new Emission { Life = life, On = Own }, default, new ParticleLook()) { Pictures = [0], Size = 16 };

    private static EffectPlayer Play(EffectLayer layer, bool loops)
    {
        EffectPlayer player = Add<EffectPlayer>();
        // Assigning the effect is enough to start it; the tests make no further call.
        player.Effect = new ParticleEffect(new EffectTiming(1, 0.2f, loops), EffectNode.Point, [layer]);
        return player;
    }

    /// <summary>Ten particles a second from half a second on, each living one second.</summary>
    private static ParticleEmitter AddEmitter()
    {
        ParticleEmitter emitter = Add<ParticleEmitter>();
        emitter.Delay = 0.5f;
        emitter.Play();
        return emitter;
    }

    private static int CountLiving(ParticleSystem system)
    {
        int count = 0;
        // MoveNext is the loop's condition and does the advancing, so the third part of the header
        // stays empty.
        for (LivingParticles living = system.State.Living(0); living.MoveNext();)
        {
            count++;
        }

        return count;
    }
}
