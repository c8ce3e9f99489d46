/*
 * Draws one task row and turns a press into a claim, a jump or a tip. The list hands a task to
 * SetFillParam, which keeps it and redraws only when the task or its drawn values differ.
 * OnClickTask works on the kept task; a claim is only requested there, and the row changes when a
 * later fill brings new values.
 */
namespace Vexmoor.Client;

/// <summary>A task in a day's list. A press claims its award, leads to where it is done, or says why neither is possible.</summary>
public sealed class DailyTaskItemView : Component, IScrollViewFillItem
{
    private const string ChannelWithoutFollowPages = "vietnam";
    private const float ClaimedAlpha = 0.55f;

    public Text TaskTitleText = null!;
    public Text TaskDesText = null!;
    public Text ProgText = null!;
    public Image Fill = null!;
    public UIGoodsItem AwardObj = null!;
    public Image TaskStateIcon = null!;
    public SceneObject TaskGoto = null!;
    public SceneObject Claim = null!;
    public SceneObject CompleteText = null!;
    public CanvasGroup Group = null!;
    public Image Bg = null!;

    /// <summary>The ground: as usual, and while the award waits.</summary>
    public Sprite[] sprites = [];

    /// <summary>Unfinished, finished.</summary>
    public Sprite[] StateSprites = [];

    private TaskInfo? _data;
    /// <summary>
    /// A task can change in place, so comparing references alone would miss it. This copy of what
    /// was drawn last reveals the change: (2, false) against a task now at (3, false) means a
    /// redraw.
    /// </summary>
    private (int Progress, bool IsGot) _shown;

    private static ActivitiesDataMgr Events => ActivitiesDataMgr.Instance;

    /// <summary>The page fills its list anew at every change of a task.</summary>
    public void SetFillParam(object? p, int idx)
    {
        if (p is TaskInfo task && (task != _data || (task.CurProg, task.IsGot) != _shown))
        {
            _data = task;
            _shown = (task.CurProg, task.IsGot);
            RefreshUI(task);
        }
    }

    public void OnClickTask()
    {
        if (_data is not { } task)
        {
            return;
        }

        var screen = (FuncSkip)task.BaseData.SkipInterface;
        // CanGot implies IsFinish, so it has to be tested first; the other way round, a task ready
        // to be claimed would only bring up the tip.
        if (task.CanGot)
        {
            Events.ReqGetTaskAward(task.BaseData.GroupId, task.Id);
        }
        else if (task.IsFinish)
        {
            UIPopupTips.ShowLocalized("BattlePassport_Tips_8");
        }
        else if (screen == FuncSkip.None || (screen == FuncSkip.UIHallShare && HallConnector.Instance.TagPackageCheckSkip))
        {
            UIPopupTips.ShowLocalized("BattlePassport_Tips_1");
        }
        else if (screen == FuncSkip.UIHallActivityFollow && PlatformBridge.Instance.GetChannelID() == ChannelWithoutFollowPages)
        {
            // Makes the same call as UIHallActivityFollow does after a press on a service, but
            // without opening that screen.
            Events.SkipInterface((uint)screen, 0);
        }
        else
        {
            FunctionSkip.OpenUI(screen, task.BaseData.SkipTab);
        }
    }

    private void RefreshUI(TaskInfo task)
    {
        task.IsLock = false;
        TaskTitleText.Value = task.Title;
        TaskTitleText.Color = Theme.Color(task.CanGot ? "lantern.200" : "text.main");
        TaskDesText.Value = task.Des;
        ProgText.Value = task.ProcessText;
        Fill.FillAmount = task.CurProgRatio;
        // Hides the bar by its parent when the target is 0; CurProgRatio gives 0 in that case
        // instead of dividing by zero.
        Fill.Transform.Parent!.SceneObject.SetActive(task.CanShowProcess);
        TaskStateIcon.Sprite = StateSprites[task.IsFinish ? 1 : 0];
        TaskStateIcon.Color = Theme.Color(task.IsFinish ? "wisp" : "text.soft");
        Bg.Sprite = sprites[task.CanGot ? 1 : 0];
        Group.Alpha = task.IsGot ? ClaimedAlpha : 1;

        GoodsData? award = GoodsData.Of(task.BaseData.Awards).FirstOrDefault();
        AwardObj.SceneObject.SetActive(award != null && !task.IsGot);
        AwardObj.InitUI(award, bDefCB: true);
        TaskGoto.SetActive(task.BaseData.SkipInterface != 0 && !task.IsFinish);
        Claim.SetActive(task.CanGot);
        CompleteText.SetActive(task.IsGot);
    }
}
