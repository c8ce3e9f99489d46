/*
 * Shows the season panel and what comes at a season's end and start. Open puts three seasons into
 * the login; the panel's pages are reached by tapping, while End and Start hand made-up server
 * answers to SeasonMgr.
 */
namespace Vexmoor.Workbench;

public sealed class UIHallSeasonScene : HallScene
{
    protected internal override void Open() => EnterHall(MadeUpCareer.AddSeasons);

    public void Running() => UIHallSeason.OpenUI(null);

    public void Cups() => Tap("picCup");

    public void Archives() => Tap("btnSeasonArchives");

    /// <summary>
    /// The old season and its best rating match the login that AddSeasons fills: season 3 with 470
    /// * 3 = 1410.
    /// </summary>
    public void End()
    {
        SeasonMgr.Instance.Present(CloneRankSeason.CreatRankSeason(new CSRspRankSeasonEval
        {
            OldIndex = 3,
            NewIndex = 4,
            OldMaxMMR = 1410,
            NewInitMMR = 950,
            Awards = { new Award { Id = 1000, Count = 600 }, new Award { Id = 3502, Count = 1 } },
        }));

        // Or the next scene's login would begin with it.
        SeasonMgr.Instance.SetSeasonNull();
        Driver.Pass(2.5);
    }

    public void Rolled()
    {
        End();
        Driver.Tap("UIHallSeasonEnd/BtnOk2");
        // The first button leads on to a later step, which is reached once the other button is
        // there.
        Driver.WaitFor("UIHallSeasonEnd/BtnOk");
    }

    public void Start() => SeasonMgr.Instance.Present(CloneRankSeason.CreatSeasonStart(new CSNtfOffSeasonToNewSeason { Id = 4 }));

    public void RankGuard()
    {
        Running();
        UIPopupDanSecurity.ShowPopup();
    }

    private void Tap(string button)
    {
        Running();
        Driver.Tap($"UIHallSeason/{button}");
    }
}
