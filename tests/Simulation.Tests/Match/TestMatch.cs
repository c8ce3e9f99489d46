/*
 * Gives match tests a small rule set of their own and a headless match to drive through it. The
 * constructor installs the rules in global singletons, lets the caller edit the seats and only
 * then builds the match. Tests place cards with InHand, OnBoard or InShop, move time on with
 * Advance, RunTo or RunToEnd, and read the outcome from Context. Dispose has to run, since it
 * clears the singletons for the next test and checks the log.
 */
namespace Vexmoor.Simulation.Tests;

/// <summary>
/// A match on small records: cards 101 to 125, five a quality and priced 1 to 5, a wildcard, a beast that drops a part,
/// and the recipes X = A + B and Y = X + C. An exception that the match logs fails the test.
/// </summary>
public sealed class TestMatch : IDisposable
{
    public const uint Wildcard = 190;
    public const uint Beast = 900;
    public const uint RareIdentity = 9;
    public const uint A = 1, B = 2, C = 3, D = 4, X = 11, Y = 12;

    private readonly HeadlessMatch _match;

    /// <summary>
    /// Without bots the seats are created idle. The seats callback gets the create info before the
    /// match reads it. Log is set by a property initializer, so it already captures when this body
    /// starts.
    /// </summary>
    public TestMatch(int players = 2, Action<VexmoorModeCfg> rules = null, bool bots = false, ulong seed = 1,
        Action<BattleCreateInfo> seats = null)
    {
        UseRules(rules);
        BattleCreateInfo info = BotMatch.Create(players, seed, idle: !bots);
        seats?.Invoke(info);
        _match = new HeadlessMatch(info);
    }

    public LogCapture Log { get; } = new();

    public VexmoorContext Context => (VexmoorContext)_match.Context;

    public List<BattlePlayer> Players => Context.PlayerMgr.PlayerList;

    public BattlePlayer First => Players[0];

    public int Frame => _match.Frame;

    public int CopiesInPool => Context.CardPool.QualityCardPool.Sum(tier => tier.LeftCnt);

    /// <summary>Installs the records, for a test that starts its matches itself.</summary>
    public static void UseRules(Action<VexmoorModeCfg> rules = null)
    {
        var mode = new VexmoorModeCfg
        {
            HeroChessmanIds = [.. Enumerable.Range(101, 25).Select(id => (uint)id)],
            PlayerLvlInfos = [.. new uint[] { 0, 0, 2, 6, 12, 20, 32 }.Select(exp => new BattlePlayerLvlInfo { Exp = exp })],
        };
        // Runs before the two Use calls, so a test that replaces HeroChessmanIds gets entity
        // records for its own cards as well.
        rules?.Invoke(mode);
        BattleConfig.Use(new BattleConfig { VexmoorModeCustom = [mode], HeroChessmanIds = mode.HeroChessmanIds });
        BattleMetas.Use(CreateRecords(mode));
    }

    /// <summary>
    /// Counterpart of UseRules: a test that installs rules without a TestMatch has to call this
    /// itself, or they stay behind for the next test.
    /// </summary>
    public static void ForgetRules()
    {
        BattleMetas.DestroyInstance();
        BattleConfig.DestroyInstance();
        EquipmentResManager.DestroyInstance();
    }

    public static void Teams(VexmoorModeCfg mode)
    {
        mode.BattleModelType = BattleMode.VexmoorTeam;
        mode.TeamModelFuntion.IsGivpChess = true;
    }

