/*
 * Draws one pass task as a list row and handles the taps on it. The list calls SetFillParam, which
 * keeps the task in Data and redraws the row from it; the tap handlers then work on that same
 * Data. Claiming goes through BPTaskClaim, both for the look of the button and for the click.
 */
namespace Vexmoor.Client;

/// <summary>A row of the weekly or the season's tasks.</summary>
public sealed class UIBattlePassportWeakTaskItem : Component, IScrollViewFillItem
{
    public Image Bg = null!;

    /// <summary>Unfinished, claimable, claimed.</summary>
    public Sprite[] sprites = [];

    public Image TaskStateIcon = null!;

    /// <summary>Not open, unfinished, finished, an unfinished stage.</summary>
    public Sprite[] StateSprites = [];

    public Text TaskTitleText = null!;
    public Text TaskDesText = null!;
    public Text ProgText = null!;
    public Image Fill = null!;
    public Text StageText = null!;
    public SceneObject TaskBgobj = null!;
    public SceneObject AwardObj = null!;
    public Image AwardIcon = null!;
    public Text AwardNumText = null!;
    public SceneObject goUseTaskCardBtn = null!;
    public ButtonView ClaimBtn = null!;
    public SceneObject RedPoint = null!;

    public BPTaskData? Data { get; private set; }

    public void SetFillParam(object? p, int idx)
    {
        // A parameter of another type leaves Data null. The row then keeps its old look, and
        // OnClickWeek does nothing.
        Data = p as BPTaskData;
        if (Data != null)
        {
            RefreshUI(Data);
            GetComponent<RowEntrance>()!.Play(idx);
        }
    }

    public void OnClickWeek()
    {
        if (Data == null)
        {
            return;
        }

        BPTaskClaim.Click(Data);
        // IsLock is false for a task that is not open yet, as the choice of StateSprites shows.
        // Tapping such a task marks it as seen.
        if (!Data.IsLock)
        {
            BattlePassportMgr.Instance.MarkTasksSeen([Data]);
        }
    }

    public void OnClickTaskCard() => UIPopupTaskCard.OpenUI(Data);

    public void FlyStars(uint stars) => UIHallBattlePassport.ShowStarImpl(
        AwardIcon.Transform.Position, GoodsData.GetGoodsSprite(0, ITEMTYPE.BATTLE_STAR), (int)stars);

    private void RefreshUI(BPTaskData task)
    {
        PassportTaskData row = task.BaseData;
        bool isRunning = task.IsLock && !task.IsFinish;
        // Looks at the first card in the list alone; an empty list counts as having no card.
        bool hasCard = row.TaskCardConsumes is [var card, ..] && BagDataMgr.Instance.GetGoodsCount(card.Id, (uint)card.InstanceId) > 0;
        Bg.Sprite = sprites[task.IsGot ? 2 : task.CanGot ? 1 : 0];
        // The first match wins: an open, unfinished group task gets sprite 3, but once finished it
        // gets 2 like any other task.
        TaskStateIcon.Sprite = StateSprites[!task.IsLock ? 0 : task.IsFinish ? 2 : task.IsGroupTask ? 3 : 1];
        TaskStateIcon.Color = Theme.Color(!task.IsLock ? "text.soft" : task.IsFinish ? "wisp" : "lantern");
        TaskTitleText.Value = row.IsDifficult ? Localization.GetText("BattlePassport_33", task.Title) : task.Title;
        TaskDesText.Value = task.Des;
        ProgText.Value = task.ProcessText;
        Fill.FillAmount = task.Process;
        StageText.SceneObject.SetActive(task.IsGroupTask && isRunning);
        StageText.Value = task.CurStageStr;
        TaskBgobj.SetActive(row.IsCharge);
        AwardObj.SetActive(!task.IsGot && row.Awards.Count > 0);
        // Without awards the icon and number keep their former values, which stay hidden because
        // AwardObj was switched off above.
        if (row.Awards is [var award, ..])
        {
            AwardIcon.Sprite = GoodsData.GetGoodsSprite(award.Id);
            AwardNumText.Value = NumberText.Of(award.Count);
        }

        goUseTaskCardBtn.SetActive(isRunning && !task.IsGot && hasCard);
        RedPoint.SetActive(task.IsShowRedPoint);
        BPTaskClaim.Show(ClaimBtn, task);
    }
}
