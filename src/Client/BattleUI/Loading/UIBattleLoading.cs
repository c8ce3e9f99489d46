/*
 * Seats the players on loading cards and keeps their percentages and the ready count current.
 * OnInitialize copies the player list and creates the card list; the Loading coroutine waits out
 * its opening before it fills the cards and sets up the pacer and the bots' progress.
 * UpdateProgress writes a reported value to a card, while UpdateComputerProgress turns the pacer's
 * reports into made-up values for the bots. Update hands the pace to another person after a
 * silence.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>Shows everybody's progress while a match loads. Bots load nothing; theirs is made up from that of one person.</summary>
[ResourceConfig("UI/Prefabs/Hall/Loading/UIBattleLoading", true)]
public sealed class UIBattleLoading : UIMenu<UIBattleLoading>, IUpdate
{
    private const int SilentSeconds = 5;

    /// <summary>Percent of the pacer's progress between two steps of the bots.</summary>
    private const uint BotStep = 10;

    public Animator animator = null!;
    public UIBattleLoadingPlayerIcon Player = null!;
    public SceneObject BgObj = null!;
    public UINetRawImage iNetRawImage = null!;
    public Text Tips = null!;
    public Text Text_Title = null!;
    public Text Text_Ready = null!;

    private readonly List<UIBattleLoadingPlayerIcon> _computers = [];
    private List<PlayerReadyInfo> _playerList = [];
    private BotProgress? _botProgress;
    private BattlePlayerData? _pacer;
    private long _lastReportTime;
    /// <summary>
    /// The pacer's percentage from which the bots move again: after a step at 25 it is 35.
    /// </summary>
    private uint _nextBotStep;

    /// <summary>In the order in which they stand.</summary>
    public ViewList<UIBattleLoadingPlayerIcon> Icons { get; private set; } = null!;

    protected override bool FadesOut => true;

    /// <summary>Plays the opening, and then seats the players; every client of the match arranges them alike.</summary>
    public IEnumerator Loading(BattleCreateInfo info, FastRandom ran, bool reConnection)
    {
        Text_Title.Key = info.IsGuide ? "Loading_GuideTitle" : "Loading_Title";
        animator.SetTrigger("show");
        double end = Time.Real + animator.Controller!.States.Sum(state => state.Clip.Length);
        yield return Wait.Until(() => Time.Real >= end);

        int[] players = [.. Enumerable.Range(0, _playerList.Count)];
        int[] places = [.. players];
        if (info.Mode != BattleMode.VexmoorTeam)
        {
            // Both shuffles and the reseeding draw from the one generator in a fixed order. A draw
            // added in between would seat the players differently from clients without it.
            Shuffle(players, ran);
            BotProgress.Reseed(ran);
            Shuffle(places, ran);
        }

        _pacer = _playerList.Find(player => !player.Data.IsComputer)?.Data;
        // After a reconnection this stays null, so UpdateComputerProgress returns early and the
        // bots keep the 100 that they get below.
        _botProgress = reConnection ? null : new BotProgress(ran);
        bool othersAreThere = reConnection || info.FrameSynchrType != typeof(NetworkFrameSynchr);
        bool isAnybodyReady = _playerList.Exists(static player => player.Ready);
        Icons.Show(players.Length);
        foreach ((int player, int place) in players.Zip(places))
        {
            PlayerReadyInfo seated = _playerList[player];
            // The local player starts at 0 in every case. In a fresh network match another person
            // starts at 100 only when already ready, and a bot when anybody is; otherwise all the
            // others start at 100.
            bool isThere = seated.Data.UserId != info.HostPlayerId
                && (othersAreThere || seated.Ready || (seated.Data.IsComputer && isAnybodyReady));
            Icons[place].Init(seated.Data, info, isThere ? 100u : 0);
            if (seated.Data.IsComputer)
            {
                _computers.Add(Icons[place]);
            }
        }

        CountReady();
    }

    /// <summary>
    /// A number that no card carries changes no card.
    /// </summary>
    public void UpdateProgress(uint idxId, uint progress)
    {
        for (int i = 0; i < Icons.Count; i++)
        {
            if (Icons[i].PlayerData?.ID == idxId)
            {
                Icons[i].ProgressValue = progress;
            }
        }

        CountReady();
    }

    /// <summary>Moves the bots on when the report is about the person who sets their pace. They are done when any person is.</summary>
    public void UpdateComputerProgress(uint idx, uint progress)
    {
        _lastReportTime = (long)Time.Real;
        // A report of 100 passes whoever sent it; a lower one must come from the pacer and reach
        // the next step. With the step at 35, the pacer's 34 is dropped, and 36 moves the bots and
        // sets the step to 46.
        if (_botProgress == null || (progress < 100 && (idx != _pacer?.ID || progress < _nextBotStep)))
        {
            return;
        }

        _nextBotStep = progress + BotStep;

        foreach (UIBattleLoadingPlayerIcon bot in _computers)
        {
            uint value = _botProgress.Next(bot.PlayerData!.ID, progress);
            if (value < bot.ProgressValue)
            {
                break;
            }

            bot.ProgressValue = value;
        }

        CountReady();
    }

    // When nobody reports for a while, another person sets the pace.
    public void Update()
    {
        if (_pacer == null || Time.Real - _lastReportTime <= SilentSeconds)
        {
            return;
        }

        // Takes the last other person in the list, or keeps the pacer if there is none. With A, B
        // and C, a silent A gives way to C, and a silent C to B.
        _pacer = _playerList.FindLast(player => !player.Data.IsComputer && player.Data != _pacer)?.Data ?? _pacer;
        _lastReportTime = (long)Time.Real;
    }

    protected override void OnInitialize()
    {
        _playerList = [.. BattleLoadingState.Instance.PlayerList];
        // Set ahead of the clock, so without any report the first change of pacer comes about ten
        // seconds from here instead of five.
        _lastReportTime = (long)Time.Real + SilentSeconds;
        Icons = new ViewList<UIBattleLoadingPlayerIcon>(Player);
        List<string> tips = [];
        Localization.QueryTextByRegex(@"Loading_Tips_\d+", tips);
        Tips.Value = tips is [] ? "" : Localization.GetText("Loading_Tips", tips[EngineRandom.Range(0, tips.Count)]);
        if (SelfPlayerInfo.Instance.GetAdsData() is { Res.Length: > 0 } advertisement)
        {
            iNetRawImage.SceneObject.SetActive(true);
            // The plain background goes only when the picture's callback runs, so it stays up
            // until then.
            iNetRawImage.SetCDNRes(advertisement.Res, () => BgObj.SetActive(false));
            SelfPlayerInfo.Instance.ReqShowAds(advertisement);
        }
    }

    /// <summary>
    /// Swapping in place keeps each number exactly once, so that no two players get the same place.
    /// </summary>
    private static void Shuffle(int[] order, FastRandom random)
    {
        for (int i = 0; i < order.Length; i++)
        {
            Utility.Swap(ref order[i], ref order[random.NextInt(order.Length)]);
        }
    }

    private void CountReady()
    {
        int ready = Enumerable.Range(0, Icons.Count).Count(i => Icons[i].ProgressValue == 100);
        Text_Ready.Value = Icons.Count == 0 ? "" : Localization.GetText("Loading_Ready", ready, Icons.Count);
    }
}
