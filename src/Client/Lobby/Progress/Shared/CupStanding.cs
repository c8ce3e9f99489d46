namespace Vexmoor.Client;

/// <summary>Where a rating stands on the ladder.</summary>
public readonly record struct CupStanding(CupData Cup, uint Rating)
{
    /// <summary>The top cup is its own next one.</summary>
    public CupData Next => CupDataMgr.Instance.GetCupDataByCupID(Cup.Cup + 1)!;

    public bool IsTop => Next.Score <= Cup.Score;

    /// <summary>Above the cup's floor.</summary>
    public uint Points => Rating - Math.Min(Rating, Cup.Score);

    /// <summary>From this cup to the next; 0 in the top cup.</summary>
    public uint Span => IsTop ? 0 : Next.Score - Cup.Score;

    /// <summary>From 0 to 1; 0 in the top cup.</summary>
    public float Fill => IsTop ? 0 : Points / (float)Span;

    /// <summary>"64/100"; in the top cup the points alone.</summary>
    public string ValueText => IsTop ? NumberText.Exact(Points) : Localization.GetText("MainPlayer_MMRAndScore", Points, Span);

    public string Name => Localization.GetCfgText(Cup.Name);

    public Sprite? Picture => UIAtlasManager.Instance.LoadSprite(Cup.Icon);

    public Sprite? Icon => UIAtlasManager.Instance.LoadSprite(Cup.Icon2);

    public static CupStanding Of(uint rating) => new(CupDataMgr.Instance.GetCupDataByScore(rating)!, rating);

    /// <summary>At the cup's floor.</summary>
    public static CupStanding Of(CupData cup) => new(cup, cup.Score);
}
