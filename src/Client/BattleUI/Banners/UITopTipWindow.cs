/*
 * Shows one banner of the match's flow and keeps it clear of open panels. ShowTopTipBox, called
 * directly or through its two wrappers, closes what is open, sets the texts and ends in Show,
 * which records the banner in _shown and schedules its hiding. LateUpdate then shifts the common
 * parent, Banners, by what _shown needs. Registered as a monitor from OnInitialize to
 * OnUninitialize, the window also drops results when the watched board changes. ShowGoldTip has to
 * follow the banner's call, since CloseWindow hides the income.
 */
namespace Vexmoor.Client;

/// <summary>The banners of a match's flow, one at a time: a new one clears the last, and each hides itself after a while.</summary>
[ResourceConfig("UI/Prefabs/Battle/Common/UITopTipWindow", true)]
public sealed class UITopTipWindow : UIMenu<UITopTipWindow>, ILockAreaMonitor, ILateUpdate
{
    // From the screen's top.
    private const float BelowShop = 334, BelowRecord = 564;
    private const float GlideSpeed = 1600;

    public SceneObject Banners = null!;
    public Animator GameStartTipAnim = null!;
    public Animator RoundTipAnim = null!;
    public Animator WinTipAnim = null!;
    public Animator FailTipAnim = null!;
    public Animator DrewTipAnim = null!;
    public Text Text_GameStartTipContent = null!;
    public Text Text_GameStartExTip = null!;
    public Text Text_RoundTipContent = null!;
    public Text Text_RoundExTip = null!;
    public UITopTipGoldTip GoldTip = null!;
    public UIBattleGameStartExt GameStartExt = null!;
    public UIBattleRoundExt RoundExt = null!;
    public UIBattleFailExt FaileExt = null!;
    public UIBattleWinExt WinExt = null!;

    private RectTransform? _shown;

    /// <summary>Raised when the banner of the match's start, of a round and of a fight appears.</summary>
    public event Action? GameStartEvent, RoundStartEvent, BattleStartEvent;

    public enum TipWindow
    {
        GameStart,
        Round,
        BattleStart,
        Win,
        Fail,
        Drew,
    }

    /// <summary>The low row of a start stands in its own place, where otherwise news and chat fly.</summary>
    public bool IsInTheBarrage => GameStartTipAnim.SceneObject.ActiveSelf && Banners.RectTransform.AnchoredPosition.Y == 0;

    /// <summary>With <paramref name="adjust"/> the round's banner shows its sum beside the parts of the income.</summary>
    public void ShowTopTipBox(TipWindow tp, string content, string exContent, bool adjust)
    {
        CloseWindow();
        // Only the common parent is hidden for a finished or missing player. The code below still
        // runs, so the events are raised even when no banner can be seen.
        Banners.SetActive(BattleStuff.LockPlayer is { IsFinish: false } && !UIBattlePlayerFinish.HasInstance);
        // Needs a running match, whose rules give each banner its time.
        BattleModeConfigBase rules = BattleStuff.BattleContext!.ModeCfgBase;
        switch (tp)
        {
            case TipWindow.GameStart:
                ShowStart(content, exContent, rules.FirstRoundStartDelayTimeMs);
                GameStartEvent?.Invoke();
                break;
            case TipWindow.Round:
                Text_RoundTipContent.Value = content;
                Text_RoundExTip.Value = exContent;
                // Sets only the visibility; ShowTopTipBox_Round writes the numbers afterwards.
                RoundExt.SceneObject.SetActive(adjust);
                Show(RoundTipAnim, rules.RoundStartDelayTimeMs);
                RoundStartEvent?.Invoke();
                break;
            case TipWindow.BattleStart:
                ShowStart(content, exContent, rules.BattleStartDelayTimeMs);
                // The match's start and a fight's start share one banner. CloseWindow has hidden
                // the opponent's part, and only a fight brings it back.
                GameStartExt.FreshView();
                BattleStartEvent?.Invoke();
                break;
            case TipWindow.Fail:
                Show(FailTipAnim, rules.BattleEndWaitTimeMs);
                // Without a watched board the result is null, and the details hide themselves.
                FaileExt.FreshView(BattleStuff.LockArea?.ResultParam);
                break;
            case TipWindow.Win or TipWindow.Drew:
                Show(tp == TipWindow.Win ? WinTipAnim : DrewTipAnim, rules.BattleEndWaitTimeMs);
                break;
        }
    }

