using System.Globalization;

namespace Vexmoor.Protocol;

/// <summary>What players' names are made of.</summary>
public static class NameRules
{
    /// <summary>Ends the name of every computer player.</summary>
    public const string BotMark = " (bot)";

    /// <summary>For a person's name. Tags and invisible characters would let one pass for another, and a space marks the bots.</summary>
    public static bool Allows(char unit) =>
        !char.IsWhiteSpace(unit) && !char.IsControl(unit) && !char.IsSurrogate(unit)
        && char.GetUnicodeCategory(unit) != UnicodeCategory.Format
        && unit is not ('<' or '>' or (>= '\u2600' and <= '\u2B55'));
}
