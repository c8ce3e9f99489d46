namespace Vexmoor.Client;

/// <summary>A player's text or emote, or in a match a notice of the camp.</summary>
public sealed class WorldChatItem : PlayerChatItem
{
    protected override void Fill(UIBubble bubble)
    {
        if (CampText.CreateObjects(Line.Msg) is { } parts)
        {
            bubble.InitObjcets(parts, Side, UIBubble.SizeType.Large);
        }
        else
        {
            Say(bubble, Line.Msg, Line.ExpressionId);
        }
    }
}
