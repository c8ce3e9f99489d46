namespace Vexmoor.Client;

/// <summary>
/// Shows one <see cref="UIAttach"/> page at a time in its rectangle, and keeps the tabs and their red points in step. A page is made
/// when it is first shown, and kept. Its class is "UIHall" or "UI" and the name of its <see cref="AttachTab"/>, and names its
/// template with a <see cref="ResourceConfigAttribute"/>.
/// </summary>
[NeedsRect]
public sealed class PageHost : Component, IUpdate
{
    private const float RedPointSeconds = 0.25f;

    /// <summary>A <see cref="TabButtonGroup"/>, or an object with <see cref="UIAttachButton"/>s below it.</summary>
    public SceneObject? Tabs;

    /// <summary>The names of the <see cref="AttachTab"/>s, in the order of the tabs.</summary>
    public string[] Pages = [];

    /// <summary>Calls <see cref="UIAttach.InitUI"/> each time a page is shown, not only the first time.</summary>
    public bool RefillsPages;

    /// <summary>Side tabs take the look of a match.</summary>
    public bool IsInMatch;

    private readonly Dictionary<uint, UIAttach> _made = [];
    private uint[]? _ids;
    private TabButtonGroup? _strip;
    private List<UIAttachButton> _sideTabs = [];
    private SceneObject?[] _stripPoints = [];
    private float _sinceRedPoints;

    public Signal<uint> OnPageShown { get; } = new();

    /// <summary>While set, clicks on the tabs are ignored.</summary>
    [Runtime]
    public bool IsLocked { get; set; }

    /// <summary>Given to <see cref="UIAttach.InitUI"/>.</summary>
    [Runtime]
    public object? Argument { get; set; }

    public UIAttach? Current { get; private set; }

    public uint CurrentTab { get; private set; } = AttachTab.None;

    /// <summary>None when no such page exists; the present one then stays. Showing the present page again does nothing.</summary>
    public UIAttach? Show(uint tab)
    {
        if (tab == CurrentTab)
        {
            return Current;
        }

        bool isNew = !_made.TryGetValue(tab, out UIAttach? page);
        if ((page ?? Create(tab)) is not { } next)
        {
            return null;
        }

        _made[tab] = next;
        Current?.Close();
        Current = next;
        CurrentTab = tab;
        next.Open();
        if (isNew || RefillsPages)
        {
            next.InitUI(Argument);
        }

        RefreshTabs();
        OnPageShown.Raise(tab);
        return next;
    }

    /// <summary>None until that page has been shown.</summary>
    public T? Find<T>()
        where T : UIAttach => _made.Values.OfType<T>().FirstOrDefault();

    public void Update()
    {
        _sinceRedPoints += Time.UnscaledDelta;
        if (_sinceRedPoints >= RedPointSeconds)
        {
            RefreshRedPoints();
        }
    }

    private static uint IdOf(string name) => typeof(AttachTab).GetField(name)?.GetRawConstantValue() as uint?
        ?? throw new ArgumentException(Spelling.Unknown("tab", name, typeof(AttachTab).GetFields().Select(field => field.Name)));

    private UIAttach? Create(uint tab)
    {
        string name = UIAttachButton.GetSystemNameByTab(tab);
        if ((ContentTypes.Find("UIHall" + name, typeof(UIAttach)) ?? ContentTypes.Find("UI" + name, typeof(UIAttach))) is not { } type)
        {
            Missing.Report("page class", $"UIHall{name} or UI{name}");
            return null;
        }

        var page = PrefabInstance.Create(type, ResourceConfigAttribute.GetResouceKey(type), ResourceConfigAttribute.GetUseBundle(type),
            Transform, Vector3.Zero, Vector3.One, Quaternion.Identity) as UIAttach;
        page?.SceneObject.Name = type.Name;
        page?.RectTransform.Stretch();
        page?.SceneObject.GetOrAddComponent<Motion>().Play = "screenIn";
        return page;
    }

    // A window shows its first page before the components below it have had their hooks.
    private uint[] CollectTabs() => _ids ?? BindTabs();

    private uint[] BindTabs()
    {
        uint[] ids = _ids = Array.ConvertAll(Pages, IdOf);
        _strip = Tabs?.GetComponent<TabButtonGroup>();
        _strip?.TabClickEvent.Add(index => OnTabClicked(ids[index]));
        _stripPoints = Array.ConvertAll(_strip?.Btns ?? [], tab => tab.Transform.Find("RedPoint")?.SceneObject);
        _sideTabs = Tabs?.GetComponentsInChildren<UIAttachButton>(includeInactive: true) ?? [];
        foreach ((UIAttachButton button, uint id) in _sideTabs.Zip(ids))
        {
            button.btnTab = id;
        }

        return ids;
    }

    private void OnTabClicked(uint tab)
    {
        if (!IsLocked)
        {
            Show(tab);
        }
    }

    private void RefreshTabs()
    {
        int index = Array.IndexOf(CollectTabs(), CurrentTab);
        _strip?.CurIndex = index;
        foreach (UIAttachButton button in _sideTabs)
        {
            bool isChosen = button.btnTab == CurrentTab;
            if (IsInMatch)
            {
                button.InitUIBattle(isChosen, UIAttachButton.GetBattleIconNameByTab(button.btnTab, isChosen), OnTabClicked);
            }
            else
            {
                button.InitUI(isChosen, UIAttachButton.GetIconNameByTab(button.btnTab, isChosen), redPoint: false, OnTabClicked);
            }
        }

        RefreshRedPoints();
    }

    private void RefreshRedPoints()
    {
        _sinceRedPoints = 0;
        uint[] ids = CollectTabs();
        for (int i = 0; i < _stripPoints.Length && i < ids.Length; i++)
        {
            _stripPoints[i]?.SetActive(RedPoints.Has(ids[i]));
        }

        foreach (UIAttachButton button in _sideTabs)
        {
            button.SetRedPoint(RedPoints.Has(button.btnTab));
        }
    }
}
