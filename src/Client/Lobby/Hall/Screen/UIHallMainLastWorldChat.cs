namespace Vexmoor.Client;

/// <summary>The strip beside the chat button that shows the newest lines of the world channel for a few seconds.</summary>
public sealed class UIHallMainLastWorldChat : Component, IUpdate
{
    private const string Dots = "...";
    private const float FadesPerSecond = 5;
    private const int FreshSeconds = 2;

    public CanvasGroup Group = null!;

    /// <summary>The lines from the top. Each holds two texts: the sender and the message.</summary>
    public RectTransform[] ObjItems = [];

    /// <summary>Seconds for which a line stays.</summary>
    public float ShowTime = 5;

    private double _hideTime;
    private int _newLines;

    /// <summary>Cuts a message that is wider than <paramref name="room"/>, and ends it with dots.</summary>
    public static string Shorten(string message, float room, Func<string, float> widthOf)
    {
        if (message == "" || widthOf(message) <= room)
        {
            return message;
        }

        int length = 0;
        for (float width = 0; width < room && length < message.Length; length++)
        {
            width += widthOf(message.Substring(length, 1));
        }

        length -= message[^1] is >= ')' and <= 'z' ? 2 : 1;
        if (length > 0 && widthOf(message[..length] + Dots) > room)
        {
            length--;
        }

        return (length <= 0 ? "" : message[..(char.IsHighSurrogate(message[length - 1]) ? length - 1 : length)]) + Dots;
    }

    public void Update()
    {
        if (UIChat.HasInstance)
        {
            _hideTime = 0;
        }
        else if (_newLines > 0)
        {
            ShowNewLines();
        }

        _newLines = 0;
        Group.Alpha = Math.Clamp(Group.Alpha + (Time.Real < _hideTime ? 1 : -1) * FadesPerSecond * Time.UnscaledDelta, 0, 1);
    }

    protected override void OnCreate()
    {
        ChatMgr chat = ChatMgr.Instance;
        chat.WorldChatMsgDlg += OnNewWorldMsg;
        ChatMsgData newest = chat.GetWorldChatByIdx(chat.WorldChatCnt - 1);
        _newLines = newest.MsgId != ChatMsgData.NoId && (long)Time.Real - newest.Time <= FreshSeconds ? 1 : 0;
    }

    protected override void OnDestroy() => ChatMgr.Instance.WorldChatMsgDlg -= OnNewWorldMsg;

    private void ShowNewLines() =>
        ChatMgr.Instance.GetLastWorldMsg(_newLines).ForEach(line => ShowLine(line.UserName, line.Msg, line.IsExpression));

    /// <summary>Takes the oldest line for it. What players write is never read as tags.</summary>
    private void ShowLine(string sender, string message, bool isExpression)
    {
        if (Time.Real > _hideTime)
        {
            Array.ForEach(ObjItems, old => old.SceneObject.SetActive(false));
        }

        RectTransform line = ObjItems.MinBy(item => item.SiblingIndex)!;
        line.SetAsLastSibling();
        line.SceneObject.SetActive(true);
        Text name = line.GetChild(0).GetComponent<Text>()!, words = line.GetChild(1).GetComponent<Text>()!;
        name.Value = ChatText.Sender(sender);
        words.Value = Shorten(isExpression ? Localization.GetTextSimple("Chat_ExpressionTips") : message,
            line.Size.X - Utility.GetTextLength(name.Value, name), text => Utility.GetTextLength(text, words));
        _hideTime = Time.Real + ShowTime;
    }

    private void OnNewWorldMsg(ChatMsgData line) => _newLines = Math.Min(_newLines + 1, ObjItems.Length);
}
