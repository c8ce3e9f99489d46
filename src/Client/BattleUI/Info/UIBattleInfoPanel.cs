/*
 * Drives the match's head panel from the locked board and the phase of the match. Initialize
 * stores the context, Install subscribes to the match, and OnLockArea and OnUnlockArea bind and
 * release one watched player through _curPlayer. LateUpdate polls the phase, clocks, buttons,
 * finish view and purse, and does nothing while nobody is watched. Phase changes reach
 * SetShowState through that polling, and it enters each state once a round. The card, purse and
 * result handlers of the class rely on the same _context and _curPlayer.
 */
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>The head panel of a match: round, phase and time, the watched player's purse and level, and the match's buttons.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/UIBattleInfoPanel", true)]
public sealed partial class UIBattleInfoPanel : PrefabSingleton<UIBattleInfoPanel>, ILockAreaMonitor, ILateUpdate
{
    public const string FightSound = "Sound/Bgm:bgm_battle_horn";
    /// <summary>
    /// Whole seconds are cut off, so the countdown runs through 5, 4, 3, 2, 1 and 0.
    /// </summary>
    private const int CountdownBelowMs = 6000;
    private const int SecondsOfADay = 24 * 60 * 60;

    // The clock's texts for the first hour, so that a calm frame allocates nothing.
    private static readonly string[] ClockTexts = [.. Enumerable.Range(0, 3600).Select(second => GetTime(second))];

    public Text Text_RoundCount = null!;
    public Text Text_GameTime = null!;
    public Text Text_StageTime = null!;
    public Text Text_Stage = null!;
    public Text Text_MatchPlayerName = null!;
    public SceneObject Rect_WaitBattleOver = null!;
    public SceneObject Fx_TimeDown = null!;

    /// <summary>The ring around the seconds: 0 while preparing, 1 while fighting and when time is short.</summary>
    public UIImageSwitch ImageSwitch_TimeDown = null!;
    /// <summary>
    /// Indexed by the same number as ImageSwitch_TimeDown, so it needs two entries in that order.
    /// </summary>
    public Image[] Rings = [];

    /// <summary>The parent of the widgets that are mounted over pieces.</summary>
    public RectTransform ChessmanContent = null!;
    public RectTransform Rect_RightSellPoint = null!;
    public Sprite? Sprite_Barrage_DuiZhan;
    public Sprite? Sprite_Barrage_Star;
    public Sprite? Sprite_Barrage_StarWhite;
    public Sprite? Sprite_Barrage_Dir;

    /// <summary>
    /// Stays null when Initialize finds no match of this mode, which is why Uninitialize checks it.
    /// </summary>
    private VexmoorContext _context = null!;
    /// <summary>
    /// Set from OnLockArea until OnUnlockArea. Null means that nobody is watched, and the frame
    /// updates are skipped.
    /// </summary>
    private BattlePlayer? _curPlayer;
    private ShowState _curState;
    /// <summary>
    /// The round in which _curState was entered, which may lag behind the context's round until the
    /// next state is entered.
    /// </summary>
    private int _curRound;
    /// <summary>
    /// The countdown second that was last sounded, or -1 outside a countdown.
    /// </summary>
    private int _announcedSecond = -1;
    private int _shownClock;
    private bool _isPlayerFinishView;
    /// <summary>
    /// Decided at each phase change and read when the preparation is entered, later in LateUpdate.
    /// </summary>
    private bool _isPayday;

    public enum ShowState
    {
        None,
        Ready,
        Fight,
        Finish,
    }

    private BattleModeConfigBase Rules => _context.ModeCfgBase;

