/*
 * Shows the ranking of the chosen tab and the details of one ranker. ShowTab and the manager's
 * Changed event both lead to Refresh, which asks the manager for the current array and sets the
 * whole window from it. A chosen row calls ShowDetails directly.
 */
namespace Vexmoor.Client;

/// <summary>A tabbed window with a long list: the example to copy for a new screen. It listens to its manager and holds no data.</summary>
[ResourceConfig("UI/Prefabs/Example/UIExampleRanking", true)]
public sealed class UIExampleRanking : UIMenu<UIExampleRanking>
{
    public TabButtonGroup Tabs = null!;
    public ScrollViewFiller List = null!;
    public SceneObject Loading = null!;
    public SceneObject Empty = null!;
    public SceneObject Details = null!;
    public ModelView Figure = null!;
    public Text ChosenName = null!;
    public Text ChosenRank = null!;

    public static void Show(ExampleRankingKind kind = ExampleRankingKind.Moor) => ShowWith(window => window.ShowTab((int)kind));

    public void ShowTab(int index)
    {
        Tabs.CurIndex = index;
        List.SkipToIndex(0);
        Refresh();
    }

    public void ShowDetails(ExampleRanker ranker)
    {
        Figure.Show(ranker.Figure);
        ChosenName.Value = ranker.Name;
        ChosenRank.Value = ranker.Rank;
    }

    protected override void OnInitialize() => ExampleRankingMgr.Instance.Changed += Refresh;

    /// <summary>
    /// Otherwise the manager would go on calling Refresh on a window that is gone.
    /// </summary>
    protected override void OnUninitialize() => ExampleRankingMgr.Instance.Changed -= Refresh;

    private void Refresh()
    {
        // The tab index is cast to the kind, so the tabs must stand in the enum's order: 0 is
        // Moor, 2 is Team.
        ExampleRanker[]? ranking = ExampleRankingMgr.Instance.Get((ExampleRankingKind)Tabs.CurIndex);
        bool hasRows = ranking is { Length: > 0 };
        // Null means not yet arrived and shows Loading; an empty array shows Empty instead.
        Loading.SetActive(ranking == null);
        Empty.SetActive(ranking is []);
        Details.SetActive(hasRows);
        List.SceneObject.SetActive(hasRows);
        List.ItemsParams = ranking;
        List.RefreshItems();
        if (hasRows)
        {
            ShowDetails(ranking![0]);
        }
    }
}
