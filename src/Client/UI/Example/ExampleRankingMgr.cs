namespace Vexmoor.Client;

public enum ExampleRankingKind
{
    Moor,
    Friends,
    Team,
}

/// <summary>Holds the data of <see cref="UIExampleRanking"/>. A real manager fills itself from the server's answers.</summary>
[AutoCreateSingleton]
public sealed class ExampleRankingMgr : Singleton<ExampleRankingMgr>
{
    private readonly Dictionary<ExampleRankingKind, ExampleRanker[]> _rankings = [];

    public event Action? Changed;

    /// <summary>None until that ranking has arrived.</summary>
    public ExampleRanker[]? Get(ExampleRankingKind kind) => _rankings.GetValueOrDefault(kind);

    public void Set(ExampleRankingKind kind, ExampleRanker[] ranking)
    {
        _rankings[kind] = ranking;
        Guarded.Call(Changed);
    }
}
