/*
 * Checks the clips that search for units and cells, sort or filter them, and pass the results on
 * in an FsParam block. The tests place units around Hero on 1.1 and Foe on 5.1, run one clip with
 * Tick or a sequence with Start, and read numbered slots back as entities or numbers. The first
 * entity passed takes slot 0 and the others follow from slot 1. Where chance may play a part, the
 * number of random draws is checked as well.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class SearchClipTests : EffectTest
{
    [Theory]
    [InlineData(4, 0, 3)]
    [InlineData(3, 0, 3)]
    [InlineData(2, 2, 2)]
    public void AnAreaSearchDrawsOnlyWhenItFindsTooManyAndEmptiesTheRest(int wanted, int draws, int found)
    {
        Entity[] near = [Board.Unit(2, 1), Board.Unit(1, 2), Board.Unit(0, 1)];
        // This fourth neighbour is as near as the other three but may not be selected, so found
        // stays 3 when 4 are wanted.
        Board.Unit(1, 0).Abnormity.Add(EntityAbnormityType.ForbidSelection);
        Board.Step(2);
        var search = new FcSearchEntityCircleMeta
        {
            Radius = new(Fix(1)),
            Mask = PhysicsLayer.Unit,
            Ignore = 0,
            Cnt = new(wanted),
            CntStoreIndex = 0
        };
        FsParam param = null;

        // Foe fills slots 1 to 4 beforehand, which tells a slot the search emptied from one it
        // left alone. Choosing 2 of 3 candidates costs two draws.
        Assert.Equal(draws, Board.CountDraws(() => param = Tick(search, Hero, Foe, Foe, Foe, Foe)));

        Assert.Equal(found, param.GetLong(0));
        Assert.Equal(found, Entities(param, 1, found).Intersect(near).Count());
        // With 4 wanted and 3 found, slot 4 belongs to the run and is emptied. With 3 or 2 wanted
        // it lies past the run and keeps Foe.
        Assert.Equal(wanted > found ? null : Foe, param.GetEntity(4));
    }

    [Fact]
    public void RingsAndSectorsFindOnlyWhatLiesInThem()
    {
        Entity above = Board.Unit(1, 3);
        Board.Step(2);
        var ring = new FcSearchEntityInAnnulusMeta { Radius = new(Fix(4)), Mask = PhysicsLayer.Unit };
        var sector = new FcSearchEntityInSectorMeta
        {
            Radius = new(Fix(6)),
            Mask = PhysicsLayer.Unit,
            Ignore = 0,
            Angle = new() { Rad = Fix(1) },
            Dir = new() { Type = DirParamType.FixedDir, Angle = FixedMath.PiOver2 },
        };
        // The ring takes Foe, 4 cells away, and leaves out the unit 2 cells away. The sector
        // points along +y, so it takes that unit and not Foe, who lies along +x.
        Assert.Equal([Foe, null], Entities(Tick(ring, Hero), 1, 2));
        Assert.Equal([above, null], Entities(Tick(sector, Hero), 1, 2));
    }

    [Fact]
    public void AChainHopsToEachUnitOnceAndNeverToItsCaster()
    {
        Entity second = Board.Unit(3, 1);
        Entity third = Board.Unit(3, 3);
        Board.Unit(7, 7);
        Board.Step(2);
        // Hops of at most 2 cells lead from Foe on 5.1 to 3.1 and on to 3.3; 7.7 is out of reach.
        // Seen from 3.1, Hero is as near as 3.3 yet must not be chosen.
        FsParam param = Tick(new FcSearchNearestUnitChainMeta { Radius = new(Fix(2)) }, Hero, Foe);
        Assert.Equal([Foe, second, third, null], Entities(param, 2, 4));
        Assert.Equal(3, param.GetLong(1));
    }

    [Fact]
    public void CellSearchesChooseByDistanceDirectionAndOccupation()
    {
        var ahead = new FcNearestGridIncludeDirMeta { Lenth = 2, Order = SelectionOrder.Front2Back };
        var behindFoe = new FcFindGridBehindEnemyMeta { Pos = FsVecParam.PositionOf(FsParamIndex.Param1), Dist = new(Fix(2)) };
        var kite = new FcFindFarthestOrthogonalGridMeta { Dir = OrthogonalDir.Forward };

        Assert.Same(Board.Cell(1, 1), Tick(new FcSearchNearestGridMeta(), Hero).GetEntity(1));
        Assert.Same(Board.Cell(7, 7), Tick(new FcSearchFarestGridMeta(), Hero).GetEntity(1));
        Assert.Same(Board.Cell(2, 1), Tick(ahead, Hero).GetEntity(1));
        Assert.Same(Board.Cell(6, 1), Tick(behindFoe, Hero, Foe).GetEntity(2));
        // Forward is +y for Hero and -y for Foe, so one record leads from 1.1 to 1.3 and from 5.1
        // to the board's edge at 5.0.
        Assert.Same(Board.Cell(1, 3), Tick(kite, Hero).GetEntity(1));
        Assert.Same(Board.Cell(5, 0), Tick(kite, Foe).GetEntity(1));
        Assert.Equal(1, Board.CountDraws(() => Tick(new FcNearestGridIncludeDirMeta { Lenth = 1 }, Hero)));
        Assert.Equal(0, Board.CountDraws(() => Tick(new FcNearestGridIncludeDirMeta(), Hero)));
    }

    [Fact]
    public void SortsAreStableAndGiveEmptySlotsTheirPlace()
    {
        (Entity b, Entity c) = (Board.Unit(2, 1), Board.Unit(1, 2, unit: new ResMetaUnit { UnitFlag = UnitTypeFlag.Hero }));
        Entity[] slots = [Hero, Foe, null, b, c];
        var byKind =
            new FcUnitSortMeta { Cnt = new(4), SortTyps = [UnitTypeFlag.Hero, UnitTypeFlag.Chessman], CntStoreIndex = FsParamIndex.Param4 };

        // b and c are both 1 cell from Hero, so they keep their order in either direction, while
        // the null slot moves from last to first.
        Assert.Equal([b, c, Foe, null], Entities(Tick(new FcEntityDistSortMeta { Cnt = new(4) }, slots), 1, 4));
        Assert.Equal([null, Foe, b, c], Entities(Tick(new FcEntityDistSortMeta { Cnt = new(4), Asc = false }, slots), 1, 4));
        Assert.Equal([null, c, Foe, b], Entities(Tick(new FcEntityHpSortMeta { Cnt = new(4) }, slots), 1, 4));
        Assert.Equal([c, Foe, b, null], Entities(Tick(byKind, slots), 1, 4));
        // The counts are one Hero, two Chessman and one slot left over. They start at slot 4,
        // which the sort has left without an entity.
        Assert.Equal([1, 2, 1], Longs(Tick(byKind, slots), 4, 3));
    }

    [Fact]
    public void AFilteredRunIsCompactedInPlaceAndThenRepeated()
    {
        Entity other = Board.Unit(3, 3, TestBoard.EnemyCamp);
        var enemies = new FcFilterEntityMeta
        {
            SrcCnt = new(4),
            Filter = Filters(new TfCampMeta { Camp = CampType.EnemyCamp }),
            CntStore = FsParamIndex.Param1,
        };
        FsParam param = Block(Hero, Hero, Foe, null, other);
        // Both clips work on the same block, so the filter must come first: it reduces Hero, Foe,
        // null and other to Foe and other, and the repeat fills five slots from those two.
        Start(Sequence(Clip(enemies), Clip(new FcEntityRepeatMeta { RepeatCnt = new(5) })), param);
        Assert.Equal([Foe, other, Foe, other, Foe], Entities(param, 1, 5));
    }
}
