namespace Vexmoor.Client;

/// <summary>The claim button of a task, in a row or under a preview.</summary>
public static class BPTaskClaim
{
    public static void Show(ButtonView button, BPTaskData task)
    {
        button.Interactable = task.CanGot;
        button.Label.Key = task switch
        {
            { IsGot: true } => "BattlePassport_9",
            { IsLock: false } => "BattlePassport_27",
            { IsFinish: true } => "BattlePassport_GetAward",
            _ => "BattlePassport_8_Reward",
        };
    }

    /// <summary>Claims the award, or says why that cannot be.</summary>
    public static void Click(BPTaskData task)
    {
        if (task.CanGot)
        {
            BattlePassportMgr.Instance.ReqGetBPTaskAward(task.Id);
            return;
        }

        UIPopupTips.ShowLocalized(task.IsGot ? "BattlePassport_Tips_8" : task.IsLock ? "BattlePassport_Tips_1" : "BattlePassport_Tips_2");
    }
}