    /// <summary>Rules under which fights are decided, parts drop and a match ends in some twenty rounds.</summary>
    public static void FullGame(VexmoorModeCfg mode)
    {
        mode.MaxBattleTimeSec = 20;
        mode.MaxPlayerHp = 40;
        mode.LoseHpRound = 22;
        mode.ChessmanMaxEquipmentCnt = 2;
        mode.KillRewardInfo = new() { EntityFlag = UnitTypeFlag.WildMonster };
        mode.SpecialChessmanInfos = [new() { EntityResId = Id(Wildcard), ProbCnt = 20 }];
        mode.PlayerCntToCardSetCnts = [new() { CardSetCnt = 3 }];
        mode.PlayerAi[0].DelayRatio = Fix(0.3);
        mode.PlayerAi[0].RoundAiConfigs = [new() { HpCfgs = [new() { FarSight = true }] }];
        RoundWildChessmanConfigItem[] beasts = [new() { EntResId = Id(Beast), X = 3, Y = 3 }, new() { EntResId = Id(Beast), X = 4, Y = 3 }];
        // The five rounds share one beasts array, so a change made through one round's config
        // shows in the others.
        mode.RoundWildChessmans =
        [
            .. new[] { 1, 2, 3, 6, 9 }.Select(round => new RoundWildChessmanConfig { Round = round, Chessmans = beasts }),
        ];
    }

    public static uint Id(uint card, uint star = 1) => ChessmanCardRes.CardIdToEntityResId(card, star);

    /// <summary>
    /// Looks the card up in the installed records, so the rules must be in place first. The
    /// assemble sources come from the one-star record, with a count of 1 for a one-star card and 3
    /// for a higher star.
    /// </summary>
    public static ChessmanCardData Card(uint card, uint star = 1, params uint[] items)
    {
        var data = new ChessmanCardData { Res = ChessmanCardResManager.Instance.GetResByCardId(card, star), EquipmentList = Items(items) };
        data.AddAssembleSrcs(ChessmanCardData.GetAssembleSrcs(ChessmanCardResManager.Instance.GetResByCardId(card, 1), star == 1 ? 1 : 3));
        return data;
    }

    public static List<EquipmentData> Items(params uint[] ids) => [.. ids.Select(EquipmentResManager.Instance.GetEquipmentDataById)];

    public static uint[] Ids(IEnumerable<EquipmentData> items) => [.. items.Select(item => item.ResId)];

    public static ChessmanCardData InHand(BattlePlayer player, int slot, ChessmanCardData card)
    {
        card.OwnerId = player.ID;
        player.AddHandCardToPosImpl(card, slot, true);
        return card;
    }

    public static ChessmanCardData OnBoard(BattlePlayer player, int x, int y, ChessmanCardData card)
    {
        card.State = ChessmanCardState.InBattle;
        card.OwnerId = player.ID;
        card.PosX = x;
        card.PosY = y;
        player.GuideRefreshBattleCards([card]);
        return card;
    }

    /// <summary>Makes a card the whole offer, in slot 0.</summary>
    public static void InShop(BattlePlayer player, uint card) => player.GuideRefreshShopCards([Card(card)]);

    public void Advance(int frames = 1) => _match.Advance(frames);

    /// <summary>
    /// Steps frame by frame and stops on the first frame that shows the phase, or at once if the
    /// match is already there. A phase that has gone by in the current round is reported only when
    /// the next round begins or the match finishes.
    /// </summary>
    public void RunTo(int round, RoundPhase phase)
    {
        while (Context.CurRound != round || Context.CurPhase != phase)
        {
            Assert.False(Context.Finished || Context.CurRound > round, $"The match has passed {phase} of round {round}.");
            Advance();
        }
    }

    /// <summary>
    /// Looks for the end only between steps of pace frames. The range check turns a match that goes
    /// on past round 60 into a failure instead of an endless loop.
    /// </summary>
    public void RunToEnd(int pace = 66)
    {
        while (!Context.Finished)
        {
            Assert.InRange(Context.CurRound, 1, 60);
            Advance(pace);
        }
    }

    /// <summary>
    /// The log is checked last, so the singletons are cleared even when that check fails. With no
    /// exception logged, Find gives a default entry whose StackTrace is null.
    /// </summary>
    public void Dispose()
    {
        _match.Dispose();
        Log.Dispose();
        ForgetRules();
        Assert.Null(Log.Entries.Find(entry => entry.Type == LogType.Exception).StackTrace);
    }

