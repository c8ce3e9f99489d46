/*
 * OpenUI either turns the player away with a tip or hands over to HallSeasonArchivesState, and
 * ShowUI builds the list. InitUI asks the player's data for the ranked figures of each season,
 * skips those without any, and gives the rest to the scroll view.
 */
namespace Vexmoor.Client;

/// <summary>Every season in which the player has played ranked matches, the newest first.</summary>
[ResourceConfig("UI/Prefabs/Hall/Season/UIHallSeasonArchives", true)]
public sealed class UIHallSeasonArchives : UIMenu<UIHallSeasonArchives>
{
    public ScrollViewFiller ScrollView = null!;
    public SceneObject goNothing = null!;

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    /// <param name="arg">Anything but none lists the running season also without a match.</param>
    public static void OpenUI(object? arg)
    {
        // UIHallSeason passes its own name as the argument and so skips this check; should the
        // list then be empty, goNothing says so.
        if (arg == null && !Player.CheckRankSeasonDatas)
        {
            UIPopupTips.ShowLocalized("SeasonPlay_31");
            return;
        }

        HallSeasonArchivesState.Enter(arg);
    }

    public static void ShowUI(object? arg) => ShowWith(window => window.InitUI(listsRunningSeason: arg != null));

    public void GoBack() => HallState.GoBack();

    private void InitUI(bool listsRunningSeason)
    {
        List<SeasonArchivesData> seasons = [];
        // Ids run from the season count down to 1: with 3 seasons, 3, 2, 1. The test is against 0
        // because an unsigned id can't go below it.
        for (uint id = (uint)CfgDataMgr.Instance.GetSeasonCount; id > 0; id--)
        {
            // The exception holds for the running season alone; an older one without figures is
            // left out.
            bool isListedAnyway = listsRunningSeason && id == Player.season.CurRankSeason;
            if (Player.GetRankSeasonDataByTypeByID(id, PVPMODE.VEXMOOR_RANK, isListedAnyway) is { } figures)
            {
                seasons.Add(SeasonArchivesData.Creat(figures, id, PVPMODE.VEXMOOR_RANK));
            }
        }

        goNothing.SetActive(seasons.Count == 0);
        ScrollView.ItemsParams = seasons;
        ScrollView.RefreshItems();
    }
}
