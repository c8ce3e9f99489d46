namespace Vexmoor.Client;

/// <summary>What an item's quality and type look like.</summary>
public static class GoodsLook
{
    private const float GlowAlpha = 0.26f;

    // Made once, because cells are filled at every scroll.
    private static readonly string[] Grounds = Numbered("ck_back_qua_", (int)ITEMQUALITY.ORANGE + 1);
    private static readonly string[] Badges = Numbered("ck_type_", (int)ITEMTYPE.ITEMTYPE_MAX);

    public static Sprite? Ground(ITEMQUALITY quality) =>
        UIAtlasManager.Instance.LoadSprite(Grounds[Math.Clamp((int)quality, 0, Grounds.Length - 1)]);

    /// <summary>None for a type without a badge.</summary>
    public static Sprite? Badge(ITEMTYPE type) => (uint)type < Badges.Length ? UIAtlasManager.Instance.FindSprite(Badges[(int)type]) : null;

    /// <summary>From 0 for the plainest, as cards, pennants and effects count.</summary>
    public static int QualityIndex(this GoodsData goods) => Math.Max(0, (int)goods.Quality - 1);

    public static Color NameColor(this GoodsData goods) => GlobalConfig.Instance.GetQualityColor((int)goods.Quality);

    /// <summary>Of the rays behind a large picture.</summary>
    public static Color GlowColor(this GoodsData goods) => goods.NameColor().WithAlpha(GlowAlpha);

    public static string TypeText(this GoodsData goods) => Localization.GetText("ItemType_" + (int)goods.Type);

    /// <summary>Skins and boards are shown on a stage of their own.</summary>
    public static bool IsStaged(this GoodsData goods) => goods.Type is ITEMTYPE.CHESS_PLAYER_SKIN or ITEMTYPE.SCENE;

    /// <summary>Starts an effect in the colour of the item's quality.</summary>
    public static void ShowEffect(this ModelView view, string key, GoodsData goods)
    {
        view.Show(null);
        view.Show(key);
        view.Shown?.GetComponent<EffectPlayer>()?.Quality = goods.QualityIndex();
    }

    private static string[] Numbered(string prefix, int count) => [.. Enumerable.Range(0, count).Select(number => prefix + number)];
}
