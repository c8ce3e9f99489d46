namespace Vexmoor.Simulation;

/// <summary>How bots below a rating play.</summary>
public sealed class BattlePlayerAiConfig
{
    /// <summary>For bots whose rating is below this.</summary>
    public int MaxMmr;

    /// <summary>Whether they use equipment.</summary>
    public bool CanEquip = true;

    /// <summary>How slowly they act: the usual pauses times this.</summary>
    [FixedNumber] public long DelayRatio = FixedMath.One;

    /// <summary>How often they buy for a synergy to come, where their health lets them.</summary>
    [FixedNumber(true)] public long FarSightProb = 600_000;

    /// <summary>With this many pairs they buy no further copy, unless it makes a star.</summary>
    public int MaxDoubleCardCnt = 2;

    /// <summary>How they spend, by round.</summary>
    public PlayerRoundAiConfig[] RoundAiConfigs = [new()];
}

/// <summary>How a bot plays from a round on.</summary>
public sealed class PlayerRoundAiConfig
{
    public static readonly PlayerRoundAiConfig Default = new();

    /// <summary>From which round on this holds.</summary>
    public int StartRound = 1;

    /// <summary>With less experience than this they buy some as soon as they can.</summary>
    public int ExpThresh;

    /// <summary>Whether they buy experience at all.</summary>
    public bool CanAddExp = true;

    /// <summary>How they spend at which health, the highest first.</summary>
    public PlayerRoundHpAiConfig[] HpCfgs = [];

    /// <summary>The band with the lowest threshold that the health does not exceed; above all of them, the first.</summary>
    public PlayerRoundHpAiConfig GetHpConfig(int hp)
    {
        if (HpCfgs is not { Length: > 0 })
        {
            return PlayerRoundHpAiConfig.Default;
        }

        int below = 0;
        while (below < HpCfgs.Length && HpCfgs[below].HpThresh >= hp)
        {
            below++;
        }

        return HpCfgs[Math.Max(0, below - 1)];
    }
}

/// <summary>How a bot spends at some health.</summary>
public sealed class PlayerRoundHpAiConfig
{
    public static readonly PlayerRoundHpAiConfig Default = new();

    /// <summary>Up to which health this holds.</summary>
    public int HpThresh = 100;

    /// <summary>Whether it may buy for a synergy to come, not only for what counts now.</summary>
    public bool FarSight;

    /// <summary>The gold that it saves.</summary>
    public int GoldThresh;
}
