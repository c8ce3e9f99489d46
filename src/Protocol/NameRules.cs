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
        && char.GetUnicodeCategory(unit) != UnicodeCategory.Format && !IsUnseen(unit)
        && unit is not ('<' or '>' or (>= '\u2600' and <= '\u2B55'));

    // Letters and marks that draw nothing: fillers, and the selectors that follow many an emoji and would stay when it is taken out.
    private static bool IsUnseen(char unit) => unit is '\u034F' or '\u115F' or '\u1160' or '\u17B4' or '\u17B5'
        or (>= '\u180B' and <= '\u180F') or '\u3164' or (>= '\uFE00' and <= '\uFE0F') or '\uFFA0';
}
