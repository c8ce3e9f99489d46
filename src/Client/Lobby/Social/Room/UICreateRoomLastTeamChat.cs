/*
 * Puts the newest chat line on one row, cut to the width that is left, and fades it in and out.
 * OnNewTeamMsg sets the text and the time to hide it, and Update moves the alpha towards whichever
 * side of that time it is on.
 */
namespace Vexmoor.Client;

/// <summary>Shows the newest line of the room's chat for a few seconds.</summary>
public sealed class UICreateRoomLastTeamChat : Component, IUpdate
{
    private const float FadeSeconds = 0.3f;

    public CanvasGroup Group = null!;
    public RectTransform Line = null!;
    public Text Sender = null!;
    public Text Words = null!;

    /// <summary>In seconds.</summary>
    public float ShowTime = 5;

    private double _hideTime;

    public void OnNewTeamMsg(ChatMsgData line)
    {
        // With the chat window open the line can be read there.
        if (UIChat.HasInstance)
        {
            return;
        }

        string sender = line.Type == MsgType.TeamSystem ? "" : line.UserName;
        string message = line.IsExpression ? Localization.GetTextSimple("Chat_ExpressionTips") : line.Msg;
        Sender.Value = sender == "" ? "" : ChatText.Sender(sender);
        // The sender's text is set first because its width is taken off: of a row 400 wide, a
        // sender of 120 leaves 280 for the words.
        Words.Value = UIHallMainLastWorldChat.Shorten(
            message, Line.Size.X - Utility.GetTextLength(Sender.Value, Sender), text => Utility.GetTextLength(text, Words));
        _hideTime = Time.Real + ShowTime;
    }

    public void Update() =>
        Group.Alpha = Math.Clamp(Group.Alpha + (Time.Real < _hideTime ? 1 : -1) * Time.UnscaledDelta / FadeSeconds, 0, 1);
}
