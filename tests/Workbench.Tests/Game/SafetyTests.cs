/*
 * Pits what protects or hides a piece against blows and effects that would otherwise reach it, in
 * fights where nobody acts unasked. A test builds a Rehearsal from line-up text, brings the piece
 * into danger with AddBuff, Hit or Fell, lets frames pass with Wait, and then reads flags, health
 * or life. The constructor loads the records before a test body runs.
 */
using static Vexmoor.Simulation.EntityAbnormityType;
using static Vexmoor.Workbench.Tests.Rehearsal;

namespace Vexmoor.Workbench.Tests;

/// <summary>What hides and what saves a piece also does so beside other synergies and things.</summary>
public sealed class SafetyTests
{
    /// <summary>
    /// Together with the tinker under test these make four, the step at which a felled clockwork
    /// runs on for a while before it dies.
    /// </summary>
    private const string OtherClockworks = "popgun@0.0,fencer@7.0,diver@6.0";

    public SafetyTests() => BuiltRecords.Load();

    [Theory]
    [InlineData("coffin")]
    [InlineData("lost")]
    [InlineData("long-lost")]
    [InlineData("ash")]
    public void WhoeverIsShutAwayRestsAlsoUnderARootHelm(string state)
    {
        using var rehearsal = new Rehearsal("acorn+root-helm@3.3");
        rehearsal.Hero.Buff.AddBuff(BuffNamed(state), 0, rehearsal.Foes[0], 1, 0);
        EntityAbnormity status = rehearsal.Hero.Abnormity;

        Assert.True(status.Check(IgnoreDamage));
        Assert.False(status.CheckSelfCanMove() || status.CheckSelfCanAttack() || status.CheckSelfCanSkill());
    }

    [Theory]
    [InlineData("stone")]
    [InlineData("ash")]
    public void WhomNothingHarmsOutlastsTheTiringAndWhatFellsTheWeak(string state)
    {
        using var rehearsal = new Rehearsal("acorn+last-word+hearth-pot@3.3", "acorn@4.3");
        Entity foe = rehearsal.Foes[0];
        // One hundredth of 10,000 is 100 health, exactly what the plain hit at the end takes from
        // an unprotected foe, so any failure of the protection shows.
        Leave(foe, 0.01);
        foe.Buff.AddBuff(BuffNamed(state), 0, foe, 1, 40_000);
        rehearsal.Wait(32);
        Hit(rehearsal.Hero, foe);

        Near(0.01 * Health, Value(foe, AttrType.Hp));
    }

    [Theory]
    [InlineData("tinker+ash-crown", 0.35)]
    [InlineData("tinker+vanishing-cloak", 0)]
    public void AClockworkIsSavedByWhatItWearsAndRunsOnWhenItFallsAgain(string piece, double risesWith)
    {
        using var rehearsal = new Rehearsal($"{piece}@3.3,{OtherClockworks}");
        rehearsal.Wait(0.3);
        Fell(rehearsal.Foes[0], rehearsal.Hero);
        rehearsal.Wait(3);
        Assert.Equal(risesWith, Value(rehearsal.Hero, AttrType.Hp) / Value(rehearsal.Hero, AttrType.MaxHp), 0.001);

        Fell(rehearsal.Foes[0], rehearsal.Hero);
        rehearsal.Wait(1);
        Assert.True(rehearsal.Hero.Unit!.IsAlive);
        rehearsal.Wait(1);
        Assert.False(rehearsal.Hero.Unit.IsAlive);
    }

    [Theory]
    [InlineData("acorn+ash-crown+vanishing-cloak@3.3", 1.5 + 2.5)]
    [InlineData("acorn+vanishing-cloak+ash-crown@3.3", 2.5 + 1.5)]
    [InlineData("cinder+vanishing-cloak@3.3", 2 + 2.5)]
    public void AVanishingCloakIsNotSpentWhileSomethingElseKeepsItsWearerSafe(string friends, double seconds)
    {
        using var rehearsal = new Rehearsal(friends);
        rehearsal.Wait(0.1);
        Fell(rehearsal.Foes[0], rehearsal.Hero);
        // Fifty waits of 0.1 cover five seconds, more than the longest expected protection of 4.5.
        // The expected times are sums, so a cloak spent while the other protection still holds
        // would make the total too short.
        for (int hit = 0; hit < 50; hit++)
        {
            rehearsal.Wait(0.1);
            Hit(rehearsal.Foes[0], rehearsal.Hero);
        }

        rehearsal.Was(rehearsal.Hero, IgnoreDamage, seconds);
    }

    [Theory]
    [InlineData("bark")]
    [InlineData("wick")]
    public void OneWhomTheBarrowQueenHasCalledLuresFoesToItself(string piece)
    {
        using var rehearsal = new Rehearsal($"barrow@3.3,{piece}@4.3", "hopper@4.3");
        Fell(rehearsal.Foes[0], rehearsal.Friends[1]);
        // The friend has to be dead by now, because the caster's skill is refused while there is
        // nobody to call.
        rehearsal.Cast();

        // Until the foe is back from the dusk.
        rehearsal.Wait(9);
        Entity called = Assert.Single(rehearsal.Called);
        rehearsal.Cast(called);
        rehearsal.Wait(0.2);

        Assert.Same(called.Unit, rehearsal.Foes[0].Unit!.LockTarget);
    }
}
