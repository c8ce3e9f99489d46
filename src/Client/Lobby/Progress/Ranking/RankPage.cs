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

[ResourceConfig("UI/Prefabs/Hall/Ranking/UIHallWorldRankView", true)]
public sealed class UIHallWorldRankView : RankPage
{
    public override uint param => AttachTab.WorldRankView;

    private static RankDataMgr Ranks => RankDataMgr.Instance;

    public override void InitUI(object? arg)
    {
        Ranks.ReqGetRankData();
        UpdateContent();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Ranks.RankDataUpdateDlg += UpdateContent;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Ranks.RankDataUpdateDlg -= UpdateContent;
    }

    protected override void UpdateContent()
    {
        Show([.. Ranks.Rows.Select((row, index) => RankLine.Of(row.PlayerData, index + 1, row.Score))], HallRequest.IsAwaited(CSMsgID.REQ_GET_NUM_RANK));
        UIRanking.Instance.UISelfRankItem.InitUI(Ranks.SelfRank, Ranks.RankThreshold);
    }
}

/// <summary>The local player among those whom they follow.</summary>
[ResourceConfig("UI/Prefabs/Hall/Ranking/UIHallFriendRankView", true)]
public sealed class UIHallFriendRankView : RankPage
{
    public override uint param => AttachTab.FriendRankView;

    public override void InitUI(object? arg)
    {
        UpdateContent();
        PlayerInfoManager.Instance.HurryProfiles();
    }

    protected override void UpdateContent()
    {
        List<PlayerInfo> players = [.. FriendsDataMgr.Instance.GetFriendIdsByType(FRIENDTYPE.FOLLOW)
            .Select(id => PlayerInfoManager.Instance.GetPlayerInfo(id)).OfType<PlayerInfo>().Where(friend => friend.IsCurrSeason)];
        if (players.Count > 0 || Player.MMR != 0)
        {
            players.Add(Player);
        }

        RankLine[] lines = [.. players.OrderByDescending(player => player.MMR).Select((player, index) => RankLine.Of(player, index + 1, player.MMR))];
        Show(lines);
        UIRanking.Instance.UISelfRankItem.InitUI(Array.FindIndex(lines, line => line.IsOwn) + 1, int.MaxValue);
    }
}
