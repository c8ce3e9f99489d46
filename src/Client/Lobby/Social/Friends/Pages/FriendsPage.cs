namespace Vexmoor.Client;

/// <summary>A page of the friends window: a list of players that follows every change while the page is shown.</summary>
public abstract class FriendsPage : UIAttach
{
    public ScrollViewFiller ScrollView = null!;
    public SceneObject GoNothing = null!;

    protected static FriendsDataMgr Friends => FriendsDataMgr.Instance;

    protected static PlayerInfoManager Players => PlayerInfoManager.Instance;

    /// <summary>Seconds between two calls of <see cref="Poll"/>.</summary>
    protected virtual float PollSeconds => 3;

    public override void InitUI(object? arg) => UpdateItems();

    public virtual void UpdateItems()
    {
        List<FriendPlayer> rows = Rows();
        GoNothing.SetActive(rows.Count == 0);
        ScrollView.ItemsParams = rows;
        ScrollView.RefreshItems();
    }

    protected static List<FriendPlayer> Sorted(IEnumerable<FriendPlayer> rows) =>
        [.. rows.Order(Comparer<FriendPlayer>.Create(FriendPlayer.ItemIComparer))];

    protected abstract List<FriendPlayer> Rows();

    /// <summary>Asks where the listed players are.</summary>
    protected abstract void Poll();

    protected override void OnEnable()
    {
        Friends.OnFriendDataChange += UpdateItems;
        Players.OnPlayerStatusChange += UpdateItems;
        Players.PlayerBaseInfoUpdateDlg += UpdateItems;
        InvokeRepeating(Poll, 0, PollSeconds);
        UpdateItems();
    }

    protected override void OnDisable()
    {
        Friends.OnFriendDataChange -= UpdateItems;
        Players.OnPlayerStatusChange -= UpdateItems;
        Players.PlayerBaseInfoUpdateDlg -= UpdateItems;
        CancelInvoke();
    }
}
