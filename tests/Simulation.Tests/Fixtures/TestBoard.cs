namespace Vexmoor.Simulation.Tests;

/// <summary>
/// A running 8 x 8 board with records of its own, on which nothing happens unless the test makes it. Its units have no AI and no mana,
/// so a plain hit draws no random number. An error that is logged and not taken with <see cref="TakeErrors"/> fails the test.
/// </summary>
public sealed class TestBoard : IDisposable
{
    public const uint OwnCamp = 1;
    public const uint EnemyCamp = 2;

    private readonly BattleMetas _metas = new();
    private readonly LogCapture _log = new();
    private readonly BattleContext _context;
    private uint _lastId = 9000;

    public TestBoard(IBattlePresenter presenter = null)
    {
        BattleContext.ClearEnvironment();
        Presenter.Current = presenter ?? NullPresenter.Instance;
        BattleConfig.Use(new BattleConfig());
        Add(new EntityRes { ResID = 1, ComMetas = Records.Components(typeof(ComTransform), typeof(ComGrid)) });
        _context = new EmptyBattleContext(new BattleModeConfigBase { BattleEndCheckTimeMs = int.MaxValue });
        _context.Initialize(new BattleCreateInfo { BattleId = 1, FrameSynchrType = typeof(LocalFrameSynchr) });
        Area = _context.AddBattleArea(1, OwnCamp, new BattleAreaInitParam { AreaWidth = 8, AreaHeight = 8 });
        Area.InitRunParam(new BattleAreaRunParam { CampId = EnemyCamp, PlayerId = 2 });
        Area.StartRunning();
        Area.Random.InitSeed(1);
    }

    public BattleArea Area { get; }

    /// <summary>Makes a record known and gives its id, which is made up when the record has none.</summary>
    public uint Add(object record)
    {
        uint id = record switch
        {
            EntityRes res => Register(_metas.EntityList, res, ref res.ResID),
            BuffRes res => Register(_metas.BuffList, res, ref res.ResId),
            FunctionSeqRes res => Register(_metas.FunctionSeqList, res, ref res.ResId),
            SkillRes res => Register(_metas.SkillList, res, ref res.ResId),
            WeaponRes res => Register(_metas.WeaponList, res, ref res.ResId),
            EquipmentRes res => Register(_metas.EquipmentList, res, ref res.ResId),
            IdentityRes res => Register(_metas.IdentityList, res, ref res.ResId),
            _ => throw new ArgumentException($"{record.GetType().Name} is not a battle record."),
        };

        // Tests use faulty records on purpose, and add records before those that they name: what the load reports does not count.
        int logged = _log.Entries.Count;
        BattleMetas.Use(_metas);
        _log.Entries.RemoveRange(logged, _log.Entries.Count - logged);
        return id;
    }

    /// <summary>A piece in the middle of a cell, with 1000 health and 100 attack unless its unit record is given.</summary>
    public Entity Unit(int x, int y, uint camp = OwnCamp, ResMetaUnit unit = null, params object[] moreComponents)
    {
        unit ??= new ResMetaChessmanUnit { MaxHp = Records.Fix(1000), MaxMp = 0, AttackPoint = Records.Fix(100) };
        var body = new ResMetaPhysics2D { Mask = PhysicsLayer.Unit };
        Entity entity = Create(BattleGridMgr.CenterOf(x, y), camp, [body, typeof(ComGridOccupy), unit, .. moreComponents]);
        entity.GetComponent<ComGridOccupy>().WarpTo(x, y);
        entity.Unit.AiEnable = false;
        return entity;
    }

    /// <summary>An entity with a transform and the given components.</summary>
    public Entity Create(Vector2d pos, uint camp, params object[] components)
    {
        uint resId = Add(new EntityRes { ComMetas = Records.Components([typeof(ComTransform), .. components]) });
        return Area.EntityMgr.CreateEntity(new EntityCreateInfo { ResId = resId, Pos = pos, CampId = camp });
    }

    public Entity Cell(int x, int y) => Area.GridMgr.GetGrid(x, y).Entity;

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Area.UpdateFrame();
        }
    }

    /// <summary>Gives the damage dealt.</summary>
    public long Hit(Entity attacker, Entity victim, double amount, AttackFlag flags = 0, DamageType type = DamageType.Real) =>
        victim.Unit.TakeHit(attacker, Records.Fix(amount), 0, AttackType.Melee, type, flags);

    /// <summary>How many numbers the action draws from the board's random source.</summary>
    public int CountDraws(Action action)
    {
        var twin = new FastRandom();
        twin.InitSeed(Area.Random.CurrentSeed);
        action();
        int draws = 0;
        for (; twin.CurrentSeed != Area.Random.CurrentSeed; twin.NextRandom())
        {
            Assert.True(++draws < 100_000, "The random source was seeded anew.");
        }

        return draws;
    }

    public string[] TakeErrors()
    {
        string[] errors = [.. _log.Entries.Where(entry => entry.Type is LogType.Error or LogType.Exception)
            .Select(entry => entry.Text + entry.StackTrace)];
        _log.Entries.Clear();
        return errors;
    }

    public void Dispose()
    {
        try
        {
            _context.Uninitialize();
            string[] errors = TakeErrors();
            Assert.True(errors.Length == 0, string.Join('\n', errors));
        }
        finally
        {
            _log.Dispose();
            Presenter.Current = NullPresenter.Instance;
            BattleMetas.DestroyInstance();
            BattleConfig.DestroyInstance();
        }
    }

    private uint Register<T>(List<T> list, T record, ref uint id)
    {
        list.Add(record);
        return id = id == 0 ? ++_lastId : id;
    }
}
