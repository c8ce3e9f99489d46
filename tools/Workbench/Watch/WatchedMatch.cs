namespace Vexmoor.Workbench;

/// <summary>A match of bots in the real client, and the means to reach any moment of it quickly.</summary>
public static class WatchedMatch
{
    private const int MostSteps = 100_000;

    // Names and looks, so that the bots can be told apart; no rule reads them.
    private const uint FirstPortrait = 14500, FirstAvatar = 10001, Avatars = 3, FirstBoard = 10500, Boards = 4;

    private static readonly string[] Names = ["Wrenna", "Hollis", "Bramwell", "Odda", "Pip Marl", "Corrin", "Tamsin", "Jory"];

    /// <summary>The same entry of the battle configuration that players' team matches use.</summary>
    public static int TeamMode =>
        Array.FindIndex(BattleConfig.Instance.VexmoorModeCustom, mode => mode.BattleModelType == BattleMode.VexmoorTeam);

    public static BattleContext Context =>
        BattleStuff.BattleContext ?? throw new InvalidOperationException("No match is running; the log says why.");

    /// <summary>The first seat's player as long as they are in the match.</summary>
    public static BattlePlayer HostOrLeader =>
        Context.HostPlayer is { IsFinish: false } host ? host : Context.PlayerMgr.RankedTeamList[0].PlayerList[0];

    /// <summary>Boots the client if need be, and begins to load the match.</summary>
    public static void Start(MatchSettings settings)
    {
        Boot.Launch();
        BattleCreateInfo info = settings.ToCreateInfo();
        foreach ((int seat, BattlePlayerData player) in info.PlayerList.Index())
        {
            (player.UserName, player.HeadIconId) = (Names[seat], FirstPortrait + (uint)seat);
            (player.ChessPlayerSkinId, player.SceneSkinId) = (FirstAvatar + (uint)seat % Avatars, FirstBoard + (uint)seat % Boards);
        }

        LocalMatches.Start(info);
    }

    /// <summary>Starts the match and passes its loading without drawing.</summary>
    public static void Load(MatchSettings settings)
    {
        Start(settings);
        RunUntil(() => !BattleLoadingState.IsInstanceActive);
    }

    /// <summary>A round in which the boards are full and the match is still open. It is found by playing the match unseen.</summary>
    public static int LateRoundOf(MatchSettings settings)
    {
        Leave();
        using var match = new HeadlessMatch(settings.ToCreateInfo());
        while (!match.Context.Finished)
        {
            match.Advance(1000);
        }

        var rules = (VexmoorContext)match.Context;
        int round = rules.CurRound * 3 / 4;
        while (round > 1 && rules.GetRoundWildChessmanConfig(round) != null)
        {
            round--;
        }

        return round;
    }

    public static void Leave()
    {
        BattleState.Instance.ProcessLeaveBattle();
        Application.AdvanceUnseen(0.1);
    }

    /// <summary>Lets frames pass as in play, but undrawn.</summary>
    public static void RunUntil(Func<bool> isReached, double frameSeconds = 1.0 / 60)
    {
        for (int steps = 0; !isReached(); steps++)
        {
            if (steps == MostSteps)
            {
                throw new UsageException("This match never reaches the moment that was asked for. Try another --seed.");
            }

            Application.StepUnseen(frameSeconds);

            // Loads go on in the background, in real time.
            if (BattleLoadingState.IsInstanceActive || BoardScenes.IsLoading)
            {
                Thread.Sleep(1);
            }
        }
    }

    /// <summary>Catches up, as after a reconnection, until the moment or the end.</summary>
    public static void SkipUntil(Func<bool> isReached)
    {
        BattleStuff.IsSpeedUpMode = true;
        RunUntil(() => isReached() || Context.Finished, frameSeconds: 0.5);
        BattleStuff.IsSpeedUpMode = false;
    }

    public static void SkipTo(int round, RoundPhase phase) => SkipUntil(() => HasReached(round, phase));

    public static bool HasReached(int round, RoundPhase phase) => (Context.CurRound, Context.CurPhase).CompareTo((round, phase)) >= 0;

    /// <summary>Watches the player's board, once its scene stands and the veil has lifted.</summary>
    public static void Watch(BattlePlayer player)
    {
        BattleStuff.LockPlayer = player;
        RunUntil(() => !BoardScenes.IsLoading, frameSeconds: 0);
        Application.AdvanceUnseen(0.3);
    }
}
