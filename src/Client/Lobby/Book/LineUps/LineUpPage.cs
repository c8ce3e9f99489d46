/*
 * Leads through three levels, from the list of line-ups to the combinations of one and on to a
 * strategy. Going deeper calls OpenUIByLineUpData or OpenUIByGenreData with the chosen data, while
 * the trail's buttons go back without any. Both ways end in ShowPicUI, which switches the panel
 * and then redraws the trail to match. Subclasses supply the tabs of the levels.
 */
namespace Vexmoor.Client;

/// <summary>The recommended line-ups: their list, the combinations of one, and the strategy of one of those, with a trail back.</summary>
public abstract class LineUpPage : UIAttach
{
    public PageHost Panel = null!;
    public SceneObject Intro = null!;
    public SceneObject Trail = null!;
    public BookChoice buttonLineUp = null!, buttonCombination = null!, buttonStrategy = null!;

    private string _lineUpName = "";

    /// <summary>The <see cref="AttachTab"/>s of the three levels.</summary>
    protected abstract (uint List, uint Combinations, uint Strategy) Levels { get; }

    public override void InitUI(object? arg) => ShowPicUI(Levels.List, null);

    public void OpenUIByLineUpData(LineUpData lineUp)
    {
        CfgDataMgr.Instance.GetGenreInfoById(lineUp.RaceId, out IReadOnlyList<GenreData> combinations);
        // Stored before ShowPicUI, which labels the trail with it, and kept because the strategy
        // level shows the same label.
        _lineUpName = Localization.GetText(lineUp.Desc);
        ShowPicUI(Levels.Combinations, combinations);
    }

    public void OpenUIByGenreData(GenreData combination) => ShowPicUI(Levels.Strategy, combination);

    /// <summary>It always comes back on the list, whether its tab or the whole book was hidden.</summary>
    protected override void OnEnable()
    {
        // Nothing is current before the first InitUI, which shows the list itself.
        if (Panel.Current != null)
        {
            ShowPicUI(Levels.List, null);
        }
    }

    protected virtual void OnListShown()
    {
    }

    /// <summary>Without an argument a level keeps what it showed.</summary>
    private void ShowPicUI(uint tab, object? argument)
    {
        // The panel needs its argument before Show, or the page would be filled with the previous
        // one.
        Panel.Argument = argument;
        Panel.Show(tab);

        void Fill(BookChoice button, uint level, string label) => button.InitUI(label, level == tab, () => ShowPicUI(level, null));

        Fill(buttonLineUp, Levels.List, Localization.GetText("Book_AllLineUps"));
        Fill(buttonCombination, Levels.Combinations, _lineUpName);
        Fill(buttonStrategy, Levels.Strategy, Localization.GetText("Book_Strategy"));
        // The strategy step appears only on its own level; the other two are hidden with the whole
        // trail while the list shows.
        buttonStrategy.SceneObject.SetActive(tab == Levels.Strategy);
        Trail.SetActive(tab != Levels.List);
        Intro.SetActive(tab == Levels.List);
        if (tab == Levels.List)
        {
            OnListShown();
        }
    }
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicChessLineUp")]
public sealed class UIPicChessLineUp : LineUpPage
{
    public override uint param => AttachTab.PicChessLineUp;

    /// <summary>
    /// The order counts, as the base class takes these by position: list, combinations, strategy.
    /// </summary>
    protected override (uint, uint, uint) Levels => (AttachTab.PicLineUpInfo, AttachTab.PicCombinationInfo, AttachTab.PicStrategyInfo);

    /// <summary>
    /// Runs on every showing of the list, so also on a return by the trail or when the page is
    /// enabled again.
    /// </summary>
    protected override void OnListShown()
    {
        if (HallRequest.IsOnline)
        {
            ActivitiesDataMgr.Instance.SkipInterface((uint)FuncSkip.UIHallPicBook, param);
        }
    }
}

[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicBattleChessLineUp")]
public sealed class UIPicBattleChessLineUp : LineUpPage
{
    public override uint param => AttachTab.PicBattleChessLineUp;

    protected override (uint, uint, uint) Levels =>
        (AttachTab.PicBattleLineUpInfo, AttachTab.PicBattleCombinationInfo, AttachTab.PicBattleStrategyInfo);
}
