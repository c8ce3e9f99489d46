namespace Vexmoor.Client;

/// <summary>
/// The players whom the player follows, to see who is here and to invite them. It folds to a column of portraits, and carries the
/// badge of the invitations that wait.
/// </summary>
public abstract class FollowPanel : Component, IUpdate
{
    private const double PollSeconds = 1;

    public float CloseWidth = 124;
    public float OpenWidth = 420;

    /// <summary>While there is nobody to list, and so nothing to fold.</summary>
    public float EmptyWidth = 298;

    /// <summary>As wide as the panel will be when it has unfolded or folded up.</summary>
    public RectTransform Content = null!;
    public ScrollViewFiller Follows = null!;
    public SceneObject GoAllEmpty = null!;
    public Text TxtEmpty = null!;
    public Text TxtCnt = null!;
    public SceneObject BtnFold = null!;
    public Transform FoldArrow = null!;
    public SceneObject BtnInvited = null!;
    public Text TxtInviteCnt = null!;

    /// <summary>Hidden while the panel is a column of portraits.</summary>
    public SceneObject[] Labels = [];

    private double _nextPoll;
    private bool _isStale = true;
    private Tween? _folding;

    public bool IsFolded { get; protected set; } = true;

    protected static FriendsDataMgr Friends => FriendsDataMgr.Instance;

    protected static TeamManager Teams => TeamManager.Instance;

    protected static bool FollowsAnybody => Friends.HasFriends(FRIENDTYPE.FOLLOW);

    /// <summary>Without any, the panel stays folded.</summary>
    protected virtual bool HasRows => FollowsAnybody;

    private float Width
    {
        get => RectTransform.Size.X;
        set => RectTransform.Size = RectTransform.Size with { X = value };
    }

    public void RefreshUI()
    {
        _isStale = false;
        IsFolded |= !HasRows;
        float width = !HasRows ? EmptyWidth : IsFolded ? CloseWidth : OpenWidth;
        if (width != Content.Size.X)
        {
            _folding?.Kill();
            Content.Size = Content.Size with { X = width };
            Width = width;
        }

        BtnFold.SetActive(HasRows);
        FoldArrow.LocalScale = new Vector3(IsFolded ? 1 : -1, 1, 1);
        Labels.SetActive(!IsFolded || !HasRows);
        ShowContent();
    }

    public void OnClickFold()
    {
        IsFolded = !IsFolded;
        float width = Width;
        RefreshUI();
        _folding = Tween.To(this, () => Width, value => Width = value, Width, Motion.IsReduced ? 0 : Theme.Motion("dropdown").Seconds)
            .From(width).SetUnscaled();
    }

    public virtual void OnClickSkip() => UIHallFriend.OpenUI(AttachTab.FindFriend);

    public void OnClickInvited() => UIPopupTeamInvites.OpenUI();

    public void Update()
    {
        if (Time.Real >= _nextPoll && HallRequest.IsOnline)
        {
            _nextPoll = Time.Real + PollSeconds;

            // Counting the players also asks for those statuses that are due.
            Friends.GetFriendsOnlineCnt(FRIENDTYPE.FOLLOW, out _);
        }

        // Rows keep their places under an open menu.
        if (_isStale && !UIPopupPlayerMenu.HasInstance)
        {
            RefreshUI();
        }

        RefreshInvited();
    }

    protected static void Fill(ScrollViewFiller list, List<string>? ids)
    {
        list.SceneObject.SetActive(ids is { Count: > 0 });
        list.ItemsParams = ids;
        list.RefreshItems();
    }

    protected virtual void ShowContent()
    {
        Fill(Follows, Friends.GetSortedFriendIdsByType(FRIENDTYPE.FOLLOW));
        GoAllEmpty.SetActive(!FollowsAnybody);
        TxtEmpty.Key = "Team_11_0";
        TxtCnt.SceneObject.SetActive(FollowsAnybody);
        TxtCnt.SetKey("Team_12", Friends.GetFriendsOnlineCnt(FRIENDTYPE.FOLLOW, out int all), all);
    }

    protected override void OnEnable()
    {
        Friends.OnFriendDataChange += MarkStale;
        Teams.RefreshTeamStatus += MarkStale;
        PlayerInfoManager.Instance.OnPlayerStatusChange += MarkStale;
        PlayerInfoManager.Instance.PlayerBaseInfoUpdateDlg += MarkStale;
    }

    protected override void OnStart()
    {
        RefreshUI();
        RefreshInvited();
    }

    protected override void OnDisable()
    {
        Friends.OnFriendDataChange -= MarkStale;
        Teams.RefreshTeamStatus -= MarkStale;
        PlayerInfoManager.Instance.OnPlayerStatusChange -= MarkStale;
        PlayerInfoManager.Instance.PlayerBaseInfoUpdateDlg -= MarkStale;
        MarkStale();
    }

    private void MarkStale() => _isStale = true;

    // The badge pops up each time it is shown.
    private void RefreshInvited()
    {
        BtnInvited.SetActive(Teams.GetInvitedCnt() > 0 && !UIPopupTeamInvites.HasInstance);
        TxtInviteCnt.Value = Teams.GetInvitedCnt().ToCachedString();
    }
}
