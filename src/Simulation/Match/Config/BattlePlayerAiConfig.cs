namespace Vexmoor.Simulation;

/// <summary>How bots below a rating play.</summary>
public sealed class BattlePlayerAiConfig
{
    public int MaxMmr;
    public bool CanEquip = true;
    [FixedNumber] public long DelayRatio = FixedMath.One;
    [FixedNumber(true)] public long FarSightProb = 600_000;
    public int MaxDoubleCardCnt = 2;
    public PlayerRoundAiConfig[] RoundAiConfigs = [new()];
}

/// <summary>How a bot plays from a round on.</summary>
public sealed class PlayerRoundAiConfig
{
    public static readonly PlayerRoundAiConfig Default = new();

    public int StartRound = 1;
    public int ExpThresh;
    public bool CanAddExp = true;

    /// <summary>In falling order of health.</summary>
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

public sealed class PlayerRoundHpAiConfig
{
    public static readonly PlayerRoundHpAiConfig Default = new();

    public int HpThresh = 100;
    public bool FarSight;
    public int GoldThresh;
}
