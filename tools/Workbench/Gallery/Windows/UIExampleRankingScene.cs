namespace Vexmoor.Workbench;

public sealed class UIExampleRankingScene : GalleryScene
{
    private const int OwnPlace = 4;

    private static readonly string[] Animals = ["owl", "fox", "badger", "hare", "frog", "deer", "bear", "sheep"];
    private static readonly string[] Names =
    [
        "Bramwell Fenn", "Hollis", "Odda", "Wrenna", "Tamsin of the Causeway", "提灯旅人", "Верба", "Corrin", "Sương",
    ];
    private static readonly string[] Ranks = ["Moor Crown", "Wisp I", "Wisp II", "Tide I", "Heather III"];

    public static ExampleRanker[] Rankers(int count) => [.. Enumerable.Range(0, count).Select(i => new ExampleRanker(
        $"{i + 1:N0}", Names[i % Names.Length], Ranks[i * Ranks.Length / count], $"{4200 - 3 * i:N0}",
        Assets.Load<Sprite>($"art/face-{Animals[i % Animals.Length]}"), Assets.Load<Sprite>($"art/avatar-{Animals[i % Animals.Length]}"),
        IsOwn: i + 1 == OwnPlace))];

    public void Top() => UIExampleRanking.Instance.ShowTab(0);

    public void Scrolled() => UIExampleRanking.Instance.List.SkipToIndex(640);

    public void ShortList() => UIExampleRanking.Instance.ShowTab(1);

    public void EmptyList() => UIExampleRanking.Instance.ShowTab(2);

    protected internal override void Open() => UIExampleRanking.Show(Rankers(1000), Rankers(5), []);
}
