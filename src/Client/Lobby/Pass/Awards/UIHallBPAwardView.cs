/*
 * Draws the pass's level track, showcase, chosen award and daily tasks from BattlePassportMgr, and
 * redraws them when its events fire. Enter subscribes and Leave unsubscribes, so the two must be
 * called in pairs. RefreshView picks the showcase again, may move the selection and scrolls the
 * track, while RefreshStates repaints without moving anything. The rows read CurSelectLv and
 * ClickId while they are painted, so a selection has to be set before the rows are refreshed.
 */
namespace Vexmoor.Client;

/// <summary>The tab with the track of all levels, the chosen award in large, and the daily tasks.</summary>
[ResourceConfig("UI/Prefabs/Hall/BattlePassport/UIHallBPAwardView", true)]
[NeedsRect]
public sealed class UIHallBPAwardView : PrefabInstance<UIHallBPAwardView>, IBattlePassportView
{
    private const float UnlockSeconds = 2.5f;

    public ScrollViewFiller SVF = null!;

    /// <summary>The showcase.</summary>
    public UIBattlePassportAwardItem Item = null!;

    public SceneObject BuyBPBtn = null!;
    public SceneObject OwnedObj = null!;
    public SceneObject LockObj = null!;
    public SceneObject LockTips = null!;
    public SceneObject LookBtn = null!;
    public SceneObject EffectObj1 = null!;

    /// <summary>The chosen award.</summary>
    public SceneObject HideParent = null!;

    public UIAwardShow Stage = null!;

    /// <summary>Stands in its place until one is chosen.</summary>
    public SceneObject AdsParent = null!;

    public BPDailyTask DailyItem = null!;
    public ButtonView DailyBtn = null!;

    /// <summary>
    /// Null when no level is enhanced; the showcase is then hidden.
    /// </summary>
    private BattlePassportLvData? _curEnhancedItem;

    /// <summary>The level of the chosen award; 0 for the showcase.</summary>
    public int CurSelectLv { get; private set; } = -1;

    /// <summary>The chosen award's place in its level.</summary>
    public int ClickId { get; private set; } = -1;

    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    private ViewList<BPDailyTask> DailyRows => field ??= new(DailyItem);

    public void Enter()
    {
        Pass.UnlockStateDlg += RefreshView;
        Pass.DataChgDlg += RefreshView;
        Pass.AnyChgDlg += RefreshStates;
        Pass.TaskProcessChgDlg += OnTaskProgress;
        // Changes made while the tab was left were not heard, so all is read again.
        RefreshView();
        PlayUnlockAnim();
    }

    public void Leave()
    {
        Pass.UnlockStateDlg -= RefreshView;
        Pass.DataChgDlg -= RefreshView;
        Pass.AnyChgDlg -= RefreshStates;
        Pass.TaskProcessChgDlg -= OnTaskProgress;
        // Hides the effect at once when the tab is left before UnlockSeconds have passed.
        EndUnlockAnim();
    }

    public void PlayUnlockAnim()
    {
        if (Pass.TakeUnlockAnim())
        {
            EffectObj1.SetActive(true);
            Invoke(EndUnlockAnim, UnlockSeconds);
        }
    }

    public void SetCurSelectItemDes(GoodsData goods, int selectLv, int clickId)
    {
        AdsParent.SetActive(false);
        // RefreshView also reads this: it moves the selection to its target level only while
        // HideParent is active.
        HideParent.SetActive(true);
        Select(goods, selectLv, clickId);
        RefreshStates();
    }

    public void OnClickGetDailyAward()
    {
        // Each claimable task gets a request of its own; the tip appears only when there is none.
        List<BPTaskData> claimable = Pass.GetDailyTaskData().FindAll(task => task.CanGot);
        claimable.ForEach(task => Pass.ReqGetBPTaskAward(task.Id));
        if (claimable is [])
        {
            UIPopupTips.ShowLocalized("BattlePassport_Tips_30");
        }
    }

    public void OnclickBuyBP() => UIHallBattlePassport.Instance.OnClickBuyBP();

