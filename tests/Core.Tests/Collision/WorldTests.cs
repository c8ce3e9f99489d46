/*
 * Runs whole frames of the collision world and checks positions, contact events, ids, queries and
 * allocations. xUnit builds a new instance for each test, so every test starts with its own 8 by 8
 * world and an empty event list. Add places a body whose handler records events as self, other,
 * status; Step clears that list, advances one frame and returns what was recorded. An ordinary
 * contact therefore appears twice, once from each side, and the exact text also fixes the order.
 * Changes to a collider take effect in the events at the next Step.
 */
using static Vexmoor.Core.Tests.Plane;

namespace Vexmoor.Core.Tests;

public class WorldTests
{
    private readonly CollisionManager _world = new();
    private readonly List<string> _events = [];

    public WorldTests() => _world.Initialize(8, 8, edgeMask: 0);

    [Fact]
    public void ThreeCirclesPushApartAndComeToRest()
    {
        Body[] bodies = [Add("A", 2, 2), Add("B", 2.8, 2), Add("C", 2.4, 2.6)];

        Assert.Equal("CB Enter, CA Enter, BA Enter, BC Enter, AB Enter, AC Enter", Step());
        Assert.Equal([new(1881739, 1922608), new(2918261, 1922608), new Vector2d(2400000, 2754784)], bodies.Select(body => body.Pos));
        // A and B are now 1.0365 apart, more than two radii of 0.5, so their contact ends; C is
        // still about 0.98 from both.
        Assert.Equal("CB Stay, CA Stay, BA Exit, BC Stay, AB Exit, AC Stay", Step());
        Step();
        for (int i = 0; i < 5; i++)
        {
            // C now stands about 1.0007 from A and B, so nothing overlaps and the positions must
            // stay the same to the last unit.
            Step();
            Assert.Equal([new(1877342, 1915527), new(2922658, 1915527), new Vector2d(2400000, 2768946)], bodies.Select(body => body.Pos));
        }
    }

    [Fact]
    public void TheLowerPriorityGivesWayAndWallsNever()
    {
        Body low = Add("A", 2, 2, collider => collider.Priority = 1);
        Body high = Add("B", 2.6, 2, collider => collider.Priority = 2);
        Body wall = Add("S", 1.2, 2, collider => collider.Flag = ColliderFlag.Static);
        // The low body is squeezed between the wall and the higher priority, which both hold
        // still. Its moves are -0.3, +0.15 and -0.075: each turns back and halves the one before.
        foreach (long x in (long[])[1_700_000, 1_850_000, 1_775_000])
        {
            Step();
            Assert.Equal((x, At(2.6, 2), At(1.2, 2)), (low.Pos.x, high.Pos, wall.Pos));
        }
    }

    [Fact]
    public void CirclesOnOnePointPartAlongX()
    {
        (Body? earlier, Body? later) = (Add("A", 3, 3), Add("B", 3, 3));
        Step();
        // Coincident centres give no direction, so x is used: the collider added first goes to the
        // negative side.
        Assert.Equal((2_666_667, 3_333_333), (earlier.Pos.x, later.Pos.x));
    }

    [Fact]
    public void APushAcrossTheArmTurnsARotatableCollider()
    {
        Body body = Add("A", 2, 2, collider => collider.Flag = ColliderFlag.Rotatable);
        // The arm from centre to contact is (0.5, 0). The part of the push along it, 0.1, moves
        // the body; the part across it turns the body by -0.2 / 0.5 = -0.4.
        body.Collider.Push(At(0.1, -0.2), contact: At(2.5, 2));
        Step();
        Assert.Equal((At(2.1, 2), Fix(-0.4)), (body.Pos, body.Angle));
    }

    [Fact]
    public void EdgesPushBackOntoTheBoard()
    {
        _world.Initialize(8, 8, edgeMask: 1);
        (Body? solid, Body? ghost) = (Add("A", -3, 7.9), Add("B", 12, 0, Body.Ghost));
        Step();
        // The solid body is held back by its radius, to 0.5 and 8 - 0.5. The ghost keeps its
        // position outside the board but is filed in the last column, 7.
        Assert.Equal((At(0.5, 7.5), At(12, 0)), (solid.Pos, ghost.Pos));
        Assert.Same(ghost.Collider, _world.GetGridNode(7, 0)?.Collider);
    }

    [Fact]
    public void TheBoxOfATurnedRectangleMissesItsCorners()
    {
        SimCollider rect = Add("R", 2.1, 2.5, collider => collider.SetRect(At(2, 2))).Collider;
        rect.UpdateTransform(At(2.1, 2.5), FixedMath.One, 785_398);
        SimCollider circle = Add("C", 3.3, 2.5, collider => collider.SetCircle(Fix(0.1))).Collider;
        var output = default(CollisionOutput);

        // The box still reaches only 2.1 + 0.707107, while the turned corner is near 3.514. The
        // circle spans 3.2 to 3.4, so the direct shape test finds it and the frame reports no
        // event.
        Assert.Equal(2_807_107, rect.Aabb.Max.x);
        Assert.True(CollisionTester.GetCollisionOffset(rect.Shape!, circle.Shape!, ref output));
        Assert.Empty(Step());
    }

