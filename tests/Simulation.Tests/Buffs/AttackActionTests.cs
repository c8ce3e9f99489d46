/*
 * Checks buff actions that change, answer or react to a hit. Each test gives buffs to Hero or Foe,
 * strikes through Board.Hit, and compares the damage returned or the health left out of 1000.
 * Several also count random draws, because an extra or missing draw would shift the later results
 * of the shared generator.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class AttackActionTests : EffectTest
{
    [Fact]
    public void OnlyMatchingHitsCountTowardsEveryThirdOne()
    {
        Give(Hero, Endless(new BaAttackModifyMeta { DmgType = DamageType.Real, AtkRatio = Fix(0.5), LoopCnt = 3, Cnt = 1 }));
        DamageType[] hits = [DamageType.Real, DamageType.Magical, DamageType.Real, DamageType.Real];

        // The magical hit is not counted, so the third real hit is the fourth overall and gets
        // half as much again: 15. That spends the only use, and the buff is gone.
        Assert.Equal([Fix(10), Fix(10), Fix(10), Fix(15)], hits.Select(type => Board.Hit(Hero, Foe, 10, 0, type)));
        Assert.Empty(Hero.Buff.BuffList);
    }

    [Fact]
    public void AMarkDoublesTheDamageOfItsSourceOnly()
    {
        Give(Foe, Endless(new BaBeAttackModifyMeta { CheckSrc = true }), Hero);
        // The mark was given by Hero, so his hit is doubled while a third unit's stays at 10.
        Assert.Equal((Fix(20), Fix(10)), (Board.Hit(Hero, Foe, 10), Board.Hit(Board.Unit(0, 0), Foe, 10)));
    }

    [Fact]
    public void TheStrongestCriticalHitIsAskedFirstAndAlwaysDraws()
    {
        Give(Hero, Endless(new BaCritAttackMeta { AtkRatio = Fix(3), Cnt = 1 }));
        Give(Hero, Endless(new BaCritAttackMeta { AtkRatio = Fix(2) }));
        Give(Foe, Endless(new BaAttackBlockMeta { BlockVal = Fix(4) }));

        // The stronger ratio goes first: 10 times 3 is 30, less 4 blocked is 26. Its single use is
        // then spent, so the next hit falls back to the ratio of 2, and without CanBlock nothing
        // is taken off.
        Assert.Equal(2, Board.CountDraws(() => Assert.Equal(Fix(26), Board.Hit(Hero, Foe, 10, AttackFlag.CanCrit | AttackFlag.CanBlock))));
        Assert.Equal(Fix(20), Board.Hit(Hero, Foe, 10, AttackFlag.CanCrit));
    }

    [Fact]
    public void ACriticalChanceHasAHeadStartAndGrowsWithEveryMiss()
    {
        Give(Hero, Endless(new BaCritAttackMeta { TriggerProb = 250_000, AtkRatio = Fix(2) }));
        var twin = new FastRandom();
        // The twin must copy the seed before the first hit and draw once per hit, or the two
        // sequences drift apart.
        twin.InitSeed(Board.Area.Random.CurrentSeed);
        for (int hit = 0, misses = 2; hit < 100; hit++)
        {
            // The chance is 84,744 per million times the hits since the last critical one, which
            // averages out near the configured 25%. Starting at 2 misses makes the first hit
            // 254,232 per million; after a critical hit it falls back to 84,744.
            bool critical = twin.NextRandom() % 1_000_000 < 84_744 * ++misses;
            Assert.Equal(Fix(critical ? 2 : 1), Board.Hit(Hero, Foe, 1, AttackFlag.CanCrit));
            misses = critical ? 0 : misses;
        }
    }

    [Theory]
    [InlineData(1.0, 0, 2)]
    [InlineData(0.999999, 2, 2)]
    [InlineData(0.0, 3, 0)]
    public void ATriggerDrawsUnlessItIsCertainAndEndsAfterItsUses(double probability, int draws, int marks)
    {
        Give(Hero, Endless(new BaAttackTriggerMeta { Fns = Mark(), Prob = Fix(probability), Cnt = 2 }));
        // Three hits meet a trigger with two uses. A certain one draws nothing; at 0.999999 the
        // third hit finds the buff gone, so there are two draws; at zero, misses spend no use and
        // all three hits draw.
        Assert.Equal(draws, Board.CountDraws(() => Trace(3, () => Board.Hit(Hero, Foe, 1))));
        Assert.Equal(marks, Marks(Foe));
    }

    [Fact]
    public void ATriggerHandsTheDamageToItsSequenceUnlessItsFunctionsEndedTheBuff()
    {
        var strike = new FcReduceHpMeta { Target = FsParamIndex.Param2, Value = FsLengthParam.FromSlot(FsParamIndex.Param0) };
        uint revenge = Sequence(Clip(strike));
        // Buff 50 removes itself in its own functions, so its sequence must not play. Only the
        // second buff strikes back for 30, leaving 970 instead of 940.
        var removeSelf = new FnRemoveBuffMeta { BuffResId = 50, TargetType = EntitySelection.Executer };
        Give(Foe, Board.Add(
            new BuffRes { ResId = 50, Acts = [Level(0, new BaBeAttackTriggerMeta { SeqId = revenge, Fns = Functions(removeSelf) })] }));
        Give(Foe, Endless(new BaBeAttackTriggerMeta { SeqId = revenge }));

        Board.Hit(Hero, Foe, 30);

        Assert.Equal(970, Hp(Hero));
    }

    [Fact]
    public void AReturnedHitIsNotReturnedAgain()
    {
        uint thorns = Endless(new BaDamageReturnMeta { Ratio = Fix(0.5) });
        Give(Hero, thorns);
        Give(Foe, thorns);
        Give(Foe, Endless(new BaHpShieldMeta { Val = Fix(60) }));

        Board.Hit(Hero, Foe, 100);

        // Foe's shield takes 60 of the 100, yet the return is half of the full hit, so Hero loses
        // 50. Were that returned again, Foe would drop below 960.
        Assert.Equal((950, 960), (Hp(Hero), Hp(Foe)));
    }

    [Fact]
    public void ATriggerThatFeedsItselfIsCutShort()
    {
        // Each point of damage sets off the trigger again, so only the nesting limit ends the
        // chain, with one logged error.
        Give(Hero, Endless(new BaAttackTriggerMeta { Fns = Functions(new FnDamageMeta { Value = Fix(1) }) }));
        Board.Hit(Hero, Foe, 1);
        Assert.Equal(1000 - BattleArea.MaxNesting, Hp(Foe));
        Assert.Single(Board.TakeErrors());
    }

    [Fact]
    public void BothKindsOfLifeStealHealTheAttacker()
    {
        // Hero is wounded first to leave room for healing: 500 plus 10 from his own buff and 50
        // from Foe's gives 560.
        Board.Hit(Foe, Hero, 500);
        Give(Hero, Endless(new BaDamageRecoverMeta { RecoverRatio = Fix(0.1) }));
        Give(Foe, Endless(new BaHurtSrcRecoverMeta { RecoverRatio = Fix(0.5) }));
        Board.Hit(Hero, Foe, 100);
        Assert.Equal((560, 900), (Hp(Hero), Hp(Foe)));
    }
}
