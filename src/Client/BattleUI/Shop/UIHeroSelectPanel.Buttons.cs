/*
 * Fills and answers the foot of the shop: the chances at the player's level, the refresh button
 * and the lock button. The chances are filled by FreshLevelInfo, which runs when a player becomes
 * the watched one and when that player's level changes, while FreshButtons is called from each
 * LateUpdate and repaints price and lock only on a change. A press changes nothing in the shop
 * itself: it sends a command, and the buttons follow once the player's gold or lock state differs.
 */
namespace Vexmoor.Client;

// The foot of the shop: the chances of each quality, Lock and Refresh.
public sealed partial class UIHeroSelectPanel
{
    /// <summary>
    /// The chances are given in millionths, so 250,000 / 10,000 is shown as 25%.
    /// </summary>
    private const long MillionthsOfAPercent = 10_000;

    public UIGuideTipConfig GuideButton_Fresh = null!;
    public UIGuideTipConfig GuideButton_Lock = null!;
    public ButtonView FreshButton = null!;
    public ButtonView LockButton = null!;
    public UIButtonCD ButtonCD_Fresh = null!;
    public SceneObject Obj_ButtonPoint = null!;
    public Button Button_NextLevel = null!;
    public Button Button_CurLevel = null!;
    public Text Text_Lv = null!;
    public Text Text_NextLv = null!;
    public UITextValueElement TextValue_Probability = null!;
    public UITextValueElement TextValue_NextLevelProbability = null!;

    private bool _isLock;
    /// <summary>
    /// Null until the first FreshButtons, so the price is painted then whether or not the player
    /// can pay.
    /// </summary>
    private bool? _canPayRefresh;

    public void SetNextLevelProbActive(bool active)
    {
        Button_NextLevel.SceneObject.SetActive(!active);
        Button_CurLevel.SceneObject.SetActive(active);
        TextValue_Probability.SceneObject.SetActive(!active);
        TextValue_NextLevelProbability.SceneObject.SetActive(active);
    }

    /// <summary>The chances give way to a card's tip.</summary>
    public void ShowChessmanProbability(bool shown) =>
        TextValue_Probability.SceneObject.SetActive(shown && !TextValue_NextLevelProbability.SceneObject.ActiveSelf);

    public void OnFreshStore()
    {
        if (BattleStuff.LockPlayer is not { IsCanPresenter: true } player)
        {
            return;
        }

        UISounds.Play("Sound/UI:commonbtn");
        // The match would refuse too, but even so unlock the stall.
        if (player.Gold < _context.ModeCfgBase.ShopRefreshCost)
        {
            UIBattleHelper.ShowErrorPopTips("Battle_Error_02");
            return;
        }

        // The command is created when the callback runs, not at the press. The callback has to be
        // in the guide data before the view opens with that data.
        GuideButton_Fresh.GuideData.ConfirmCallback = () => ButtonCD_Fresh.Send(
            FrameCommandHelper.CreateLockPlayerCommand<CommandRefreshShop>(), UIBattleHelper.SoundOnSuccess("Sound/UI:refresh"));
        UISecondaryPopupView.OpenView(GuideButton_Fresh.GuideData);
    }

    public void OnLockStoreFresh()
    {
        if (BattleStuff.LockPlayer is not { IsCanPresenter: true } player)
        {
            return;
        }

        // The wanted state is fixed at the press, so a later confirmation sends what the question
        // was about, whatever ShopLocked is by then.
        bool locks = !player.ShopLocked;
        void Send()
        {
            CommandLockShop command = FrameCommandHelper.CreateLockPlayerCommand<CommandLockShop>();
            command.Lock = locks;
            string sound = locks ? "Sound/UI:lock" : "Sound/UI:unlock";
            UIBattleHelper.SendCommand(command, UIBattleHelper.SoundOnSuccess(sound), repeatable: true);
        }

        UISounds.Play("Sound/UI:commonbtn");
        // Unlocking goes out at once; only locking is confirmed first.
        if (!locks)
        {
            Send();
            return;
        }

        GuideButton_Lock.GuideData.ConfirmCallback = Send;
        UISecondaryPopupView.OpenView(GuideButton_Lock.GuideData);
    }

    private void InitializeButtons()
    {
        UIBattleHelper.ExplainWhileHeld(GuideButton_Fresh.SceneObject, OnFreshStore, "Battle_Title_Refresh", "Battle_Tips_13");
        UIBattleHelper.ExplainWhileHeld(GuideButton_Lock.SceneObject, OnLockStoreFresh, "Battle_Title_Lock", "Battle_Tips_14");
    }

    private void FreshLevelInfo(int level)
    {
        // A level is an index into PlayerLvlInfos. With 10 entries, level 8 still has a next one,
        // while level 9 has none and ShowChances would read past the end.
        bool hasNext = level + 1 < _context.ModeCfgBase.PlayerLvlInfos.Length;
        Obj_ButtonPoint.SetActive(hasNext);
        ShowChances(level, Text_Lv, TextValue_Probability);
        if (hasNext)
        {
            ShowChances(level + 1, Text_NextLv, TextValue_NextLevelProbability);
        }

        // Goes back to the current level's row, because at the last level the other row was not
        // filled and still holds older chances.
        SetNextLevelProbActive(false);
    }

    private void ShowChances(int level, Text title, UITextValueElement row)
    {
        title.SetKey("Battle_Level", level);
        BattlePlayerLvlInfo info = _context.ModeCfgBase.PlayerLvlInfos[level];
        row.SetValue([.. info.CardProbByQuality.Select(chance => $"{chance / MillionthsOfAPercent}%")]);
    }

    private void FreshButtons(BattlePlayer player)
    {
        GuideButton_Fresh.SceneObject.SetActive(player.IsCanPresenter);
        GuideButton_Lock.SceneObject.SetActive(player.IsCanPresenter);
        int cost = _context.ModeCfgBase.ShopRefreshCost;
        bool canPay = player.Gold >= cost;
        if (canPay != _canPayRefresh)
        {
            _canPayRefresh = canPay;
            FreshButton.ShowPrice(cost, isAffordable: canPay);
        }

        // What stands below runs only when the lock has changed, so work needed in each frame
        // belongs above. As _isLock starts as false, a first shop that is unlocked leaves the
        // button untouched.
        if (_isLock == player.ShopLocked)
        {
            return;
        }

        _isLock = player.ShopLocked;
        UIBattleInfoPanel.Instance.SetStoreTipsLockTipActive(_isLock);
        LockButton.Icon!.Sprite = Assets.Load<Sprite>(_isLock ? "icon/lock" : "icon/unlock");
        LockButton.SetKind(_isLock ? ButtonKind.Paper : ButtonKind.Plate);
        LockButton.Label.Key = _isLock ? "Battle_Locked" : "Battle_Title_Lock";
    }
}
