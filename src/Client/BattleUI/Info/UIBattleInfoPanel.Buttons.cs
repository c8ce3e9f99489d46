/*
 * Runs the buttons of the battle info panel: what a click does, which tip stands while a control
 * is held, and which of the buttons around Ready is visible. InitializeButtons registers the held
 * controls and collects them in _listening, from which UninitializeButtons releases them. Ready
 * and the book button send commands, whose outcomes come back later to OnReadyResult and
 * OnExpResult. FreshButtonState works out the visible buttons anew from the match and the given
 * player at each call.
 */
namespace Vexmoor.Client;

// The buttons, their commands, and the tips that stand while one is held.
public sealed partial class UIBattleInfoPanel
{
    /// <summary>How long a preparation has run before Ready can be pressed. The bots have done their shopping by then.</summary>
    public const int ReadyAfterMs = 6000;

    /// <summary>It comes up earlier, as it rests for its first second.</summary>
    private const int ReadyShownAfterMs = ReadyAfterMs - (int)(UnaskedButtons.RestSeconds * 1000);

    public SceneObject Rect_ChatPoint = null!;
    public SceneObject Rect_SetPanel = null!;
    public Button Button_Chat = null!;
    public Button Button_BaiKe = null!;
    public Button Button_Set = null!;
    public Button Button_Record = null!;
    public Button Button_Store = null!;

    /// <summary>The place of Ready and of the buttons that replace it.</summary>
    public RectTransform FunctionContent = null!;
    public Button Button_OverStage = null!;
    public Button Button_BackHost = null!;
    public SceneObject Rect_Ready = null!;
    public Button Button_Ready = null!;
    public SceneObject Rect_WaitReady = null!;
    public SceneObject Button_MoneyAction = null!;
    public SceneObject Button_ProbabilityAction = null!;
    public SceneObject Button_ChessmanAction = null!;
    public SceneObject Button_ShareRowAction = null!;
    public SceneObject Button_MeleeRuleAction = null!;
    public UIGuideTipConfig GuideButton_ReadChessBook = null!;
    public UIButtonCD ButtonCD_ReadBook = null!;
    public SceneObject FX_ReadChessBook = null!;
    public SceneObject Fx_StoreStarup = null!;
    public SceneObject RedPoint = null!;
    public UIImageSwitch ImageSwitch_Store = null!;
    public UIImageSwitch ImageSwitch_Lock = null!;
    public Image MeleeButtonImage = null!;
    public UIChessmanGoldProbabilityTip GoldTipWindow = null!;
    public UIChessmanGoldProbabilityTip ProbabilityTipWindow = null!;
    public UIMeleeRuleWindow MeleeRuleWindow = null!;
    public SceneObject ChessCountTipWindow = null!;
    public SceneObject ShareRowTipWindow = null!;

    /// <summary>
    /// The controls registered by ShowWhileHeld and ExplainWhileHeld. One that is registered
    /// without being added here would keep its callbacks after UninitializeButtons.
    /// </summary>
    private readonly List<SceneObject> _listening = [];

    /// <summary>The shop is being closed by its button.</summary>
    public event Action? ClickCloseStoreEvent;

    public void SetStoreTipsLockTipActive(bool active) => ImageSwitch_Lock.SetImage(active ? 1 : 0);

    public void OnClickReadyButton() =>
        UIBattleHelper.SendCommand(FrameCommandHelper.CreateLockPlayerCommand<CommandRoundReady>(), OnReadyResult, repeatable: true);

    public void OnClickLeaveBattleButton() => MatchQuestion.Ask(
        "Common_Prompt", "Battle_Finish_1", "Battle_Finish_2", "Battle_Finish_3", UIPopupDialog.IfConfirmed(GuideManager.LeaveMatch));

    public void OnClickBackHostButton() => UIBattlePlayerPanel.Instance.Visit(BattleStuff.HostPlayer!);

    public void OnOpenPicBook() => UIBattlePicBook.OpenUI(null);

    public void OnOpenSetView() => UIBattleSettings.OpenUI();

    public void OnClickChat() => UIChat.OpenUI(null);

    public void OnClickRecord()
    {
        UIMatchRecordPanel record = UIMatchRecordPanel.Instance;
        if (record.IsOpen)
        {
            record.Hide();
        }
        else
        {
            UISwitchViewControl.Instance.OpenView(record.SceneObject);
        }
    }

