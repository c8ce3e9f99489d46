namespace Vexmoor.Client;

/// <summary>The resource keys behind an item's model.</summary>
public static class ItemKeys
{
    private const string Roles = "Role/Prefabs/";
    private const string Hits = "effect/prefabs/playerhit";

    /// <summary>For a board its place in the town, for a hit effect what flies.</summary>
    public static string ModelPath(this ItemData item) => item.Type switch
    {
        ITEMTYPE.CHESS_PLAYER_SKIN => $"{Roles}{item.Model}_q1",
        ITEMTYPE.SCENE => item.Model + "_Hall",
        ITEMTYPE.CHESS_EFFECTS => HitPart(item, 0, Hits + ":{0}"),
        ITEMTYPE.EMOTION => "Chat/Expression/" + item.Model,
        ITEMTYPE.CHAT_BUBBLE => "Chat/Bubble/" + item.Model,
        ITEMTYPE.CHAT_DANMAKU => "Chat/Danmaku/" + item.Model,
        ITEMTYPE.CHESS_COMBINE_EFFECT => "effect/prefabs/levelup:" + item.Model,
        _ => Roles + item.Model,
    };

    /// <summary>The form that is shown from near.</summary>
    public static string HighModelPath(this ItemData item) => item.Type switch
    {
        ITEMTYPE.CHESS_PLAYER_SKIN => $"{Roles}{item.Model}_q2",
        ITEMTYPE.SCENE => Roles + item.Model,
        ITEMTYPE.CHESS_EFFECTS => HitPart(item, 0, Hits + "_show:{0}_show"),
        _ => item.ModelPath(),
    };

    /// <summary>What a hit effect shows where it lands; empty when it has no such part.</summary>
    public static string HitEffectModelPath(this ItemData item) => HitPart(item, 1, Hits + ":{0}");

    private static string HitPart(ItemData item, int index, string key) =>
        item.Model.Split(',').ElementAtOrDefault(index) is { Length: > 0 } part ? string.Format(key, part) : "";
}
