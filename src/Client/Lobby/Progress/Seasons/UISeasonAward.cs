/*
 * InitUI keeps the season and draws what stays fixed for it, then calls UpdateUI for the tasks and
 * the state of the award. UIHallSeason also subscribes UpdateUI to SeasonMgr's data changes, so
 * that part follows the data by itself. Claim goes by the _isDone that the last UpdateUI left.
 */
namespace Vexmoor.Client;

/// <summary>The season's award with the tasks that earn it.</summary>
public sealed class UISeasonAward : Component
{
    public Text textSNumber = null!;
    public Text textTimeValue = null!;
    public UIGoodsItem picAward = null!;
    public Text textAward = null!;
    public UISeasonTaskItem UISeasonTaskItem = null!;
    public Button btnGetRewards = null!;
    public SceneObject textIsAccept = null!;

    /// <summary>
    /// None until InitUI has run; a data change before that passes none on to GetSeasonTaskData.
    /// </summary>
    private SeasonArchivesData? _season;
    private bool _isDone;

    private ViewList<UISeasonTaskItem> Rows => field ??= new(UISeasonTaskItem);

    public void InitUI(SeasonArchivesData itemSeason)
    {
        _season = itemSeason;
        textSNumber.SetKey("BattlePassport_Season", itemSeason.Id);
        textTimeValue.Value = itemSeason.TimeValue;
        picAward.InitUI(itemSeason.GoodsData, bDefCB: true);
        textAward.Value = itemSeason.GoodsData?.Name ?? "";
        UpdateUI();
    }

    public void UpdateUI()
    {
        bool isTaken = SelfPlayerInfo.Instance.PlayerInfo.season.SeasonAwarded;
        SeasonMgr.GetSeasonTaskData(_season, out List<SeasonTaskData> tasks, out _isDone);
        Rows.Show(tasks, static (row, task) => row.InitUI(task));
        // Three states: tasks open, the button is there but not interactable; tasks done, it can
        // be pressed; award taken, textIsAccept replaces it.
        btnGetRewards.SceneObject.SetActive(!isTaken);
        btnGetRewards.Interactable = _isDone;
        textIsAccept.SetActive(isTaken);
    }

    public void Claim()
    {
        if (_isDone)
        {
            // Nothing is redrawn here: the view changes when UpdateUI next runs.
            SeasonMgr.Instance.OnReqRankSeasonAward();
        }
        else
        {
            UIPopupTips.ShowLocalized("SeasonPlay_27");
        }
    }
}
