using System.Globalization;

namespace Vexmoor.Client;

/// <summary>The templates of floating texts, and the numbers that they show.</summary>
public static class FloatTexts
{
    /// <summary>Health that the own side loses.</summary>
    public const string Taken = ":Common/FloatText";

    public const string Damage = ":Common/FloatText_Damage";
    public const string Skill = ":Common/FloatText_Skill";
    public const string Critical = ":Common/FloatText_Crit";
    public const string Healing = ":Common/FloatText_Heal";
    public const string Miss = ":Common/FloatText_Miss";

    private const int MostRemembered = 8192, HighestUsual = 1500;

    private static readonly Dictionary<(int Value, char Mark), string> Written = [];

    public static string[] All { get; } = [Taken, Damage, Skill, Critical, Healing, Miss];

    /// <summary>Stocks the templates, and writes the usual numbers now so that a fight need not.</summary>
    public static void Warmup()
    {
        foreach (string key in All)
        {
            Warmupper.WarmupArtRes(key, 0, FloatTextCrowd.MostTexts + 1);
        }

        for (int value = 1; value <= HighestUsual; value++)
        {
            Number(value);
            Number(value, '!');
            Number(value, '+');
        }
    }

    /// <summary>The number with its mark, if any: "!" stands behind it, any other before.</summary>
    public static string Number(int value, char mark = default)
    {
        if (Written.TryGetValue((value, mark), out string? known))
        {
            return known;
        }

        if (Written.Count >= MostRemembered)
        {
            Written.Clear();
        }

        string digits = value.ToString("N0", CultureInfo.InvariantCulture);
        return Written[(value, mark)] = mark == default ? digits : mark == '!' ? digits + mark : mark + digits;
    }
}
