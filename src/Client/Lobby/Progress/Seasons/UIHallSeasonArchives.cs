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
        for (uint id = (uint)CfgDataMgr.Instance.GetSeasonCount; id > 0; id--)
        {
            if (Player.GetRankSeasonDataByTypeByID(id, PVPMODE.VEXMOOR_RANK, listsRunningSeason && id == Player.season.CurRankSeason) is { } figures)
            {
                seasons.Add(SeasonArchivesData.Creat(figures, id, PVPMODE.VEXMOOR_RANK));
            }
        }

        goNothing.SetActive(seasons.Count == 0);
        ScrollView.ItemsParams = seasons;
        ScrollView.RefreshItems();
    }
}

public sealed class UISeasonArchives : Component, IScrollViewFillItem
{
    public Image picCup = null!;
    public Text textSNumber = null!;
    public Text textTimeValue = null!;
    public Text textCupName = null!;
    public SeasonFigures Figures = null!;

    private SeasonArchivesData? _season;

    public void SetFillParam(object? p, int idx)
    {
        if (ReferenceEquals(p, _season) || p is not SeasonArchivesData season)
        {
            return;
        }

        _season = season;
        var best = CupStanding.Of(season.MaxMMR);
        picCup.Sprite = best.Picture;
        textCupName.Value = best.Name;
        textSNumber.SetKey("BattlePassport_Season", season.Id);
        textTimeValue.Value = season.TimeValue;
        Figures.Show(season.RankSeasonData);
    }
}

public sealed class HallSeasonArchivesState : CoveringHallState<HallSeasonArchivesState>
{
    protected override void Show(object? arg) => UIHallSeasonArchives.ShowUI(arg);

    protected override void Hide() => UIHallSeasonArchives.DestroyInstance();
}
