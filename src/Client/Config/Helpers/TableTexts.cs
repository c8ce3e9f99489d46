using System.Globalization;

namespace Vexmoor.Client;

/// <summary>The texts of table rows whose holes are filled from the tables, in the current language.</summary>
public static class TableTexts
{
    /// <summary>A trial card's name says for how long it lends.</summary>
    public static string ItemName(ItemData item)
    {
        string name = Localization.GetCfgText(item.Name);
        return Trial(item) is { } trial ? Localization.WithNote(name, Utility.NonBreakingSpace(Duration(trial))) : name;
    }

    public static string ItemDescription(ItemData item) =>
        Trial(item) is { } trial && CfgDataMgr.Instance.GetItemBaseData(trial.ExperienceTargetId) is { } lent
            ? Fill(item.Desc, TypeName(lent), ItemName(lent), Duration(trial), TypeName(item))
            : Fill(item.Desc, item.ConvertAwards.FirstOrDefault()?.Count ?? 0, TypeName(item));

    /// <summary>What a task asks for.</summary>
    public static string Task(string key, Cond? cond) => Fill(key, Util.CondParamConvert(cond));

    /// <summary>The rules of a weekly game, each with its number.</summary>
    public static IEnumerable<string> WeeklyRules(uint rule)
    {
        List<string> rules = [];
        Localization.QueryTextByRegex($@"MeleeTaskRule_{rule}_\d+", rules);
        return rules.Select((text, index) => $"{index + 1}. {text}");
    }

    private static PropData? Trial(ItemData item) =>
        item.Type == ITEMTYPE.EXPERIENCE_CARD ? CfgDataMgr.Instance.GetPropInfoCfgInfo(item.Id) : null;

    private static string TypeName(ItemData item) => Localization.GetText($"ItemType_{(int)item.Type}");

    private static string Duration(PropData prop) => (prop.EffectIndate / TimeSpan.SecondsPerHour) switch
    {
        >= 24 and var hours => Localization.GetText("Common_EXDay", hours / 24),
        >= 1 and var hours => Localization.GetText("Common_EXHour", hours),
        _ => "",
    };

    /// <summary>Empty for a text that does not fit its values.</summary>
    public static string Fill(string key, params object?[] values)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, Localization.GetCfgText(key), values);
        }
        catch (FormatException)
        {
            Log.Error($"The text '{key}' does not fit its {values.Length} values.");
            return "";
        }
    }
}
