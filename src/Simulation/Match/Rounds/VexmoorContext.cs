/*
 * Drives a match through its phases. RoundStart clears the ready flags, Prepare deals tired
 * damage, pays income and pairs players, BattleStart sets up the fights, and Battle runs the areas
 * until all are readable, then leads to the next RoundStart or to GameOver. The Update methods
 * decide when to move on and ChangePhase makes the move. PairAgain is attached to
 * PlayerFinishCallback just for the time of the preparation.
 */
namespace Vexmoor.Simulation;

/// <summary>The main mode: when each phase of a round ends, and what happens on entering and leaving it.</summary>
public partial class VexmoorContext : BattleContext<VexmoorModeCfg>
{
    /// <summary>
    /// Marks a preparation without a limit. PhaseLeftTimeMs passes it on unchanged instead of
    /// subtracting the time gone by.
    /// </summary>
    public const int UnlimitedTime = int.MaxValue;

    /// <summary>
    /// With a LastOfflineRound of 5, a player who is away is waited for in rounds 5 to 7 and no
    /// longer from round 8.
    /// </summary>
    private const int RoundsWaitedForOfflinePlayer = 3;

    private readonly BotScheduler _bots;
    private int _roundPrepareTimeMs;
    private int _phaseEndWaitTimeMs;

    /// <exception cref="InvalidDataException">The configuration is missing or has no row for the starting level.</exception>
    public VexmoorContext(BattleModeConfigBase cfg)
        : base(cfg)
    {
        if (ModeCfg == null || ModeCfg.InitLevel < 0 || ModeCfg.InitLevel >= ModeCfg.PlayerLvlInfos.Length)
        {
            throw new InvalidDataException("A match needs an entry of VexmoorModeCustom whose PlayerLvlInfos reach its InitLevel.");
        }

        _bots = new BotScheduler(this);
    }

    /// <summary>False in a round against wild monsters.</summary>
    public bool IsPlayerRound => GetRoundWildChessmanConfig(CurRound) == null;

    public int PhaseLeftTimeMs => CurPhase switch
    {
        RoundPhase.Battle => Math.Max(MaxFightTimeMs - PhaseLastTimeMs, 0),
        RoundPhase.Prepare => _roundPrepareTimeMs == UnlimitedTime ? UnlimitedTime : Math.Max(_roundPrepareTimeMs - PhaseLastTimeMs, 0),
        _ => 0,
    };

    /// <summary>At most one player or team is still in.</summary>
    public virtual bool IsDecided => Players.Count > 1 && FinishPlayerList.Count + 1 >= Players.Count;

    protected List<BattlePlayer> Players => PlayerMgr.PlayerList;

    private int MaxFightTimeMs => ModeCfg.MaxBattleTimeSec * 1000;

    /// <summary>
    /// Null marks a round between players, which IsPlayerRound builds on. With two entries for a
    /// round, the first wins.
    /// </summary>
    public RoundWildChessmanConfig? GetRoundWildChessmanConfig(int round)
    {
        foreach (RoundWildChessmanConfig config in ModeCfg.RoundWildChessmans)
        {
            if (config.Round == round)
            {
                return config;
            }
        }

        return null;
    }

    public override IEnumerator<float> Warmup()
    {
        RoundWildChessmanConfig[] rounds = ModeCfg.RoundWildChessmans;
        for (int i = 0; i < rounds.Length; i++)
        {
            foreach (RoundWildChessmanConfigItem monster in rounds[i].Chessmans)
            {
                Warmupper.WarmupEntity(monster.EntResId, 0);
            }

            // Hands back the share done after each wild round, such as 0.25, 0.5, 0.75 and 1 for
            // four rounds.
            yield return (i + 1f) / rounds.Length;
        }
    }

    protected override void InitBattleAreas()
    {
        foreach (BattlePlayer player in Players)
        {
            var size = new BattleAreaInitParam
            {
                AreaWidth = ModeCfg.BattleAreaWidth,
                AreaHeight = ModeCfg.BattleAreaHeight,
                Player = player,
            };
            // The area gets the player's ID, by which HandleBattleAreaEvent finds the player
            // again.
            player.BattleArea = AddBattleArea(player.ID, player.CampId, size);
        }

        foreach (BattlePlayer player in Players)
        {
            player.BattleArea.ArtBase.AddChessPlayer(player.ID);
        }
    }

    protected override void UninitBattleAreas()
    {
        foreach (BattlePlayer player in Players)
        {
            player.BattleArea = null;
        }

        ClearBattleAreas();
    }