    public void ShowTopTipBox_Round(TipWindow tp, string content, string exContent, int tiredDamage, int totalGold, bool bshow)
    {
        ShowTopTipBox(tp, content, exContent, bshow);
        RoundExt.FreshView(totalGold, tiredDamage);
    }

    public void ShowTopTipBox_Win(TipWindow tp, int winComb)
    {
        ShowTopTipBox(tp, "", "", adjust: false);
        WinExt.FreshView(winComb);
    }

    /// <summary>Under the banner that is shown.</summary>
    public void ShowGoldTip(bool isPlayAnim, GoldViewData?[] goldDatas) => GoldTip.FreshView(goldDatas, isPlayAnim);

    public void CloseWindow()
    {
        foreach (Animator banner in (ReadOnlySpan<Animator>)[GameStartTipAnim, RoundTipAnim, WinTipAnim, FailTipAnim, DrewTipAnim])
        {
            banner.SceneObject.SetActive(false);
        }

        GameStartExt.SceneObject.SetActive(false);
        GoldTip.SceneObject.SetActive(false);
    }

    // What a banner said of the last board does not hold for this one.
    public void OnLockArea(BattleArea area, BattleArea? lastArea)
    {
        // The start and round banners themselves stay; only the parts that speak of a certain
        // board or result go.
        GameStartExt.SceneObject.SetActive(false);
        RoundExt.SceneObject.SetActive(false);
        GoldTip.SceneObject.SetActive(false);
        WinTipAnim.SceneObject.SetActive(false);
        FailTipAnim.SceneObject.SetActive(false);
        DrewTipAnim.SceneObject.SetActive(false);
    }

    public void OnUnlockArea(BattleArea area, BattleArea? targetArea)
    {
    }

    /// <summary>
    /// The step grows with the frame time, so the speed does not depend on the frame rate: the 334
    /// units for the shop take about 0.2 seconds.
    /// </summary>
    public void LateUpdate() => GiveWay(GlideSpeed * Time.Delta);

    protected override void OnInitialize() => BattleStuff.AddMonitor(this);

    protected override void OnUninitialize() => BattleStuff.RemoveMonitor(this);

    private void ShowStart(string content, string exContent, int milliseconds)
    {
        Text_GameStartTipContent.Value = content;
        Text_GameStartExTip.Value = exContent;
        // Hides the label's parent, so that an empty text takes its whole row away.
        Text_GameStartExTip.Transform.Parent!.SceneObject.SetActive(exContent != "");
        Show(GameStartTipAnim, milliseconds);
    }

    private void Show(Animator banner, int milliseconds)
    {
        // There is a single income tip, which moves under whichever banner is shown.
        GoldTip.Transform.SetParent(banner.Transform);
        banner.SceneObject.SetActive(true);
        _shown = banner.SceneObject.RectTransform;
        // An unlimited step puts the new banner in its place at once instead of letting it glide
        // there. _shown must be set before, as GiveWay measures from it.
        GiveWay(float.MaxValue);
        banner.SetTrigger("IsShow");
        // The rules count in milliseconds, Invoke in seconds: 2500 becomes 2.5.
        Invoke(() => banner.SetTrigger("IsHide"), milliseconds / 1000f);
    }

    /// <summary>Moves the banner down from its own place, as far as an open panel in the middle needs.</summary>
    private void GiveWay(float longestStep)
    {
        if (_shown is not { SceneObject.ActiveSelf: true })
        {
            return;
        }

        // The record panel is asked first, so its larger distance holds when the shop is open too.
        float free = UIMatchRecordPanel.Instance is { IsOpen: true } ? BelowRecord
            : UIHeroSelectPanel.Instance is { IsOpen: true } || UIEquipComposeTreePanel.Instance is { IsOpen: true } ? BelowShop : 0;
        // A banner whose own place is -100 needs -334 + 100 = -234 below the shop. One at -400 is
        // low enough already: the sum is +66, and the minimum with 0 keeps it from moving up.
        float goal = MathF.Min(0, -free - _shown.AnchoredPosition.Y);
        RectTransform all = Banners.RectTransform;
        all.AnchoredPosition = new Vector2(0, Mathf.MoveTowards(all.AnchoredPosition.Y, goal, longestStep));
    }
}
