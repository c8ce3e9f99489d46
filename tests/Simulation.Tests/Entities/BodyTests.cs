/*
 * Checks how a transform counts and reports its changes and how colliders follow it. The tests
 * change a place, angle, mask or camp, let Board.Step run frames of 75 ms, and then read the
 * outcome, since contacts are worked out during a frame. Hero and Foe come from the base class,
 * and Body supplies further colliders, which start on top of each other.
 */
using static Vexmoor.Core.CollisionStatus;
using static Vexmoor.Simulation.Tests.TestBoard;

namespace Vexmoor.Simulation.Tests;

/// <summary>The transform and the colliders that follow it.</summary>
public class BodyTests : EffectTest
{
    private ComTransform Trans => Hero.Trans;

    /// <summary>
    /// Speed is the distance covered in one frame, so 0.75 / 0.075 gives 10. A type of exactly Warp
    /// records the frame and leaves the speed at zero; with Move added, the change counts as
    /// ordinary movement.
    /// </summary>
    [Theory]
    [InlineData(TransformType.Warp, true)]
    [InlineData(TransformType.Move, false)]
    [InlineData(TransformType.Warp | TransformType.Move, false)]
    public void OnlyAPlainWarpIsAJumpWithoutSpeed(TransformType type, bool jumps)
    {
        Trans.ChangePosition(Vec(0.75, 0), type, null);
        Board.Step();
        Assert.Equal((jumps ? 2 : 0, Vec(jumps ? 0 : 10, 0)), (Trans.LastWarpFrame, Trans.LastFrameVelocity));

        Board.Step();
        Assert.Equal((Vector2d.Zero, false), (Trans.LastFrameMove, Trans.IsUpdating));
    }

    [Fact]
    public void CountersChangeOnlyWithWhatTheyCount()
    {
        int frameChanges = 0;
        Trans.FrameChangeCallback += () => frameChanges++;
        // None of these four is a real change: the same place, a whole turn (angles wrap at
        // 6,283,184), the direction that angle 0 already has, and a zero vector, which gives no
        // direction.
        Trans.Pos = Trans.Pos;
        Trans.Angle += 6_283_184;
        Trans.SetDirection(Vec(3, 0), null);
        Trans.SetDirection(Vector2d.Zero, null);
        Assert.Equal(0u, Trans.Version);

        Trans.HeightPos = 5;
        Board.Step();
        Assert.Equal((1u, 0), (Trans.Version, frameChanges));

        Trans.Angle = -1;
        Hero.Attr.ChangeAttr(AttrType.Scale, AttrParam.Add1, Fix(1), null);
        Board.Step();
        // The low half still holds the 1 from the height, while angle and scale together add
        // 0x0101_0000. Unlike the height, they also raise FrameChangeCallback, once for the frame.
        Assert.Equal((0x0101_0001u, 1, 6_283_183, Fix(2)), (Trans.Version, frameChanges, Trans.Angle, Trans.RelativeScale));
    }

    [Fact]
    public void AContactEntersStaysAndEndsWhenTheBodyIsSwitchedOff()
    {
        ComPhysics2D body = Body(new() { TargetMask = PhysicsLayer.Unit });
        List<CollisionStatus> heard = [];
        body.EntityCollisionEvent += (other, pair) => heard.Add(other == Foe ? pair.Status : None);
        body.Entity.Trans.Pos = Foe.Trans.Pos;
        Board.Step(2);
        Assert.True(body.CheckContract(Foe.Physics2D));

        // Switching off ends the contact with a single Exit, so four frames give only three
        // events.
        Foe.Physics2D.AddDisable();
        Board.Step(2);
        Assert.Equal([Enter, Stay, Exit], heard);
    }

    [Fact]
    public void AMoveLateInTheFrameReachesTheCollidersAFrameLater()
    {
        ComPhysics2D body = Body(new() { TargetMask = PhysicsLayer.Unit });
        // The AI update comes after the colliders have taken up their places, so the first frame
        // still tests the old one.
        Board.Area.AddFrameUpdate(FrameUpdatePriority.AI, () => body.Entity.Trans.Pos = Foe.Trans.Pos);

        Assert.Equal([false, true], Trace(2, () => body.CheckContract(Foe.Physics2D)));
    }

