namespace Vexmoor.Client;

/// <summary>
/// The page of one relation. It refreshes its players a batch at a time, in the direction in which the list was last moved.
/// </summary>
public abstract class RelationPage(FRIENDTYPE type) : FriendsPage
{
    private const float BatchMilliseconds = 5000;

    public Text TextValue = null!;

    private int _batch;
    private bool _movesForward = true;
    private float _scrolled;

    protected IEnumerable<FriendPlayer> Listed =>
        Friends.GetFriendIdsByType(type).Select(id => Players.GetPlayerInfo(id)).OfType<PlayerInfo>()
            .Select(player => FriendPlayer.Creat(player));

    public override void UpdateItems()
    {
        ShowCount();
        base.UpdateItems();
        TextValue.Enabled = !GoNothing.ActiveSelf;

        // Until its profile comes, a card shows a number in place of the name.
        if (Listed.Any(friend => friend.playerInfo.UserName is ""))
        {
            Players.HurryProfiles();
        }
    }

    public void OnClickFind() => UIHallFriend.Instance.Panle.Show(AttachTab.FindFriend);

    protected virtual void ShowCount() => TextValue.SetKey("Team_12", Friends.GetFriendsOnlineCnt(type, out int all), all);

    protected override List<FriendPlayer> Rows() => Sorted(Listed);

    protected override void Poll()
    {
        if (Util.OperateCD.IsOperate(GetType().Name, BatchMilliseconds))
        {
            Friends.CalcUpdatePlayerStateByTypeByIndexByCount(
                type, (int)CfgDataMgr.Instance.CommonCfgInfo.GetBatchFansCount, ref _batch, _movesForward);
        }
    }

    /// <param name="pastEnd">How far the list is pulled beyond its end; negative before it.</param>
    protected virtual void OnScrolled(float pastEnd)
    {
    }

    protected override void OnAwake() => ScrollView.ScrollView!.OnValueChanged.Add(_ =>
    {
        ScrollView view = ScrollView.ScrollView;
        float scrolled = view.Content!.AnchoredPosition.Y;
        if (scrolled != _scrolled)
        {
            _movesForward = scrolled > _scrolled;
            _scrolled = scrolled;
            OnScrolled(scrolled - MathF.Max(0, view.Content.Rect.Height - view.Viewport.Rect.Height));
        }
    });

    protected override void OnDisable()
    {
        Friends.ClearNewTabByTab(param);
        base.OnDisable();
    }
}
