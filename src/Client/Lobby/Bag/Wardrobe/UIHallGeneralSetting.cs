namespace Vexmoor.Client;

/// <summary>What the player shows of themselves: on their card, in the chat and in a match. Each sub-tab is one kind of item.</summary>
[ResourceConfig("UI/Prefabs/Hall/GeneralSetting/UIHallGeneralSetting", true)]
public sealed class UIHallGeneralSetting : UIMenu<UIHallGeneralSetting>
{
    private const float OpeningCooldownMs = 1000;

    // By tab and sub-tab.
    private static readonly ITEMTYPE[][] Kinds =
    [
        [ITEMTYPE.HEAD_PIC, ITEMTYPE.HEAD_PIC_FRAME],
        [ITEMTYPE.EMOTION, ITEMTYPE.CHAT_BUBBLE, ITEMTYPE.CHAT_DANMAKU],
        [ITEMTYPE.CHESS_EFFECTS, ITEMTYPE.CHESS_COMBINE_EFFECT, ITEMTYPE.STREAK_WIN_TOOLTIP],
    ];

    public TabButtonGroup Tabs = null!;
    public TabButtonChildGroup[] ChildGroups = [];
    public AppearancePage Page = null!;

    private readonly List<UINumberRedPoint> _badges = [];

    private static BagDataMgr Bag => BagDataMgr.Instance;

    /// <param name="arg">None, or an array: tab, sub-tab, and the id of the item to begin with.</param>
    public static void OpenUI(object? arg)
    {
        if (Util.OperateCD.IsOperate("GeneralSetting", OpeningCooldownMs))
        {
            HallGeneralSettingState.Enter(arg);
        }
    }

    public static void ShowUI(object? arg) => ShowWith(window =>
    {
        object?[] wish = arg as object?[] ?? [];
        window.Choose(wish.ElementAtOrDefault(0) as int? ?? 0, wish.ElementAtOrDefault(1) as int? ?? 0,
            wish.ElementAtOrDefault(2) as uint? ?? 0);
    });

    /// <summary>None for a kind that is not put on here.</summary>
    public static (int Tab, int SubTab)? TabsOf(ITEMTYPE type) =>
        Array.FindIndex(Kinds, kinds => kinds.Contains(type)) is >= 0 and int tab ? (tab, Array.IndexOf(Kinds[tab], type)) : null;

    public void OnTab(int idx)
    {
        if (idx != Tabs.CurIndex)
        {
            Choose(idx, ChildGroups[idx].CurIndex);
        }
    }

    public void OnTabChild(int idx)
    {
        if (idx != ChildGroups[Tabs.CurIndex].CurIndex)
        {
            Choose(Tabs.CurIndex, idx);
        }
    }

    public void OnClose() => HallState.GoBack();

    protected override void OnInitialize()
    {
        foreach ((int tab, ITEMTYPE[] kinds) in Kinds.Index())
        {
            AddBadge(Tabs.Btns[tab], kinds);
            foreach ((int subTab, ITEMTYPE kind) in kinds.Index())
            {
                AddBadge(ChildGroups[tab].Btns[subTab], kind);
            }
        }

        Bag.BagNewGoodsChangeDlg += RefreshBadges;
        RefreshBadges();
    }

    protected override void OnUninitialize() => Bag.BagNewGoodsChangeDlg -= RefreshBadges;

    private void AddBadge(Component tab, params ITEMTYPE[] kinds)
    {
        UINumberRedPoint badge = tab.GetComponent<UINumberRedPoint>()!;
        badge.Callback = () => kinds.Sum(Bag.GetNewGoodsCnt);
        _badges.Add(badge);
    }

    private void Choose(int tab, int subTab, uint tagShowId = 0)
    {
        tab = Math.Clamp(tab, 0, Kinds.Length - 1);
        subTab = Math.Clamp(subTab, 0, Kinds[tab].Length - 1);
        Tabs.CurIndex = tab;
        ChildGroups[tab].CurIndex = subTab;

        // A group that has never been open does not follow its tab yet.
        Array.ForEach(ChildGroups, group => group.RefreshTab());
        Page.Show(Kinds[tab][subTab], tagShowId);
    }

    private void RefreshBadges() => _badges.ForEach(badge => badge.Refresh());
}
