namespace Vexmoor.Client;

/// <summary>All that a row shows, ready to be shown, so that filling it loads and builds nothing.</summary>
public sealed record ExampleRanker(string Place, string Name, string Rank, string Points, Sprite? Face, string Figure, bool IsOwn);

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
        _ranker = p as ExampleRanker;
        if (_ranker == null)
        {
            return;
        }

        Ground.Sprite = _ranker.IsOwn ? Own : Plain;
        Face.Sprite = _ranker.Face;
        Place.Value = _ranker.Place;
        Player.Value = _ranker.Name;
        Rank.Value = _ranker.Rank;
        Points.Value = _ranker.Points;
    }

    public void Choose() => UIExampleRanking.Instance.ShowDetails(_ranker!);
}
