/*
 * Runs the concrete clip and buff action classes that reflection finds, so a new class is covered
 * without a test of its own. Each goes through JSON, is warmed up and then runs with present,
 * missing or unsuitable entities; a logged error fails the test under the class name. The last
 * test holds a warm mix of buffs and clips to zero allocations.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class EveryEffectClassTests : EffectTest
{
    [Fact]
    public void EveryClipRunsFromItsStoredDefaultsWithAndWithoutEntities()
    {
        foreach (Type type in ClassesOf<FunctionClip>())
        {
            uint id = Sequence(Stored(Clip(type, 75, 150)));
            Warmupper.WarmupFunctionSeq(id, 0);
            Start(id, Block());
            Start(id, Block(Board.Cell(0, 7), Board.Cell(1, 7)));
            Entity[] pair = [Copy(Hero), Copy(Foe)];
            Start(id, Block(pair));
            Board.Step();
            // The clip spans 75 to 225 ms, so it loses its entities just after it has begun.
            // Copies are used because Hero and Foe must last for the next class.
            Array.ForEach(pair, entity => entity.DestroySelf());
            Board.Step(3);
            Assert.All(Board.TakeErrors(), error => Assert.Fail($"{type.Name}: {error}"));
        }
    }

    [Fact]
    public void EveryActionRunsFromItsStoredDefaultsWithAndWithoutUnitAndSource()
    {
        foreach (Type type in ClassesOf<BuffAction>())
        {
            uint id = Board.Add(Stored(new BuffRes { EffectIntervalMs = 75, Removable = false, Acts = [Level(150, type)] }));
            Warmupper.WarmupBuff(id, 0);
            foreach ((Entity owner, Entity source) in new[] { (Hero, Foe), (Foe, null), (Board.Cell(0, 7), Hero) })
            {
                owner.Buff.AddBuff(id, 0, source, 1, 0);
                // The second call covers adding a buff that the owner was just given.
                owner.Buff.AddBuff(id, 0, source, 1, 0);
            }

            Board.Hit(Hero, Foe, 1, AttackFlag.CanCrit | AttackFlag.CanBlock);
            Board.Hit(null, Hero, 1, AttackFlag.CanCrit | AttackFlag.CanBlock);
            // Three steps are 225 ms, longer than the level's 150 ms, so buffs and abnormities
            // must be gone by the check below.
            Board.Step(3);
            Assert.All(Board.TakeErrors(), error => Assert.Fail($"{type.Name}: {error}"));
            Assert.All([Hero, Foe], entity => Assert.Equal((0, 0u), (entity.Buff.BuffList.Count, entity.Abnormity.Mask)));
        }
    }

    [Fact]
    public void BuffsAndSequencesAllocateNothingOnceTheyAreWarm()
    {
        object[] actions = [Root(), PlusAttack(1), new BaDamageMeta { Value = 1 }, new BaHpShieldMeta { Val = Fix(1) },
            new BaDamageReturnMeta { Ratio = 1 }];
        uint buff = Board.Add(new BuffRes { EffectIntervalMs = 75, Acts = [Level(150, actions)] });
        uint id = Sequence(
            Clip(new FcSearchEntityCircleMeta { Radius = new(Fix(9)), Mask = PhysicsLayer.Unit, Cnt = new(2) }),
            Clip(new FcEntityDistSortMeta { Cnt = new(2) }),
            Clip(new FcAddBuffTickMeta { BuffResId = buff, Cnt = new(2) }),
            Clip(new FcMonitorDamagelMeta(), 0, 150),
            Clip(new FcCreateSensorMeta { Radius = new(Fix(9)), Mask = PhysicsLayer.Unit }, 0, 150),
            Clip(new FcDamageMeta { Value = new(1) }, 75),
            Clip(new FcExecFuncSeqMeta { Id = Sequence(Clip(new FcAbnormityMeta(), 0, 75)) }, 75));
        void Play(int rounds)
        {
            for (int i = 0; i < rounds; i++)
            {
                Start(id);
                Board.Step(5);
            }
        }

        // These rounds let one-time allocations happen before the count starts. Five steps, 375
        // ms, outlast the clips and the buff, so rounds do not pile up. Only this thread's
        // allocations are measured.
        Play(5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Play(20);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private Entity Copy(Entity unit) =>
        Board.Area.EntityMgr.CreateEntity(
            new EntityCreateInfo { ResId = unit.ResID, CampId = unit.CampId, Pos = unit.Trans.Pos + Vec(0, 2) });

    /// <summary>
    /// The round trip makes the tests run on what a stored record gives back, not on the object
    /// built in code.
    /// </summary>
    private static T Stored<T>(T record)
        where T : class => JsonMapper.FromJson<T>(JsonMapper.ToJson(record));

    /// <summary>
    /// Also fails when TypeFactory does not list one of the classes found.
    /// </summary>
    private static Type[] ClassesOf<T>()
    {
        Type[] classes = [.. typeof(T).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(T)) && !type.IsAbstract)];
        Assert.Empty(classes.Except(TypeFactory.GetTypes(typeof(T))));
        return classes;
    }
}
