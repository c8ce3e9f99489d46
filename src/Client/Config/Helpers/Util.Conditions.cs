using System.Globalization;

namespace Vexmoor.Client;

// The wording of tasks, and lists of awards.
public static partial class Util
{
    /// <summary>How a parameter of a condition is shown.</summary>
    public enum eCondParamPhraseType
    {
        DirectUse = 1,
        EquipId,
        ItemType,
        ItemId,
        ChessRace,
        ChessCareer,
        ChessQuality,
        ChessId,
        PvpMode,
        MonsterRound,
        Dan,
    }

    /// <summary>
    /// The values for the holes of a task's description: one for each parameter, then the modes if the condition names any.
    /// What cannot be found stays null, which formats as nothing.
    /// </summary>
    public static object?[] CondParamConvert(Cond? cond)
    {
        if (cond == null || cond.Para.Count == 0)
        {
            return [];
        }

        bool hasMode = !string.IsNullOrWhiteSpace(cond.Mode);
        object?[] values = new object?[cond.Para.Count + (hasMode ? 1 : 0)];
        CondParaphraseData? phrase = CfgDataMgr.Instance.GetCondTypeParaphrase(cond.Type);
        for (int i = 0; i < cond.Para.Count; i++)
        {
            values[i] = phrase == null ? cond.Para[i] : Paraphrase((eCondParamPhraseType)phrase.Para.ElementAtOrDefault(i), cond.Para[i]);
        }

        if (hasMode && phrase != null)
        {
            values[^1] = ModeNames(cond.Mode);
        }

        return values;
    }

    /// <summary>Adds later awards of the same item and instance to the first one, which is changed, and takes them off the list.</summary>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(awds))]
    public static List<Award>? AwardMerge(List<Award>? awds)
    {
        Dictionary<(uint, ulong), Award> firsts = [];
        awds?.RemoveAll(award =>
        {
            if (firsts.TryAdd((award.Id, award.InstanceId), award))
            {
                return false;
            }

            firsts[(award.Id, award.InstanceId)].Count += award.Count;
            return true;
        });
        return awds;
    }

    private static object? Paraphrase(eCondParamPhraseType type, int value) => value == -1 ? "" : type switch
    {
        eCondParamPhraseType.EquipId => BattleMetas.Instance.GetEquipmentRes((uint)value)?.LocalizedName,
        eCondParamPhraseType.ItemType => Localization.GetText($"ItemType_{value}"),
        eCondParamPhraseType.ItemId => CfgDataMgr.Instance.GetItemBaseData((uint)value) is { } item ? TableTexts.ItemName(item) : null,
        eCondParamPhraseType.ChessRace or eCondParamPhraseType.ChessCareer =>
            BattleMetas.Instance.GetIdentityRes((uint)value)?.LocalizedName,
        eCondParamPhraseType.ChessQuality => Localization.GetText($"Common_QuaTxt_{value + 1}"),
        eCondParamPhraseType.ChessId => ChessmanCardResManager.Instance.GetResByEntityId((uint)value) is { } card
            ? Localization.GetText("Task_0", card.CardLvl, card.Name)
            : null,
        eCondParamPhraseType.PvpMode => ModeNames(value.ToString(CultureInfo.InvariantCulture)),
        eCondParamPhraseType.MonsterRound => Localization.GetText($"WildRoundName_{value + 1000}"),
        eCondParamPhraseType.Dan =>
            CupDataMgr.Instance.GetCupDataByCupID((uint)value) is { } cup ? Localization.GetCfgText(cup.Name) : null,
        _ => value,
    };

    private static string ModeNames(string digits) =>
        string.Join(' ', digits.Where(char.IsAsciiDigit).Select(digit => Localization.GetText($"Mode_Type_{digit}"))).Trim();
}
