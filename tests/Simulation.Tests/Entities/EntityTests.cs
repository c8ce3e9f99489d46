/*
 * Follows entities from creation to removal: ids, pooling, component order, ownership and
 * per-instance records. Destruction has two stages, which most tests here depend on: DestroyEntity
 * only marks the entity and tells its listeners, and the next Board.Step removes it and frees its
 * id and object for reuse. Thing registers a new record on each call, so each result has a
 * resource id of its own. Probe writes its lifecycle calls to a log that the test reads.
 */
using static Vexmoor.Simulation.Tests.TestBoard;

namespace Vexmoor.Simulation.Tests;

public class EntityTests : EffectTest
{
    private EntityManager Manager => Board.Area.EntityMgr;

    [Fact]
    public void IdsFollowTheCellsAndTheLastFreedIsTakenFirst()
    {
        // An unknown resource id gives null and uses up no id, so the first Thing still gets 67.
        // The 64 ids before Hero belong to the cells.
        Assert.Null(Manager.CreateEntity(new EntityCreateInfo { ResId = 404 }));
        (Entity first, Entity second) = (Thing(), Thing());
        Assert.Equal([65u, 66u, 67u, 68u], [Hero.ID, Foe.ID, first.ID, second.ID]);

        // The ids are freed in separate frames to fix their order: 67 first, then 68. They come
        // back in reverse, and 69 is new.
        first.DestroySelf();
        Board.Step();
        second.DestroySelf();
        Board.Step();
        Assert.Equal([68u, 67u, 69u], [Thing().ID, Thing().ID, Thing().ID]);
    }

    [Fact]
    public void DestroyingMarksOnceAndThePassMovesTheLastIntoEachHole()
    {
        Entity[] things = [Thing(), Thing(), Thing(), Thing(), Thing()];
        PoolObjectHandle<Entity> handle = things[1];
        (uint id, uint resId) = (things[1].ID, things[1].ResID);
        List<string> heard = [];
        Manager.EntityDestroyCallback += _ => heard.Add("manager");
        things[1].DestroyCallback += _ => heard.Add("entity");
        // The second call must do nothing, or the listeners would be told twice. Until the frame
        // runs, a marked entity is still found by id but no longer by its resource id.
        Manager.DestroyEntity(things[1]);
        Manager.DestroyEntity(things[1]);
        Assert.Equal(["manager", "entity"], heard);
        Assert.Same(things[1], Manager.GetEntity(id));
        Assert.Null(Manager.GetEntityByResId(resId));
        Assert.Empty(Manager.QueryEntityByResId(resId));

        things[3].DestroySelf();
        Board.Step();
        // Skips the 64 cells, Hero and Foe. Hole 1 takes things[4], giving 0, 4, 2, 3; things[3]
        // then goes from the end, leaving 0, 4, 2. The list is therefore not in order of creation.
        Assert.Equal([things[0], things[4], things[2]], Manager.EntityList.Skip(66));
        Assert.Null(handle.Value);
        Assert.Null(Manager.GetEntity(id));
    }

    [Fact]
    public void AReusedEntityRemembersNothing()
    {
        int heard = 0;
        Foe.Abnormity.Add(EntityAbnormityType.Hidden);
        Foe.Attr.ChangeAttr(AttrType.Armor, AttrParam.Add1, Fix(9), null);
        Foe.Unit.AddHpShield(new HpShield { Val = Fix(50) });
        Foe.Unit.LockTarget = Hero.Unit;
        Give(Foe, Endless(PlusAttack(7)));
        Foe.Unit.SufferCallback += (Entity _, Entity _, ref AttackInfo _) => heard++;
        Foe.Unit.HpAttr.ValueUpdateDelg += (_, _, _) => heard++;
        Foe.DestroySelf();
        Board.Step();

        // The pool hands back the same object, so anything left from its former life would show:
        // armour or a shield would keep health above 900, the buff would make the attack 107, and
        // an old listener would raise heard.
        Entity reborn = Board.Unit(6, 6, EnemyCamp);
        Board.Hit(Hero, reborn, 100, type: DamageType.Physical);
        Assert.Same(Foe, reborn);
        Assert.Equal((0, 0u, 900, 100, null), (heard, reborn.Abnormity.Mask, Hp(reborn), Attack(reborn), reborn.Unit.LockTarget));
    }

    [Fact]
    public void ComponentsInitialiseDisabledSwitchInOrderAndLeaveBackwards()
    {
        List<string> log = [];
        Entity entity = Thing(new ProbeMeta { Name = "a", Log = log }, new ProbeMeta { Name = "b", Log = log });
        Manager.DestroyEntity(entity);
        Board.Step();

        // Every component is initialised before the first is enabled, so OnEnable may rely on its
        // neighbours. Only the teardown runs backwards.
        Assert.Equal(["a init", "b init", "a on", "b on", "a off", "b off", "b gone", "a gone"], log);
    }

    /// <summary>
    /// Calls are summed, and a component is on while the sum is not negative. "--+" ends at -1 and
    /// stays off; "+-" ends at 0 and stays on, because the early plus is remembered.
    /// </summary>
    [Theory]
    [InlineData("--+", false)]
    [InlineData("--++", true)]
    [InlineData("+", true)]
    [InlineData("+-", true)]
    public void HoldsOnAComponentAreCountedWithTheirSign(string calls, bool enabled)
    {
        ComEmpty component = Thing(typeof(ComEmpty)).GetComponent<ComEmpty>();
        foreach (char call in calls)
        {
            component.ModifySelfEnable(call == '+');
        }

        Assert.Equal(enabled, component.Enabled);
    }

