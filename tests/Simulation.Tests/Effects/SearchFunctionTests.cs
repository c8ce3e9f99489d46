/*
 * Functions that look for units are tested for whom they find, in what order and at what cost in
 * random draws. Units are placed on the board, a search runs through Exec, and the marks it leaves
 * tell who was reached. The tests cover random rolls with topping up, nested searches, the shape
 * of a sector, the rim of a circle and the group of entities kept by a skill.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class SearchFunctionTests : EffectTest
{
    /// <summary>
    /// The counts fit four draws for shuffling four units plus one per roll: 4 + 4 = 8, and 4 + 2 =
    /// 6 when only two are rolled. In the first case c fails its roll and is then topped up to
    /// reach four, without another draw.
    /// </summary>
    [Theory]
    [InlineData(0, 4, 8, "b+ c- d+ a+ c+")]
    [InlineData(2, 4, 6, "b+ c-")]
    public void RollsFollowTheShuffleAndFailuresAreToppedUp(int most, int least, int draws, string rolls)
    {
        Entity[] units = [Hero, Foe, Board.Unit(2, 2), Board.Unit(3, 3)];
        List<string> seen = [];
        foreach ((int index, Entity unit) in units.Index())
        {
            // Marks are kept in the armour attribute, so listening to it records each unit's
            // result in the order it happens.
            unit.Unit.ArmorAttr.ValueUpdateDelg += (old, now, _) => seen.Add($"{(char)('a' + index)}{(now > old ? '+' : '-')}");
        }

        var search =
            new FnAreaRandomMeta { Distance = Fix(9), MaxTgtCnt = most, MinSuccessCount = least, TFuncs = Mark(), FFuncs = Mark(-1) };
        // The expected order depends on this seed and on no draw coming between it and the search.
        Board.Area.Random.InitSeed(1);

        Assert.Equal(draws, Board.CountDraws(() => Exec(search)));
        Assert.Equal(rolls, string.Join(' ', seen));
    }

    [Fact]
    public void ARollInsideARollHasCandidatesOfItsOwn()
    {
        FnAreaRandomMeta Everybody(FunctionRes[] then) => new() { Distance = Fix(9), Prob = Fix(1), TFuncs = then };
        Exec(Everybody([.. Functions(Everybody(Mark())), .. Mark(10)]));
        // The inner search runs once for each of the two units and marks both, giving 2 each; the
        // outer list then adds 10. A shared candidate list would upset the outer loop.
        Assert.Equal((12, 12), (Marks(Hero), Marks(Foe)));
    }

    /// <summary>
    /// An opening of 90 degrees reaches 45 to each side, so 40 is inside and 50 is not. With an
    /// inner radius of 1 the tip lies 1 behind the centre and distances count from there: 0.5 ahead
    /// is 1.5, between 1 and 2; 1.1 ahead is 2.1, too far; 0.5 behind is 0.5, too near.
    /// </summary>
    [Theory]
    [InlineData(40, 1.0, 90, 0, true)]
    [InlineData(50, 1.0, 90, 0, false)]
    [InlineData(0, 0.0, 90, 0, false)]
    [InlineData(0, 0.0, 360, 0, true)]
    [InlineData(0, 0.5, 90, 1, true)]
    [InlineData(180, 0.5, 90, 1, false)]
    [InlineData(0, 1.1, 90, 1, false)]
    public void ASectorsInnerArcPassesThroughItsCentre(int degrees, double distance, int opening, double inner, bool found)
    {
        Foe.Trans.Pos = Hero.Trans.Pos + Vector2d.CreateRotation(FixedMath.FixDeg2Rad(Fix(degrees))).FixMul(Fix(distance));
        long angle = FixedMath.FixDeg2Rad(Fix(opening));
        Exec(new FnSearchUnitInSectorMeta { Radius = Fix(2), InnerRadius = Fix(inner), Angle = angle, Fn = Mark() }, target: Hero);
        Assert.Equal(found, Marks(Foe) == 1);
    }

    [Fact]
    public void TheEdgeCountsAndTheIgnoredOrHiddenDoNot()
    {
        Entity[] units = [Hero, Foe, Board.Unit(1, 5), Board.Unit(2, 1, TestBoard.EnemyCamp), Board.Unit(1, 6)];
        units[3].Abnormity.Add(EntityAbnormityType.ForbidSelection);
        Exec(new FnSearchUnitInCircleMeta { Distance = Fix(4), Ignore = EntitySelection.Executer, Fn = Mark() }, target: Hero);
        Exec(new FnFindNearestUnitMeta { Distance = Fix(4), Filter = Foes(), Fn = Mark(10) }, target: Hero);
        // Hero is ignored, the fourth unit cannot be selected and the fifth is out of reach. Foe
        // gets 1 from the circle and 10 as the nearest enemy.
        Assert.Equal([0, 11, 1, 0, 0], units.Select(Marks));
    }

    [Fact]
    public void OnlyTheLivingEntitiesOfASkillAreVisited()
    {
        Skill skill = Caster(SkillId(typeof(SkillEmpty)));
        Array.ForEach([Hero, Foe], skill.EntityGroup.AddEntity);
        // Hero stays in the skill's group but is dead, so the visit has to pass over him.
        Hero.Unit.GoDie(DeathReason.Logic, null);
        Exec(new FnGetSkillEntityMeta { SkillId = skill.Res.ResId, Fn = Mark() }, target: skill.Entity);
        Assert.Equal((0, 1), (Marks(Hero), Marks(Foe)));
    }
}
