namespace Vexmoor.Client;

/// <summary>
/// A page of the chat window. While it is shown it fills the window's list with its channel, keeps that at its end if it was there,
/// counts what arrives out of sight, and sends what the player enters.
/// </summary>
public abstract class ChatView : Component
{
    /// <summary>Shown while the list is empty.</summary>
    public Text Notice = null!;

    private int _unread;

    public abstract EChatType Channel { get; }

    public bool IsOfMatch => Channel is EChatType.BATTLE_CHAT or EChatType.CAMP_CHAT;

    protected static ChatMgr Chat => ChatMgr.Instance;

    protected UIChat Window { get; private set; } = null!;

    protected ChatScrollViewFiller List => Window.List;

    public void Enter(UIChat window, object? arg)
    {
        Window = window;
        Chat.ChatMsgDelDlg += DelChatMsg;
        List.ScrollView.OnValueChanged.Add(OnSRValueChanged);
        ShowLines();
        OnEnter(arg);
    }

    public void Leave()
    {
        Chat.ChatMsgDelDlg -= DelChatMsg;
        List.ScrollView.OnValueChanged.Remove(OnSRValueChanged);
        SceneObject.SetActive(false);
        OnLeave();
    }

    public void OnSendMsg(string text)
    {
        if (text == "")
        {
            UIPopupTips.ShowLocalized("Chat_2");
        }
        else
        {
            // The world's manager masks the words itself, and sends nothing.
            Send(new SendChatData(Channel == EChatType.WORLD_CHAT ? text : Util.ReplaceBadWord(text)));
        }
    }

    public void OnSendExpression(uint id) => Send(new SendChatData("", id));

    /// <summary>Says why the page cannot send.</summary>
    public virtual void OnShieldInput()
    {
    }

    public void SkipBottom()
    {
        List.SkipToEnd();
        _unread = 0;
        Window.RefreshUnread(0);
    }

    protected abstract void OnEnter(object? arg);

    protected abstract void OnLeave();

    protected abstract void Send(SendChatData line);

    /// <summary>Fills the list anew, and the input with what was half-written there.</summary>
    protected void ShowLines(string partnerId = "")
    {
        Window.WriteTo(Channel, partnerId);
        List.Init(Chat.GetChatMsgDatas(Channel, partnerId)!);
        SceneObject.SetActive(List.Count == 0);
        SkipBottom();
    }

    protected void NewChatMsg(ChatMsgData line)
    {
        bool wasAtEnd = List.IsShowEnd();
        if (!List.AddMsgData(line))
        {
            return;
        }

        SceneObject.SetActive(false);
        if (wasAtEnd || line.IsSelf)
        {
            SkipBottom();
            return;
        }

        _unread++;
        RefreshUnread();
    }

    private void DelChatMsg(EChatType channel, int count)
    {
        if (channel == Channel && count < List.Count)
        {
            List.RemoveIndex(count);
        }
        else if (channel == Channel)
        {
            ShowLines();
        }
    }

    private void OnSRValueChanged(Vector2 position) => RefreshUnread();

    private void RefreshUnread()
    {
        _unread = List.IsShowEnd() ? 0 : Math.Min(_unread, List.Count - List.EndIdx);
        Window.RefreshUnread(_unread);
    }
}
