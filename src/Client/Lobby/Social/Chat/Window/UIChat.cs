/*
 * Hosts the channel pages and shares one input field, emote picker and send button among them. A
 * tab chosen in LeftBtnMenu comes back through SwitchView, which leaves the old page and enters
 * the new one. Text and emotes are passed to that page, while half-written lines and sending
 * pauses are kept by the chat manager and so outlast the window. Update refreshes the pause on the
 * button and keeps the menu of a clicked line beside its row.
 */
namespace Vexmoor.Client;

/// <summary>The chat window, over the hall or a match. It sends nothing itself: what the player enters goes to the page shown.</summary>
[ResourceConfig("UI/Prefabs/Hall/Chat/UIChat", true)]
public sealed class UIChat : UIMenu<UIChat>, IUpdate
{
    private const int MostUnread = 99;
    private const float ShieldedAlpha = 0.4f;

    public ChatLeftBtnMenu LeftBtnMenu = null!;
    public ChatScrollViewFiller List = null!;

    /// <summary>By channel.</summary>
    public ChatView[] Pages = [];
    public Text Title = null!;
    public Toggle BulletToggle = null!;
    public SceneObject BulletObj = null!;
    public SceneObject ObjUnread = null!;
    public Text UnreadTxt = null!;
    public SceneObject InputObj = null!;
    public CanvasGroup InputControls = null!;
    public InputField InputField = null!;
    public ButtonView SendBtn = null!;
    public SceneObject ShieldObj = null!;
    public SceneObject ExpressionParent = null!;
    public ChatExpShowItem ExpShowItemObj = null!;

    private ChatView? _page;
    /// <summary>
    /// The key under which the input handler stores what is typed; WriteTo changes it.
    /// </summary>
    private (EChatType Channel, string PartnerId) _addressee;
    /// <summary>
    /// The seconds last drawn on the button. Null differs from any number, so the first frame
    /// always draws.
    /// </summary>
    private long? _shownPause;

    // The line whose menu is open.
    private int _msgId = ChatMsgData.NoId;

    public static bool IsBattle => BattleState.IsInstanceActive;

    private ViewList<ChatExpShowItem> Expressions => field ??= new(ExpShowItemObj);

    /// <param name="arg">None for the most urgent tab, or an array of the channel and, for the private one, the partner's id.</param>
    public static void OpenUI(object? arg) => ShowWith(window =>
    {
        // A boxed channel and a boxed int both unbox to int, so either form may be passed. The
        // partner's id may be missing and is then null.
        if (arg is object?[] and [int or EChatType, ..] request)
        {
            window.LeftBtnMenu.OnTab((EChatType)(int)request[0]!, request.ElementAtOrDefault(1));
        }
        else
        {
            window.LeftBtnMenu.OnTabUnread();
        }
    });

    /// <summary>Each addressee has a half-written line of their own, so that none comes before others than it was meant for.</summary>
    public void WriteTo(EChatType channel, string partnerId)
    {
        // Must change before the field does, because the input handler stores the field's text
        // under the current addressee and would overwrite the former one's line.
        _addressee = (channel, partnerId);
        string text = ChatMgr.Instance.HalfWritten.GetValueOrDefault(_addressee, "");
        if (text != InputField.Value)
        {
            // The caret would keep its place from the other line.
            InputField.SetSilently("");
            InputField.Value = text;
        }
    }

    public void OnClickSendBtn()
    {
        if (_page == null)
        {
            return;
        }

        // The text stays, to be sent when the pause is over.
        if (ChatMgr.Instance.GetChatRefreshTime(_page.Channel) != 0)
        {
            // Returns before the field is touched, which keeps the text.
            UIPopupTips.ShowLocalized("Chat_CD");
            return;
        }

        if (!HallConnector.Instance.Network.Connected && !BattleConnector.Instance.Network.Connected && !_page.IsOfMatch)
        {
            UIPopupTips.ShowLocalized("Chat_LostConnection");
        }

        // Taken before the field is cleared, as clearing it also empties the stored half-written
        // line.
        string text = ChatText.Typed(InputField.Value);
        InputField.Value = "";
        _page.OnSendMsg(text);
    }

    public void OnClickExpBtn()
    {
        if (BagDataMgr.Instance.GetUsingGoodsCnt(ITEMTYPE.EMOTION) == 0)
        {
            UIPopupTips.ShowLocalized("Chat_NotEquipExpression");
            return;
        }

        // In a match the emotes come from the player's match data, and missing data gives an empty
        // picker. In the hall they are the ones equipped in the bag.
        IEnumerable<uint> ids = IsBattle
            ? ChatMgr.GetSelfPlayerData()?.EmotionList ?? []
            : BagDataMgr.Instance.GetUsingGoodsIds(ITEMTYPE.EMOTION).Select(static goods => goods.Id);
        // Filled anew on each click, so a change of equipment shows the next time that the picker
        // opens.
        Expressions.Show(ids, (cell, id) => cell.Init(id, OnClickExpression));
        ExpressionParent.SetActive(!ExpressionParent.ActiveSelf);
    }

