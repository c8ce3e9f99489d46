/*
 * Drives the match screens from loading to result. InitializeBattle builds the benches and player
 * rows and hooks up the banner; from then on LateUpdate passes the watched player and their
 * opponent to the clock, rows and benches each frame, and lets the music follow the match. The
 * banner works from battle events instead, and the finish panel is filled on request. Close stops
 * the music and clears the benches before the instance is destroyed.
 */
namespace Vexmoor.Client;

/// <summary>The plain screens of a match: round, phase and time, the players' health and gold, the benches, and the result.</summary>
[ResourceConfig("BattleView/Overlay/MatchOverlay", false)]
[NeedsRect]
public sealed class MatchOverlay : PrefabSingleton<MatchOverlay>, IMatchScreens, ILateUpdate
{
    private const float FadeSeconds = 0.2f;

    public CanvasGroup Veil = null!;
    public SceneObject Board = null!;
    public RoundClock Clock = null!;
    public Transform Players = null!;
    public RoundBanner Banner = null!;
    public FinishPanel Finish = null!;
    public SceneObject Loading = null!;
    public Image LoadingFill = null!;

    private readonly List<PlayerRow> _rows = [];
    private readonly MatchMusic _music = new();
    private VexmoorContext? _match;
    private BenchRows? _benches;
    private bool _isVeiled;

    public bool IsOperating => false;

    public bool IsZoomedIn => false;

    public bool IsFinishShown => Finish.SceneObject.ActiveSelf;

    public static IMatchScreens Open()
    {
        CreateInstance();
        return Instance;
    }

    public void ShowLoading(IReadOnlyList<PlayerReadyInfo> players) => Loading.SetActive(true);

    public void ShowProgress(uint playerId, uint percent)
    {
        // Only the host's own progress moves the bar; without a host, every player's report does.
        if (BattleStuff.HostPlayer is not { } host || host.ID == playerId)
        {
            LoadingFill.FillAmount = percent / 100f;
        }
    }

    public void HideLoading() => Loading.SetActive(false);

    public void InitializeBattle(BattleContext context)
    {
        // Stays null for any other kind of context, and LateUpdate then does nothing beyond the
        // veil.
        _match = context as VexmoorContext;
        _benches = new BenchRows(context);
        _rows.AddRange(context.PlayerMgr.PlayerList.Select(player => PlayerRow.Create(player, Players)));
        Banner.Follow(context);
    }

    public void StartGame() => Board.SetActive(true);

    public void Close()
    {
        _music.Stop();
        _benches?.Clear();
        DestroyInstance();
    }

    public void ShowCover(bool shown)
    {
        LoadingFill.FillAmount = 1;
        Loading.SetActive(shown);
    }

    // The board has already changed, so the veil falls at once and only lifts gently.
    public float FadeIn()
    {
        (_isVeiled, Veil.Alpha) = (true, 1);
        return 0;
    }

    /// <summary>
    /// Only sets the goal and returns how long the way takes; LateUpdate moves the alpha.
    /// </summary>
    public float FadeOut()
    {
        _isVeiled = false;
        return FadeSeconds;
    }

    public void ShowSelfFinish(int rank)
    {
        // Nobody sits behind a bot who could choose between staying and leaving.
        if (BattleStuff.HostPlayer is { IsComputer: false } host)
        {
            Finish.ShowOut(host, rank);
        }
    }

    public void ShowAllFinish(int rank)
    {
        Finish.ShowEnd(BattleStuff.BattleContext!, rank);
        // Without a human host the result always sounds good. Otherwise the upper half wins: of 8
        // teams, rank 4 passes (8 <= 8) and rank 5 does not.
        _music.PlayResult(
            isGood: BattleStuff.HostPlayer is not { IsComputer: false } || 2 * rank <= BattleStuff.BattleContext!.PlayerMgr.TeamList.Count);
    }

    public void LateUpdate()
    {
        // The veil moves before the early return below, so it also lifts while the match is
        // catching up or nobody is watched.
        Veil.Alpha = Mathf.MoveTowards(Veil.Alpha, _isVeiled ? 1 : 0, Time.UnscaledDelta / FadeSeconds);
        Veil.SceneObject.SetActive(Veil.Alpha > 0);
        if (_match is not { } match || BattleStuff.IsSpeedUpMode || BattleStuff.LockPlayer is not { } watched)
        {
            return;
        }

        BattlePlayer? opponent = OpponentOf(match, watched);
        Clock.Show(match, watched, opponent);
        foreach (PlayerRow row in _rows)
        {
            row.Show(watched, opponent);
        }

        _benches!.Show(watched);
        _music.Follow(match);
    }

    /// <summary>
    /// None outside player rounds, at the start of a round, after the game, or when no pairing
    /// lists the player. The clock and the rows both take null as "no opponent".
    /// </summary>
    private static BattlePlayer? OpponentOf(VexmoorContext match, BattlePlayer player)
    {
        if (!match.IsPlayerRound || match.CurPhase is RoundPhase.RoundStart or RoundPhase.GameOver)
        {
            return null;
        }

        foreach (PlayerRoundEnemyInfo pairing in match.PlayerRoundEnemyInfoList)
        {
            if (pairing.Player == player)
            {
                return pairing.Enemy;
            }
        }

        return null;
    }
}
