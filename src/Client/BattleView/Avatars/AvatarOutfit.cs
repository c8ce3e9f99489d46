namespace Vexmoor.Client;

/// <summary>The keys of what a player has chosen to wear in a match, by the items' table.</summary>
internal static class AvatarOutfit
{
    private const string DefaultModel = "role/prefabs/p001:p001_q1";

    public static string ModelOf(BattlePlayer player) =>
        ItemOf(player.ChessPlayerSkinId, ITEMTYPE.CHESS_PLAYER_SKIN)?.ModelPath() ?? DefaultModel;

    /// <summary>What the player's survivors shoot; none without such an item.</summary>
    public static string? BulletOf(BattlePlayer? player) => AttackOf(player)?.ModelPath() is { Length: > 0 } key ? key : null;

    /// <summary>What is seen where those shots land.</summary>
    public static string? HitOf(BattlePlayer? player) => AttackOf(player)?.HitEffectModelPath() is { Length: > 0 } key ? key : null;

    /// <summary>What is seen when the player's pieces merge; none without such an item.</summary>
    public static string? StarUpOf(BattlePlayer player) => ItemOf(player.CombinEftId, ITEMTYPE.CHESS_COMBINE_EFFECT)?.ModelPath();

    private static ItemData? AttackOf(BattlePlayer? player) => ItemOf(player?.AtkEftId ?? 0, ITEMTYPE.CHESS_EFFECTS);

    private static ItemData? ItemOf(uint id, ITEMTYPE type) =>
        id != 0 && CfgDataMgr.Instance.GetItemBaseData(id) is { } item && item.Type == type ? item : null;
}
