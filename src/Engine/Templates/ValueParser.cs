/*
 * Turns the text of a template value into an object of the requested type. Parse tests the type in
 * a fixed order, from string through enums, bool and primitives to vectors, rectangles and
 * colours, and ends with a reflection lookup of a static Parse method. Compound types come back
 * through the same entry: Numbers reads each word with Parse<float>, Quaternion goes through
 * Vector3, and Color32 through Color. No state is kept between calls.
 */
using System.Globalization;
using System.Reflection;

namespace Vexmoor.Engine;

/// <summary>
/// Reads plain values as templates write them; a wrong one is a <see cref="FormatException"/> that says what to write.
/// A type of one's own joins in with a public <c>static T Parse(string)</c>.
/// </summary>
public static class ValueParser
{
    public static T Parse<T>(string text) => (T)Parse(typeof(T), text);

    public static object Parse(Type type, string text)
    {
        if (type == typeof(string))
        {
            return text;
        }

        if (type.IsEnum)
        {
            return ParseEnum(type, text);
        }

        // Stands before the primitives because bool is one too; there, "yes" would be reported as
        // no whole number.
        if (type == typeof(bool))
        {
            return bool.TryParse(text, out bool flag) ? flag : throw new FormatException($"Write true or false, not '{text}'.");
        }

        if (type.IsPrimitive)
        {
            return ParseNumber(type, text);
        }

        if (type == typeof(Vector2))
        {
            return new Vector2(Spread(text, 2));
        }

        if (type == typeof(Vector3))
        {
            return new Vector3(Spread(text, 3));
        }

        if (type == typeof(Vector4))
        {
            return new Vector4(Spread(text, 4));
        }

        // The text holds Euler angles, and a single number counts for all three: "90" gives
        // Euler(90, 90, 90).
        if (type == typeof(Quaternion))
        {
            return Quaternion.Euler(Parse<Vector3>(text));
        }

        if (type == typeof(Rect))
        {
            return Numbers(text, 4) is var parts ? new Rect(parts[0], parts[1], parts[2], parts[3]) : default;
        }

        if (type == typeof(Color))
        {
            return Theme.TryParseColor(text, out Color color) ? color : text.StartsWith('#') ? Color.Parse(text) : Theme.Color(text);
        }

        if (type == typeof(Color32))
        {
            return (Color32)Parse<Color>(text);
        }

        MethodInfo parse = type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)])
            ?? throw new FormatException($"A {type.Name} is written as a child element, not as '{text}'.");
        // DoNotWrapExceptions lets an exception from the type's own Parse reach the caller as it
        // is, not inside a TargetInvocationException.
        return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null)!;
    }

    /// <summary>Numbers separated by spaces, in one of the allowed counts.</summary>
    public static float[] Numbers(string text, params int[] counts)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return counts.Contains(words.Length)
            ? [.. words.Select(Parse<float>)]
            : throw new FormatException($"Write {string.Join(" or ", counts)} numbers apart by spaces, not '{text}'.");
    }

    /// <summary>
    /// With a count of 3, "2" becomes 2 2 2 and "1 2 3" stays as it is, while "1 2" ends in the
    /// exception from Numbers.
    /// </summary>
    private static float[] Spread(string text, int count) =>
        Numbers(text, 1, count) is var numbers && numbers is [float all] ? [.. Enumerable.Repeat(all, count)] : numbers;

    private static object ParseNumber(Type type, string text)
    {
        try
        {
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (FormatException)
        {
            throw new FormatException($"'{text}' is no {(type == typeof(float) || type == typeof(double) ? "number" : "whole number")}.");
        }
    }

    /// <summary>
    /// Enum.TryParse also takes numerals, so a leading digit is refused first. "bold|italic"
    /// becomes "bold,italic", which combines both values, and "upper-left" becomes "upperleft",
    /// which matches UpperLeft because case is ignored.
    /// </summary>
    private static object ParseEnum(Type type, string text) =>
        !char.IsDigit(text.FirstOrDefault())
        && Enum.TryParse(type, text.Replace('|', ',').Replace("-", ""), ignoreCase: true, out object? value)
            ? value
            : throw new FormatException(Spelling.Unknown(type.Name, text, Enum.GetNames(type)));
}
