/*
 * Builds one window and drives its tabs, lists and looks. Open loads the window, chooses the first
 * tab, fills the long list and binds the looks to the quality number. After that, clicks on tabs
 * come back to ChooseTab, and a change of the number repaints the chest and its worth.
 * OthersChosen works on what Open has built, so Open must run first.
 */
namespace Vexmoor.Workbench;

/// <summary>What tabbed windows are put together from: pages, lists both ways, looks by number, a figure among canvases.</summary>
public sealed class WindowPartsScene : GalleryScene
{
    private static readonly string[] Outfits = ["avatar-fox", "avatar-owl", "avatar-hare", "avatar-frog", "avatar-deer", "avatar-bear"];
    private static readonly string[] Goods = ["egg-1", "gift-1", "chest-2", "horn", "egg-3", "material-1", "gift-2"];

    /// <summary>
    /// Holds a page from the first time its tab is chosen, so that returning to a tab finds the
    /// same page, already filled.
    /// </summary>
    private readonly Dictionary<uint, UIAttach> _pages = [];
    private readonly CommonAttr<int> _quality = new();
    private UILink _window = null!;

    public void Opened()
    {
    }

    /// <summary>
    /// Skips far into both lists, to items 20 of 40 and 600 of 1,000, and picks the last of the
    /// four looks.
    /// </summary>
    public void OthersChosen()
    {
        ChooseTab(AttachTab.BagProps);
        _pages[AttachTab.BagProps].GetComponentInChildren<ScrollViewFiller>()!.SkipToIndex(20);
        _window.Get<ScrollViewFiller>("Columns")!.SkipToIndex(600);
        _quality.Value = 3;
    }

    protected internal override void Open()
    {
        _window = Assets.Load<Template>("Gallery/WindowParts")!.Instantiate().GetComponent<UILink>()!;
        ChooseTab(AttachTab.BagSell);
        Fill(_window.Get<ScrollViewFiller>("Columns")!, Goods, count: 1000);
        ShowLooks();
    }

    /// <summary>
    /// Meant for one call per list, since it adds a GoodView to the template. That comes before
    /// RefreshItems, so that the rows have something to take their Good.
    /// </summary>
    private static void Fill(ScrollViewFiller list, string[] pictures, int count)
    {
        list.Template!.AddComponent<GoodView>();
        // Pictures repeat while amounts count on: with the seven goods, item 7 shows egg-1 again,
        // with the amount 8.
        list.ItemsParams = Enumerable.Range(0, count).Select(i => new Good(Art(pictures[i % pictures.Length]), $"{i + 1}")).ToArray();
        list.RefreshItems();
    }

    private static Sprite? Art(string name) => Assets.Load<Sprite>("art/" + name);

    private void ChooseTab(uint chosen)
    {
        // Sets up all tabs anew on each choice, because both the old and the new one change their
        // icon. ChooseTab hands itself over as the click handler.
        foreach (UIAttachButton tab in _window.Get("Tabs")!.GetComponentsInChildren<UIAttachButton>())
        {
            tab.InitUI(tab.btnTab == chosen, UIAttachButton.GetIconNameByTab(tab.btnTab, tab.btnTab == chosen), redPoint: false, ChooseTab);
        }

        // Closes the chosen page too if it exists; the last line opens it again.
        foreach (UIAttach other in _pages.Values)
        {
            other.Close();
        }

        if (!_pages.TryGetValue(chosen, out UIAttach? page))
        {
            _pages[chosen] = page = PrefabInstance.Create<BagPage>(
                "Gallery/BagPage", useBundle: false, _window.Get("Pages")!.Transform, Vector3.Zero, Vector3.One, Quaternion.Identity)!;
            page.InitUI(chosen == AttachTab.BagSell ? Outfits : Goods);
        }
        page.Open();
    }

    private void ShowLooks()
    {
        Image chest = _window.Get<Image>("Chest")!;
        Text worth = _window.Get<Text>("Worth")!;
        LookOption[] looks =
        [
            new ImageSpriteOption { Image = chest, Options = [Art("chest-1"), Art("chest-2"), Art("chest-3"), Art("chest-4")] },
            new GraphicColorOption
            {
                Graphic = worth, Options = [.. Enumerable.Range(1, 4).Select(step => Theme.Color($"quality.{step}.text"))],
            },
            new GraphicEffectColorOption
            {
                Effect = worth.GetComponent<Outline>(),
                Options = [Theme.Color("night"), Theme.Color("ink"), Theme.Color("ink"), Theme.Color("ember.700")],
            },
        ];
        // Paints the first look by hand, as the callback below answers to later changes.
        UIUtility.SetOption(0, looks);
        _quality.ValueChangeCallback += quality => UIUtility.SetOption(quality, looks);
        // Goes round the four options: 0, 1, 2, 3 and back to 0. A look with fewer options would
        // not cover the range.
        _window.AddClickEvent("Prize", () => _quality.Value = (_quality.Value + 1) % 4);
        _window.Get("Prize").AddEventTriggerHandler(EventTriggerType.PointerEnter,
            _ => chest.Transform.LocalEulerAngles = new Vector3(0, 0, 8));
        _window.Get("Prize").AddEventTriggerHandler(EventTriggerType.PointerExit, _ => chest.Transform.LocalEulerAngles = Vector3.Zero);
    }

    private sealed record Good(Sprite? Picture, string Amount);

    private sealed class GoodView : UILink, IScrollViewFillItem
    {
        public void SetFillParam(object? p, int idx)
        {
            // Another kind of parameter leaves the row as it is. The record comes apart in the
            // order of its parameters, picture first.
            if (p is Good good)
            {
                (Get<Image>("Picture")!.Sprite, Get<Text>("Amount")!.Value) = good;
            }
        }
    }

    private sealed class BagPage : UIAttach
    {
        public override void InitUI(object? arg) => Fill(GetComponentInChildren<ScrollViewFiller>()!, (string[])arg!, count: 40);
    }
}
