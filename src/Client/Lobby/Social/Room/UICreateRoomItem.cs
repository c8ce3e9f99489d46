/*
 * Draws one seat from a player id and a slot, and offers the menu, the removal and the speech
 * bubble of whoever sits there. SetItem decides between free, computer player and person. A
 * person's record is watched and drawn through Show, while a computer player is drawn directly;
 * both end in ShowSeat for the figure and the marks. Update pulses a free seat and fetches the
 * full profile of a person once per new occupant.
 */
namespace Vexmoor.Client;

/// <summary>A seat of a room: free, or with the figure of a person or a computer player.</summary>
public sealed class UICreateRoomItem : PlayerCell, IUpdate
{
    private const uint DefaultSkin = 10001;
    private const float PulseSeconds = 2;
    private const float PulseAlpha = 0.15f;
    private const float SpeechSeconds = 3;
    private const float ExpressionScale = 0.9f;

    public SceneObject ImgEmpty = null!;

    /// <summary>The shape that pulses on a free seat.</summary>
    public CanvasGroup Shadow = null!;

    public SceneObject Taken = null!;
    public Image ImgBottom = null!;
    public ModelView PnlChess = null!;
    public SceneObject PlayerDataList = null!;
    public UIHeadBoxItem HeadItem = null!;
    public Text TextName = null!;
    public Image ImgBadgeIcon = null!;
    public Text TextBadge = null!;
    public Text ImgAi = null!;
    public SceneObject ImgCaptain = null!;
    public SceneObject ImgReady = null!;
    public SceneObject ImgInMatch = null!;
    public SceneObject Away = null!;
    public SceneObject BtnKickOut = null!;
    public Transform PnlChatBubble = null!;

    /// <summary>The ground of the player's own seat, and of the others.</summary>
    public Sprite[] BottomIcon = [];

    private uint _slot;
    /// <summary>
    /// Set when the occupant changes and cleared when the profile is requested, so repeated
    /// refreshes of the same player ask no more.
    /// </summary>
    private bool _needsDetails;
    private UIBubble? _bubble;

    /// <summary>Empty for a free seat.</summary>
    public string PlayerId { get; private set; } = "";

    private static TeamInfoData Room => TeamManager.Instance.TeamInfo;

    private bool IsAi => TeamInfoData.GetManmberIsAi(PlayerId);

    public void SetItem(string playerId, uint slot)
    {
        // A refresh with the same player must not cut off their bubble or ask for the profile
        // again.
        if (playerId != PlayerId)
        {
            _needsDetails = true;
            HideSpeech();
        }

        // Set ahead of Watch and ShowSeat, because the captain, away and ready marks are looked up
        // by this id.
        PlayerId = playerId;
        _slot = slot;
        Name = $"Seat{slot}";
        ImgEmpty.SetActive(playerId == "");
        Taken.SetActive(playerId != "");
        PlayerDataList.SetActive(!IsAi);
        ImgAi.SceneObject.SetActive(IsAi);
        Watch(TeamInfoData.RecordOf(playerId));
        // The label's number counts computer players up to this slot: with two of them in slots 2
        // and 4, the seat in slot 4 shows 2.
        if (IsAi)
        {
            // Dolls are counted as in the match.
            ImgAi.SetKey("Create_Room_2", Room.MemberIds.Count(id => TeamInfoData.GetManmberIsAi(id) && Room.GetPlayerSlot(id) <= slot));
            ShowSeat(DefaultSkin, isInMatch: false);
        }
    }

    /// <summary>Only the newest speaker of the room has a bubble.</summary>
    public void OnNewTeamMsg(ChatMsgData line)
    {
        // Comes before the check, so that a line from someone else, or a system line, also takes
        // this seat's bubble away.
        HideSpeech();
        if (Player == null || line.UserId != Player.UserId || line.Type == MsgType.TeamSystem)
        {
            return;
        }

        _bubble = UIBubble.CreateFor(line.BubbleId, PnlChatBubble);
        _bubble?.Init2(line.Msg, line.ExpressionId, UIBubble.ShowState.Left, UIBubble.SizeType.Large, 1, ExpressionScale);
        Invoke(HideSpeech, SpeechSeconds);
    }

    public void OnItemClick()
    {
        if (Player != null)
        {
            UIPopupPlayerMenu.ShowMenu(PlayerId, RectTransform);
        }
    }

    public void SetKickOut()
    {
        // A computer player is removed at once, by id and slot. A person goes through AskToRemove,
        // which needs the record, so Player must be set by then.
        if (IsAi)
        {
            TeamManager.Instance.ReqKickOffPlayer(PlayerId, isAi: true, _slot);
        }
        else
        {
            TeamManager.Instance.AskToRemove(Player!);
        }
    }

    public void Update()
    {
        if (PlayerId == "")
        {
            // The alpha falls from 1 to 0.15 in two seconds and rises again in the next two: at 0
            // s the factor is |0 - 1| = 1, at 2 s |1 - 1| = 0, at 4 s it is 1 again. With reduced
            // motion it stays at 1.
            Shadow.Alpha = Motion.IsReduced ? 1 : float.Lerp(PulseAlpha, 1, (float)Math.Abs(Time.Real / PulseSeconds % 2 - 1));
        }

        // Only the whole profile names the skin, and the seats have to take turns in asking for it.
        if (_needsDetails && Player != null && !IsSelf && HallRequest.IsOnline && !HallRequest.IsAwaited(CSMsgID.REQ_PLAYER_DETAIL_INFO))
        {
            // Cleared before the request, which is then awaited and so holds back the other seats
            // until it is answered.
            _needsDetails = false;
            PlayerInfoManager.Instance.RequestPlayerDetailInfo(PlayerId, null);
        }
    }

    protected override void Show(PlayerInfo player)
    {
        HeadItem.InitUI(player);
        HeadItem.SetGameState(!Room.IsAway(player.UserId));
        TextName.Value = player.UserName;
        TextName.Color = Theme.Color(IsSelf ? "wisp.300" : "text.main");
        ShowCup(player, ImgBadgeIcon, TextBadge);
        // A skin of 0 means that none is known, and the default figure stands in.
        ShowSeat(player.ChessPlayerSkin is 0 ? DefaultSkin : player.ChessPlayerSkin,
            !IsSelf && player.Status == PLAYERSTATUS.PLAYERSTATUS_PVP);
    }

    private void ShowSeat(uint skin, bool isInMatch)
    {
        // A skin without goods data or without a model path falls back to the common figure.
        PnlChess.Show(GoodsData.Create(skin, 0)?.HighModelPath ?? TeamInfoData.ChessPath);
        ImgBottom.Sprite = BottomIcon[IsSelf ? 0 : 1];
        ImgCaptain.SetActive(Room.IsCaptain(PlayerId));
        ImgInMatch.SetActive(isInMatch);
        Away.SetActive(Room.IsAway(PlayerId));
        // The in-match mark takes precedence, so the two are not shown together.
        ImgReady.SetActive(!isInMatch && Room.IsReady(PlayerId));
        BtnKickOut.SetActive(!IsSelf && Room.GetSelfIsCaptain());
    }

    private void HideSpeech()
    {
        // Drops the pending timer as well; left running, it would take down the next bubble too
        // early.
        CancelInvoke();
        _bubble?.SceneObject.DestroyNow();
        _bubble = null;
    }
}
