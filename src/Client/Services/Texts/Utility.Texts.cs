using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

namespace Vexmoor.Client;

public static partial class Utility
{
    private const string Ellipsis = "…";

    private static readonly Dictionary<long, string> NumberTexts = [];

    private static readonly (int Value, string Symbol)[] RomanDigits =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"),
        (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>So that a line does not wrap inside the text.</summary>
    public static string NonBreakingSpace(string text) => text.Replace(' ', '\u00A0');

    /// <summary>For counters that are shown every frame: a value that was seen before makes no new text.</summary>
    public static string ToCachedString(this long value) =>
        NumberTexts.TryGetValue(value, out string? text) ? text : NumberTexts[value] = value.ToString(CultureInfo.InvariantCulture);

    public static string ToCachedString(this int value) => ToCachedString((long)value);

    public static string ToCachedString(this uint value) => ToCachedString((long)value);

    /// <summary>At most that many characters, the last of a longer text being "…".</summary>
    [return: NotNullIfNotNull(nameof(str))]
    public static string? GetShortString(string? str, int count) =>
        str == null || count >= str.Length ? str : Beginning(str, count - 1) + Ellipsis;

    /// <summary>As much as fits on one line of the widget, ended with "…" if that is not all.</summary>
    [return: NotNullIfNotNull(nameof(str))]
    public static string? GetShortString(string? str, Text? widget)
    {
        if (str == null || widget is not { IsAlive: true } || GetTextLength(str, widget) <= widget.RectTransform.Rect.Width)
        {
            return str;
        }

        return Fitting(str, widget, widget.RectTransform.Rect.Width - GetTextLength(Ellipsis, widget)) + Ellipsis;
    }

    /// <summary>Cuts the widget's text so that it is, with the suffix, no wider than that many full-width characters.</summary>
    public static void ReplaceSuffixInLimitLenth(Text text, string suffix, int limitCount) =>
        text.Value = Fitting(text.Value, text, limitCount * text.FontSize - GetCharLenth(text, suffix)) + suffix;

    public static int GetCharLenth(Text text, string content) => (int)MathF.Ceiling(GetTextLength(content, text));

    public static float GetTextLength(string str, Text text) => text.Measure(str).X;

    /// <summary>At the widget's width.</summary>
    public static float GetTextHeight(string? str, Text text) =>
        string.IsNullOrEmpty(str) ? 0f : text.Measure(str, text.RectTransform.Rect.Width).Y;

    /// <summary>Also gives the lines that fit into a box of that size; none for an empty text.</summary>
    public static float GetTextHeight(string? str, Text text, float x, float y, out List<TextLine>? lines)
    {
        lines = string.IsNullOrEmpty(str) ? null : [.. text.Measure(str, new Vector2(x, y)).Lines];
        return lines == null ? 0f : text.Measure(str!, x).Y;
    }

    /// <summary>Joins the two parts of "60|Donuts", a part of digits in gold.</summary>
    public static string GetChargeDes(string str)
    {
        static string Highlight(string part) =>
            part.Length > 0 && part.All(sign => char.IsAsciiDigit(sign) || sign == ',') ? $"<color=#ffd883>{part}</color>" : part;
        return str.Split('|') is [var first, var second, ..] ? Highlight(first) + Highlight(second) : "";
    }

    public static string GetChargeComment(string str) => str.Split('|') is [var first, var second, ..] ? first + second : "";

    public static string ToRoman(int num)
    {
        var numeral = new StringBuilder();
        foreach ((int value, string symbol) in RomanDigits)
        {
            for (; num >= value; num -= value)
            {
                numeral.Append(symbol);
            }
        }

        return numeral.ToString();
    }

    /// <summary>Levels come in grades of a hundred: 101 is level 1 of grade 1.</summary>
    public static (uint Grade, uint Level) GetDengJieLv(uint lv) => lv == 0 ? (0, 0) : ((lv - 1) / 100, (lv - 1) % 100 + 1);

    /// <summary>The first units of a text, one fewer where that would cut a character in half.</summary>
    internal static string Beginning(string str, int length) =>
        str[..(length > 0 && length < str.Length && char.IsLowSurrogate(str[length]) ? length - 1 : length)];

    private static string Fitting(string str, Text widget, float width)
    {
        (int fits, int tooLong) = (0, str.Length + 1);
        while (fits + 1 < tooLong)
        {
            int middle = (fits + tooLong) / 2;
            (fits, tooLong) = GetTextLength(Beginning(str, middle), widget) <= width ? (middle, tooLong) : (fits, middle);
        }

        return Beginning(str, fits);
    }
}
