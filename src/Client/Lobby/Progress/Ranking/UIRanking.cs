namespace Vexmoor.Client;

/// <summary>
/// The season's ranking of the world and of the followed players: the example to copy for a screen with tabs and a long list.
/// </summary>
[ResourceConfig("UI/Prefabs/Hall/Ranking/UIRanking", true)]
public sealed class UIRanking : UIMenu<UIRanking>
{
    public PageHost Panle = null!;
    public UISelfRankItem UISelfRankItem = null!;

    public static void OpneUI(object? arg = null)
    {
        if (SelfPlayerInfo.Instance.PlayerInfo.season.CurRankSeason == 0)
        {
            UIPopupTips.ShowLocalized("SeasonPlay_32");
            return;
        }

        HallRankState.Enter();
    }

    /// <param name="arg">The <see cref="AttachTab"/> that a new window begins with. A hidden one comes back as it was.</param>
    public static void ShowUI(object? arg = null) =>
        ShowWith(window => window.Panle.Show(window.Panle.Current?.param ?? arg as uint? ?? AttachTab.WorldRankView));

    public void OnClickClose()
    {
        HallState.GoBack();
        Close();
    }

    protected override void OnInitialize() => Panle.OnPageShown.Add(_ => UISelfRankItem.IsAway = false);
}
