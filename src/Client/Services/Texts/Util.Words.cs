using System.Text.RegularExpressions;

namespace Vexmoor.Client;

public static partial class Util
{
    private const int LeastOfACutKeyword = 6;

    /// <summary>The channel's own list if it has one. It is read once.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    internal static WordList BadWords
    {
        get => field ??= new WordList(ReadWords("_" + AppUtil.GetDownloadChannelId()) is { Length: > 0 } own ? own : ReadWords(""));
        set;
    }

    /// <summary>Reads the list of bad words now instead of at its first use.</summary>
    public static bool CheckBadwordDict() => BadWords != null;

    public static bool IsExistBadWords(string? checkData) => GetFirstBadWord(checkData).Length > 0;

    /// <summary>Also finds a word that is spread out with white space.</summary>
    public static bool IsBadWord(string? oldStr) => IsExistBadWords(WithoutWhiteSpace(oldStr ?? ""));

    /// <summary>Empty for a clean text.</summary>
    public static string GetFirstBadWord(string? checkData) => BadWords.FindFirst(checkData ?? "") ?? "";

    /// <summary>A text with a bad word in it is replaced as a whole.</summary>
    public static string ReplaceBadWord(string oldStr) => IsBadWord(oldStr) ? Localization.GetText("Chat_Replace") : oldStr;

    /// <summary>Masks the words. A text that has one loses its white space.</summary>
    public static string ReplaceBadWord(string oldStr, char repChr) =>
        BadWords.Mask(IsBadWord(oldStr) ? WithoutWhiteSpace(oldStr) : oldStr, repChr);

    public static string RemoveBadWord(string oldStr) => BadWords.Cut(oldStr);

    /// <summary>Invisible characters go too: what is left of an emoji would be a text that shows nothing.</summary>
    public static string RemoveEmoji(string oldStr) =>
        Without(oldStr, static unit => NameRules.IsEmoji(unit) || NameRules.IsInvisible(unit));

    /// <summary>Cuts white space off the end, and off the start when a word follows it.</summary>
    public static string RemoveBlank(string oldStr) => BlankBeforeAWord().Replace(oldStr, "").TrimEnd();

    /// <summary>So that tags which a player typed are shown and not obeyed.</summary>
    public static string RemoveRichTextChar(string oldStr) => oldStr.Replace('<', '[').Replace('>', ']');

    public static string RemoveInvisableChar(string oldStr) => Without(oldStr, unit => unit is <= ' ' or '\u007F' or '\u3000');

    public static bool IsDigital(string str) => str.All(char.IsAsciiDigit);

    /// <summary>Masks the keyword also where anything but Latin letters and digits stands between its characters.</summary>
    public static string ReplaceKeyword(string oldStr, string keyword)
    {
        char[] text = oldStr.ToCharArray();
        for (int i = 0; i < text.Length; i++)
        {
            int length = LooseMatch(text.AsSpan(i), keyword);
            text.AsSpan(i, length).Fill('*');
            i += Math.Max(length - 1, 0);
        }

        return new string(text);
    }

    /// <summary>The length of the keyword at the text's start, or of most of it where the text ends first; else 0.</summary>
    private static int LooseMatch(ReadOnlySpan<char> text, string keyword)
    {
        if (!keyword.StartsWith(text[0]))
        {
            return 0;
        }

        int matched = 1, length = 1;
        for (; length < text.Length && matched < keyword.Length; length++)
        {
            if (text[length] == keyword[matched])
            {
                matched++;
            }
            else if (char.IsAsciiLetterOrDigit(text[length]))
            {
                return 0;
            }
        }

        return matched == keyword.Length || (matched > keyword.Length / 2 && matched >= LeastOfACutKeyword) ? length : 0;
    }

    private static string ReadWords(string suffix) => ResUtility.ReadAssetText($"Config/restxt/badword{suffix}.bin");

    public static string WithoutWhiteSpace(string text) => Without(text, char.IsWhiteSpace);

    private static string Without(string text, Predicate<char> isDropped) => string.Concat(text.Where(unit => !isDropped(unit)));

    [GeneratedRegex(@"^\s+(?=\w)")]
    private static partial Regex BlankBeforeAWord();
}