    protected override void UpdateGame()
    {
        // The pattern covers both phases, and IsDecided applies to either. A match decided during
        // a battle goes on until UpdateBattle ends that phase.
        if (CurPhase is RoundPhase.RoundStart or RoundPhase.Prepare && IsDecided)
        {
            ChangePhase(RoundPhase.GameOver);
            return;
        }

        UpdatePhase();
    }

    protected override bool CheckFinish() => CurPhase == RoundPhase.GameOver;

    protected override void OnEnterRoundStart()
    {
        foreach (BattlePlayer player in Players)
        {
            if (CurRound == 1)
            {
                player.RefreshShopCards(free: true);
            }

            // A flag left from the last round would let UpdatePrepare end the new preparation
            // early.
            player.IsReady = false;
            player.PickAllEquipments();
        }

        base.OnEnterRoundStart();
    }

    protected override void OnEnterPrepare()
    {
        _roundPrepareTimeMs = FindPrepareTimeMs();
        // Damage comes before income and pairing, so that both see who is finished.
        if (CurRound >= ModeCfg.LoseHpRound)
        {
            OnTiredDecHp();
        }

        PayRoundIncome();
        RefreshRoundPlayerEnemy();
        foreach (BattlePlayer player in Players)
        {
            if (!player.IsFinish)
            {
                player.BattleArea.StartPrepare();
                _bots.Begin(player);
            }
        }

        base.OnEnterPrepare();
        // Attached after the tired damage, whose losses the pairing above already takes into
        // account.
        PlayerFinishCallback += PairAgain;
    }

    protected override void UpdatePrepare()
    {
        if (PhaseLeftTimeMs >= 1 && Players.Exists(static player => MustWaitFor(player)))
        {
            _bots.Update();
        }
        else
        {
            ChangePhase(RoundPhase.BattleStart);
        }
    }

    protected override void OnExitPrepare()
    {
        // Without this, each round would attach one more handler and a single fall would pair
        // repeatedly.
        PlayerFinishCallback -= PairAgain;
        foreach (BattlePlayer player in Players)
        {
            player.RemoveOverLimitBattleChessmans();
        }
    }

    protected override void OnEnterBattleStart()
    {
        SetUpFights();
        foreach (BattlePlayer player in Players)
        {
            player.CurRoundStat?.RecordOnRoundBattleStart(player);
        }
    }

    // The base would record the battle's start a second time.
    protected override void OnEnterBattle()
    {
        _phaseEndWaitTimeMs = 0;
        foreach (BattlePlayer player in Players)
        {
            if (!player.IsFinish)
            {
                player.BattleArea.StartRunning();
            }
        }
    }

    protected override void UpdateBattle()
    {
        if (!BattleAreaList.TrueForAll(static area => area.IsReadable))
        {
            return;
        }

        // Grows only in frames in which all areas are readable. With 50 ms a frame and a wait of
        // 120 ms, the third such frame ends the phase.
        _phaseEndWaitTimeMs += FrameSynchr.MsPerFrame;
        if (_phaseEndWaitTimeMs >= ModeCfg.BattleEndWaitTimeMs)
        {
            ChangePhase(IsDecided ? RoundPhase.GameOver : RoundPhase.RoundStart);
        }
    }

    protected override void OnExitBattle()
    {
        // Recording comes first: only then is this round the finish round of those who fell in it.
        base.OnExitBattle();
        foreach (BattlePlayer player in Players)
        {
            if (player.IsFinish && player.Stat.FinishRound == CurRound)
            {
                player.RecycleAllItems();
            }
        }
    }

    /// <summary>Whether the preparation goes on for this player. Nobody waits long for one who is away.</summary>
    internal static bool MustWaitFor(BattlePlayer player) => !player.IsReady && !player.IsFinish
        && (player.IsOnline || player.Context.CurRound - player.LastOfflineRound < RoundsWaitedForOfflinePlayer);

    private int FindPrepareTimeMs()
    {
        // Takes the last entry whose round has been reached, so the entries must be in ascending
        // order. With 30 seconds from round 1 and 40 from round 5, round 4 gets 30000 ms. No entry
        // yet, or one below 1 second, means no limit.
        int seconds = ModeCfg.PrepareTimeCfg.TakeWhile(entry => entry.Round <= CurRound).LastOrDefault()?.PrepareTimeSec ?? 0;
        return seconds < 1 ? UnlimitedTime : seconds * 1000;
    }

    private void PairAgain(BattlePlayer finished) => RefreshRoundPlayerEnemy();
}
