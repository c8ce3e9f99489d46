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
    private const float MaskAlpha = 0.7f;
    private const float MaskSeconds = 0.5f;

    public CanvasGroup CanvasGroup = null!;
    public Transform BattleUIPoint = null!;
    public Transform CardsPanelPoint = null!;
    public Transform HeroSelectPoint = null!;
    public Transform BattleInfoPoint = null!;
    public Transform BattlePlayerListPoint = null!;
    public Transform EquipPanelPoint = null!;
    public Transform MatchRecordPoint = null!;
    public Transform EquipComposeTreePoint = null!;
    public Transform EffectPoint = null!;
    public Transform HeroPoint = null!;
    public Transform GuidePoint = null!;
    public Image Image_GameMask = null!;

    /// <summary>For the tutorial, which shows these banners when its lesson asks for them.</summary>
    public bool IsForbiddenGameStart, IsForbiddenRoundStart;

    private readonly MatchMusic _music = new();
    private BenchRows? _benches;

    /// <summary>The match has begun, and the panels are bound to its players.</summary>
    public bool IsInitOver { get; private set; }

    public override void Initialize()
    {
        if (BattleStuff.BattleContext is not { } match)
        {
            return;
        }

        UISwitchViewControl.CreateInstance();
        _benches = new BenchRows(match);
        UIBattleInfoPanel.CreateInstance(BattleInfoPoint);
        UIBattleEffectRoot.CreateInstance(EffectPoint);
        UIBattlePlayerPanel.CreateInstance(BattlePlayerListPoint);
        UIMatchRecordPanel.CreateInstance(MatchRecordPoint);
        UIBarragePanel.CreateInstance();
        UITopTipWindow.CreateInstance();
        UIBubbleTips.CreateInstance();
        GroupBuffTipView.CreateInstance(HeroPoint);
        UIBattleDPSPanel.CreateInstance(HeroPoint);
        UIBattleGroupBuffPanel.CreateInstance(HeroPoint);
        UISecondaryPopupView.CreateInstance();
    }

    public override void Uninitialize()
    {
        _music.Stop();
        UIBattleEffectRoot.DestroyInstance();
        UIBattlePlayerPanel.DestroyInstance();
        UIBarragePanel.DestroyInstance();
        UIBattleGroupBuffPanel.DestroyInstance();
        GroupBuffTipView.DestroyInstance();
        UIBubbleTips.DestroyInstance();
        UIMatchRecordPanel.DestroyInstance();
        UIBattleDPSPanel.DestroyInstance();
        UITopTipWindow.DestroyInstance();
        UIBattleInfoPanel.DestroyInstance();
        _benches?.Clear();
        UISwitchViewControl.DestroyInstance();
        UISecondaryPopupView.DestroyInstance();
        UIBattleSettings.DestroyInstance();
        UIChat.DestroyInstance();
        UIPopupChessTips.Hide();
        UIBattleHelper.ForgetCommands();
        UIBattleHelper.ForgetStarUps();
        IsInitOver = false;
    }

    public void StartGame()
    {
        IsInitOver = true;
        UISounds.Play("Sound/UI:intoscene");
        UIBattleInfoPanel.Instance.Install();
        UIBattlePlayerPanel.Instance.Install();

        // A player who comes back into a later round has seen the opening.
        if (!IsForbiddenGameStart && !UIBattleHelper.IsGuideBattle && BattleStuff.BattleContext!.CurRound <= 1)
        {
            StartRoutine(PlayBattleStartEffect());
        }
    }

    public IEnumerator PlayBattleStartEffect()
    {
        BattleModeConfigBase rules = BattleStuff.BattleContext!.ModeCfgBase;
        UITopTipWindow.Instance.ShowTopTipBox(UITopTipWindow.TipWindow.GameStart, Localization.GetText("Battle_Tips_16"), "", false);
        yield return Wait.Seconds((rules.FirstRoundStartDelayTimeMs - rules.RoundStartDelayTimeMs) / 1000f);
        if (!IsForbiddenRoundStart)
        {
            FirstRoundStartTip();
        }
    }

    public void FirstRoundStartTip()
    {
        UIBattleInfoPanel info = UIBattleInfoPanel.Instance;
        info.FreshMatchPlayerName();
        string round = Localization.GetText("Battle_Tips_6", BattleStuff.BattleContext!.CurRound);
        UITopTipWindow.Instance.ShowTopTipBox(UITopTipWindow.TipWindow.Round, info.Text_MatchPlayerName.Value, round, false);
    }

    /// <summary>While the shop is open, the scene's own mask dims the board in place of the screen's shade.</summary>
    public void SetGameMaskActive(bool active)
    {
        Tween.KillAll(Image_GameMask);
        Tween.To(Image_GameMask, () => Image_GameMask.Alpha, alpha => Image_GameMask.Alpha = alpha, active ? 0 : MaskAlpha, MaskSeconds);
        AnimatorUtil.DoSetTrigger(ScenePrefabsArea.Instance?.Anim_SceneMask, active ? "Show" : "Hide");
    }

    public void LateUpdate()
    {
        if (BattleStuff.IsSpeedUpMode || BattleStuff.LockPlayer is not { } watched)
        {
            return;
        }

        _benches?.Show(watched);
        if (UIBattlePlayerFinish.HasInstance)
        {
            _music.FadeOut(UIBattlePlayerFinish.MusicFadeSeconds);
        }
        else
        {
            _music.Follow(watched.Context);
        }
    }
}
