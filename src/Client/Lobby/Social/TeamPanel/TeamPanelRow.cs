namespace Vexmoor.Client;

/// <summary>A row of a <see cref="FollowPanel"/>. Its parameter is a player's id; an empty one stands for a free place.</summary>
public abstract class TeamPanelRow : PlayerCell, IScrollViewFillItem
{
    private const int FoldedNameLength = 4;
    private const float ButtonSeconds = 0.25f;

    public SceneObject GoContent = null!;
    public SceneObject GoEmpty = null!;
    public RectTransform HeadParent = null!;
    public UIHeadBoxItem HeadItem = null!;
    public Text TxtShortName = null!;
    public SceneObject Unfolded = null!;
    public Text TxtName = null!;
    public Text TxtLv = null!;
    public Image ImgState = null!;
    public Text TxtState = null!;
    public Image ImgDan = null!;
    public Text TxtDan = null!;
    public SceneObject BtnRelation = null!;
    public Image ImgRelation = null!;

    /// <summary>Where the portrait stands, from the row's top left corner.</summary>
    public Vector2 FoldedHead;

    /// <inheritdoc cref="FoldedHead"/>
    public Vector2 UnfoldedHead;

    protected static TeamManager Teams => TeamManager.Instance;

    protected FollowPanel Panel => field ??= GetComponentInParent<FollowPanel>()!;

    /// <summary>Whether the relation button is also offered for strangers.</summary>
    protected abstract bool OffersToFollow { get; }

    public void SetFillParam(object? p, int idx)
    {
        PlayerInfo? player = PlayerInfoManager.Instance.GetPlayerInfo(p as string);
        GoContent.SetActive(player != null);
        GoEmpty.SetActive(player == null);
        if (p != null)
        {
            Unfolded.SetActive(!Panel.IsFolded);
            TxtShortName.SceneObject.SetActive(Panel.IsFolded);
            HeadParent.AnchoredPosition = Panel.IsFolded ? FoldedHead : UnfoldedHead;
        }

        Watch(player);
    }

    public void OnClickRow()
    {
        if (Player == null)
        {
            Panel.OnClickSkip();
        }
        else
        {
            UIPopupPlayerMenu.ShowMenu(Player.UserId, RectTransform);
        }
    }

    public void OnClickRelation() => FriendsDataMgr.Instance.OnFollowOrUnfollow(Player!.UserId);

    protected override void Show(PlayerInfo player)
    {
        // The server is never asked where the player themselves is, who is listed only as a member.
        if (IsSelf)
        {
            player.Status = PLAYERSTATUS.PLAYERSTATUS_TEAM;
        }

        HeadItem.InitUI(player);
        HeadItem.SetGameState(ShowState(player, ImgState, TxtState));
        TxtName.Value = player.UserName;
        TxtShortName.Value = Utility.GetShortString(player.UserName, FoldedNameLength) ?? "";
        TxtShortName.Color = TxtState.Color;
        TxtLv.SetKey("Team_26", player.Level);
        ShowCup(player, ImgDan, TxtDan);
        ImgRelation.Sprite = FriendsDataMgr.Instance.GetRelationSprite(player.UserId, OffersToFollow);
        BtnRelation.SetActive(ImgRelation.Sprite != null);
        ShowButtons(player);
    }

    /// <summary>Also runs a few times a second.</summary>
    protected abstract void ShowButtons(PlayerInfo player);

    protected override void OnEnable() => InvokeRepeating(RefreshButtons, ButtonSeconds, ButtonSeconds);

    protected override void OnDisable() => CancelInvoke();

    private void RefreshButtons()
    {
        if (Player != null)
        {
            ShowButtons(Player);
        }
    }
}
