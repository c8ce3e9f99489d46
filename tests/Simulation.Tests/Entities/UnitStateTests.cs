/*
 * Checks how a unit passes through its states from birth to the end of its death, and what death
 * takes away and revival gives back. The tests use the Hero and the Foe of EffectTest or units of
 * their own, call GoDie, Revive or ChangeUnitState, and step the board by hand, because the time
 * of a state runs in board frames. Keeper stands in for both death processors and notes the calls
 * it gets.
 */
using static Vexmoor.Simulation.Tests.TestBoard;

namespace Vexmoor.Simulation.Tests;

public class UnitStateTests : EffectTest
{
    [Fact]
    public void AUnitIsBornLivesLiesAndFadesOnTime()
    {
        ComUnit unit = Board.Unit(3, 3, OwnCamp, new ResMetaUnit { BornTimeMs = 1000 }).Unit;
        int start = Board.Area.CurrentFrame;
        List<(UnitState, int)> states = [];
        unit.UnitStateChangeCallback += (_, _, state) => states.Add((state, Board.Area.CurrentFrame - start));
        Assert.True(unit.IsAlive && unit.Entity.Abnormity.Check(EntityAbnormityType.ForbidSelection));

        Board.Step(20);
        Assert.Equal(0u, unit.Entity.Abnormity.Mask);
        unit.GoDie(DeathReason.Logic, null);
        Board.Step(99);
        // A frame lasts 75 ms, so a birth of 1000 ms ends in frame 14 (13 × 75 = 975 is too
        // short). Without a die processor Dying and Dead share the frame of the GoDie call; DieEnd
        // follows 54 frames later.
        Assert.Equal([(UnitState.Alive, 14), (UnitState.Dying, 20), (UnitState.Dead, 20), (UnitState.DieEnd, 74)], states);
        Assert.False(unit.Entity.Abnormity.CheckVisableForSelf());
    }

    [Theory]
    [InlineData(1, 0.5, 500)]
    [InlineData(60, 1, 1000)]
    public void DeathTakesCellBodyBuffsAndShieldsAndRevivalGivesBackTheFirstTwo(int framesDead, double share, double health)
    {
        ComGrid cell = Board.Area.GridMgr.GetGrid(5, 1);
        Give(Foe, Endless(PlusAttack(7)));
        Foe.Unit.AddHpShield(new HpShield { Val = 5 });
        Foe.Unit.GoDie(DeathReason.Logic, null);
        Board.Step(framesDead);
        Assert.Equal((null, false, 0), (cell.OccupyEntity, Foe.Physics2D.IsColliderEnable, Hp(Foe)));

        Foe.Unit.Revive(Fix(share));
        Assert.Equal((Foe, true, health), (cell.OccupyEntity, Foe.Physics2D.IsColliderEnable, Hp(Foe)));
        // An attack of 100 and not 107 shows that even an endless buff is gone.
        Assert.Equal((100, 0, 0u), (Attack(Foe), Foe.Unit.ShieldVal, Foe.Abnormity.Mask));
    }

    [Fact]
    public void DeathFunctionsRunOnTheKillerAndAUnitsOwnOnesAgainAtItsEnd()
    {
        // The amounts 1 and 10 tell the functions apart in a sum: 11 on the killer means both, 10
        // on the victim only DeadFunc. With DeadTimeMs at 0 one step reaches the end.
        ComResData[] components =
            Components(typeof(ComTransform), typeof(ComPhysics2D), new ResMetaUnit { DeadTimeMs = 0, DieFn = Mark(1) });
        var info = new EntityCreateInfo { ResId = Board.Add(new EntityRes { ComMetas = components }) };
        info.AddMeta(new DynUnitMeta { DeadFunc = Mark(10) });
        Entity victim = Board.Area.EntityMgr.CreateEntity(info);
        victim.Unit.GoDie(DeathReason.Logic, Hero);
        Board.Step();

        Assert.Equal((11, 10), (Marks(Hero), Marks(victim)));
    }

    [Fact]
    public void ProcessorsMayRefuseADeathOrDrawItOut()
    {
        var keeper = new Keeper();
        (Foe.Unit.GoDieProcessor, Foe.Unit.DieProcessor) = (keeper, keeper);
        Foe.Unit.GoDie(DeathReason.Logic, null);
        Assert.True(Foe.Unit.IsAlive);

        Foe.Unit.GoDie(DeathReason.Logic, Hero);
        Board.Step(2);
        // The die processor holds the unit in Dying, with one update a frame, until the state is
        // changed from outside.
        Foe.Unit.ChangeUnitState(UnitState.Dead);
        Assert.Equal("<..>", keeper.Calls);
    }

    private sealed class Keeper : IUnitGieProcessor, IUnitDieProcessor
    {
        public string Calls = "";

        public bool ProcessGoDie(object causer) => causer != null;

        public void OnUnitEnterDeath() => Calls += "<";

        public void OnUnitUpdateDeath() => Calls += ".";

        public void OnUnitExitDeath() => Calls += ">";
    }
}
