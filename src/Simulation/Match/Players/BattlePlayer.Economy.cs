namespace Vexmoor.Simulation;

// Health, gold, experience and streaks.
public sealed partial class BattlePlayer
{
    public int Hp
    {
        get => this[BattlePlayerAttrType.Hp].Value;
        set => this[BattlePlayerAttrType.Hp].Value = value;
    }

    /// <summary>
    /// Rules change it through <see cref="GainGold"/> and <see cref="CostGold"/>; the setter is for the tutorial and tools.
    /// </summary>
    public int Gold
    {
        get => this[BattlePlayerAttrType.Gold].Value;
        set => this[BattlePlayerAttrType.Gold].Value = value;
    }

    /// <summary>The gold that the purse still takes. What is gained beyond it is lost.</summary>
    public int PurseRoom => Math.Max(0, Rules.MaxGold - Gold);

    /// <summary>What the present gold earns at the next payday.</summary>
    public int Interest => (int)Math.Min(Rules.GoldInterestRate * Gold / FixedMath.One, Rules.GoldInterestMaxVal);

    /// <summary>All experience since the start; the level follows from it.</summary>
    public int Exp
    {
        get => this[BattlePlayerAttrType.Exp].Value;
        set => this[BattlePlayerAttrType.Exp].Value = value;
    }

    /// <summary>The level in the match, which is also the number of pieces allowed on the board.</summary>
    public int MatchLevel => this[BattlePlayerAttrType.Level].Value;

    public BattlePlayerLvlInfo LvlInfo => Rules.PlayerLvlInfos[MatchLevel];

    public bool IsTopLevel => MatchLevel >= Rules.PlayerLvlInfos.Length - 1;

    /// <summary>The streak: wins in a row count upward, losses downward.</summary>
    public int RoundResultCombo
    {
        get;
        set
        {
            RoundResultComboCallback.Invoke(value);
            field = value;
        }
    }

    /// <summary>The health that the last tired damage took.</summary>
    public int TiredHp { get; set; }

    /// <summary>Tired damage has put the player out, and not a fight or the player's own wish.</summary>
    public bool IsTiredOut { get; set; }

    public void SetHp(int value) => Hp = value;

    public void SetGold(int value) => Gold = value;

    public void GainGold(MONEYSOURCE src, int val)
    {
        int gain = Math.Min(val, PurseRoom);
        if (gain <= 0)
        {
            return;
        }

        Gold += gain;
        CurRoundStat?.AddGainMoney(src, (uint)gain);
    }

    /// <summary>The caller has checked the balance.</summary>
    public void CostGold(PAYSOURCE src, int val)
    {
        Gold -= val;
        CurRoundStat?.AddPayMoney(src, (uint)val);
    }

    /// <summary>Adds experience, but none beyond the top level's threshold.</summary>
    public void GainExp(int amount) => Exp += (int)Math.Max(0, Math.Min((long)Rules.PlayerLvlInfos[^1].Exp - Exp, amount));

    public CommandExecResult DoLearning()
    {
        if (IsFinish)
        {
            return CommandExecResult.SelfInvalid;
        }

        if (Gold < Rules.LearningCostGold)
        {
            return CommandExecResult.ResInValid;
        }

        if (IsTopLevel)
        {
            return CommandExecResult.OverLimit;
        }

        GainExp(Rules.LearningGainExp);
        CostGold(PAYSOURCE.READ_CHESS, Rules.LearningCostGold);
        CurRoundStat.AddExpCnt++;
        TryCheckOverLimitBattleChess();
        return CommandExecResult.Success;
    }

    private void OnExpChange(int exp)
    {
        int level = 1;
        while (level + 1 < Rules.PlayerLvlInfos.Length && Rules.PlayerLvlInfos[level + 1].Exp <= exp)
        {
            level++;
        }

        this[BattlePlayerAttrType.Level].Value = level;
    }
}
