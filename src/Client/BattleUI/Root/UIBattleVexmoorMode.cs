/*
 * Builds the panels of a running match under the prefab's anchors, binds them to the players and
 * takes them down again. Initialize creates them, StartGame installs those that need the match's
 * players, and Uninitialize destroys them, so StartGame has to come between the two.
 * PlayBattleStartEffect then shows the opening banner and, after a delay, the first round's.
 * LateUpdate decides in each frame whether the match music follows the watched player's match or
 * fades for the finish screen. A derived screen swaps the presenter and the hand row through two
 * virtual methods, which run in the middle of Initialize.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>Marks the screens of the match modes; each names its mode with a <see cref="BattleModeAttribute"/>.</summary>
public sealed class BattleModeUIAttribute : TypeRegisterAttribute;

/// <summary>The screen of a solo match: it creates every panel under its anchor, starts them with the match, and takes them down.</summary>
[NeedsRect]
[BattleModeUI]
[BattleMode(BattleMode.Vexmoor)]
[ResourceConfig("UI/Prefabs/Battle/Mode/UIBattleVexmoor", true)]
public class UIBattleVexmoorMode : PrefabSingleton<UIBattleVexmoorMode>, ILateUpdate
{
    /// <summary>
    /// The shade's opacity while the shop is closed; SetGameMaskActive takes it to 0 when the shop
    /// opens.
    /// </summary>
    private const float MaskAlpha = 0.7f;
    private const float MaskSeconds = 0.5f;

    public CanvasGroup CanvasGroup = null!;
    public Transform BattleUIPoint = null!;
    public Transform CardsPanelPoint = null!;
    public Transform HeroSelectPoint = null!;
    public Transform BarragePoint = null!;
    public Transform BattleInfoPoint = null!;
    public Transform BattlePlayerListPoint = null!;
    public Transform EquipPanelPoint = null!;
    public Transform MatchRecordPoint = null!;
    public Transform EquipComposeTreePoint = null!;
    public Transform EffectPoint = null!;
    public Transform HeroPoint = null!;
    public Transform GuidePoint = null!;
    public RectTransform ToastPoint = null!;
    public Image Image_GameMask = null!;

    /// <summary>For the tutorial, which shows these banners when its lesson asks for them.</summary>
    public bool IsForbiddenGameStart, IsForbiddenRoundStart;

    private readonly MatchMusic _music = new();

    /// <summary>The match has begun, and the panels are bound to its players.</summary>
    public bool IsInitOver { get; private set; }

    /// <summary>
    /// Creates nothing when no match context exists. The order matters where one panel builds on
    /// another.
    /// </summary>
    public override void Initialize()
    {
        if (BattleStuff.BattleContext is not { } match)
        {
            return;
        }

        // The tips borrow an anchor of this screen, so Uninitialize hands it back by setting the
        // place to null.
        UIPopupTips.Place = ToastPoint;
        // Comes before the panels because UISwitchViewControl.Register ignores a view while the
        // control has no instance; a panel that registered earlier could not be opened through it.
        UISwitchViewControl.CreateInstance();
        CreatePresenter();
        UIChessmanInfoShowPresenter.CreateInstance();
        UIBattleInfoPanel.CreateInstance(BattleInfoPoint);
        CreateHandRow();
        UIBattleEffectRoot.CreateInstance(EffectPoint);
        UIBattlePlayerPanel.CreateInstance(BattlePlayerListPoint);
        UIHeroSelectPanel.CreateInstance(HeroSelectPoint);
        UIBattleEquipPanel.CreateInstance(EquipPanelPoint);
        UIMatchRecordPanel.CreateInstance(MatchRecordPoint);
        UIBarragePanel.CreateInstance(BarragePoint);
        UIBarragePanel.Instance.AdjustToContainer();
        UITopTipWindow.CreateInstance();
        UIEquipComposeTreePanel.CreateInstance(EquipComposeTreePoint);
        UIBubbleTips.CreateInstance();
        BattleHeroTipElement.CreateInstance(HeroPoint);
        GroupBuffTipView.CreateInstance(HeroPoint);
        UIBattleDPSPanel.CreateInstance(HeroPoint);
        UIBattleSellArea.CreateInstance(HeroPoint);
        // Hangs under a point of the hero select panel, so that panel must exist by now.
        BattleHeroTipShopElement.CreateInstance(UIHeroSelectPanel.Instance.Rect_ChessmanTipPoint);
        UIBattleGroupBuffPanel.CreateInstance(HeroPoint);
        UISecondaryPopupView.CreateInstance();
        UIBattlePicBook.Preload();
    }

    public override void Uninitialize()
    {
        _music.Stop();
        UIPopupTips.Place = null;
        GuideManager.DestroyInstance();
        // Before the rest, as ending a drag or a selection reaches into the other panels.
        UIBattleVexmoorPresenter.DestroyInstance();
        UIBattleEffectRoot.DestroyInstance();
        UIBattlePlayerPanel.DestroyInstance();
        UIHeroSelectPanel.DestroyInstance();
        UIBattleEquipPanel.DestroyInstance();
        BattleHeroTipElement.DestroyInstance();
        UIBattleSellArea.DestroyInstance();
        UIEquipComposeTreePanel.DestroyInstance();
        UIChessmanInfoShowPresenter.DestroyInstance();
        UIBarragePanel.DestroyInstance();
        UIBattleGroupBuffPanel.DestroyInstance();
        GroupBuffTipView.DestroyInstance();
        UIBattlePicBook.DestroyInstance();
        UIBubbleTips.DestroyInstance();
        UIMatchRecordPanel.DestroyInstance();
        UIBattleDPSPanel.DestroyInstance();
        UITopTipWindow.DestroyInstance();
        UIBattleInfoPanel.DestroyInstance();
        UIChessmanPresenterPanel.DestroyInstance();
        UISwitchViewControl.DestroyInstance();
        UISecondaryPopupView.DestroyInstance();
        UIBattleSettings.DestroyInstance();
        UIChat.DestroyInstance();
        UIPopupChessTips.Hide();
        // Commands still waiting for an answer would otherwise count towards the repeat limit of
        // the next match.
        UIBattleHelper.ForgetCommands();
        UIBattleHelper.ForgetStarUps();
        IsInitOver = false;
    }

    /// <summary>
    /// Needs the panels from Initialize, as it reaches each of them through its Instance.
    /// </summary>
    public void StartGame()
    {
        // Set ahead of the Install calls, so code that reads the flag during them already finds it
        // true.
        IsInitOver = true;
        UISounds.Play("Sound/UI:intoscene");
        UIBattleInfoPanel.Instance.Install();
        UIBattlePlayerPanel.Instance.Install();
        UIHeroSelectPanel.Instance.Install();
        UIChessmanPresenterPanel.Instance.Install();

        // A player who comes back after the first preparation has seen the opening.
        if (!IsForbiddenGameStart && !GuideManager.IsGuide
            && BattleStuff.BattleContext is { CurRound: <= 1, CurPhase: < RoundPhase.BattleStart })
        {
            // Runs as a routine because the two banners are seconds apart. In round 1 before
            // BattleStart it plays; in round 2, or once the first battle has begun, it does not.
            StartRoutine(PlayBattleStartEffect());
        }
    }

    /// <summary>
    /// Shows the game start banner, waits, then shows the round banner. The tutorial's two flags
    /// are checked apart: IsForbiddenGameStart in StartGame, IsForbiddenRoundStart here.
    /// </summary>
    public IEnumerator PlayBattleStartEffect()
    {
        BattleModeConfigBase rules = BattleStuff.BattleContext!.ModeCfgBase;
        if (BattleStuff.HostPlayer?.Teammate != null)
        {
            UIPopupTips.ShowLocalized("Battle_TeamHint", rules.FirstRoundStartDelayTimeMs / 1000f);
        }

        UITopTipWindow.Instance.ShowTopTipBox(UITopTipWindow.TipWindow.GameStart, Localization.GetText("Battle_Tips_16"), "", false);
        // The round banner appears one ordinary round delay before the first delay ends. With a
        // first delay of 5000 ms and a round delay of 2000 ms, the wait is 3 seconds.
        yield return Wait.Seconds((rules.FirstRoundStartDelayTimeMs - rules.RoundStartDelayTimeMs) / 1000f);
        // Read after the wait, so a flag set while the first banner is up still holds the second
        // one back.
        if (!IsForbiddenRoundStart)
        {
            FirstRoundStartTip();
        }
    }

    public void FirstRoundStartTip()
    {
        UIBattleInfoPanel info = UIBattleInfoPanel.Instance;
        // The banner below copies its title from this panel's text, so the name has to be
        // refreshed first.
        info.FreshMatchPlayerName();
        string round = Localization.GetText("Battle_Tips_6", BattleStuff.BattleContext!.CurRound);
        UITopTipWindow.Instance.ShowTopTipBox(UITopTipWindow.TipWindow.Round, info.Text_MatchPlayerName.Value, round, false);
    }

    /// <summary>While the shop is open, the scene's own mask dims the board in place of the screen's shade.</summary>
    public void SetGameMaskActive(bool active)
    {
        // Ends a fade still under way; otherwise two tweens would write the same alpha when the
        // shop is toggled quickly. The new fade starts from the alpha reached so far.
        Tween.KillAll(Image_GameMask);
        Tween.To(Image_GameMask, () => Image_GameMask.Alpha, alpha => Image_GameMask.Alpha = alpha, active ? 0 : MaskAlpha, MaskSeconds);
        AnimatorUtil.DoSetTrigger(ScenePrefabsArea.Instance?.Anim_SceneMask, active ? "Show" : "Hide");
    }

    public void LateUpdate()
    {
        // While the match is being sped through, or when nobody is watched, the music stays as it
        // is.
        if (BattleStuff.IsSpeedUpMode || BattleStuff.LockPlayer is not { } watched)
        {
            return;
        }

        // The finish screen silences the match music while its own sound plays, and for good once
        // the match is over. A player who is out early and leaves the screen open hears the match
        // music again when that sound ends.
        if (UIBattlePlayerFinish.HasInstance && (watched.Context.Finished || UIBattlePlayerFinish.Instance.IsMusicPlaying))
        {
            _music.FadeOut(UIBattlePlayerFinish.MusicFadeSeconds);
        }
        else
        {
            _music.Follow(watched.Context);
        }
    }

    /// <summary>
    /// Called from Initialize, before the other panels exist, so an override cannot rely on them.
    /// The team screen creates its own presenter here.
    /// </summary>
    protected virtual void CreatePresenter() => UIBattleVexmoorPresenter.CreateInstance();

    /// <summary>
    /// Called from Initialize after the info panel and before the effect root. StartGame later
    /// installs the hand row through UIChessmanPresenterPanel.Instance.
    /// </summary>
    protected virtual void CreateHandRow() => UIChessmanPresenterPanel.CreateInstance(CardsPanelPoint);
}