    public void OnClickSkipRandomBox() =>
        UIHallRandomBox.OpenUI(BagPropsData.CreatItem(Stage.curGoodsData!, isChoose: false, isNew: false, param: false));

    // Looks from both ends in turn: from below for a level still to come, from above for any.
    private static BattlePassportLvData? ShowcaseOf(List<BattlePassportLvData> levels)
    {
        // The end that meets an enhanced level in fewer steps wins. Of ten levels with 3 and 6
        // enhanced and the player at 2, the third step finds 3 from below. With 4 and 9 enhanced
        // and the player at 1, the second step finds 9 from above before 4 is reached.
        for (int i = 0; i < levels.Count; i++)
        {
            if (levels[i].BaseData.Enhanced && levels[i].Lv > Pass.CurLv)
            {
                return levels[i];
            }

            // The player's level is not asked here. Once all enhanced levels are reached, only
            // this test can match, and it gives the highest of them.
            if (levels[^(i + 1)].BaseData.Enhanced)
            {
                return levels[^(i + 1)];
            }
        }

        return null;
    }

    private void RefreshView()
    {
        uint target = Pass.GetSkipTagertLv();
        _curEnhancedItem = ShowcaseOf(Pass.AllBPLvAwardDatas);
        if (HideParent.ActiveSelf)
        {
            SetSelectId(target);
        }

        // Hands the list to the scroller, so it comes before the jump to the target.
        RefreshStates();
        SVF.SkipToIndex((int)target);
        SVF.RefreshItems();
    }

    private void RefreshStates()
    {
        LockObj.SetActive(!Pass.IsCharge);
        BuyBPBtn.SetActive(!Pass.IsCharge);
        OwnedObj.SetActive(Pass.IsCharge);
        // ClickId is -1 before any choice and 0 for the free award, so only a golden one brings up
        // the tip.
        LockTips.SetActive(ClickId > 0 && !Pass.IsCharge);
        SVF.ItemsParams = Pass.AllBPLvAwardDatas;
        SVF.RefreshItems();
        Item.SceneObject.SetActive(_curEnhancedItem != null);
        if (_curEnhancedItem != null)
        {
            Item.Init(_curEnhancedItem);
        }

        RefreshDailyBtn();
    }

    private void RefreshDailyBtn()
    {
        List<BPTaskData> tasks = Pass.GetDailyTaskData();
        DailyRows.Show(tasks, static (row, task) => row.Show(task));
        DailyBtn.Interactable = tasks.Exists(task => task.CanGot);
        // An empty list also counts as all claimed, and its button cannot be pressed.
        DailyBtn.Label.Key = tasks.TrueForAll(task => task.IsGot) ? "BattlePassport_9" : "BattlePassport_GetAward";
    }

    /// <summary>
    /// The arguments are not needed, since all daily rows are drawn again; the track is left as it
    /// is.
    /// </summary>
    private void OnTaskProgress(uint id, uint progress) => RefreshDailyBtn();

    // What can be claimed there, else the golden award if the level has one.
    private void SetSelectId(uint lv)
    {
        // A target without award data keeps the earlier selection.
        if (Pass.GetBPLvAwardData(lv) is not { } level)
        {
            return;
        }

        // Place 1 is taken even if the golden award cannot be claimed: a level whose free award is
        // taken and that has golden ones gives 1.
        int place = level.BaseAwdState == eBPLvAwdsState.CanGet || level.BaseData.ChargeAwards.Count == 0 ? 0 : 1;
        if (BPGoods.Of(level, place) is { } goods)
        {
            Select(goods, (int)lv, place);
        }
    }

    /// <summary>
    /// Does not repaint the rows; both paths to it call RefreshStates afterwards.
    /// </summary>
    private void Select(GoodsData goods, int level, int place)
    {
        CurSelectLv = level;
        ClickId = place;
        Stage.InitUI(goods);
        LookBtn.SetActive(goods.Type == ITEMTYPE.RAND_CHEST);
    }

    private void EndUnlockAnim() => EffectObj1.SetActive(false);
}