    [Fact]
    public void OnlyIdsOfCollidersThatNeverGotReadyAreReused()
    {
        SimCollider first = Add("A", 1, 1).Collider;
        Assert.Equal((1u, 2u), (first.Id, Add("B", 3, 3).Collider.Id));
        _world.RemoveCollider(first);
        // The id of the removed collider, 1, is not handed out again, now or after the Step.
        Assert.Equal(3u, Add("C", 5, 5).Collider.Id);
        Step();
        // This collider is left without a shape, so the next Step drops it and its id 4 comes
        // round again.
        Assert.Equal(4u, _world.AddCollider().Id);
        Step();
        Assert.Equal(4u, _world.AddCollider().Id);
        _world.Clear();
        Assert.Equal(1u, _world.AddCollider().Id);
    }

    [Fact]
    public void DisablingEndsAContactWithAnEventAndRemovingWithout()
    {
        Body a = Add("A", 2, 2, Body.Ghost);
        Body b = Add("B", 2.8, 2, Body.Ghost);
        Body c = Add("C", 1.2, 2, Body.Ghost);
        PoolObjectHandle<SimCollider> handle = c.Collider;
        Step();
        Assert.Equal("CA Stay, BA Stay, AB Stay, AC Stay", Step());
        Assert.Equal([b, c], a.Collider.GetContactObjects<Body>());

        b.Collider.IsEnable = false;
        b.Collider.SetDirty();
        _world.RemoveCollider(c.Collider);
        // Removal is carried out by the next Step; until then the handle still resolves.
        Assert.True(handle.HasValue);
        Assert.Equal("BA Exit, AB Exit", Step());
        // The robust list still holds b in the frame in which its contact ended, though the plain
        // contact list is already empty.
        Assert.Equal([b], a.Collider.GetRobustContactObjects<Body>());
        Assert.False(a.Collider.HasContactColliders() || handle.HasValue);
    }

    [Fact]
    public void ASensorSeesWithoutBeingSeen()
    {
        Body unit = Add("U", 2, 2, Body.Ghost);
        Body far = Add("F", 2.9, 2, collider => collider.Mask = collider.CMask = 0);
        Body near = Add("N", 1.5, 2, collider => collider.Mask = collider.CMask = 0);

        // With both masks at 0 nothing detects the sensors, so only their side raises events. The
        // unit finds them through the invert lists, and CheckContract also answers from its side.
        Assert.Equal("NU Enter, FU Enter", Step());
        Assert.Empty(unit.Collider.GetContactColliders());
        Assert.Equal([far, near], unit.Collider.GetInvertContactObjects<Body>());
        Assert.Same(near, unit.Collider.GetInvertContactObject<Body>(body => body != far));
        Assert.True(unit.Collider.CheckContract(near.Collider));
    }

    [Fact]
    public void AFailingHandlerDoesNotEndTheStep()
    {
        Body first = Add("A", 3, 3);
        Add("B", 3, 3).Collider.EventHandler = (_, _, _) => throw new InvalidOperationException();
        using var log = new LogCapture();

        // B's handler runs first and throws; A's event and the push that parts the two must still
        // follow.
        Assert.Equal("AB Enter", Step());
        Assert.Equal(2_666_667, first.Pos.x);
        Assert.Single(log.Entries);
    }

    [Fact]
    public void AnUnknownShapeKindDisablesItsCollider()
    {
        Body broken = Add("A", 3, 3);
        Add("B", 3, 3, Body.Ghost);
        Step();
        broken.Collider.SetShape(JsonMapper.FromJson<ShapeDefine>("""{"_v":"{}","Type":9}""")!);
        broken.Collider.SetDirty();
        using var log = new LogCapture();

        // Both colliders stand at (3, 3), but the query returns just the one with a usable shape.
        Assert.Single(_world.GetCollidersIncircle(At(3, 3), Fix(1), 0, CampCheckType.All, 1));
        Step();
        // The second Step shows that the failure is logged once and not again each frame.
        Step();
        Assert.False(broken.Collider.IsEnable);
        Assert.Single(log.Entries);
    }

    [Fact]
    public void StepsAndQueriesAllocateNothingOnceWarm()
    {
        (Body? walker, Body? resting) = (new Body(_world, "A", 1, 4), new Body(_world, "B", 4, 4, setUp: Body.Ghost));
        Body.Ghost(walker.Collider);
        long allocated = 0;
        // The first round fills pools and compiles methods; its count is overwritten, so only the
        // second must be 0. Walking from 1.0 to 6.9 past the body at 4 covers entering, staying in
        // and leaving contact.
        for (int round = 0; round < 2; round++)
        {
            allocated = GC.GetAllocatedBytesForCurrentThread();
            for (int x = 10; x < 70; x++)
            {
                walker.Pos = At(x / 10.0, 4);
                _world.UpdateFrame();
                _world.GetObjectsIncircle<Body>(walker.Pos, Fix(2), 0, CampCheckType.All, 1).RecycleToObjectPool();
                _world.RayCast(walker.Pos, resting.Pos, false, 0, CampCheckType.All, 1);
                resting.Collider.GetContactObject<Body>();
            }

            allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        }

        Assert.Equal(0, allocated);
    }

    private Body Add(string name, double x, double y, Action<SimCollider>? setUp = null)
    {
        var body = new Body(_world, name, x, y, setUp: setUp);
        // Set after setUp has been handed over, so a test that needs another handler assigns it on
        // the returned body.
        body.Collider.EventHandler = (self, other, pair) => _events.Add($"{self.UserData}{other.UserData} {pair.Status}");
        return body;
    }

    private string Step()
    {
        _events.Clear();
        _world.UpdateFrame();
        return string.Join(", ", _events);
    }
}
