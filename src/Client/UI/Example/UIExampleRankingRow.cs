namespace Vexmoor.Client;

/// <summary>All that a row shows, ready to be shown, so that filling it loads and builds nothing.</summary>
public sealed record ExampleRanker(string Place, string Name, string Rank, string Points, Sprite? Face, Sprite? Figure, bool IsOwn);

/// <summary>A row of <see cref="UIExampleRanking"/>.</summary>
public sealed class UIExampleRankingRow : Component, IScrollViewFillItem
{
    public Image Ground = null!;
    public Sprite? Plain;
    public Sprite? Own;
    public Text Place = null!;
    public Image Face = null!;
    public Text Player = null!;
    public Text Rank = null!;
    public Text Points = null!;

    private ExampleRanker? _ranker;

    public void SetFillParam(object? p, int idx)
    {
        if ((_ranker = p as ExampleRanker) == null)
        {
            return;
        }

        (Ground.Sprite, Face.Sprite) = (_ranker.IsOwn ? Own : Plain, _ranker.Face);
        (Place.Value, Player.Value, Rank.Value, Points.Value) = (_ranker.Place, _ranker.Name, _ranker.Rank, _ranker.Points);
    }

    public void Choose() => UIExampleRanking.Instance.ShowDetails(_ranker!);
}
