namespace Vexmoor.Client;

/// <summary>Where a player stood on the ladder before and after a match.</summary>
public sealed record CupChange
{
    /// <summary>The whole change of the rating.</summary>
    public required int mmrTemp { get; init; }

    public required uint oldMMR { get; init; }

    public required CupData oldCurrentCupData { get; init; }

    public required CupData oldNextCupData { get; init; }

    /// <summary>The way from the old cup to its next, from 0 to 1; 0 in the top cup.</summary>
    public required float oldNorMMR { get; init; }

    public required CupData newCupData { get; init; }

    public required CupData newNextCupData { get; init; }

    /// <summary>The way from the new cup to its next, from 0 to 1; 0 in the top cup.</summary>
    public required float newNorMMR { get; init; }

    /// <summary>The player was in the top cup and still is.</summary>
    public required bool isMaxCup { get; init; }

    /// <summary>The speed factor of the animation.</summary>
    public required int ratioMMR { get; init; }

    public uint oldCup => oldCurrentCupData.Cup;

    /// <summary>How many cups were climbed or lost.</summary>
    public uint cupChangeCount => (uint)Math.Abs((long)newCupData.Cup - oldCup);
}
