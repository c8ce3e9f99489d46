/*
 * Holds the data of a match record line and the list item that draws it. The scroll view hands a
 * line to SetFillParam, which shows either the round heading or the fight, never both.
 */
namespace Vexmoor.Client;

/// <summary>A line of the match record: a round's heading, or one player's fight in it.</summary>
public sealed record MathRecordViewData(int RoundIndex, BattlePlayer? Player = null, BattlePlayerRoundStat? RoundStat = null)
{
    public bool IsHead => Player == null;
}

[NeedsRect]
public sealed class UIMatchRecordElement : Component, IScrollViewFillItem
{
    public SceneObject HeadIndex = null!;
    public Text Text_MatchIndex = null!;

    /// <summary>The player, the opponent, and the pieces that each had left.</summary>
    public UITextValueElement PlayerMatchElement = null!;

    private MathRecordViewData? _line;

    public void SetFillParam(object? p, int idx)
    {
        // Compares by reference, as the same line object needs no second drawing. A later change
        // inside its statistics would therefore not show.
        if (p is not MathRecordViewData line || ReferenceEquals(line, _line))
        {
            return;
        }

        _line = line;
        HeadIndex.SetActive(line.IsHead);
        PlayerMatchElement.SceneObject.SetActive(!line.IsHead);
        if (line is not { Player: { } player, RoundStat: { } stat })
        {
            Text_MatchIndex.Value = Localization.GetText("Battle_RoundCount", line.RoundIndex);
            return;
        }

        // No player under the target id means a wild round, which is named by its round number.
        BattlePlayer? enemy = player.Context.PlayerMgr.GetPlayer(stat.TargetPlayerId);
        string opponent = enemy == null ? UIBattleHelper.WildRoundName(line.RoundIndex) : UIBattleHelper.NameOf(enemy);
        PlayerMatchElement.SetValue(UIBattleHelper.NameOf(player), opponent, stat.SelfLeftChess.Count, stat.EnemyLeftChess.Count);
        PlayerMatchElement.Texts[0].Color = ColorOf(player);
        PlayerMatchElement.Texts[1].Color = ColorOf(enemy);
    }

    /// <summary>
    /// Marks everybody of the host's camp. A missing opponent has a null camp, which equals no camp
    /// number, and gets the plain colour.
    /// </summary>
    private static Color ColorOf(BattlePlayer? player) => Theme.Color(player?.CampId == BattleStuff.HostCamp ? "mark.good" : "text.main");
}
