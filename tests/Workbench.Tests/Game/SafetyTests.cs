using static Vexmoor.Simulation.EntityAbnormityType;
using static Vexmoor.Workbench.Tests.Rehearsal;

namespace Vexmoor.Workbench.Tests;

/// <summary>What hides and what saves a piece also does so beside other synergies and things.</summary>
public sealed class SafetyTests
{
    private const string Clockworks = "popgun@0.0,fencer@7.0,diver@6.0";

    public SafetyTests() => BuiltRecords.Load();

    [Fact]
    public void ARootHelmLetsNobodyActInsideACoffin()
    {
        using var rehearsal = new Rehearsal("tomb@3.3", "acorn+root-helm@4.3");
        rehearsal.Cast();

        AssertAway(rehearsal.Foes[0]);
    }

    [Fact]
    public void ARootHelmLetsNobodyActLostInTheDusk()
    {
        using var rehearsal = new Rehearsal("wick@3.2,poacher@4.2", "acorn+root-helm@4.3");
        rehearsal.Wait(1);

        AssertAway(rehearsal.Foes[0]);
    }

    [Fact]
    public void AClockworkRisesByItsAshCrownAndRunsOnWhenItFallsAgain()
    {
        using var rehearsal = new Rehearsal($"tinker+ash-crown@3.3,{Clockworks}");
        rehearsal.Wait(0.2);
        Fell(rehearsal.Foes[0], rehearsal.Hero);
        rehearsal.Wait(2);
        Near(0.35, Value(rehearsal.Hero, AttrType.Hp) / Value(rehearsal.Hero, AttrType.MaxHp));

        Fell(rehearsal.Foes[0], rehearsal.Hero);
        rehearsal.Wait(1);
        Assert.True(rehearsal.Hero.Unit!.IsAlive);
        rehearsal.Wait(1);
        Assert.False(rehearsal.Hero.Unit.IsAlive);
    }

    [Fact]
    public void AshOutlastsTheDusk()
    {
        using var rehearsal = new Rehearsal("cinder@3.3");
        rehearsal.Wait(30.2);
        Fell(rehearsal.Foes[0], rehearsal.Hero);
        rehearsal.Wait(2.2);

        Assert.True(rehearsal.Hero.Unit!.IsAlive);
    }

    [Fact]
    public void LastWordSparesWhomNothingCanHarm()
    {
        using var rehearsal = new Rehearsal("acorn+last-word@3.3", "cinder@4.3,hopper@3.3");
        rehearsal.Wait(0.2);
        Fell(rehearsal.Hero, rehearsal.Foes[0]);
        Hit(rehearsal.Hero, rehearsal.Foes[0], how: AttackType.Range);

        Assert.True(rehearsal.Foes[0].Unit!.IsAlive);
    }

    private static void AssertAway(Entity piece)
    {
        Assert.True(piece.Abnormity.Check(IgnoreDamage));
        Assert.False(piece.Abnormity.CheckSelfCanMove() || piece.Abnormity.CheckSelfCanAttack() || piece.Abnormity.CheckSelfCanSkill());
    }
}