    /// <summary>The time of day so many seconds after midnight.</summary>
    public static string GetTime(float time) =>
        TimeSpan.FromSeconds((long)time % SecondsOfADay).ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture);

    public override void Initialize()
    {
        if (BattleStuff.BattleContext is not VexmoorContext match)
        {
            return;
        }

        _context = match;
        Text_GameTime.Value = ClockTexts[0];
        Text_MatchPlayerName.Value = Localization.GetText("Battle_Readying");
        ShowStage(isFight: false);
        InitializeButtons();
    }

    public override void Uninitialize()
    {
        UninitializeButtons();
        // Undoes Install. Removing a handler that was never added does nothing, so this also holds
        // if Install wasn't called.
        BattleStuff.RemoveMonitor(this);
        _context?.PhaseChangeCallback -= OnPhaseChange;
        _context?.PostAreaEventCallback -= OnAreaEvent;
    }

    /// <summary>Binds the panel to the match, which has begun.</summary>
    public void Install()
    {
        BattleStuff.AddMonitor(this);
        _context.PhaseChangeCallback += OnPhaseChange;
        _context.PostAreaEventCallback += OnAreaEvent;
        // The panel may be installed in the middle of a round, so the piece count is set from the
        // current phase rather than left to the next phase change.
        ChessmanCountPoint.SetActive(_context.CurPhase < RoundPhase.Battle);
    }

    public void OnLockArea(BattleArea area, BattleArea? lastArea)
    {
        // Set first, since the refreshes and handlers below work on the watched player.
        BattlePlayer player = _curPlayer = BattleStuff.LockPlayer!;
        UIBattleDPSPanel.Instance.OnFreshBattleDPS(player);
        Text_RoundCount.Value = Localization.GetText("Battle_RoundCount", _context.CurRound);
        IsChessmanInfoChange = true;
        FreshMatchPlayerName();
        FreshOthersFight();
        // Fills the purse before the callbacks are added, so the switch to another player isn't
        // taken for spending or a level-up.
        ShowPurseOf(player);
        // Each subscription from here on needs its counterpart in OnUnlockArea. One that is
        // missing there would keep reporting a player who is no longer watched, and would be
        // doubled when that player is watched again.
        player.BattleCardsChangeCallback += OnCardsChange;
        player.HandCardsChangeCallback += OnCardsChange;
        player.ShopCardsChangeCallback += OnCardsChange;
        player.AssemblyCardCallback += OnAssemblyCard;
        player.RemoveBattleToStoreCallback += OnRemoveBattleToStore;
        player[BattlePlayerAttrType.Gold].ValueChangeCallback += OnMoneyChange;
        player[BattlePlayerAttrType.Exp].ValueChangeCallback += OnExpChange;
        player[BattlePlayerAttrType.Level].ValueChangeCallback += OnLevelChange;
        area.DropEquipmentCallback += OnAreaEquipDrog;
        area.PickEquipmentCallback += OnAreaEquipPick;
    }

    public void OnUnlockArea(BattleArea area, BattleArea? targetArea)
    {
        // An unlock without a watched player has nothing to release.
        if (_curPlayer is not { } player)
        {
            return;
        }

        player.BattleCardsChangeCallback -= OnCardsChange;
        player.HandCardsChangeCallback -= OnCardsChange;
        player.ShopCardsChangeCallback -= OnCardsChange;
        player.AssemblyCardCallback -= OnAssemblyCard;
        player.RemoveBattleToStoreCallback -= OnRemoveBattleToStore;
        player[BattlePlayerAttrType.Gold].ValueChangeCallback -= OnMoneyChange;
        player[BattlePlayerAttrType.Exp].ValueChangeCallback -= OnExpChange;
        player[BattlePlayerAttrType.Level].ValueChangeCallback -= OnLevelChange;
        area.DropEquipmentCallback -= OnAreaEquipDrog;
        area.PickEquipmentCallback -= OnAreaEquipPick;
        // Cleared only after the handlers are gone, because several of them use _curPlayer without
        // a null check.
        _curPlayer = null;
    }

    public void LateUpdate()
    {
        if (_curPlayer is not { } player)
        {
            return;
        }

        // The phase comes first, because the stage clock reads _curState. The purse comes last,
        // after a payday may have set the gold to hold back.
        FreshPhase();
        FreshStageTime();
        FreshGameTime();
        FreshButtonState(player);
        FreshFinishView(player);
        FreshChessmanChangeInfo(player);
        FreshPurse(player);
    }

    /// <summary>Each state is entered once a round.</summary>
    public void SetShowState(ShowState state)
    {
        // While nobody is watched the state isn't recorded either, so the first frame after a
        // board is locked still enters the current one. Going to another board in the same round
        // and state repeats nothing.
        if (_curPlayer == null || (state == _curState && _curRound == _context.CurRound))
        {
            return;
        }

        // Both are stored before the state is entered, because the name text and the banners read
        // them.
        _curState = state;
        _curRound = _context.CurRound;
        if (state == ShowState.Fight)
        {
            EnterFight();
        }
        else if (state == ShowState.Ready)
        {
            EnterPreparation(_curPlayer);
        }
        else if (state == ShowState.Finish)
        {
            Text_Stage.Key = "Battle_Over";
        }
    }

    public void FreshMatchPlayerName() => Text_MatchPlayerName.Value = GetMatchText();

    /// <summary>Whom the watched board fights; none in a round against beasts.</summary>
    public BattlePlayer? GetCurEnemeyPlayer() => BattleStuff.LockArea is { } area ? _context.PlayerMgr.GetPlayer(area.EnemyId) : null;

    private void OnPhaseChange(int round, RoundPhase phase)
    {
        // Runs on each phase change, even while nobody is watched, unlike the work in LateUpdate.
        UIChessmanInfoShowPresenter.Instance.FreshChessmanMountView(null);

        // While the match catches up nobody is watched: whoever comes back was paid before, and may have spent it.
        _isPayday = phase == RoundPhase.Prepare && round > 1 && _curPlayer != null;

        // Pieces on the board can be merged only while the board can be changed.
        IsChessmanInfoChange = true;
        // Other phases leave both signs as they are. A new fight or preparation makes the notice
        // about other boards obsolete, and the piece count is shown only while preparing.
        if (phase is RoundPhase.Prepare or RoundPhase.Battle)
        {
            Rect_WaitBattleOver.SetActive(false);
            ChessmanCountPoint.SetActive(phase == RoundPhase.Prepare);
        }
    }

    private void FreshPhase()
    {
        // Phases that aren't listed give null and keep the last state, so the panel doesn't
        // flicker between a fight and the next preparation.
        ShowState? state = _context.CurPhase switch
        {
            RoundPhase.Prepare => ShowState.Ready,
            RoundPhase.BattleStart or RoundPhase.Battle => ShowState.Fight,
            RoundPhase.GameOver => ShowState.Finish,
            _ => null,
        };
        if (state != null)
        {
            SetShowState(state.Value);
        }
    }

    /// <summary>Whom the watched player meets, or that they are out.</summary>
    private string GetMatchText()
    {
        // Being out goes before all else, then a round against beasts, and only then the question
        // of the opponent.
        if (BattleStuff.LockPlayer is { IsFinish: true })
        {
            return Localization.GetText("Battle_Out");
        }

        if (!_context.IsPlayerRound)
        {
            return UIBattleHelper.WildRoundName(_context.CurRound);
        }

        // The opponent is named only from the fight on; during the preparation a general text
        // stands there. The state must therefore be set before the name is refreshed.
        return _curState is ShowState.Fight or ShowState.Finish
            ? UIBattleHelper.NameOf(GetCurEnemeyPlayer())
            : Localization.GetText("UIBattle_Info_02");
    }

    private void ShowStage(bool isFight)
    {
        Text_Stage.Key = isFight ? "Battle_FightStage" : "Battle_ReadyStage";
        Text_Stage.Color = Theme.Color(isFight ? "ember" : "wisp");
        // Initialize calls this too, when the round may still be 0; the text starts at round 1.
        Text_RoundCount.Value = Localization.GetText("Battle_RoundCount", Math.Max(1, _context.CurRound));
    }

    private void EnterFight()
    {
        UISounds.Play(FightSound);
        // Only rounds with beasts and a sound path of their own get the second sound, after its
        // configured delay.
        if (_context.GetRoundWildChessmanConfig(_curRound) is { SoundPath.Length: > 0 } beasts)
        {
            Invoke(() => UISounds.Play(beasts.SoundPath), beasts.SoundDelayTime);
        }

        ShowStage(isFight: true);
        FreshMatchPlayerName();

        // Who comes into a running fight wants to see it.
        if (_context.CurPhase == RoundPhase.BattleStart)
        {
            UITopTipWindow.Instance.ShowTopTipBox(UITopTipWindow.TipWindow.BattleStart, Localization.GetText("Battle_Tips_1"),
                Localization.GetText("Battle_Tips_6", _curRound), adjust: false);
        }
    }

    private void EnterPreparation(BattlePlayer player)
    {
        UISounds.Play("Sound/UI:roundstart");
        ShowStage(isFight: false);
        FreshMatchPlayerName();
        // SetShowState lets the preparation in once a round, so the income isn't announced again
        // when another board is watched.
        if (_isPayday)
        {
            AnnounceIncome(player);
        }
    }

    private void FreshStageTime()
    {
        // Between a fight and the next preparation the clock stands.
        if (_context.CurPhase == RoundPhase.RoundStart && _curState == ShowState.Fight)
        {
            return;
        }

        // A preparation and a fight count down to 0. Before them stands the time that they will have.
        int leftMs = _context.PhaseLeftTimeMs;
        // The pattern covers both phases, so unlimited time switches the countdown off in either.
        bool counts = leftMs != VexmoorContext.UnlimitedTime && _context.CurPhase is RoundPhase.Prepare or RoundPhase.Battle;
        // Relies on the order of RoundPhase: BattleStart and the values after it count as fight.
        bool isFight = _context.CurPhase >= RoundPhase.BattleStart;
        bool isShort = counts && !isFight && leftMs < CountdownBelowMs;
        // Cuts to whole seconds: 5999 ms shows 5. Without a countdown the configured length for
        // the fight or for this round's preparation is used.
        int seconds = counts ? leftMs / 1000 : isFight ? Rules.MaxBattleTimeSec : PrepareSeconds();
        if (_context.CurPhase != RoundPhase.GameOver)
        {
            // A running countdown may show 0, but a configured length of 0 means no limit. After
            // the end of the match the last text stays.
            Text_StageTime.Value = counts || seconds > 0 ? seconds.ToCachedString() : "∞";
        }

        Text_StageTime.Color = Theme.Color(isShort ? "ember" : "text.main");
        int ring = isFight || isShort ? 1 : 0;
        ImageSwitch_TimeDown.SetImage(ring);
        // The share of the phase that is left: 15000 ms left with PhaseLastTimeMs at 5000 fills
        // 0.75. Without a countdown the ring is full.
        Rings[ring].FillAmount = counts ? (float)leftMs / (leftMs + _context.PhaseLastTimeMs) : 1;
        // This runs each frame, so the second is compared with the last one sounded to play it
        // once. The volume rises from about 0.56 at 5 to 1 at 0.
        if (isShort && seconds != _announcedSecond)
        {
            Fx_TimeDown.Restart();

            // Each second is one decibel louder than the one before.
            UISounds.Play("Sound/UI:countdown", MathF.Pow(10, -seconds / 20f));
        }

        // Back to -1 outside the countdown, so the next one sounds from its first second even if
        // the last stopped at the same number.
        _announcedSecond = isShort ? seconds : -1;
    }

    private void FreshGameTime()
    {
        int played = _context.FrameSynchr.CurrentTimeMs / 1000;
        // The text is touched once a second. _shownClock starts at 0, matching the text that
        // Initialize sets.
        if (played != _shownClock)
        {
            // The table ends at second 3599; from 3600 on the text is formatted when the second
            // changes.
            Text_GameTime.Value = played < ClockTexts.Length ? ClockTexts[played] : GetTime(played);
        }

        _shownClock = played;
    }

    private int PrepareSeconds()
    {
        // The last entry whose round has been reached wins, so PrepareTimeCfg must be sorted by
        // round. With 30 seconds from round 1 and 40 from round 5, round 4 gives 30 and round 5
        // gives 40. If no entry applies the result is 0, which the stage clock shows as unlimited.
        int seconds = 0;
        foreach (RoundPrepareTimeConfig entry in Rules.PrepareTimeCfg)
        {
            if (entry.Round > _context.CurRound)
            {
                break;
            }

            seconds = entry.PrepareTimeSec;
        }

        return seconds;
    }

    private void FreshFinishView(BattlePlayer player)
    {
        // Acts only when the value differs from the one shown, be it that the player has just gone
        // out or that a board with another status is now watched. Views that were opened or closed
        // by hand are therefore not reset each frame.
        if (player.IsFinish == _isPlayerFinishView)
        {
            return;
        }

        _isPlayerFinishView = player.IsFinish;
        FreshMatchPlayerName();
        // The store, equipment and learning buttons are of use only to a player who is still in
        // the match.
        Button_Store.SceneObject.SetActive(!player.IsFinish);
        UIBattleEquipPanel.Instance.SetEquipButonActive(!player.IsFinish);
        GuideButton_ReadChessBook.SceneObject.SetActive(!player.IsFinish);
        UISwitchViewControl views = UISwitchViewControl.Instance;
        if (player.IsFinish)
        {
            views.CloseAllActiveView();
            views.CloseView(UIBattleGroupBuffPanel.Instance.SceneObject, isOpenDefault: false);
            views.CloseView(UIBattleDPSPanel.Instance.SceneObject, isOpenDefault: false);
        }
        else
        {
            // Reached when the view goes from a finished player to one still playing, and brings
            // back the two panels closed above.
            views.OpenView(UIBattleGroupBuffPanel.Instance.SceneObject);
            views.OpenView(UIBattleDPSPanel.Instance.SceneObject);
        }
    }
}
