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

        string opponent = player.Context.PlayerMgr.GetPlayer(stat.TargetPlayerId) is { } enemy
            ? Marked(enemy)
            : UIBattleHelper.WildRoundName(line.RoundIndex);
        PlayerMatchElement.SetValue(Marked(player), opponent, stat.SelfLeftChess.Count, stat.EnemyLeftChess.Count);
    }

    private static string Marked(BattlePlayer player) =>
        player.CampId == BattleStuff.HostCamp ? $"<color=#5fb526>{UIBattleHelper.NameOf(player)}</color>" : UIBattleHelper.NameOf(player);
}
