namespace Vexmoor.Client;

public enum GoldType
{
    Base,
    Win,
    Wins,
    Loses,
    Interest,
    Kill,
    Total,
}

/// <summary>One part of an income.</summary>
public sealed record GoldViewData(GoldType CurType, int Value);

/// <summary>What a player may expect at the next preparation, if the streak holds.</summary>
/// <param name="Win">Paid apart from the rest, for winning this round's fight.</param>
public readonly record struct GoldForecast(int Base, int Interest, int Wins, int Loses, int Win)
{
    public int Income => Base + Interest + Wins + Loses;

    public static GoldForecast For(BattlePlayer player)
    {
        var match = (VexmoorContext)player.Context;
        BattleModeConfigBase rules = match.ModeCfgBase;

        // The round's number has risen already when its start is announced, but its income is still to come.
        bool isPayday = match is { CurPhase: RoundPhase.RoundStart, CurRound: > 1 };
        bool isFightAhead = !isPayday && match.IsPlayerRound && player.BattleArea.State < BattleAreaState.FightOver;
        int streak = Math.Abs(player.RoundResultCombo) + (isFightAhead ? 1 : 0);
        bool isLosing = player.RoundResultCombo < 0;
        int room = player.PurseRoom;
        int Fitting(int gold)
        {
            int paid = Math.Min(gold, room);
            room -= paid;
            return paid;
        }

        // In the order in which the match pays them.
        return new GoldForecast(
            Interest: Fitting(player.Interest),
            Base: Fitting(rules.RoundAddGold.AtOrLast(isPayday ? match.CurRound : match.CurRound + 1)),
            Wins: Fitting(isLosing ? 0 : rules.WinComboAddGold.AtOrLast(streak)),
            Loses: Fitting(isLosing ? rules.LoseComboAddGold.AtOrLast(streak) : 0),
            Win: match.IsPlayerRound ? Math.Min(rules.PlayerWinAddGold, player.PurseRoom) : 0);
    }
}
