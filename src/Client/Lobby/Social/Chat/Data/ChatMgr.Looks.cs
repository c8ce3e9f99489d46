namespace Vexmoor.Client;

// The templates of emotes, bubbles and banners, by an item's model name.
public sealed partial class ChatMgr
{
    public static Template? GetExpression(string? name) => Load("Chat/Expression:", name);

    public static Template? GetBubble(string? name) => Load("Chat/Bubble:", name);

    public static Template? GetDanmaku(string? name) => Load("Chat/Danmaku:", name);

    /// <summary>A new banner. Tags in the sender's text are obeyed, those in the content are not.</summary>
    public static SceneObject? GetDanmaku(string? name, string sender, string content, Transform? parent)
    {
        SceneObject? banner = GetDanmaku(name)?.Instantiate(parent);
        if (banner?.GetComponentsInChildren<Text>(includeInactive: true) is [var senderText, var contentText])
        {
            senderText.Value = sender;
            senderText.SceneObject.SetActive(sender != "");
            contentText.Value = content;
        }

        return banner;
    }

    /// <summary>A new banner of an emote behind its sender's name.</summary>
    public static SceneObject? GetExpressionObj(string? name, string sender)
    {
        if (GetExpression(name) is not { } emote || GetExpression("PlayerExpressionNode")?.Instantiate(null) is not { } banner)
        {
            return null;
        }

        banner.GetComponentInChildren<Text>()!.Value = sender;
        emote.Instantiate(banner.Transform.GetChild(banner.Transform.ChildCount - 1)).RectTransform.Stretch();
        return banner;
    }

    private static Template? Load(string bundle, string? name) => name == null ? null : EngineResLoader.LoadAsset(bundle + name);
}
