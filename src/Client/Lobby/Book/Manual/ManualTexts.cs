namespace Vexmoor.Client;

/// <summary>The texts of the manual and the guide. Their numbers are those of the running match, and else of the main mode.</summary>
public static class ManualTexts
{
    // All pieces wear out by the same timer.
    private static int SecondsToTire =>
        ComBase.GetComMeta<ResTimer>(ChessmanCardResManager.Instance.HeroCards[0][0].EntityRes)!.Clips[0].DelayMs / 1000;

    /// <summary>The texts of the keys prefix0, prefix1 and so on that exist and are not empty.</summary>
    public static IEnumerable<string> Numbered(string prefix, int count) =>
        Enumerable.Range(0, count).Select(number => Localization.GetTextSimple(prefix + number, out string? text) ? text : "")
            .Where(text => text != "");

    /// <summary>A part of a text that "|" divides; empty when it has no such part.</summary>
    public static string Part(string text, int index) => text.Split('|').ElementAtOrDefault(index) ?? "";

    public static string Section(string key) => Localization.GetText(key,
        NumbersOf(key, BattleStuff.BattleContext?.ModeCfgBase as VexmoorModeCfg ?? BattleConfig.Instance.VexmoorModeCustom[0]));

    private static object[] NumbersOf(string key, VexmoorModeCfg rules) => key switch
    {
        "Manual_Match_2" => [rules.MaxPlayerHp],
        "Manual_Match_3" => [SecondsToTire, rules.MaxBattleTimeSec],
        "Manual_Match_4" => [rules.LoseHpRound],
        "Manual_Match_5" => [rules.SurrenderRound],
        "Manual_Gold_1" => [rules.RoundAddGold.Max(), rules.PlayerWinAddGold, rules.MaxGold],
        "Manual_Gold_2" => [FixedMath.One / Math.Max(1, rules.GoldInterestRate), rules.GoldInterestMaxVal],
        "Manual_Gold_3" =>
            [Array.FindIndex(rules.WinComboAddGold, gold => gold > 0), rules.WinComboAddGold.Max(), rules.LoseComboAddGold.Max()],
        "Manual_Stall_1" => [rules.ShopCardCount, rules.ShopRefreshCost],
        "Manual_Stall_3" => [rules.RoundAddExp, rules.LearningGainExp, rules.LearningCostGold],
        "Manual_Pieces_1" => [rules.SameChessmanAssembleCount],
        "Manual_Pieces_4" => [rules.MaxCardInHand],
        "Manual_Equip_2" => [rules.ChessmanMaxEquipmentCnt],
        "Manual_Beasts_1" => [string.Join(Localization.GetText("Book_ListComma"), rules.RoundWildChessmans.Select(wild => wild.Round))],
        _ => [],
    };
}
