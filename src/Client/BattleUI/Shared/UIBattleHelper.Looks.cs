using System.Collections;

namespace Vexmoor.Client;

// Pictures, colours, names and pooled elements.
public static partial class UIBattleHelper
{
    private const int LongestName = 18;

    public static Sprite? GetHeroIcon(uint resId) => UIAtlasManager.Instance.LoadSprite("hero_" + resId);

    public static Sprite? GetEquipIcon(uint resId) => UIAtlasManager.Instance.LoadSprite("equip_" + resId);

    public static Sprite? GetTotemIcon(uint resId) => UIAtlasManager.Instance.LoadSprite("junei_zhiyezhongzu_" + resId);

    public static Sprite? GetSkillIcon(string? name) => UIAtlasManager.Instance.LoadSprite(name);

    public static Sprite? GetPlayerIcon(uint resId) => GoodsData.GetGoodsSprite(resId, ITEMTYPE.HEAD_PIC);

    public static Sprite? GetAvatarPicture(uint skinId) => GoodsData.GetGoodsSprite(skinId, ITEMTYPE.CHESS_PLAYER_SKIN);

    /// <summary>Shows the player's portrait in the frame that they wear.</summary>
    public static void ShowPlayer(this UIHeadBoxItem portrait, BattlePlayerData player) =>
        portrait.InitUI(player.HeadIconId, player.GetShowItem(ITEMTYPE.HEAD_PIC_FRAME));

    public static Color GetChessmanQualityColor(uint quality) => GlobalConfig.Instance.QualityColors[(int)quality];

    public static string GetChessmanNameByQualityHexColor(uint quality, string name) =>
        $"<color=#{Utility.ToUint24(GetChessmanQualityColor(quality)):X6}>{name}</color>";

    /// <summary>A player's name as it may stand in any label: short, on one line, and without anything that reads as a tag.</summary>
    public static string NameOf(BattlePlayer? player) =>
        Utility.GetShortString(Harmless(DollNames.Shown(player?.UserName ?? "")), LongestName);

    /// <summary>What another player has typed, made fit for a label.</summary>
    public static string Harmless(string? text) => Util.RemoveRichTextChar(text ?? "").ReplaceLineEndings(" ");

    /// <summary>The name of a round against beasts; empty for any other.</summary>
    public static string WildRoundName(int round) =>
        (BattleStuff.BattleContext as VexmoorContext)?.GetRoundWildChessmanConfig(round) is { } wild
            ? Localization.GetText(wild.RoundNameKey) ?? ""
            : "";

    /// <summary>Most levels first, then most pieces. With <paramref name="valid"/> only those that have reached a level.</summary>
    public static List<IdentityBattleData> GetIdentityOrder(IEnumerable<IdentityBattleData> identities, bool valid) =>
    [
        .. identities.Where(identity => valid ? identity.EffectNum > 0 : identity.ActiveCount > 0)
            .OrderByDescending(identity => identity.EffectNum).ThenByDescending(identity => identity.Count),
    ];

    public static HeroCardElement? CreatHandCard(Transform? parent = null)
    {
        var slot = HeroCardElement.Create(parent, usePool: true);
        slot?.ClearView();
        return slot;
    }

    public static UIHeroSimpleIconElement? GetChessmanSimpleElement(Transform? parent = null) =>
        UIHeroSimpleIconElement.Create(parent, usePool: true);

    public static UIBattleGroupBuffTip? GetBattleGroupBuffTip(Transform? parent = null) =>
        UIBattleGroupBuffTip.Create(parent, usePool: true);

    public static UIDPSElement? GetDPSElement(Transform? parent = null) => UIDPSElement.Create(parent, usePool: true);

    public static SceneObject? GetWinToolTips(string res, Transform parent) =>
        GameObjectPoolMgr.Alloc(UIWinToolTips.Folder + res, parent, Vector3.Zero, Vector3.One, Quaternion.Identity);

    /// <summary>Lays a panel out in two frames, during which it is not seen, and then calls <paramref name="done"/>.</summary>
    public static void ForceFreshLayout(RectTransform? rect, Action? done = null)
    {
        if (rect == null)
        {
            return;
        }

        rect.LocalScale = Vector3.Zero;
        Layout.RebuildNow(rect);
        UISystem.Instance.StartRoutine(FinishLayout(rect, done));
    }

    /// <summary>Plays again what the object plays when it is shown.</summary>
    public static void Restart(this SceneObject effect)
    {
        effect.SetActive(false);
        effect.SetActive(true);
    }

    /// <summary>Whether the topmost screen element under the pointer is that node or a part of it.</summary>
    public static bool IsTouched(this Transform node) => UIRaycast.First(Input.Primary.Position)?.IsChildOf(node) == true;

    /// <summary>Makes a component of that class from the template that the class names.</summary>
    internal static PrefabInstance? CreateView(Type type, Transform parent) => PrefabInstance.Create(
        type, ResourceConfigAttribute.GetResouceKey(type), useBundle: true, parent, Vector3.Zero, Vector3.One, Quaternion.Identity);

    private static IEnumerator FinishLayout(RectTransform rect, Action? done)
    {
        yield return null;
        if (!rect.IsAlive)
        {
            yield break;
        }

        Layout.RebuildNow(rect);
        rect.LocalScale = Vector3.One;
        done?.Invoke();
    }
}
