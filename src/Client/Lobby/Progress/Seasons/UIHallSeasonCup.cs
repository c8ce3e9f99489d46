/*
 * Reads the reward rows of the running season anew whenever the popup becomes visible.
 */
namespace Vexmoor.Client;

/// <summary>What each cup brings at the end of the running season.</summary>
[ResourceConfig("UI/Prefabs/Hall/Season/UIHallSeasonCup", true)]
public sealed class UIHallSeasonCup : UIMenu<UIHallSeasonCup>
{
    public ScrollViewFiller ScrollView = null!;

    public static void OpneUI() => ShowPopup();

    protected override void OnVisable()
    {
        CfgDataMgr.Instance.GetRankSeasonEvalDataBySeason(SelfPlayerInfo.Instance.PlayerInfo.season.CurRankSeason,
            out List<RankSeasonEvalData> rows);
        // Rows without a description go first, because both DistinctBy here and UISeasonCupItem
        // read Desc[0]. Of several rows with the same first description, the earliest stays.
        ScrollView.ItemsParams = rows.Where(row => row.Desc.Count > 0).DistinctBy(row => row.Desc[0]).ToList();
        ScrollView.RefreshItems();
    }
}