    /// <summary>
    /// Makes three stars of each hero card and of the wildcard: with the 25 default cards that is
    /// 26 × 3 = 78 entities, next to the grid entity and the beast. The beast's drop list holds A,
    /// B and C; D is in neither the drop nor a recipe.
    /// </summary>
    private static BattleMetas CreateRecords(VexmoorModeCfg mode)
    {
        WeaponRes weapon = Typed<WeaponRes>(new WeaponMeleeMeta { Tricks = [new()] });
        weapon.ResId = 1;
        SkillRes wild = Typed<SkillRes>(new SkillAssembleMeta());
        wild.ResId = Wildcard;
        var drop = new FnDropEquipmentMeta { RandList = [new() { Id = A }, new() { Id = B }, new() { Id = C }] };
        return new BattleMetas
        {
            WeaponList = [weapon],
            SkillList = [wild],
            IdentityList = [.. Enumerable.Range(1, (int)RareIdentity).Select(Identity)],
            EquipmentList = [Item(A, 1), Item(B, 1), Item(C, 1), Item(D, 1), Item(X, 5, A, B), Item(Y, 9, X, C)],
            EntityList =
            [
                new() { ResID = 1, ComMetas = Components(typeof(ComTransform), typeof(ComGrid)) },
                Piece(Id(Beast), new() { UnitFlag = UnitTypeFlag.Chessman | UnitTypeFlag.WildMonster, DieFn = Functions(drop) }),
                .. mode.HeroChessmanIds.Append(Wildcard).SelectMany(card => new[] { Hero(card, 1), Hero(card, 2), Hero(card, 3) }),
            ],
        };
    }

    private static IdentityRes Identity(int id) =>
        new() { ResId = (uint)id, Effects = [new() { Num = 2, Value = 10 }, new() { Num = 4, Value = 30 }] };

    public static EquipmentRes Item(uint id, int value, params uint[] sources) =>
        new() { ResId = id, Value = value, SrcList = [.. sources.Select(source => new EquipmentAssembleSource { Id = source })] };

    /// <summary>
    /// Quality goes up every five cards from 101; the wildcard is set to 0 because the division
    /// would give it 17. Card 113 at two stars: quality 12 / 5 = 2, strength (2 + 3) × 2 = 10, so
    /// 1000 health, 300 attack, BuyPrice 3 and SelfPrice 6.
    /// </summary>
    private static EntityRes Hero(uint card, uint star)
    {
        uint quality = card == Wildcard ? 0 : (card - 101) / 5;
        int strength = (int)((quality + 3) * star);
        return Piece(Id(card, star), new()
        {
            Quality = quality,
            Identities = card is 101 or 102 or 113 ? [card % 5 + 1, RareIdentity] : [card % 5 + 1],
            BuyPrice = (int)quality + 1,
            SelfPrice = (int)((quality + 1) * star),
            Value = strength,
            MaxHp = Fix(100 * strength),
            AttackPoint = Fix(30 * strength),
            PlayerDecHp = (int)star,
            AiRowPos = 3,
        });
    }

    private static EntityRes Piece(uint id, ResMetaChessmanUnit unit)
    {
        unit.EnemyFilter = Filters(new TfCampMeta { Camp = CampType.EnemyCamp }, typeof(TfAlive));
        // An entity id carries its card in the thousands, so dividing by 1000 recognises the
        // wildcard at each of its stars.
        var skills = new SkillResMeta { PassiveSkills = id / 1000 == Wildcard ? [Wildcard] : [] };
        var body = new ResMetaPhysics2D { Mask = PhysicsLayer.Unit };
        return new EntityRes
        {
            ResID = id,
            ComMetas = Components(typeof(ComTransform), body, typeof(ComGridOccupy), unit, skills,
                new ResMetaWeaponCtrl { WeaponList = [1] }),
        };
    }
}
