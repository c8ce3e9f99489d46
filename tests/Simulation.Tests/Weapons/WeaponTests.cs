/*
 * Checks when a fighter's weapons strike, whom they choose and which weapon is in hand. Fighter
 * equips a unit with weapons made by Sword or by hand, and the board is stepped by frames until
 * blows land on Foe. A plain blow takes 100 of 1000 health, and at normal speed 12 frames hold one
 * blow and 15 more the next, which is why those step counts recur. Where the result is not health,
 * marks or callbacks record it.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class WeaponTests : EffectTest
{
    /// <summary>
    /// Speed 1 strikes every 15 frames. Speed 9 shortens that only to 6 and speed 0.1 stretches it
    /// only to 69, so the speed is held within bounds. The gaps are multiples of 3 because an
    /// attack starts only in frames where ID plus frame divides by 3.
    /// </summary>
    [Theory]
    [InlineData(1.0, 0.5, new[] { 11, 26, 41, 56 })]
    [InlineData(9.0, 0.0, new[] { 5, 11, 17, 23 })]
    [InlineData(0.1, 0.0, new[] { 5, 74, 143, 212 })]
    public void BlowsLandOnEveryThirdFrameAtASpeedWithinBounds(double speed, double ratio, int[] frames)
    {
        Entity fighter = Fighter(Sword(res => res.Meta = new WeaponMeleeMeta { Tricks = [new() { AtkTimeRatio = Fix(ratio) }] }));
        fighter.Attr.ChangeAttr(AttrType.AttackSpeed, AttrParam.Add1, Fix(speed - 1), null);
        int firstStart = 0;
        // Keeps the first start only, since the callback fires for later attacks too.
        fighter.WeaponCtrl.StartOneAttackCallback += (_, _) => firstStart = firstStart == 0 ? Board.Area.CurrentFrame : firstStart;
        List<int> hits = HitFrames(220);

        Assert.Equal(0, (fighter.ID + firstStart) % 3);
        Assert.Equal(frames, hits.Take(4).Select(frame => frame - firstStart + 2));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(10, 1)]
    public void OnlyASpreadDrawsForTheAttackPoint(double halfRange, int draws)
    {
        Fighter(Sword(res => res.AtkPointHalfRange = Fix(halfRange)));
        // One blow falls within 12 frames, so a spread costs one draw. A spread of zero must cost
        // none, or weapons without one would shift the random sequence.
        Assert.Equal(draws, Board.CountDraws(() => Board.Step(12)));
        Assert.InRange(Hp(Foe), 900 - halfRange, 900 + halfRange);
    }

    [Fact]
    public void TricksTakeTurnsAndADodgedOneCountsWithoutEffect()
    {
        var tricks = new WeaponMeleeMeta { Tricks = [new() { AtkFuncs = Mark(1) }, new() { AtkFuncs = Mark(10) }] };
        Entity fighter = Fighter(Sword(res => res.Meta = tricks));
        fighter.WeaponCtrl.AddAttackTrigger(fighter, new AttackTriggerRes { Fns = Mark(100) });
        // Dodge 1 avoids the first blow for certain, so neither its trick nor the trigger leaves a
        // mark. It still uses up the turn of the first trick: the next blow adds 10 + 100, and the
        // one after it 1 + 100, for 211.
        Foe.Attr.InitAttrAttr(AttrType.Dodge, Fix(1));
        Board.Step(12);
        Foe.Attr.InitAttrAttr(AttrType.Dodge, 0);

        Assert.Equal([0, 110, 211], Trace(30, () => Marks(Foe)).Distinct());
    }

    [Fact]
    public void TheTargetStaysUntilAnotherIsNearerOrATauntHoldsIt()
    {
        Entity fighter = Fighter(Sword());
        Board.Step(12);
        Entity second = Board.Unit(3, 1, TestBoard.EnemyCamp);
        // A newcomer that is not nearer does not draw the fighter away, so Foe takes the second
        // blow as well.
        Board.Step(15);
        Assert.Equal((800, 1000), (Hp(Foe), Hp(second)));

        // A shift of 0.1 makes the second unit the nearer one, and it takes the next blow. The
        // lock on a unit far out of reach then stops the blows on both, though they stand close
        // by.
        Foe.Trans.Pos += Vec(0.1, 0);
        Board.Step(15);
        fighter.Unit.LockTarget = Board.Unit(7, 7, TestBoard.EnemyCamp).Unit;
        Board.Step(30);
        Assert.Equal((800, 900), (Hp(Foe), Hp(second)));
    }

    [Fact]
    public void AWindUpIsLostWhenItsTargetHidesAndReachFollowsItsAttribute()
    {
        Entity fighter = Fighter(Sword(res => res.Meta = new WeaponMeleeMeta { Tricks = [new() { AtkTimeRatio = Fix(0.9) }] }));
        fighter.WeaponCtrl.StopOneAttackCallback += (_, _) => Assert.Fail("No attack was finished.");
        Entity far = Board.Unit(4, 7, TestBoard.EnemyCamp);
        Board.Step(6);
        // Six frames in, the wind-up of 0.9 is still running. Losing the target cancels the blow
        // without the callback of a finished attack, and no damage follows.
        Foe.Abnormity.Add(EntityAbnormityType.ForbidSelection);
        Board.Step(20);
        Assert.Equal((1000, false), (Hp(Foe), fighter.WeaponCtrl.CurrentWeapon.IsAttacking));

        fighter.Attr.InitAttrAttr(AttrType.AttackDistance, Fix(6));
        // The greater attack distance brings the far unit within reach, while Foe still cannot be
        // selected.
        Board.Step(6);
        Assert.Same(far.Unit, fighter.Unit.CurrentAttackTarget);
    }

    [Fact]
    public void AnEmptyClipReloadsInItsTimeHoweverManyWeaponsShareIt()
    {
        // Each call makes a new weapon, but both name clip 1 with two shots and a reload of 2925
        // ms, which is 39 frames. The pause from 15 to 60 has room for the full time; if each
        // weapon advanced the reload, it would be over in half.
        uint Gun() => Sword(res => (res.ClipId, res.ClipItemCount, res.RecoverTimeMs) = (1, 2, 2925));
        Fighter(Gun(), Gun());
        List<int> hits = HitFrames(90);

        Assert.Equal([0, 15, 60, 75], hits.Select(frame => frame - hits[0]));
    }

    [Fact]
    public void TheWeaponOfTheHighestPriorityIsInHandAndBringsItsBuff()
    {
        Entity fighter = Fighter(Sword(), Sword(res => res.EquipBuff = Endless(Root())), Sword());
        ComWeaponCtrl weapons = fighter.WeaponCtrl;
        List<(int, bool)> held = [];
        weapons.WeaponChangeCallback += (_, _, _) => held.Add((weapons.CurrentWeaponIndex, IsRooted(fighter)));

        // Index 1 comes into hand with its buff. The change to index 2 has the lower priority and
        // waits without a callback until the first is reverted, when the buff goes too. The last
        // change names no index and is reported as -1.
        Exec(new FnChangeWeaponMeta { Index = 1, Priority = 10 }, target: fighter);
        Exec(new FnChangeWeaponMeta { Index = 2, Priority = 5 }, target: fighter);
        weapons.RevertWeapon(weapons.GetWeaponByIndex(1), 10);
        Exec(new FnChangeWeaponMeta { Priority = 5 }, target: fighter);
        Assert.Equal([(1, true), (2, false), (-1, false)], held);
    }

    [Fact]
    public void ASwapThatEndsWhileTheOldWeaponIsPutAwayGivesThatBackInWorkingOrder()
    {
        Entity fighter = Fighter(Sword());
        ComWeaponCtrl weapons = fighter.WeaponCtrl;
        uint swap = Endless(new BaChangeWeaponMeta { WeaponId = Sword(), Create = true });
        // The buff is removed from within the callback that stops the old weapon, so the swap is
        // undone before it is complete.
        weapons.StopOneAttackCallback += (_, _) => fighter.Buff.RemoveBuff(swap);
        Board.Step(12);
        Give(fighter, swap);
        Assert.Equal((0, null), (weapons.CurrentWeaponIndex, weapons.GetWeaponByIndex(1)));

        Foe.Unit.GoDie(DeathReason.Logic, null);
        Entity next = Board.Unit(3, 1, TestBoard.EnemyCamp);
        // Index and list alone could look right while the weapon is stuck, so it has to land one
        // more blow on a new target.
        Board.Step(12);
        Assert.Equal(900, Hp(next));
    }

    [Fact]
    public void AShotLeavesTheMuzzleWithTheAttackPointOfThatMoment()
    {
        var trick =
            new WeaponBulletTrickInfo { BulletResId = BulletId(new ResTraceBullet { MoveSpeed = Fix(5) }), EmitOffset = Vec(0.5, 0) };
        Entity shooter = Fighter(Board.Add(Typed<WeaponRes>(new WeaponBulletMeta { Tricks = [trick] })));
        shooter.Attr.InitAttrAttr(AttrType.Scale, Fix(2));
        List<(Vector2d, long)> shots = [];
        Board.Area.EntityMgr.EntityCreateCallback += bullet => shots.Add((bullet.Trans.Pos, bullet.Trans.HeightPos));
        // The frame limit keeps the test from hanging if no shot is fired.
        while (shots.Count == 0 && Board.Area.CurrentFrame < 20)
        {
            Board.Step();
        }

        // Changed while the bullet is in the air: Foe still loses 100, so the damage was fixed
        // when the shot left.
        shooter.Attr.InitAttrAttr(AttrType.AttackPoint, 0);
        Board.Step(5);

        Assert.Equal([(Vec(4.5, 0.5), Fix(2))], shots);
        Assert.Equal(900, Hp(Foe));
    }

    private List<int> HitFrames(int frames)
    {
        List<int> hits = [];
        // Foe survives long runs this way, while SufferCallback still reports the blows.
        Foe.Abnormity.Add(EntityAbnormityType.IgnoreDamage);
        Foe.Unit.SufferCallback += (Entity _, Entity _, ref AttackInfo _) => hits.Add(Board.Area.CurrentFrame);
        Board.Step(frames);
        return hits;
    }
}
