/*
 * Opening goes through HallSeasonState, and ShowUI then fills the window with the season it is
 * given, or with the running one if the argument is none or of another type. InitUI draws the cup
 * and the rating bar from the player's present rating, but the best cup, the figures and the award
 * from that season. While the window exists, a change of season data redraws the award part alone,
 * and a login during a running season redraws everything.
 */
namespace Vexmoor.Client;

/// <summary>The running season: the player's cup and figures, the season's tasks and its award.</summary>
[ResourceConfig("UI/Prefabs/Hall/Season/UIHallSeason", true)]
public sealed class UIHallSeason : UIMenu<UIHallSeason>
{
    public Image picCup = null!;
    public Text textCup = null!;
    public Text textCupName = null!;
    public Text textMMr = null!;
    public Image silderMMr = null!;
    public SeasonFigures Figures = null!;
    public UISeasonAward UISeasonAward = null!;

    /// <param name="arg">A <see cref="SeasonArchivesData"/>; none stands for the running season.</param>
    public static void OpenUI(object? arg) => HallSeasonState.Enter(arg);

    public static void ShowUI(object? arg) =>
        ShowWith(window => window.InitUI(arg as SeasonArchivesData ?? SeasonArchivesData.OfCurrentSeason()));

    public void GoBack() => HallState.GoBack();

    public void ShowRules() => UIPopupRules.ShowLocalized(Localization.GetTextSimple("SeasonPlay_DesTitle"), "SeasonPlay_DesComment");

    public void ShowRanking() => UIRanking.OpneUI();

    public void ShowArchives() => UIHallSeasonArchives.OpenUI(nameof(UIHallSeason));

    public void ShowCups() => UIHallSeasonCup.OpneUI();

    protected override void OnInitialize()
    {
        // Both managers are reached through singletons, so OnUninitialize has to take these
        // handlers back, or they would still be called for a window that is gone.
        SeasonMgr.Instance.DataChgDlg += UISeasonAward.UpdateUI;
        SelfPlayerInfo.Instance.LoginCallback += OnLogin;
    }

    protected override void OnUninitialize()
    {
        SeasonMgr.Instance.DataChgDlg -= UISeasonAward.UpdateUI;
        SelfPlayerInfo.Instance.LoginCallback -= OnLogin;
        UIPopupRules.DestroyInstance();
        UIHallSeasonCup.DestroyInstance();
    }

    // A new login brings new figures, and between seasons the hall leads out of here.
    private void OnLogin(CSRspLogin? login)
    {
        // With 0 there is no running season to draw, and the window keeps what it shows.
        if (SelfPlayerInfo.Instance.PlayerInfo.season.CurRankSeason != 0)
        {
            InitUI(SeasonArchivesData.OfCurrentSeason());
        }
    }

    private void InitUI(SeasonArchivesData season)
    {
        var standing = CupStanding.Of(SelfPlayerInfo.Instance.PlayerInfo.MMR);
        picCup.Sprite = standing.Picture;
        textCup.Value = standing.Name;
        textCupName.SetKey("Season_Best", CupStanding.Of(season.MaxMMR).Name);
        // Both numbers count from the cup's floor: with cups at 1000 and 1100, a rating of 1064
        // gives 64 and 100, and the bar stands at 0.64. In the top cup the span and the bar are 0,
        // hence the other text.
        textMMr.SetKey(standing.IsTop ? "SeasonPlay_39" : "SeasonPlay_40", standing.Points, standing.Span);
        silderMMr.FillAmount = standing.Fill;
        Figures.Show(season.RankSeasonData);
        UISeasonAward.InitUI(season);
    }
}
