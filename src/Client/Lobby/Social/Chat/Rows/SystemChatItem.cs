namespace Vexmoor.Client;

/// <summary>A row of bare text: a notice of the team, or a line of the barrage.</summary>
public sealed class SystemChatItem : ChatItem
{
    public Text MsgText = null!;

    protected override void OnInit() => MsgText.Value = Line.Msg;
}
