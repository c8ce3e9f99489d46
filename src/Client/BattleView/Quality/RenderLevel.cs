namespace Vexmoor.Client;

/// <summary>How much drawing the picture may cost. The numbers are stored.</summary>
public enum RenderLevel
{
    Low,
    Middle,
    High,
    VeryHigh,

    /// <summary>No level has been applied yet.</summary>
    Unknown,
}

/// <summary>The numbers are stored.</summary>
public enum TargetFrameRateLevel
{
    Low,
    High,
}

/// <summary>Hears of every render level that is set, but not of the one that holds when it registers.</summary>
public interface IRenderLevelObject
{
    void SetRenderLevel(RenderLevel level);
}
