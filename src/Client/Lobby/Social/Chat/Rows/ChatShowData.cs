namespace Vexmoor.Client;

/// <summary>A line with its place in the list, counted downwards from the content's top.</summary>
public class ChatShowData(ChatMsgData line, float height)
{
    public ChatMsgData MsgData { get; set; } = line;

    public float Height => height;

    public float TotalHeight { get; set; }

    public float EndTotalHeight => TotalHeight + Height;

    /// <summary>Whether the whole row lies below <paramref name="posY"/>, or with <paramref name="behind"/> false, above it.</summary>
    public bool CheckPos(bool behind, float posY) => behind ? posY < TotalHeight : EndTotalHeight < posY;
}

/// <summary>An invitation's line. It keeps the details, which the manager forgets when it trims its list.</summary>
public sealed class InviteShowData(ChatMsgData line, float height, InviteInfo info) : ChatShowData(line, height)
{
    public InviteInfo Info => info;
}