    [Fact]
    public void ARecordOrACreatorMayStartThingsDisabled()
    {
        ComResData[] components = Components(typeof(ComTransform), typeof(ComEmpty));
        components[1].Enable = false;
        var info = new EntityCreateInfo { ResId = Board.Add(new EntityRes { ComMetas = components }), Enabled = false };
        info.AddCom(typeof(ComRotation));
        Entity entity = Manager.CreateEntity(info);
        Assert.False(entity.Trans.Enabled);

        // Switching the entity on also brings up the rotation added through the creation info, but
        // a component its record disables stays off.
        entity.Enabled = true;
        Assert.Equal((true, false, true),
            (entity.Trans.Enabled, entity.GetComponent("ComEmpty").Enabled, entity.GetComponent<ComRotation>().Enabled));
    }

    [Fact]
    public void OwnersFormAChainThatCannotCloseAndEndsWithTheOwner()
    {
        Entity bullet = Thing();
        (bullet.DirectOwner, Foe.DirectOwner) = (Foe, Hero);
        // Hero already owns Foe, who owns the bullet, so this would close a ring; the assignment
        // is ignored and the owner stays null.
        Hero.DirectOwner = bullet;
        Assert.Null(Hero.DirectOwner);
        Assert.Equal((Foe.Unit, Hero.Unit, Hero), (bullet.GetOwnerUnit(), bullet.GetRootOwnerUnit(), bullet.GetOwnerEntity()));

        Foe.DestroySelf();
        Board.Step();
        // Without an owner the bullet counts as its own, so GetDirectOwnerEntity does not return
        // null here.
        Assert.Equal((null, bullet), (bullet.DirectOwner, bullet.GetDirectOwnerEntity()));
    }

    [Fact]
    public void AnEntityThatCreatesItsOwnKindIsCutShort()
    {
        const uint Kind = 77;
        Board.Add(new EntityRes { ResID = Kind, ComMetas = Components(typeof(ComTransform)) });
        // Each creation triggers another from inside the callback. The nesting limit ends this
        // with one reported error and keeps the entities already made.
        Manager.EntityCreateCallback += _ => Manager.CreateEntity(new EntityCreateInfo { ResId = Kind });
        Manager.CreateEntity(new EntityCreateInfo { ResId = Kind });

        Assert.Equal(BattleArea.MaxNesting, Manager.QueryEntityByResId(Kind).Count());
        Assert.Single(Board.TakeErrors());
    }

    [Fact]
    public void PerInstanceRecordsSurviveStoringAndRefreshing()
    {
        var stored = new EntityDynMeta { Metas = [new DynComStateSwitch { DelayMs = 300 }] };
        var loaded = new EntityDynMeta();
        JsonMapper.FromJsonOverwrite(JsonMapper.ToJson(stored), loaded);
        // Refresh lines the entries up with the record's components: the missing timer entry is
        // added in front, and the stored 300 ms are kept.
        loaded.Refresh(new EntityRes { ComMetas = Components(typeof(ComTimer), typeof(ComComStateSwitch)) });

        Assert.True(loaded.Metas is [DynTimerData, DynComStateSwitch { DelayMs: 300 }]);
    }

    /// <summary>
    /// SingleOrDefault throws on more than one requirement, so each row also proves that there is
    /// at most one.
    /// </summary>
    [Theory]
    [InlineData(typeof(ComChessmanUnit), typeof(ComUnit), typeof(ComPhysics2D))]
    [InlineData(typeof(ComTraceBullet), typeof(ComBullet), null)]
    [InlineData(typeof(ComTimer), typeof(ComTimer), null)]
    [InlineData(typeof(ComBinder), typeof(ComBinder), typeof(ComTransform))]
    public void AComponentClassKnowsItsKindAndWhatItRequires(Type type, Type kind, Type? required) =>
        Assert.Equal((kind, required), (ComHelper.GetBaseComType(type), ComHelper.GetCompoentRequirements(type).SingleOrDefault()));

    private Entity Thing(params object[] components)
    {
        // Probe entries are built by hand with their type; other arguments go through Typed.
        // ComTransform is put first in every record.
        ComResData[] entries =
            [.. components.Select(meta => meta is ProbeMeta ? new() { Type = typeof(Probe), Meta = meta } : Typed<ComResData>(meta))];
        return Manager.CreateEntity(
            new() { ResId = Board.Add(new EntityRes { ComMetas = [.. Components(typeof(ComTransform)), .. entries] }) });
    }

    public sealed class ProbeMeta
    {
        public string Name;
        public List<string> Log;
    }

    public sealed class Probe : ComBase
    {
        private ProbeMeta _meta;

        protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
        {
            _meta = (ProbeMeta)resMeta;
            // The entity must still be disabled here; the longer text would break the expected
            // log.
            Note(Entity.Enabled ? "init while enabled" : "init");
        }

        protected override void OnEnable() => Note("on");

        protected override void OnDisable() => Note("off");

        protected override void OnUninitialize() => Note("gone");

        /// <summary>
        /// Needs _meta, so OnInitialize has to store it before any step is noted.
        /// </summary>
        private void Note(string step) => _meta.Log.Add($"{_meta.Name} {step}");
    }
}
