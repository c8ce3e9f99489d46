/*
 * Writes a finished match as plain text: a block for each round from 1 up to the current one, then
 * the final placing. Print walks the rounds and hands the players who have a statistic for that
 * round to PrintRound. That method has Fight word the outcome and PrintList write the lists of
 * pieces and items. Nothing is stored between calls, so the text depends on the context alone,
 * which must not have been taken down yet.
 */
namespace Vexmoor.Workbench;

/// <summary>Tells a finished match round by round, from the players' statistics.</summary>
public static class MatchReport
{
    public static void Print(BattleContext context, TextWriter output)
    {
        List<BattlePlayer> players = context.PlayerMgr.PlayerList;
        for (int round = 1; round <= context.CurRound; round++)
        {
            (BattlePlayer Player, BattlePlayerRoundStat Stat)[] present =
                [.. players.Select(player => (player, Stat: player.Stat.GetRoundStat(round, false)!)).Where(entry => entry.Stat != null)];
            // The note starts with LoseHpRound itself and stays for the rounds after it.
            string dusk = round >= context.ModeCfgBase.LoseHpRound ? ", dusk halves everybody's health" : "";
            // One present player with a fight against beasts is enough to label the round for
            // everyone.
            output.WriteLine($"Round {round}{(present.Any(entry => entry.Stat.IsMonster) ? ", against the beasts" : "")}{dusk}");
            foreach ((BattlePlayer player, BattlePlayerRoundStat stat) in present)
            {
                PrintRound(player, stat, output);
            }

            output.WriteLine();
        }

        // Index counts from 0, hence the 1 added below. Players of one team share its number.
        foreach ((int rank, BattleTeam team) in context.PlayerMgr.RankedTeamList.Index())
        {
            foreach (BattlePlayer player in team.PlayerList)
            {
                // The number of round statistics serves as the round of the fall, which holds only
                // while the list has one entry for each round played.
                string end = player.IsFinish ? $"fell in round {player.Stat.RoundStats.Count}" : $"stands with {player.Hp} health";
                output.WriteLine(
                    $"{rank + 1}. {player.UserName} {end}: {player.Stat.WindRound} rounds won, {player.Stat.FailRoundCount} lost.");
            }
        }

        output.WriteLine();
    }

    private static void PrintRound(BattlePlayer player, BattlePlayerRoundStat stat, TextWriter output)
    {
        // Without an end time there was no fight to tell, but the line about leaving the match
        // below can still be written.
        if (stat.BeTimeSec > 0)
        {
            output.WriteLine($"  {player.UserName} {Fight(player, stat)}. Health {stat.BeHp}, gold {stat.BeMoney}, level {stat.BsLvl}.");
            PrintList(output, "buys", stat.BuyChessList.Select(PieceName));
            PrintList(output, "stars up", stat.UpgradeChessList.Select(PieceName));
            PrintList(output, "sells", stat.RecycleChessList.Select(PieceName));
            PrintList(output, "makes", stat.EquipComposeList.Select(ItemName));
            PrintList(output, "fields", stat.BsSelfContest.Select(PieceWithItems));
            PrintList(output, "finds", stat.DropEquip.Select(ItemName));
        }

        // The last statistic of a finished player marks the round of the exit, so earlier rounds
        // stay silent.
        if (player.IsFinish && stat == player.Stat.RoundStats[^1])
        {
            output.WriteLine($"  {player.UserName} is out, in place {player.Context.PlayerMgr.GetTeamRank(player.Team) + 1}.");
        }
    }

    private static string Fight(BattlePlayer player, BattlePlayerRoundStat stat)
    {
        string enemy = stat.IsMonster ? "the beasts" : player.Context.PlayerMgr.GetPlayer(stat.TargetPlayerId)?.UserName ?? "nobody";
        string time = $"{stat.BeTimeSec - stat.BsTimeSec} s";
        // The price of a loss is health before minus health after, so 40 down to 33 pays 7.
        // Results other than a win or a loss are told as a draw.
        return stat.RoundResult switch
        {
            WINTYPE.WINTYPE_WIN => $"beats {enemy} in {time} with {stat.SelfLeftChess.Count} standing",
            WINTYPE.WINTYPE_FAIL => $"loses to {enemy} in {time} and pays {stat.BsHp - stat.BeHp}",
            _ => $"draws with {enemy} after {time}",
        };
    }

    private static void PrintList(TextWriter output, string verb, IEnumerable<string> names)
    {
        // Equal names are merged and counted: a name bought twice becomes "2 Name", a single one
        // stands without a number. An empty list writes no line.
        string list = string.Join(", ", names.CountBy(name => name).Select(name => name.Value > 1 ? $"{name.Value} {name.Key}" : name.Key));
        if (list != "")
        {
            // The verb is padded to 9 characters because the longest, "stars up", has 8.
            output.WriteLine($"      {verb,-9}{list}");
        }
    }

    private static string PieceName(uint entityResId)
    {
        ChessmanCardRes card = ChessmanCardResManager.Instance.GetResByEntityId(entityResId)!;
        // Level 1 shows no stars, level 2 shows two and level 3 three.
        return card.Name + (card.CardLvl > 1 ? new string('*', (int)card.CardLvl) : "");
    }

    private static string PieceWithItems(Contest piece) =>
        PieceName(piece.ChessId) + (piece.Equip.Count > 0 ? $" ({string.Join(" + ", piece.Equip.Select(ItemName))})" : "");

    /// <summary>
    /// An id without a record or a name is printed as its number.
    /// </summary>
    private static string ItemName(uint id) => BattleMetas.Instance.GetEquipmentRes(id)?.LocalizedName ?? $"{id}";
}
