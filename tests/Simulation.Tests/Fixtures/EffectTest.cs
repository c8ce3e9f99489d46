namespace Vexmoor.Simulation.Tests;

/// <summary>Two pieces on a board, and short ways to give them buffs and to run sequences on them.</summary>
public abstract class EffectTest : IDisposable
{
    protected EffectTest(IBattlePresenter presenter = null)
    {
        Board = new TestBoard(presenter);
        Hero = Board.Unit(1, 1);
        Foe = Board.Unit(5, 1, TestBoard.EnemyCamp);
        Board.Step(2);
    }

    protected TestBoard Board { get; }

    protected Entity Hero { get; }

    protected Entity Foe { get; }

    public void Dispose()
    {
        Board.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static double Value(Entity entity, AttrType attr) => entity.Attr.GetAttrValue(attr) / 1e6;

    protected static double Hp(Entity entity) => Value(entity, AttrType.Hp);

    protected static double Attack(Entity entity) => Value(entity, AttrType.AttackPoint);

    protected static bool IsRooted(Entity entity) => entity.Abnormity.Check(EntityAbnormityType.ForbidMove);

    protected static BaChangeAttrMeta PlusAttack(double amount) =>
        new() { AttrType = AttrType.AttackPoint, ChangeParam = AttrParam.Add1, ChangeVal = Fix(amount) };

    protected static BaAbnormityMeta Root() => new() { Type = EntityAbnormityType.ForbidMove };

    /// <summary>Adds to the target's armour for good, which makes the armour a counter of calls.</summary>
    protected static FunctionRes[] Mark(int amount = 1) => Functions(new FnChangeAttrMeta { AttrType = AttrType.Armor, Val = Fix(amount) });

    protected static int Marks(Entity entity) => (int)Value(entity, AttrType.Armor);

    protected static FsAction MarkAction(int amount = 1) => new() { Fn = Mark(amount) };

    protected static FsClipCtrlItem[] Order(FsClipCtrlType type, int group = 0) => [new() { Type = type, GroupId = group }];

    protected uint Endless(params object[] actions) => Board.Add(new BuffRes { Acts = [Level(0, actions)] });

    protected Buff Give(Entity owner, uint buffId, Entity source = null, int level = 1) =>
        owner.Buff.AddBuff(buffId, 0, source ?? owner, level, 0);

    protected void Exec(object function, Entity executor = null, Entity target = null) =>
        Function.ExecFunction(Functions(function), Board.Area, executor ?? Hero, target ?? Foe);

    /// <summary>The record of a skill that costs no mana.</summary>
    protected uint SkillId(object kind, Action<SkillRes> adjust = null)
    {
        SkillRes res = Typed<SkillRes>(kind);
        res.MpCost = 0;
        adjust?.Invoke(res);
        return Board.Add(res);
    }

    /// <summary>A piece with mana, and with the skill in its first slot.</summary>
    protected Skill Caster(uint skillId, int x = 3, int y = 3, uint camp = TestBoard.OwnCamp)
    {
        var unit = new ResMetaChessmanUnit { MaxHp = Fix(1000) };
        return Board.Unit(x, y, camp, unit, new SkillResMeta { ActiveSkills = [skillId] }).Skill.Skills[0];
    }

    /// <summary>The record of a weapon whose blows land at once.</summary>
    protected uint Sword(Action<WeaponRes> adjust = null)
    {
        WeaponRes res = Typed<WeaponRes>(new WeaponMeleeMeta { Tricks = [new()] });
        adjust?.Invoke(res);
        return Board.Add(res);
    }

    /// <summary>A piece that reaches two cells, beside <see cref="Foe"/>.</summary>
    protected Entity Fighter(params uint[] weapons) =>
        Board.Unit(4, 1, TestBoard.OwnCamp, null, new ResMetaWeaponCtrl { WeaponList = weapons });

    protected uint EntityId(params object[] components) =>
        Board.Add(new EntityRes { ComMetas = Components([typeof(ComTransform), .. components]) });

    protected uint BulletId(ResMetaBullet flight) =>
        EntityId(new ResMetaPhysics2D { Mask = PhysicsLayer.Bullet, TargetMask = PhysicsLayer.Unit }, flight);

    protected Entity[] AllOf(uint resId) => [.. Board.Area.EntityMgr.QueryEntityByResId(resId)];

    protected static TargetFilterRes[] Foes() => Filters(new TfCampMeta { Camp = CampType.EnemyCamp });

    /// <summary>A record in which each clip has a line of its own. The groups 1 and 2 start disabled.</summary>
    protected uint Sequence(params FunctionClipRes[] clips)
    {
        for (int i = 0; i < clips.Length; i++)
        {
            clips[i].Priority = i;
        }

        return Line(clips);
    }

    /// <summary>A record that keeps the clips' priorities.</summary>
    protected uint Line(params FunctionClipRes[] clips) =>
        Board.Add(new FunctionSeqRes { Clips = [.. clips], Groups = [new() { Id = 1 }, new() { Id = 2 }] });

    protected FunctionSeq Start(uint sequenceId, FsParam param = null) =>
        Board.Area.FuncSeqMgr.ExecFunctionSeq(sequenceId, param ?? FsParam.Allocate(Hero, Foe), 0);

    protected FunctionSeq Run(params FunctionClipRes[] clips) => Start(Sequence(clips));

    /// <summary>Fires one tick clip on a block with the given entities and gives the block.</summary>
    protected FsParam Tick(object meta, params Entity[] entities) => Start(Sequence(Clip(meta)), Block(entities)).Param;

    protected static FsParam Block(params Entity[] entities)
    {
        var param = FsParam.Allocate();
        for (int i = 0; i < entities.Length; i++)
        {
            param.SetEntity(i, entities[i]);
        }

        return param;
    }

    protected static Entity[] Entities(FsParam param, int first, int count) => [.. Enumerable.Range(first, count).Select(param.GetEntity)];

    protected static long[] Longs(FsParam param, int first, int count) => [.. Enumerable.Range(first, count).Select(i => param.GetLong(i))];

    /// <summary>Steps the board and reads a value after each frame.</summary>
    protected T[] Trace<T>(int frames, Func<T> read) => [.. Enumerable.Range(0, frames).Select(_ =>
    {
        Board.Step();
        return read();
    })];

    /// <summary>Steps the board and gives the times since the call at which the entity was marked.</summary>
    protected List<int> MarkTimes(Entity entity, int frames)
    {
        var times = new List<int>();
        for (int frame = 1; frame <= frames; frame++)
        {
            int before = Marks(entity);
            Board.Step();
            times.AddRange(Enumerable.Repeat(frame * 75, Marks(entity) - before));
        }

        return times;
    }
}
