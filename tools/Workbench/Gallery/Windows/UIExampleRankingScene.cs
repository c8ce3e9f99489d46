/*
 * Fills the ranking window with invented players, from an empty list to a thousand rows, to show
 * its top, middle and loading looks.
 */
namespace Vexmoor.Workbench;

public sealed class UIExampleRankingScene : GalleryScene
{
    private const int OwnPlace = 4;

    private static readonly string[] Animals = ["hare", "fox", "owl"];
    private static readonly string[] Names =
    [
        "Bramwell Fenn", "Hollis", "Odda", "Wrenna", "Tamsin of the Causeway", "提灯旅人", "Верба", "Corrin", "Sương",
    ];
    private static readonly string[] Ranks = ["Moor Crown", "Wisp I", "Wisp II", "Tide I", "Heather III"];

    /// <summary>
    /// Names, faces and models repeat, while the ranks split the list into equal blocks: with 1000
    /// rows each of the five covers 200, so index 640 has "Tide I". Points fall by 3 per place. A
    /// count of 0 never reaches the division.
    /// </summary>
    public static ExampleRanker[] Rankers(int count) => [.. Enumerable.Range(0, count).Select(i => new ExampleRanker(
        NumberText.Of(i + 1), Names[i % Names.Length], Ranks[i * Ranks.Length / count], NumberText.Of(4200 - 3 * i),
        Assets.Load<Sprite>($"art/face-{Animals[i % Animals.Length]}"), $"role/prefabs/p00{i % 3 + 1}:p00{i % 3 + 1}_q2",
        IsOwn: i + 1 == OwnPlace))];

    /// <summary>
    /// The data is set before the window opens, so that it has rows to show.
    /// </summary>
    public static void Show(int rows)
    {
        ExampleRankingMgr.Instance.Set(ExampleRankingKind.Moor, Rankers(rows));
        UIExampleRanking.Show();
    }

    public void Top() => Show(1000);

    public void Scrolled()
    {
        Show(1000);
        UIExampleRanking.Instance.List.SkipToIndex(640);
    }

    public void ShortList() => Show(5);

    public void EmptyList() => Show(0);

    /// <summary>
    /// Asks for the friends' ranking, for which this class sets no rows.
    /// </summary>
    public void Loading() => UIExampleRanking.Show(ExampleRankingKind.Friends);
}