    [Fact]
    public void ASensorFollowsItsEntitysCampAndRaisesNoEvents()
    {
        int events = 0;
        Hero.Physics2D.CollisionEvent += (_, _) => events++;
        SimCollider sensor = Hero.Physics2D.AddSensor(Fix(4), (uint)PhysicsLayer.Unit, CampCheckType.EnemyCamp, ignoreScale: true);
        Board.Step();
        Assert.True(sensor.CheckContract(Foe.Physics2D.MainCollider));

        // Hero now shares Foe's camp, so the enemy check drops a contact whose distance has not
        // changed.
        Hero.CampId = EnemyCamp;
        Board.Step();
        Assert.Equal((false, 0), (sensor.CheckContract(Foe.Physics2D.MainCollider), events));
    }

    [Fact]
    public void RemovedLayersWinOverAddedOnesAndOnlyTheRecordMakesSolid()
    {
        const uint Unit = (uint)PhysicsLayer.Unit, Bullet = (uint)PhysicsLayer.Bullet;
        ComPhysics2D body = Body(new() { TargetCMask = PhysicsLayer.Unit, ExtraShapes = [new(), new() { ShareMask = false }] });
        SimCollider main = body.MainCollider;
        // The removal outlasts the later addition, so only Bullet gets through. Reverting it
        // brings Unit back as solid, because the record named it in TargetCMask; Bullet came from
        // ModifyTargetMask and is only detected.
        body.ModifyTargetMask(add: false, Unit);
        body.ModifyTargetMask(add: true, Unit | Bullet);
        Assert.Equal((Bullet, 0u, 1), (main.TargetMask, main.TargetCMask, body.GetCategoryCount(Unit)));
        Assert.Equal((Unit, 0u), (body.GetCollider(1).TargetMask, body.GetCollider(2).TargetMask));

        body.RevertTargetMask(add: false, Unit);
        Assert.Equal((Unit | Bullet, Unit), (main.TargetMask, main.TargetCMask));
    }

    [Fact]
    public void OfTwoSolidBodiesTheLesserIsPushed()
    {
        // Priority 1 beats the default, so the wall keeps its place and the ball alone is moved,
        // with its own physics component as the causer.
        ComPhysics2D wall = Body(new() { CMask = PhysicsLayer.Bullet, TargetCMask = PhysicsLayer.Bullet, Priority = 1 });
        ComPhysics2D ball = Body(new() { CMask = PhysicsLayer.Bullet, TargetCMask = PhysicsLayer.Bullet });
        ball.Entity.Trans.Pos += Vec(0.6, 0);
        List<(TransformType, object)> pushes = [];
        ball.Entity.Trans.PosChangeDelg += (_, _, type, causer) => pushes.Add((type, causer));
        Board.Step();

        Assert.Equal([(TransformType.Collision, ball)], pushes);
        Assert.True(wall.Pos == Vec(3, 6) && ball.Pos.x > Fix(3.6));
    }

    /// <summary>
    /// Grid is 1, Unit 2 and Bullet 4. Bits are joined rather than summed, so a repeated Unit still
    /// gives 6, and no layers give 0.
    /// </summary>
    [Theory]
    [InlineData(0u, false)]
    [InlineData(2u, true, PhysicsLayer.Unit)]
    [InlineData(5u, false, PhysicsLayer.Grid, PhysicsLayer.Bullet)]
    [InlineData(6u, true, PhysicsLayer.Bullet, PhysicsLayer.Unit, PhysicsLayer.Unit)]
    public void LayersCombineIntoOneMask(uint mask, bool hasUnits, params PhysicsLayer[] layers)
    {
        Assert.Equal(mask, PhysicsUtility.GetMask(layers));
        Assert.Equal(hasUnits, PhysicsUtility.Check(PhysicsLayer.Unit, mask));
        Assert.Equal(hasUnits, PhysicsUtility.Check((uint)PhysicsLayer.Unit, layers));
    }

    private ComPhysics2D Body(ResMetaPhysics2D meta) => Board.Create(Vec(3, 6), OwnCamp, meta).Physics2D;
}
