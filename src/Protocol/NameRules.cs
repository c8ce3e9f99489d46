using System.Globalization;

namespace Vexmoor.Protocol;

/// <summary>What players' names are made of, and which characters no text of theirs keeps.</summary>
public static class NameRules
{
    /// <summary>Ends the name of every computer player.</summary>
    public const string BotMark = " (bot)";

    /// <summary>For a person's name. Tags and invisible characters would let one pass for another, and a space marks the bots.</summary>
    public static bool Allows(char unit) =>
        !char.IsWhiteSpace(unit) && !char.IsControl(unit) && !IsEmoji(unit) && !IsInvisible(unit) && unit is not ('<' or '>');

    /// <summary>Also for the frame of a key cap, which stays behind when the rest of that emoji goes.</summary>
    public static bool IsEmoji(char unit) => char.IsSurrogate(unit) || unit is (>= '\u2600' and <= '\u2B55') or '\u20E3';

    /// <summary>For joiners and selectors, which many an emoji ends with, and for letters that draw nothing.</summary>
    public static bool IsInvisible(char unit) => char.GetUnicodeCategory(unit) == UnicodeCategory.Format
        || unit is (>= '\uFE00' and <= '\uFE0F') or (>= '\u180B' and <= '\u180F')
            or '\u034F' or '\u115F' or '\u1160' or '\u17B4' or '\u17B5' or '\u3164' or '\uFFA0';
}
