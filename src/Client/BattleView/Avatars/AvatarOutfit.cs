namespace Vexmoor.Client;

/// <summary>The keys of what a player has chosen to wear in a match, by the items' table.</summary>
internal static class AvatarOutfit
{
    private const string DefaultModel = "role/prefabs/p001:p001_q1", AttackFolder = "effect/prefabs/playerhit:";

    public static string ModelOf(BattlePlayer player) =>
        ItemOf(player.ChessPlayerSkinId) is { Type: ITEMTYPE.ChessPlayerSkin } skin ? $"role/prefabs/{skin.Model}_q1" : DefaultModel;

    /// <summary>What the player's survivors shoot; none without such an item.</summary>
    public static string? BulletOf(BattlePlayer? player) => AttackPart(player, 0);

    /// <summary>What is seen where those shots land.</summary>
    public static string? HitOf(BattlePlayer? player) => AttackPart(player, 1);

    private static ItemData? ItemOf(uint id) => id == 0 ? null : CfgDataMgr.Instance.GetItemBaseData(id);

    private static string? AttackPart(BattlePlayer? player, int index) =>
        ItemOf(player?.AtkEftId ?? 0)?.Model.Split(',').ElementAtOrDefault(index) is { Length: > 0 } name ? AttackFolder + name : null;
}
