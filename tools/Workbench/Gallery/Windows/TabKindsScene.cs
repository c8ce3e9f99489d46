/*
 * Connects tab widgets that do not select themselves, so that each can be clicked and also set
 * from code. Tab groups report a click and get their index written back, while the attached
 * buttons and the dropdown are set up anew for every choice. Open makes the first choices, and
 * OthersChosen makes different ones through the same methods that clicks use.
 */
namespace Vexmoor.Workbench;

/// <summary>Every kind of tab, and a list that runs sideways. All of them can be used.</summary>
public sealed class TabKindsScene : GalleryScene
{
    private UILink _page = null!;

    public void Opened()
    {
    }

    public void OthersChosen()
    {
        _page.Get<TabButtonGroup>("Folding")!.CurIndex = 2;
        _page.Get<TabButtonGroup>("Strip")!.CurIndex = 1;
        _page.Get<SwitchButton>("Switch")!.CurState = 1;
        ChooseLobbyTab(AttachTab.FindFriend);
        ChooseMatchTab(AttachTab.PicBookBattleEquip);
        ChooseQuality(4);
        // The choices above can move things, so the layout is brought up to date before the shelf
        // scrolls to a position taken from it.
        Layout.RebuildNow(_page.Transform);
        _page.Get<ScrollView>("Shelf")!.DragTargetToViewPort(_page.Get<RectTransform>("Wanted")!, speed: 3);
    }

    protected internal override void Open()
    {
        _page = Assets.Load<Template>("Gallery/TabKinds")!.Instantiate().GetComponent<UILink>()!;
        _page.SceneObject.GetComponentsInChildren<TabButtonGroup>().ForEach(ChooseWhatIsClicked);
        // Child groups may be folded away at first; without the inactive ones their tabs would not
        // react once unfolded.
        _page.SceneObject.GetComponentsInChildren<TabButtonChildGroup>(includeInactive: true).ForEach(ChooseWhatIsClicked);
        _page.Get<SwitchButton>("Switch")!.StateChangeCallback += Slide;
        _page.Get<UIAttachDropdown>("Folded")!.InitUI([], action: null, actionClick: null);
        ChooseLobbyTab(AttachTab.EachFllowsFriend);
        ChooseMatchTab(AttachTab.PicBookBattleHero);
        ChooseQuality(2);
    }

    /// <summary>
    /// A click only reports its index, and writing it to CurIndex makes the choice.
    /// </summary>
    private static void ChooseWhatIsClicked<TTab>(TabGroup<TTab> group)
        where TTab : TabFace => group.TabClickEvent.Add(index => group.CurIndex = index);

    /// <summary>
    /// State 0 shows the drawer and any other state hides it, as OthersChosen does with 1.
    /// </summary>
    private void Slide(int state)
    {
        TabMoveAnim drawer = _page.Get<TabMoveAnim>("Drawer")!;
        drawer.TagAuto = false;
        drawer.Show(state == 0);
    }

    private List<UIAttachButton> TabsIn(string name) => _page.Get(name)!.GetComponentsInChildren<UIAttachButton>();

    /// <summary>
    /// Sets up every tab again, so the one chosen before loses its mark and its icon. The method
    /// hands itself over as the click action, which lets a click repeat the whole round with the
    /// new tab.
    /// </summary>
    private void ChooseLobbyTab(uint chosen) => TabsIn("LobbyTabs").ForEach(tab => tab.InitUI(
        tab.btnTab == chosen, UIAttachButton.GetIconNameByTab(tab.btnTab, tab.btnTab == chosen),
        tab.btnTab == AttachTab.FansFriend, ChooseLobbyTab));

    private void ChooseMatchTab(uint chosen) => TabsIn("MatchTabs").ForEach(tab =>
        tab.InitUIBattle(tab.btnTab == chosen, UIAttachButton.GetBattleIconNameByTab(tab.btnTab, tab.btnTab == chosen), ChooseMatchTab));

    /// <summary>
    /// Builds the entries for qualities 2 to 5 afresh with one marked as chosen, and an entry's
    /// attchTab brings its quality back here. Quality 5 also has an extra picture and quality 3 a
    /// red dot, so both can be seen.
    /// </summary>
    private void ChooseQuality(uint chosen) => _page.Get<UIAttachDropdown>("Unfolded")!.InitUI(
        [.. new uint[] { 2, 3, 4, 5 }.Select(quality => AttachDropdown.CreatAttachDropdown(
            quality, quality == chosen, $"Common_QuaTxt_{quality}", quality == 5 ? "huodong-huobao_02" : "", isRedPoint: quality == 3))],
        entry => ChooseQuality(entry.attchTab),
        actionClick: null);
}
