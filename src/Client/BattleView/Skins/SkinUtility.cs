/*
 * Path lookup, loading, pooling and sound calls go through Resolve, each with its own test for
 * whether a key exists. Resolve fills the slots, tries the skin's own key, then that of variant 0,
 * and stores the outcome in ResPathTable, a static table that all callers share until Clear
 * empties it. The methods that convert or check a path work on its text alone and touch neither
 * the table nor the assets.
 */
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>
/// Turns keys with the skin slot "{0}" into those of a skin's variant, or of the default variant where the skin has none,
/// and remembers the answers. A key that leads to nothing gives none, or the sound handle 0.
/// </summary>
public static class SkinUtility
{
    private const string SkinSlot = "{0}";
    /// <summary>
    /// Only the last two decimal digits of a skin id pick the variant: 1203 gives 3, and 1200 gives
    /// 0, the default.
    /// </summary>
    private const uint VariantCount = 100;

    /// <summary>
    /// An entry does not record which kind of asset was tested, so the first answer for a path and
    /// skin serves later calls of other kinds too.
    /// </summary>
    private static readonly Dictionary<(string Path, uint SkinId), string?> ResPathTable = [];

    /// <summary>Other players' boards sound 4 dB softer.</summary>
    private static float BoardVolume =>
        BattleStuff.HostPlayer is { IsComputer: false } host && BattleStuff.LockArea is { } seen && seen != host.BattleArea ? 0.63f : 1;

    public static string? GetSkinnedResPath(string? resPath, uint skinId) =>
        Resolve(resPath, skinId, static key => EngineResLoader.Exists<Template>(key));

    public static T? LoadRes<T>(string? resPath, uint skinId)
        where T : Asset =>
        Resolve(resPath, skinId, static key => EngineResLoader.Exists<T>(key)) is { } key
            ? EngineResLoader.LoadAsset<T>(key) : null;

    /// <summary>A copy that belongs to no pool.</summary>
    public static SceneObject? LoadAndInstantiate(string? resPath, uint skinId, Transform? parent) =>
        LoadRes<Template>(resPath, skinId)?.Instantiate(parent);

    public static SceneObject? AllocPrefab(string? resPath, uint skinId, Transform? parent) =>
        AllocPrefab(resPath, skinId, parent, Vector3.Zero, Vector3.One, Quaternion.Identity);

    public static SceneObject? AllocPrefab(string? resPath, uint skinId, Transform? parent, Vector3 pos, Vector3 scale, Quaternion rot) =>
        GetSkinnedResPath(resPath, skinId) is { } key ? GameObjectPoolMgr.Alloc(key, parent, pos, scale, rot) : null;

    public static AudioClip? LoadSound(string? resPath, uint skinId) =>
        SoundKey(resPath, skinId) is { } key ? AudioManager.Instance.GetAudioClip(key) : null;

    public static uint PlaySound(string? resPath, uint skinId, Transform posNode, bool loop = false, float volume = 1) =>
        PlaySound(resPath, skinId, posNode, posNode.Position, loop, volume, AudioGroupType.Effect);

    public static uint PlaySound(string? resPath, uint skinId, Vector3 pos, bool loop = false, float volume = 1) =>
        PlaySound(resPath, skinId, null, pos, loop, volume, AudioGroupType.Effect);

    /// <summary>
    /// The board's share is multiplied in when the sound starts: 0.5 on another player's board is
    /// passed on as 0.315.
    /// </summary>
    public static uint PlaySound(string? resPath, uint skinId, Transform? posNode, Vector3 pos, bool loop, float volume,
        AudioGroupType groupType) =>
        SoundKey(resPath, skinId) is { } key
            ? AudioManager.Instance.PlaySound(key, posNode, pos, loop, volume * BoardVolume, groupType, null)
            : 0;

    public static bool IsSkinResPath(string? resPath) => resPath?.Contains(SkinSlot, StringComparison.Ordinal) == true;

    /// <summary>Puts the slot in place of the second word of the name, words being set apart by "_".</summary>
    public static string ToSkinResPath(string resPath)
    {
        // The search starts behind the last slash, so an underscore in a folder name does not
        // count; without a slash LastIndexOf gives -1 and it starts at 0.
        int first = resPath.IndexOf('_', resPath.LastIndexOf('/') + 1);
        if (first < 0)
        {
            return resPath;
        }

        // "Battle/Hero_12_idle" becomes "Battle/Hero_{0}_idle"; without a second underscore the
        // slot ends the name, so "Hero_12" becomes "Hero_{0}".
        int second = resPath.IndexOf('_', first + 1);
        return resPath[..(first + 1)] + SkinSlot + (second < 0 ? "" : resPath[second..]);
    }

    public static string ToNormalResPath(string resPath) => Variant(resPath, 0);

    public static void Clear() => ResPathTable.Clear();

    internal static string? Resolve(string? resPath, uint skinId, Func<string, bool> exists)
    {
        if (string.IsNullOrEmpty(resPath))
        {
            return null;
        }

        if (ResPathTable.TryGetValue((resPath, skinId), out string? known))
        {
            return known;
        }

        string own = Variant(resPath, skinId), plain = Variant(resPath, 0);
        // Where the id itself maps to variant 0 both keys are equal, and the second test is
        // skipped.
        string? key = exists(own) ? own : own != plain && exists(plain) ? plain : null;
        if (key == null)
        {
            EngineResLoader.ReportMissing(plain);
        }

        // Null is stored as well, so a missing key is not tested and reported again until Clear.
        return ResPathTable[(resPath, skinId)] = key;
    }

    private static string? SoundKey(string? resPath, uint skinId) =>
        Resolve(resPath, skinId, static key => AudioManager.Instance.HasAudioClip(key));

    private static string Variant(string resPath, uint skinId) =>
        resPath.Replace(SkinSlot, (skinId % VariantCount).ToString(CultureInfo.InvariantCulture)).Replace("{1}", "1");
}
