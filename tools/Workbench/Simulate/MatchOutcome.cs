namespace Vexmoor.Workbench;

/// <summary>How a simulated match ended. <paramref name="Places"/> lists the players' ids, the winner first.</summary>
public sealed record MatchOutcome(
    int Seed, int Rounds, int Frames, uint Winner, string Digest, double Seconds, double TimesRealTime, double BytesPerFrame, uint[] Places)
{
    public FinalBoard[] Boards { get; init; } = [];

    /// <summary>What went wrong in the match, or null.</summary>
    public string? Fault { get; init; }
}

/// <summary>A player's last board, and the card ids bought and the equipment ids gained on the way to it.</summary>
public sealed record FinalBoard(int Place, uint Level, uint[] Pieces, uint[] Equipment, uint[] Bought, uint[] Gained)
{
    public static FinalBoard Of(BattlePlayer player)
    {
        List<BattlePlayerRoundStat> rounds = player.Stat.RoundStats;
        BattlePlayerRoundStat last = rounds.FindLast(round => round.SelfContest.Count > 0) ?? rounds[^1];
        return new FinalBoard(
            (int)player.Context.PlayerMgr.GetTeamRank(player.Team) + 1,
            Math.Max(last.RsLvl, last.BsLvl),
            [.. last.SelfContest.Select(piece => ChessmanCardRes.EntityResIdToCardId(piece.ChessId)).Distinct()],
            [.. last.SelfContest.SelectMany(piece => piece.Equip).Distinct()],
            [.. rounds.SelectMany(round => round.BuyChessList).Select(ChessmanCardRes.EntityResIdToCardId)],
            [.. rounds.SelectMany(round => round.DropEquip.Concat(round.EquipComposeList))]);
    }
}
