namespace Vexmoor.Client;

/// <summary>A page of <see cref="UIRanking"/>: the best three on their steps, and everybody in a list.</summary>
public abstract class RankPage : UIAttach
{
    public ScrollViewFiller rankView = null!;
    public SingleDragHandler Drags = null!;
    public UIRankingRow[] Steps = [];
    public SceneObject goNothing = null!;
    public SceneObject Loading = null!;

    private Vector2 _dragBegin;

    protected static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    /// <summary>Brings a place, from 1, as near to the middle of the list as it can come.</summary>
    public void SkipToRank(int rank) => rankView.SkipToIndex(rank);

    protected override void OnAwake()
    {
        Drags.eventBeginDragData += pointer => _dragBegin = pointer.Position;
        Drags.eventEndDragData += OnEndDrag;
    }

    protected override void OnEnable() => PlayerInfoManager.Instance.PlayerBaseInfoUpdateDlg += UpdateContent;

    protected override void OnDisable() => PlayerInfoManager.Instance.PlayerBaseInfoUpdateDlg -= UpdateContent;

    protected abstract void UpdateContent();

    protected void Show(RankLine[] lines, bool isAwaited = false)
    {
        Loading.SetActive(lines is [] && isAwaited);
        goNothing.SetActive(lines is [] && !isAwaited);
        rankView.ItemsParams = lines;
        rankView.RefreshItems();
        foreach ((int index, UIRankingRow step) in Steps.Index())
        {
            step.SceneObject.SetActive(index < lines.Length);
            step.SetFillParam(lines.ElementAtOrDefault(index), index);
        }
    }

    // Going down a long list puts the own row away; going up brings it back.
    private void OnEndDrag(PointerEvent pointer)
    {
        if (rankView.ItemsParams?.Count > rankView.CurShowItemCount)
        {
            UIRanking.Instance.UISelfRankItem.IsAway = pointer.Position.Y > _dragBegin.Y;
        }
    }
}