    public void OnClickUnreadBtn() => _page?.SkipBottom();

    public void OnClickShield() => _page?.OnShieldInput();

    public void RefreshUnread(int count)
    {
        ObjUnread.SetActive(count > 0);
        // 99 is written out, while 100 becomes "99+".
        UnreadTxt.Value = count > MostUnread ? $"{MostUnread}+" : count.ToCachedString();
    }

    /// <summary>Covers the input of a page that cannot send.</summary>
    public void IsShowShieldObj(bool isShown)
    {
        // The shield and the controls change together: the controls are dimmed and let clicks
        // through, so that none reaches the field or the send button.
        ShieldObj.SetActive(isShown);
        InputControls.Interactable = !isShown;
        InputControls.BlocksRaycasts = !isShown;
        InputControls.Alpha = isShown ? ShieldedAlpha : 1;
    }

    /// <summary>
    /// From the next Update on, the menu follows this line's row; NoId means that no line is
    /// followed.
    /// </summary>
    public void SetCurClickItem(int msgId) => _msgId = msgId;

    public void Update()
    {
        ShowPause();
        RefreshMenuPos();
    }

    protected override void OnInitialize()
    {
        RecordMgr.Instance.SetBool(eRecordName.HallMain, eRecordKey.ChatPanel, true);
        // Set before the handler is added, so that restoring the choice does not count as a click
        // on the toggle.
        BulletToggle.Value = ChatMgr.Instance.TagShowBulletScreen;
        BulletToggle.OnValueChanged.Add(OnBulletToggleChange);
        // The cleaned text goes back into the field and into the store at once, so what is shown
        // and what is kept agree.
        InputField.OnValueChanged.Add(text => ChatMgr.Instance.HalfWritten[_addressee] = InputField.Value = Util.RemoveEmoji(text));
        InputField.OnSubmit.Add(_ => OnSubmit());
        // Until this has run, the menu has no callback, and choosing a tab would bring up no page.
        LeftBtnMenu.Init(SwitchView);
    }

    protected override void OnUninitialize()
    {
        // The page gets to leave while the window's parts are still there. The button menu is a
        // window of its own and has to be closed separately.
        _page?.Leave();
        LeftBtnMenu.UnInit();
        CloseMenu();
        ChatMgr.Instance.RefreshAllPoint();
    }

    private static void OnBulletToggleChange(bool isOn)
    {
        ChatMgr.Instance.TagShowBulletScreen = isOn;
        UIPopupBulletScreen.Show(isOn);
    }

    // Enter sends, and the player can write on, also on a screen that they only touch.
    private void OnSubmit()
    {
        OnClickSendBtn();
        Keyboard.GiveTo(InputField);
    }

    private void OnClickExpression(uint id)
    {
        ExpressionParent.SetActive(false);
        _page?.OnSendExpression(id);
    }

    private void SwitchView(EChatType channel, object? arg)
    {
        // The old page leaves before the new one enters, so the two are not active together in the
        // shared window.
        _page?.Leave();
        _page = Pages[(int)channel];
        Title.Key = $"Chat_Channel_{(int)channel}";
        BulletObj.SetActive(channel == EChatType.WORLD_CHAT);
        InputObj.SetActive(channel != EChatType.INVITE_CHAT);
        ExpressionParent.SetActive(false);
        // Reset before Enter, so that a page which cannot send may put the shield up again while
        // it enters.
        IsShowShieldObj(false);
        _page.Enter(this, arg);
    }

    private void ShowPause()
    {
        long seconds = _page == null ? 0 : ChatMgr.Instance.GetChatRefreshTime(_page.Channel);
        // Asked each frame, but the button is redrawn just when the number of seconds changes, for
        // instance from 3 to 2.
        if (seconds == _shownPause)
        {
            return;
        }

        _shownPause = seconds;
        SendBtn.SetKind(seconds == 0 ? ButtonKind.Ticket : ButtonKind.Plate);
        SendBtn.Label.Value = seconds > 0 ? (seconds + Localization.GetText("Common_Second")).TrimEnd() : Localization.GetText("Chat_Send");
    }

    private void RefreshMenuPos()
    {
        if (_msgId == ChatMsgData.NoId)
        {
            return;
        }

        // A line scrolled out of view has no active row, so its menu closes. The same happens when
        // the menu is gone already, which also resets the id.
        if (UIPopupButtonMenu.HasInstance && List.FindActiveItemByMsgId(_msgId) is PlayerChatItem row)
        {
            UIPopupButtonMenu.Instance.SetPos(row.MenuPos);
        }
        else
        {
            CloseMenu();
        }
    }

    private void CloseMenu()
    {
        // Without a line to follow, nothing is closed, so a button menu opened from elsewhere is
        // left alone.
        if (_msgId != ChatMsgData.NoId)
        {
            _msgId = ChatMsgData.NoId;
            UIPopupButtonMenu.DestroyInstance();
        }
    }
}
