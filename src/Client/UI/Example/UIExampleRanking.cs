namespace Vexmoor.Client;

/// <summary>A tabbed window with a long list: the example to copy for a new screen.</summary>
[ResourceConfig("UI/Prefabs/Example/UIExampleRanking", true)]
public sealed class UIExampleRanking : UIMenu<UIExampleRanking>
{
    public TabButtonGroup Tabs = null!;
    public ScrollViewFiller List = null!;
    public SceneObject Empty = null!;
    public SceneObject Details = null!;
    public Image Figure = null!;
    public Text ChosenName = null!;
    public Text ChosenRank = null!;

    private ExampleRanker[][] _rankings = [];

    /// <summary>One ranking for each tab.</summary>
    public static void Show(ExampleRanker[] moor, ExampleRanker[] friends, ExampleRanker[] team) => ShowWith(window =>
    {
        window._rankings = [moor, friends, team];
        window.ShowTab(0);
    });

    public void ShowTab(int index)
    {
        ExampleRanker[] ranking = _rankings[index];
        Tabs.CurIndex = index;
        Empty.SetActive(ranking.Length == 0);
        Details.SetActive(ranking.Length > 0);
        List.SceneObject.SetActive(ranking.Length > 0);
        List.ItemsParams = ranking;
        List.SkipToIndex(0);
        List.RefreshItems();
        if (ranking is [var best, ..])
        {
            ShowDetails(best);
        }
    }

    public void ShowDetails(ExampleRanker ranker) =>
        (Figure.Sprite, ChosenName.Value, ChosenRank.Value) = (ranker.Figure, ranker.Name, ranker.Rank);
}
