/*
 * Shows a stage's first award and its target on the bar. SetContent keeps the task for later
 * presses: OnClickTask requests the award if it can be claimed and otherwise calls Explain, which
 * the bar also uses for its hint.
 */
namespace Vexmoor.Client;

/// <summary>A stage reward on the <see cref="NoviceStageBar"/>.</summary>
[NeedsRect]
public sealed class NoviceStageRewardItemView : Component
{
    public UIGoodsItem Prize = null!;
    public Text txtScore = null!;
    public SceneObject objFinish = null!;

    private TaskInfo? _stage;

    public void SetContent(TaskInfo task)
    {
        _stage = task;
        GoodsData? prize = GoodsData.Of(task.BaseData.Awards).FirstOrDefault();
        Prize.InitUI(prize, _ => OnClickTask());
        // Without a prize this compares null with 1, which is false, so no count is shown.
        Prize.SetShowCount(prize?.Count > 1);
        Prize.Cell.State = task.IsGot ? CellState.Claimed : CellState.Normal;
        Prize.Cell.IsSelected = task.CanGot;
        objFinish.SetActive(task.CanGot);
        txtScore.Value = NumberText.Exact(task.TargetProg);
    }

    public void OnClickTask()
    {
        if (_stage is { CanGot: true })
        {
            ActivitiesDataMgr.Instance.ReqGetTaskAward(_stage.BaseData.GroupId, _stage.Id);
        }
        else
        {
            Explain();
        }
    }

    /// <summary>Says what a stage holds that is not reached yet, or that it has been claimed.</summary>
    public void Explain()
    {
        if (_stage is { IsGot: true })
        {
            UIPopupTips.ShowLocalized("BattlePassport_Tips_8");
        }
        else if (_stage is { IsFinish: false })
        {
            // A stage that is finished but unclaimed matches neither case, so a hint on it shows
            // nothing.
            UIPopupGoodsTips.ShowAwards(SceneObject, _stage.BaseData.Awards);
        }
    }
}
