namespace Vexmoor.Client;

// What depends on the language, the channel or the player's region.
public static partial class Util
{
    /// <summary>
    /// Replaces the words that the settings list, in their order, so that a later one may replace what an earlier put in.
    /// </summary>
    public static string ReplaceSkillDesc2(string oldStr) => GlobalConfig.Instance.SkillDesc2Config.Config.Aggregate(oldStr, (text, key) =>
        Localization.GetText(key) is { Length: > 0 } word ? text.Replace(word, Localization.GetText(key + "Replace")) : text);

    /// <summary>What the store of this build calls a product; empty without a product or a channel.</summary>
    public static string GetChargeProductId(ChargeData? cdata) => cdata != null && AppUtil.GetBuildChannelId() is { Length: > 0 } channel
        ? cdata.GoodsNames.FirstOrDefault(name => name.ChannelName == channel)?.Name ?? cdata.ChannelInfo
        : "";

    /// <summary>The player belongs to the mainland service.</summary>
    public static bool IsChina(string? playerId) => playerId is ['C' or 'Q' or 'X', ..];

    /// <summary>The address of a page or picture in the current language: "notice.png" becomes "notice_en.png".</summary>
    public static string ProcessLagUrl(string url) =>
        url.Insert(url.Length - Path.GetExtension(url).Length, "_" + Localization.Instance.CurrentLanguageSimple);

    /// <summary>Swallows presses that follow one another too closely.</summary>
    public static class OperateCD
    {
        public const float OPERATE_INTERVAL = 500f;

        private static readonly Dictionary<string, double> LastAllowed = [];

        /// <summary>True when <paramref name="time"/> milliseconds of real time have passed since it was last true for this key.</summary>
        public static bool IsOperate(string key, float time = OPERATE_INTERVAL)
        {
            Singletons.Created(LastAllowed.Clear);
            double now = Math.Round(Time.Real * 1000.0);
            if (LastAllowed.TryGetValue(key, out double last) && now - last < time)
            {
                return false;
            }

            LastAllowed[key] = now;
            return true;
        }

        public static bool RemoveOperate(string key) => LastAllowed.Remove(key);
    }
}
