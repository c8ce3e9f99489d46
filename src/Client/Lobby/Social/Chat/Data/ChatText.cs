using System.Globalization;
using System.Text;

namespace Vexmoor.Client;

/// <summary>Makes what players write harmless.</summary>
public static class ChatText
{
    private const int MaxStackedMarks = 2;

    public static int MaxLength => (int)CfgDataMgr.Instance.CommonCfgInfo.ChatMsgMaxLen;

    /// <summary>What the player has typed, as it is sent.</summary>
    public static string Typed(string text) => Util.RemoveRichTextChar(Util.RemoveBlank(Util.RemoveEmoji(text)));

    /// <summary>A name before what its owner says.</summary>
    public static string Sender(string name) => Localization.GetText("Chat_Sender", name);

    public static string Clean(string? text) => Clean(text, MaxLength);

    /// <summary>One short line without tags, control characters, overrides of the writing direction or towers of accents.</summary>
    public static string Clean(string? text, int maxLength)
    {
        var kept = new StringBuilder();
        int marks = 0;
        foreach (Rune rune in (text ?? "").EnumerateRunes())
        {
            UnicodeCategory category = Rune.GetUnicodeCategory(rune);
            if (category is UnicodeCategory.Control or UnicodeCategory.Format && !Rune.IsWhiteSpace(rune))
            {
                continue;
            }

            marks = category is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? marks + 1 : 0;
            if (marks <= MaxStackedMarks)
            {
                kept.Append(Rune.IsWhiteSpace(rune) ? " " : rune.ToString());
            }

            if (kept.Length > maxLength)
            {
                break;
            }
        }

        return Utility.GetShortString(Util.RemoveRichTextChar(kept.ToString()), maxLength)!;
    }
}
