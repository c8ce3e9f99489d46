/*
 * Checks how bullets fly, hit, bounce and end, with a Hero that shoots and a Foe on a small board.
 * A test describes a flight, Fire registers it and creates the bullet, and the board is stepped by
 * frames of 75 ms. Hits and explosions show as marks on the units, read as a sum by Marks or with
 * their times by MarkTimes. Speeds are per second, so a speed of 5 moves 0.375 in a frame.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class BulletTests : EffectTest
{
    [Fact]
    public void ATracingBulletArrivesWhenTheSquaredDistanceIsBelowItsStep()
    {
        Foe.Trans.Pos = Hero.Trans.Pos + Vec(3.6, 0);
        Entity bullet = Fire(new ResTraceBullet { MoveSpeed = Fix(5), HitFunctions = Mark() });
        // After 8 frames the bullet has gone 8 x 0.375 = 3 and is 0.6 away. That is more than one
        // step, but 0.6 squared is 0.36, below 0.375, so it hits in the next frame. One frame
        // earlier the distance was 0.975, whose square is still too large.
        Board.Step(8);

        Assert.Equal((Hero.Trans.Pos + Vec(3, 0), 0), (bullet.Trans.Pos, Marks(Foe)));
        Assert.Equal([75], MarkTimes(Foe, 5));
    }

    [Fact]
    public void ABulletWhoseTargetDiesFliesOnAndExplodesWithoutOne()
    {
        // The check runs its FFuncs when there is no valid target, so the mark on Hero shows both
        // that the bullet exploded and that it had no target then.
        var check = new FnCheckEntityValidMeta { FFuncs = MarkShooter() };
        Fire(new ResTraceBullet { MoveSpeed = Fix(5), HitFunctions = Mark(), DestroyFunctions = Functions(check) });
        Foe.Unit.GoDie(DeathReason.Logic, null);

        Assert.Equal([11 * 75], MarkTimes(Hero, 15));
        Assert.Equal(0, Marks(Foe));
    }

    [Theory]
    [InlineData(BulletFlag.DontDestroyOnHit, 1)]
    [InlineData((BulletFlag)0, 0)]
    public void AStraightBulletSparesItsShooterAndMayPierce(BulletFlag flags, int marksBehind)
    {
        // This unit stands between shooter and Foe. With the flag the bullet goes on and marks
        // both; without it the first hit uses it up. Hero gets no mark in either case.
        Entity front = Board.Unit(3, 1);
        Fire(new ResDirBullet { MoveSpeed = Fix(10), Flags = flags, HitFunctions = Mark() });
        Board.Step(10);
        Assert.Equal((0, 1, marksBehind), (Marks(Hero), Marks(front), Marks(Foe)));
    }

    [Fact]
    public void AStraightBulletExplodesAfterItsRange()
    {
        // A frame covers 0.75, so the range of 5 set by Fire is passed after seven frames, at
        // 5.25, and the mark comes at the eighth. The flag keeps a hit on the way from ending the
        // flight sooner.
        Fire(new ResDirBullet { MoveSpeed = Fix(10), Flags = BulletFlag.DontDestroyOnHit, DestroyFunctions = MarkShooter() });
        Assert.Equal([8 * 75], MarkTimes(Hero, 12));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 3)]
    public void AVolleyThatSharesItsHitsStrikesEachUnitOnce(bool group, int marks)
    {
        uint id = BulletId(new ResDirBullet { MoveSpeed = Fix(10), HitFunctions = Mark() });
        // Three bullets fly at the same Foe. Grouped, they share the record of units already hit
        // and leave one mark; ungrouped, each leaves its own.
        Tick(new FcDirBulletMeta { EntResId = new() { Id = id }, BulletCnt = new(3), Dist = new(Fix(5)), Group = group }, Hero);
        Board.Step(10);
        Assert.Equal(marks, Marks(Foe));
    }

    /// <summary>
    /// Four hits on three foes give a, b, c and then a again, since an old target is allowed only
    /// when no new one is left. A change of -2 leaves two hits, and the first one counts, hence
    /// "ab".
    /// </summary>
    [Theory]
    [InlineData(0, 0, "abca")]
    [InlineData(300, 0, "abca")]
    [InlineData(0, -2, "ab")]
    public void AChainPrefersNewUnitsAndCountsItsFirstHit(int delayMs, int change, string order)
    {
        Entity[] foes = [Foe, Board.Unit(6, 1, TestBoard.EnemyCamp), Board.Unit(4, 3, TestBoard.EnemyCamp)];
        var chain = new ResComBounceBullet { MoveSpeed = Fix(10), MaxReflCnt = 4, BounceDelayMs = delayMs, TgtFilter = Foes() };
        Entity bullet = Fire(chain);
        Exec(new FnChangeBulletTargetCntMeta { ChgType = BulletTargetCntChangeType.Change, Cnt = change }, target: bullet);
        string hit = "";
        bullet.Bullet.HitUnitCallback += unit => hit += (char)('a' + Array.IndexOf(foes, unit));
        uint id = bullet.ResID;
        // The bullet is hidden while it waits between bounces: four hits have three waits, and 3 x
        // 300 / 75 gives 12 unseen frames. The pattern fails once the bullet is gone, so later
        // frames do not count.
        int framesUnseen = Trace(60, () => AllOf(id) is [var alive] && alive.Abnormity.Check(EntityAbnormityType.Invisable)).Count(x => x);

        Assert.Equal((order, (order.Length - 1) * delayMs / 75), (hit, framesUnseen));
        Assert.Empty(AllOf(id));
    }

    [Theory]
    [InlineData(0.5, 1)]
    [InlineData(0, 0)]
    public void AMissileAlwaysDrawsAndFindsItsTargetOnlyBySteering(double steering, int marks)
    {
        var missile = new ResComNavigationBullet
        {
            LaunchingAngleDir = FixedMath.PiOver2,
            Traceability = Fix(steering),
            Acceleration = Fix(10),
            MaxSpeed = Fix(6),
            HitFunctions = Mark(),
        };
        // The draw happens even without steering. It must stay so, as a skipped draw would shift
        // the later random numbers of the match.
        Assert.Equal(1, Board.CountDraws(() => Fire(missile)));
        Board.Step(30);
        Assert.Equal(marks, Marks(Foe));
    }

    /// <summary>
    /// With 60 degrees both edges are used, so three bullets stand 60 / 2 = 30 apart. A full circle
    /// is divided by the count instead, 360 / 4 = 90, because its two edges coincide. A single
    /// bullet goes straight on.
    /// </summary>
    [Theory]
    [InlineData(3, 60, new[] { 330, 0, 30 })]
    [InlineData(4, 360, new[] { 225, 315, 45, 135 })]
    [InlineData(1, 90, new[] { 0 })]
    public void AVolleyWithoutATargetFansOut(int count, int spread, int[] degrees)
    {
        uint id = BulletId(new ResDirBullet());
        Exec(new FnCreateBulletMeta { BulletResId = id, BulletCount = count, Angle = FixedMath.FixDeg2Rad(Fix(spread)), Target = 0 });
        // Angles are radians in millionths, so one degree is about 17 453.3.
        Assert.Equal(degrees, AllOf(id).Select(bullet => (int)Math.Round(bullet.Trans.Angle / 17_453.3) % 360));
    }

    [Fact]
    public void ARandomVolleyDrawsOnceAndAHomingOneNeedsAUnit()
    {
        var volley =
            new FnCreateBulletMeta { BulletResId = BulletId(new ResTraceBullet()), BulletCount = 3, Dir = CreateBulletDir.RandomDir };
        // A cell is no unit, so the homing volley creates nothing. Below, the tuple runs from left
        // to right: the volley is fired inside CountDraws and its bullets are counted afterwards.
        Exec(volley, target: Board.Cell(0, 0));
        Assert.Empty(AllOf(volley.BulletResId));
        Assert.Equal((1, 3), (Board.CountDraws(() => Exec(volley)), AllOf(volley.BulletResId).Length));
    }

    [Fact]
    public void ALedShotMeetsItsMovingTarget()
    {
        // In one second the target walks from (4, 0) to (4, 3), five away.
        Vector2d aim = ComDirectionBullet.GetPredictDir(Vec(4, 0), Vec(0, 3), Fix(5), Fix(9), Fix(1));
        Assert.InRange(aim.Distance(Vec(0.8, 0.6)), 0, Fix(0.01));
    }

    /// <summary>
    /// Gives the owner of the bullet 1 armour, which Marks and MarkTimes see on Hero.
    /// </summary>
    private static FunctionRes[] MarkShooter() =>
        Functions(new FnChangeAttrMeta { Tgt = EntitySelection.ExecuterOwner, AttrType = AttrType.Armor, Val = Fix(1) });

    private Entity Fire(ResMetaBullet flight)
    {
        uint id = BulletId(flight);
        Exec(new FnCreateBulletMeta { BulletResId = id, Distance = Fix(5) });
        return AllOf(id)[0];
    }
}
