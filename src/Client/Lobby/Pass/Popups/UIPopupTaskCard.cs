namespace Vexmoor.Client;

/// <summary>Asks whether to finish a task with task cards.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupTaskCard", true)]
public sealed class UIPopupTaskCard : UIMenu<UIPopupTaskCard>
{
    public Text txtDes = null!;
    public Image CardIcon = null!;
    public Text textCostCount = null!;
    public Text textComment = null!;

    private uint _taskId;

    /// <summary>Nothing opens for a task that takes no cards.</summary>
    public static void OpenUI(BPTaskData? task)
    {
        if (task?.BaseData.TaskCardConsumes is [var cards, ..])
        {
            ShowWith(window => window.InitUI(task.Id, cards));
        }
    }

    public void OnBtnOk()
    {
        // It may come up under the mouse, and a double click on the task's card would spend one unasked.
        if (!Util.OperateCD.IsOperate(nameof(UIPopupTaskCard)))
        {
            return;
        }

        Close();
        if (BattlePassportMgr.Instance.CheckTakConsumesFull(_taskId))
        {
            BattlePassportMgr.Instance.OnReqUesTaskCardByTaskId(_taskId);
        }
        else
        {
            UIPopupTips.ShowLocalized("Battle_UseTaskCardNoFull");
        }
    }

    protected override void OnVisable() => BackKey.Add(Close);

    protected override void OnInvisable() => BackKey.Remove(Close);

    private void InitUI(uint taskId, Consume cards)
    {
        Util.OperateCD.IsOperate(nameof(UIPopupTaskCard));
        _taskId = taskId;
        txtDes.SetKey("Battle_UseTaskCard", cards.Count);
        CardIcon.Sprite = GoodsData.GetGoodsSprite(cards.Id);
        textCostCount.Value = NumberText.Exact(cards.Count);
        textComment.SetKey("Battle_UseTaskCardBagCount", BagDataMgr.Instance.GetGoodsCount(cards.Id, (uint)cards.InstanceId));
    }
}
