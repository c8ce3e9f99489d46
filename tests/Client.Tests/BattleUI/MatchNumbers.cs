/*
 * Reads the texts of the info, synergy, player and damage panels and compares them with values
 * worked out from the BattlePlayer. AssertShown expects that player's board to be the one on show
 * and the counters to have come to rest. AssertDamageShown needs the damage list to be open.
 */
namespace Vexmoor.Client.Tests;

/// <summary>Holds the numbers of the match's screen against the simulation's.</summary>
internal static class MatchNumbers
{
    private static UIBattleInfoPanel Info => UIBattleInfoPanel.Instance;

    public static void AssertShown(BattlePlayer watched)
    {
        Assert.Equal($"{watched.Gold}", Info.Text_Money.Value);
        Assert.Equal(Localization.GetText("Battle_Income", GoldForecast.For(watched).Income), Info.Text_Income.Value);
        Assert.Equal($"Level {watched.MatchLevel}", Info.Text_BtnPlayerLevel.Value);
        Assert.Equal($"{watched.OwnPieces.Count}/{watched.MatchLevel}", Info.Text_ChessmanCount.Value);
        // The text shows the progress since LvlInfo.Exp, between two tags. With 12 points and a
        // level value of 10 it must contain ">2<".
        Assert.Contains($">{watched.Exp - watched.LvlInfo.Exp}<", Info.Text_Exp.Value);
        UIBattleGroupBuffPanel synergies = UIBattleGroupBuffPanel.Instance;
        Assert.Equal(
            UIBattleHelper.GetIdentityOrder(watched.BattleCardsData.Identities, valid: false)
                .Select(record => (record.Res.LocalizedName, record.EffectNum, $"{record.ActiveCount}")).Order(),
            synergies.ActiveBuffs.Concat(synergies.UnActiveBuffs)
                .Select(row => (row.Text_Name.Value, row.GetBuffProgress(), row.Text_GrounpCount.Value.Split('>', '<')[2])).Order());
        Assert.All(UIBattlePlayerPanel.Instance.BattlePlayerSimpleList.Where(row => !row.PlayerData.IsFinish), AssertRow);
    }

    /// <summary>
    /// The simulation's side is sorted from high to low and the rows are taken as they stand, so
    /// their order is checked too.
    /// </summary>
    public static void AssertDamageShown(BattlePlayerRoundStat fight) => Assert.Equal(
        fight.ChessmanStatDict.Values.Select(piece => piece.TotalDamage / FixedMath.One).OrderDescending().Select(NumberText.Exact),
        UIBattleDPSPanel.Instance.SceneObject.GetComponentsInChildren<UIDPSElement>().Select(row => row.Text_DPS.Value));

    private static void AssertRow(UIBattlePlayerElement row)
    {
        BattlePlayer player = row.PlayerData;
        // FindIndex gives -1 when no mark is lit, and StreakMarkOf has to agree with that as well.
        Assert.Equal(
            ($"{player.Hp}", $"{player.Gold}", $"{player.MatchLevel}", UIBattlePlayerElement.StreakMarkOf(player.RoundResultCombo)),
            (row.Text_HP.Value, row.Text_Money.Value, row.Text_Level.Value, Array.FindIndex(row.StreakMarks, mark => mark.ActiveSelf)));
    }
}