    /// <summary>
    /// A toggle that does nothing until the mode has finished its setup. The same sound serves
    /// opening and closing.
    /// </summary>
    public void OnClickHeroStore()
    {
        if (!UIBattleVexmoorMode.Instance.IsInitOver)
        {
            return;
        }

        UISounds.Play("Sound/UI:cheeseshopopen");
        UIHeroSelectPanel shop = UIHeroSelectPanel.Instance;
        if (shop.IsOpen)
        {
            // Raised before the shop closes, and only on this path: the closing after a successful
            // Ready does not raise it, so listeners can tell the two apart.
            ClickCloseStoreEvent?.Invoke();
            UISwitchViewControl.Instance.CloseView(shop.SceneObject);
        }
        else
        {
            UISwitchViewControl.Instance.OpenView(shop.SceneObject);
        }
    }

    /// <summary>
    /// With no player it does nothing, and for a player whom the user cannot act for it shows an
    /// error. Otherwise the command goes out at once if it is bound to be refused, or after a
    /// confirmation.
    /// </summary>
    public void OnClickReadBookButton()
    {
        if (_curPlayer is not { } player)
        {
            return;
        }

        if (!player.IsCanPresenter)
        {
            UIBattleHelper.ShowErrorPopTips("Battle_Error_10");
            return;
        }

        UISounds.Play("Sound/UI:battlebtn");
        CommandAddPlayerExp command = FrameCommandHelper.CreateLockPlayerCommand<CommandAddPlayerExp>();
        // Kept from before the command, so that OnExpResult can tell a gain of experience from a
        // new level. The player is kept as well, since _curPlayer may change before the answer
        // comes.
        int level = player.MatchLevel;
        void OnResult(CommandExecResult result) => OnExpResult(player, level, result);

        // There is nothing to confirm for one who cannot pay or learn: the match refuses, and the player is told why.
        if (player.IsTopLevel || player.Gold < Rules.LearningCostGold)
        {
            UIBattleHelper.SendCommand(command, OnResult, repeatable: false);
            return;
        }

        // Set anew at each press, because the callback holds this press's command and level; an
        // older one would send the earlier command.
        GuideButton_ReadChessBook.GuideData.ConfirmCallback = () => ButtonCD_ReadBook.Send(command, OnResult);
        UISecondaryPopupView.OpenView(GuideButton_ReadChessBook.GuideData);
    }

    private static void OnReadyResult(CommandExecResult result)
    {
        if (result == CommandExecResult.Success)
        {
            UISounds.Play("Sound/UI:already");
            // They would hide the fight.
            UISwitchViewControl.Instance.CloseView(UIHeroSelectPanel.Instance.SceneObject);
            UISwitchViewControl.Instance.CloseView(UIEquipComposeTreePanel.Instance.SceneObject);
        }
    }

    // A new level has played its own sound. By now another player may be watched.
    private void OnExpResult(BattlePlayer player, int levelBefore, CommandExecResult result)
    {
        // To one without gold too: more of it would not help. That refusal has had its sound.
        if (player.IsTopLevel && result is CommandExecResult.OverLimit or CommandExecResult.ResInValid)
        {
            // A player at the top level without gold is told about the level, not the gold. Below
            // the top level, neither of these two refusals matches a branch, so nothing is shown
            // here.
            UIPopupTips.Show(Localization.GetText("Battle_Error_07", player.MatchLevel), negativeFeedbackAudio: result == CommandExecResult.OverLimit);
        }
        else if (result == CommandExecResult.SelfInvalid)
        {
            UIBattleHelper.ShowErrorPopTips("Battle_Error_06");
        }
        else if (result == CommandExecResult.Success && IsAlive && _curPlayer == player)
        {
            // The effect belongs to the player on view, so it is left out if the panel is gone or
            // another player is watched by now.
            FX_ReadChessBook.Restart();
            // Level 4 before and after plays the sound for experience; 4 before and 5 after leaves
            // it to the sound of the new level.
            if (player.MatchLevel == levelBefore)
            {
                UISounds.Play("Sound/UI:addexp");
            }
        }
    }

