namespace Vexmoor.Client;

/// <summary>Shows what the player has received, list after list: first skins and boards on a stage, then everything.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupAward", true)]
public sealed class UIPopupAward : UIMenu<UIPopupAward>, IUpdate
{
    public AwardFullScreenShowPanel Stage = null!;
    public AwardFinalShowPanel Grid = null!;
    public AwardQueueShowPanel Queue = null!;
    public SceneObject imgBg = null!;

    private readonly Queue<AwardItem> _waiting = new();
    private AwardItem? _curItem;
    private bool _wasCityLit;

    /// <summary>The lists of awards that the player has yet to pass through, the one on the screen first.</summary>
    public static IEnumerable<AwardItem> Unseen =>
        Existing is { _curItem: { } shown } window ? window._waiting.Prepend(shown).Where(item => !item.TagPreview) : [];

    /// <summary>For awards that are in the bag already. While a match loads or runs they are neither shown nor kept.</summary>
    public static void Show(IEnumerable<AppendAward>? awards, string? title = null, bool bQueue = false, bool bPreview = false) =>
        Show(new AwardItem(awards) { Title = title, TagQueue = bQueue, TagPreview = bPreview });

    /// <inheritdoc cref="Show(IEnumerable{AppendAward}, string, bool, bool)"/>
    public static void Show(AwardItem item)
    {
        if (!BattleLoadingState.IsInstanceActive && !BattleState.IsInstanceActive)
        {
            ShowWith(window => window.Add(item));
        }
    }

    public static void Show(AppendAward award, string? title = null, bool bQueue = false) => Show([award], title, bQueue);

    /// <summary>Shows a skin or a board on the stage without giving it.</summary>
    public static void GoodsPreview(GoodsData gd) => Show([new AppendAward(new Award { Id = gd.ID, Count = 1 }, 0)], bPreview: true);

    public void Update()
    {
        if (_curItem == null)
        {
            Close();
        }
    }

    protected override void OnInitialize()
    {
        _wasCityLit = CityLight.IsVisable;
        CityLight.IsVisable = false;
    }

    protected override void OnUninitialize()
    {
        if (_wasCityLit && CityLight.HasInstance)
        {
            CityLight.IsVisable = true;
        }
    }

    private void Add(AwardItem item)
    {
        _waiting.Enqueue(item);
        if (_curItem == null)
        {
            ShowNext();
        }
    }

    private void ShowNext()
    {
        if (!_waiting.TryDequeue(out _curItem))
        {
            return;
        }

        Grid.HideAll();
        Queue.HideAll();
        imgBg.SetActive(_curItem.ShowGoods.Count > 0);
        Stage.InitUI(_curItem.FullShowGoods, _curItem.TagPreview ? OnPreviewShowFinish : OnFullShowFinish, _curItem.TagPreview);
    }

    private void OnPreviewShowFinish()
    {
        _waiting.Clear();
        _curItem = null;
    }

    private void OnFullShowFinish()
    {
        Stage.HideAll();
        if (_curItem!.TagQueue)
        {
            imgBg.SetActive(false);
            Queue.InitUI(_curItem.ShowGoods, ShowNext);
        }
        else
        {
            Grid.InitUI(_curItem.Title, _curItem.ShowGoods, ShowNext);
        }
    }
}
