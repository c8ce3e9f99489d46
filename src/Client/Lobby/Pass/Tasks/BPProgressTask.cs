namespace Vexmoor.Client;

/// <summary>The task that counts the other tasks of a week or of the season, with its award in large.</summary>
public sealed class BPProgressTask : Component
{
    public SceneObject HideParent = null!;

    /// <summary>Shown without a task.</summary>
    public SceneObject TipsObj = null!;

    public UIAwardShow Stage = null!;
    public Text ProgsDesText = null!;
    public Image Fill = null!;
    public ButtonView GetAwardBtn = null!;

    private BPTaskData? _task;

    /// <param name="number">Of the week or the season.</param>
    public void Show(BPTaskData? task, uint number)
    {
        _task = task;
        HideParent.SetActive(task != null);
        TipsObj.SetActive(task == null);
        if (task == null)
        {
            return;
        }

        if (BPGoods.Of(task.BaseData.Awards.FirstOrDefault()) is { } award)
        {
            Stage.InitUI(award);
        }

        ProgsDesText.Value = TableTexts.Fill(task.BaseData.Desc, task.CurProg, task.TargetProg, number);
        Fill.FillAmount = task.Process;
        BPTaskClaim.Show(GetAwardBtn, task);
    }

    public void OnClickGetAward()
    {
        if (_task != null)
        {
            BPTaskClaim.Click(_task);
        }
    }
}
