namespace Vexmoor.Client;

/// <summary>A row of the chat's list. Its height comes from the template, whatever the line says.</summary>
[NeedsRect]
public abstract class ChatItem : Component
{
    public MsgType ItemType;
    public float MinHeightSize;

    public ChatShowData? ShowData { get; private set; }

    /// <summary>The line that the row is filled with.</summary>
    protected ChatMsgData Line { get; private set; }

    public void Init(ChatShowData data)
    {
        if (ShowData == data && Line == data.MsgData)
        {
            return;
        }

        ShowData = data;
        Line = data.MsgData;
        OnInit();
    }

    protected abstract void OnInit();
}
