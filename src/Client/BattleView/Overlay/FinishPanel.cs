/*
 * Fills one panel for two occasions: the local player dropping out, and the end of the match. Both
 * go through the private Show, which needs at least one player, since the portrait and the round
 * number come from the first. The flag isOver decides whether the crown or the choice to stay
 * appears.
 */
namespace Vexmoor.Client;

/// <summary>Says that the local player is out, or who has won, and offers to leave.</summary>
[NeedsRect]
public sealed class FinishPanel : Component
{
    public Text Title = null!;
    public Text Place = null!;
    public Image Picture = null!;
    public SceneObject Crown = null!;
    public SceneObject Stay = null!;

    public void ShowOut(BattlePlayer player, int rank) => Show("Battle_Finish_5", [player], rank, isOver: false);

    public void ShowEnd(BattleContext context, int rank) =>
        Show("Battle_Winner", context.PlayerMgr.RankedTeamList[0].PlayerList, rank, isOver: true);

    public void Hide() => SceneObject.SetActive(false);

    public void Leave() => BattleState.Instance.ProcessLeaveBattle();

    private void Show(string titleKey, List<BattlePlayer> players, int rank, bool isOver)
    {
        Title.Value = string.Format(Localization.GetText(titleKey), string.Join(" & ", players.Select(player => player.UserName)));
        // The rank is shown only for a human host; without one, or with a bot, the line gives the
        // current round instead.
        Place.Value = BattleStuff.HostPlayer is { IsComputer: false } host
            ? $"{host.UserName} · {string.Format(Localization.GetText("Battle_Finish_Rank"), rank)}"
            : string.Format(Localization.GetText("Battle_RoundCount"), players[0].Context.CurRound);
        Picture.Sprite = PlayerRow.PortraitOf(players[0]);
        Crown.SetActive(isOver);
        Stay.SetActive(!isOver);
        SceneObject.SetActive(true);
    }
}