    private void InitializeButtons()
    {
        BattleCreateInfo match = _context.CreateInfo;
        Rect_ChatPoint.SetActive(!match.IsGuide);
        ChatMgr.Instance.RefreshRedPoint += RefreshChatRedPoint;
        // Sets the dot at once, without waiting for the first event. The handler ignores the
        // channel, so the value passed makes no difference.
        RefreshChatRedPoint(EChatType.ALL);
        Button_MeleeRuleAction.SetActive(match.IsMeleeModel);
        MeleeRuleWindow.Install(match);
        // Copied after Install, so that a picture set there reaches the button too.
        MeleeButtonImage.Sprite = MeleeRuleWindow.MeleeImage.Sprite;
        ShowWhileHeld(Button_MeleeRuleAction, MeleeRuleWindow.SceneObject);
        // The fill action runs at each press, so the tip shows the values of that moment and not
        // those of the setup.
        ShowWhileHeld(Button_MoneyAction, GoldTipWindow.SceneObject, GoldTipWindow.FreshView);
        ShowWhileHeld(Button_ProbabilityAction, ProbabilityTipWindow.SceneObject, ProbabilityTipWindow.FreshView);
        ShowWhileHeld(Button_ChessmanAction, ChessCountTipWindow, priority: InputListenerManager.PriorityType.SceneObj);
        ShowWhileHeld(Button_ShareRowAction, ShareRowTipWindow);
        ExplainWhileHeld(Button_Store.SceneObject, OnClickHeroStore, Button_Store.SceneObject,
            "Battle_Title_BuyChessman", "Battle_Guide_BubbleTip_3");
        // The explanation is placed by the money control instead of the book button itself.
        ExplainWhileHeld(GuideButton_ReadChessBook.SceneObject, OnClickReadBookButton, Button_MoneyAction,
            "Battle_Title_ReadBook", "Battle_Guide_BubbleTip_1", "Battle_Guide_BubbleTip_2");
    }

    private void UninitializeButtons()
    {
        _listening.ForEach(InputListenerManager.UnInputRegister);
        // The chat manager is shared and would go on calling this panel through the event if the
        // handler stayed on it.
        ChatMgr.Instance.RefreshRedPoint -= RefreshChatRedPoint;
    }

    /// <summary>
    /// An open chat keeps the dot off, whatever is unread.
    /// </summary>
    private void RefreshChatRedPoint(EChatType channel) => RedPoint.SetActive(!UIChat.IsVisable && ChatMgr.Instance.CheckIsShowRedPoint());

    private void ShowWhileHeld(
        SceneObject control, SceneObject tip, Action? fill = null,
        InputListenerManager.PriorityType priority = InputListenerManager.PriorityType.UI)
        {
        void Show(bool shown)
        {
            UISounds.Play(shown ? "Sound/UI:tipsopen" : "Sound/UI:tipsclose");
            tip.SetActive(shown);
        }

        _listening.Add(control);
        // Joined delegates run in order, so the tip is filled before it appears. Without a fill
        // action the sum is just the showing. The cancel callback is what hides the tip again.
        InputListenerManager.RegisterInputEvent(
            control, new InputCallback { PressCallBack = fill + (() => Show(true)), CancelCallBack = _ => Show(false) }, priority);
    }

    /// <summary>
    /// The helper does the registering and showing; this only adds the button to those that are
    /// released at the end.
    /// </summary>
    private void ExplainWhileHeld(SceneObject button, Action click, SceneObject above, string titleKey, params string[] lineKeys)
    {
        _listening.Add(button);
        UIBattleHelper.ExplainWhileHeld(button, click, above, titleKey, lineKeys);
    }

    private void FreshButtonState(BattlePlayer player)
    {
        // False as well while there is no host player.
        bool isHostOut = _context.HostPlayer is { IsFinish: true };
        // Ready and its waiting sign are only for a living human player whom the user acts for,
        // and only during preparation.
        bool prepares = player is { IsCanPresenter: true, IsFinish: false, IsComputer: false }
            && _context.CurPhase == RoundPhase.Prepare;
        // At most one of these two shows. Once the host is out, leaving takes precedence, even
        // while another player is watched; before that, watching another player offers the way
        // back.
        Button_OverStage.SceneObject.SetActive(isHostOut);
        Button_BackHost.SceneObject.SetActive(!isHostOut && !player.IsCanPresenter);
        // Passing time alone can end this, so the method has to be called again during the phase,
        // not only when it begins. In a guide match the wait for the first piece holds Ready back
        // too, however long the phase has run.
        bool isTooEarly = _context.PhaseLastTimeMs < ReadyShownAfterMs || (_context.CreateInfo.IsGuide && GuideMatch.AwaitsFirstPiece);
        // Never on together with the waiting sign below, as they need opposite values of IsReady.
        // The early wait holds back only Ready: a player who is ready already sees the sign at
        // once.
        Rect_Ready.SetActive(prepares && !player.IsReady && !isTooEarly);
        Rect_WaitReady.SetActive(prepares && player.IsReady);
    }
}
