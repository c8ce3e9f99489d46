namespace Vexmoor.Client;

/// <summary>The watched player's next income, part by part, and the shop's chances at this level and the next.</summary>
/// <remarks>A template leaves out the half that it does not show.</remarks>
[NeedsRect]
public sealed class UIChessmanGoldProbabilityTip : Component
{
    private const int OnePercent = 10_000;

    /// <summary>Base, interest, victory, win streak, loss streak.</summary>
    public UITextValueElement? GoldValues;
    public UITextValueElement? CurLevelProbability;
    public UITextValueElement? NextLevelProbability;

    public void FreshView()
    {
        if (BattleStuff.LockPlayer is not { } player)
        {
            return;
        }

        var gold = GoldForecast.For(player);
        GoldValues?.SetValue($"+{gold.Base}", $"+{gold.Interest}", $"+{gold.Win}", $"+{gold.Wins}", $"+{gold.Loses}");
        CurLevelProbability?.SetValue(ChancesAt(player.LvlInfo));
        NextLevelProbability?.SceneObject.SetActive(!player.IsTopLevel);
        if (!player.IsTopLevel)
        {
            NextLevelProbability?.SetValue(ChancesAt(player.Context.ModeCfgBase.PlayerLvlInfos[player.MatchLevel + 1]));
        }
    }

    private static object[] ChancesAt(BattlePlayerLvlInfo level) =>
        [.. level.CardProbByQuality.Select(chance => $"{chance / OnePercent}%")];
}
