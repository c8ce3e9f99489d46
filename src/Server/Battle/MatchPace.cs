namespace Vexmoor.Server;

/// <summary>Between which limits a match can go. Honest play keeps well inside them.</summary>
internal static class MatchPace
{
    public const int ShortestRoundMs = 8000;

    /// <summary>From an elimination to the end of its round.</summary>
    public const int LongestFightMs = 60_000;

    /// <summary>People may give up at once, but a bot is out only when its health is gone.</summary>
    public const int ShortestBotLifeMs = 120_000;
}
