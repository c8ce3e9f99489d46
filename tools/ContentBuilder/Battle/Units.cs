/*
 * Parses written quantities into fixed-point numbers, milliseconds, plain numbers, flags,
 * enumeration values and vectors. Numeric text goes through one pattern, which Split turns into a
 * decimal and a unit; each conversion then decides which units it accepts. Whole makes the last
 * step to an integer and refuses whatever would not fit exactly. Text that does not fit raises a
 * fault made from the SourceText itself. ByStar comes first where a text may hold several values,
 * since the other methods take one value at a time.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Vexmoor.ContentBuilder;

/// <summary>Turns values as people write them (1.5 s, 20%, 40 deg, 10/20/30) into the stored numbers.</summary>
internal static partial class Units
{
    public const int Stars = 3;

    /// <summary>One value for all stars, or one for each. In names of files only a slash between spaces separates.</summary>
    public static string[] ByStar(SourceText text, bool isName = false)
    {
        // A plain slash may be part of a name, so names are split only where spaces surround it:
        // "a/b / c / d" gives three names, the first being "a/b".
        string[] values = text.Value.Split(isName ? " / " : "/", StringSplitOptions.TrimEntries);
        if (values.Length is not (1 or Stars))
        {
            throw text.Fault($"'{text.Value}' has {values.Length} values. Write one, or one for each of the {Stars} stars.");
        }

        // The unit may be written once, at the end: "10/20/30%" gives "10%", "20%" and "30%". If
        // the last value is no quantity, the failed match yields an empty unit and nothing is
        // added.
        string unit = Quantity().Match(values[^1]).Groups[2].Value;
        // Values with a unit of their own keep it, so "500 ms/1/2 s" mixes units.
        return [.. values.Select(value => !isName && Quantity().Match(value) is { Success: true, Groups: [_, _, { Length: 0 }] }
            ? value + unit
            : value)];
    }

    /// <summary>As a description shows it: with commas between thousands, and without sign and unit, but for the percent sign.</summary>
    public static string Shown(string value) => Quantity().Match(value) is { Success: true, Groups: [_, var number, var unit] }
        ? Math.Abs(ToDecimal(number)).ToString("#,0.###", CultureInfo.InvariantCulture) + (unit.Value == "%" ? "%" : "")
        : value;

    public static bool IsNumber(SourceText text) => Quantity().IsMatch(text.Value);

    /// <summary>
    /// The order of the arms matters. Degrees and raw values are taken first, then an angle in any
    /// other unit is refused unless it is 0, which means the same in every unit. Only after that do
    /// percent and plain numbers count, so "20%" is stored as a fifth of FixedMath.One. Raw numbers
    /// are not scaled and must be whole.
    /// </summary>
    public static long Fixed(SourceText text, bool isAngle) => Split(text) switch
    {
        (var number, "deg" or "°") => FixedMath.FixDeg2Rad(Whole<long>(text, Math.Round(number * FixedMath.One))),
        (var number, "raw") => Whole<long>(text, number),
        (not 0, _) when isAngle => throw text.Fault($"'{text.Value}' must be an angle, as in 40 deg."),
        (var number, "%") => Whole<long>(text, Math.Round(number * FixedMath.One / 100)),
        (var number, "" or "s") => Whole<long>(text, Math.Round(number * FixedMath.One)),
        _ => throw text.Fault($"'{text.Value}' must be a number, as in 1.5 or 20%."),
    };

    /// <summary>
    /// Seconds are rounded to the millisecond, so "1.5 s" gives 1500, but "1.5 ms" is refused
    /// because that arm does not round. Only 0 and -1 may stand without a unit.
    /// </summary>
    public static int Milliseconds(SourceText text) => Split(text) switch
    {
        (var number, "s") => Whole<int>(text, Math.Round(number * 1000)),
        (var number, "ms") => Whole<int>(text, number),
        (var number, "frame" or "frames") => Whole<int>(text, number * BaseFrameSynchr.DefaultMsPerFrame),
        (var number and (0 or -1), "") => (int)number,
        _ => throw text.Fault($"'{text.Value}' must be a time, as in 1.5 s, 300 ms or 4 frames."),
    };

    /// <summary>
    /// Returns a boxed float for float, a boxed uint for uint and a boxed int for any other type.
    /// Units are accepted for float alone: "20%" gives 0.2, and "s" leaves the number as it is.
    /// </summary>
    public static object Plain(SourceText text, Type type)
    {
        (decimal number, string unit) = Split(text);
        if (unit is not ("" or "s" or "%") || (unit != "" && type != typeof(float)))
        {
            throw text.Fault($"'{text.Value}' must be a plain number.");
        }

        if (type == typeof(float))
        {
            return (float)(unit == "%" ? number / 100 : number);
        }

        return type == typeof(uint) ? Whole<uint>(text, number) : (object)Whole<int>(text, number);
    }

    public static bool Flag(SourceText text) =>
        bool.TryParse(text.Value, out bool flag) ? flag : throw text.Fault($"'{text.Value}' must be true or false.");

    public static object Enumeration(SourceText text, Type type)
    {
        bool isFlags = type.IsDefined(typeof(FlagsAttribute), false);
        // Numbers are let through only for flags and for FsParamIndex, and are not checked against
        // the named members. Other enumerations must be written by name.
        if (IsNumber(text) && (isFlags || type == typeof(FsParamIndex)))
        {
            return Enum.ToObject(type, Whole<long>(text, Split(text).Number));
        }

        string[] choices = ChoicesOf(type);
        string[] names = text.Value.Split('|', StringSplitOptions.TrimEntries);
        if (names.FirstOrDefault(name => !choices.Contains(name)) is { } unknown)
        {
            throw text.Fault(Spelling.Unknown(type.Name, unknown, choices));
        }

        if (names.Length > 1 && !isFlags)
        {
            throw text.Fault($"Only one {type.Name} can stand here.");
        }

        // Enum.Parse wants commas between flags, so "A|B" is handed over as "A,B". The names were
        // checked above, with their case, so that a wrong one gets a fault that lists the choices.
        return Enum.Parse(type, string.Join(',', names));
    }

    /// <summary>The names of an enumeration. A last member called Count sizes the game's arrays and is no choice.</summary>
    public static string[] ChoicesOf(Type type) => [.. Enum.GetNames(type).Where(name => name != nameof(EntityAbnormityType.Count))];

    public static Vector2d Vector(SourceText text) => text.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var x, var y]
        ? new Vector2d(Fixed(text.Text(x), false), Fixed(text.Text(y), false))
        : throw text.Fault($"'{text.Value}' must be two numbers, as in 0.5 1.");

    /// <summary>
    /// Group 1 is the number and group 2 the unit, empty if none is written. Fifteen whole digits
    /// at most keep the number far inside the range of decimal, so parsing it cannot overflow.
    /// Units match in lower case only.
    /// </summary>
    [GeneratedRegex(@"^([-+]?\d{1,15}(?:\.\d+)?) *([a-z%°]*)$")]
    private static partial Regex Quantity();

    private static (decimal Number, string Unit) Split(SourceText text) =>
        Quantity().Match(text.Value) is { Success: true, Groups: [_, var number, var unit] }
            ? (ToDecimal(number), unit.Value)
            : throw text.Fault($"'{text.Value}' is no number.");

    private static decimal ToDecimal(Group number) => decimal.Parse(number.Value, CultureInfo.InvariantCulture);

    private static T Whole<T>(SourceText text, decimal number) where T : IBinaryInteger<T>
    {
        // Saturating never throws; the comparison then finds both kinds of loss. As an int,
        // 3000000000 becomes 2147483647 and 1.5 becomes 1, and neither equals the number given.
        T whole = T.CreateSaturating(number);
        return decimal.CreateChecked(whole) == number
            ? whole
            : throw text.Fault($"'{text.Value}' is out of range, or must be a whole number.");
    }
}
