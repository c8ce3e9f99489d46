using System.Globalization;
using System.Reflection;

namespace Vexmoor.Simulation;

/// <summary>
/// Takes the numbers of a description from the records themselves. A path is
/// "%format%{RecordClass:id}Field.List[2].Meta&lt;Class&gt;.Field";
/// both prefixes are optional, and the id of another record leads on into that record.
/// </summary>
public static class ObjectMemberReflector
{
    private const float DegreesPerRadian = 57.29578f;

    /// <summary>Fills the placeholders of a text; when that fails, the text as it is.</summary>
    public static string Format(string template, object record, string[] paths)
    {
        try
        {
            object[] values = Array.ConvertAll(paths ?? [], path => GetCustomMemberValue(record, path));
            return string.Format(CultureInfo.InvariantCulture, template ?? "", values);
        }
        catch (FormatException)
        {
            return template ?? "";
        }
    }

    /// <summary>The stored value; null when the path leads nowhere.</summary>
    public static object? GetMemberValue(object obj, string memberPath, int ignoreDepth = 0)
    {
        GetMemberValues(obj, memberPath, ignoreDepth, out object? value, out _);
        return value;
    }

    /// <summary>The stored value, and the first display attribute of the last field on the way to it.</summary>
    public static void GetMemberValues(object obj, string memberPath, int ignoreDepth, out object? outObj, out PropertyAttribute? propAttr)
    {
        (outObj, FieldInfo field) = MemberWalk.Follow(obj, memberPath, ignoreDepth);
        propAttr = field?.GetCustomAttributes<PropertyAttribute>().FirstOrDefault();
    }

    /// <summary>The value as a description shows it: fixed-point numbers as decimals, angles in degrees, formatted when asked.</summary>
    /// <exception cref="FormatException">The record prefix is malformed or names no class.</exception>
    public static object? GetCustomMemberValue(object obj, string memberPath, int ignoreDepth = 0)
    {
        if (string.IsNullOrEmpty(memberPath))
        {
            return ignoreDepth < 1 ? obj : null;
        }

        _ = uint.TryParse(CutPrefix(ref memberPath, '%', '%'), out uint format);
        if (CutPrefix(ref memberPath, '{', '}') is { } reference)
        {
            obj = FindRecord(reference);
        }

        if (obj == null)
        {
            return "";
        }

        GetMemberValues(obj, memberPath, ignoreDepth, out object value, out PropertyAttribute display);
        if (value is long number && display is FixedNumberAttribute)
        {
            value = FixedMath.FixToFloat(number);
        }
        else if (value is long angle && display is FixedRadAttribute)
        {
            value = FixedMath.FixToFloat(angle) * DegreesPerRadian;
        }

        bool isNumber = value is float or double or int or uint or long or ulong;
        return format != 0 && isNumber ? FormatDoubleVal(Convert.ToDouble(value), (ValueFormatFlag)format) : value;
    }

    public static string FormatDoubleVal(double val, ValueFormatFlag format)
    {
        bool Has(ValueFormatFlag flag) => (format & flag) != 0;

        if (Has(ValueFormatFlag.Abs))
        {
            val = Math.Abs(val);
        }

        if (Has(ValueFormatFlag.MulThousand))
        {
            val *= 1000;
        }

        if (Has(ValueFormatFlag.DivThousand))
        {
            val /= 1000;
        }

        (int factor, string suffix) = Has(ValueFormatFlag.Permillage) ? (1000, "‰") : Has(ValueFormatFlag.Percent) ? (100, "%") : (1, "");

        int decimals = Has(ValueFormatFlag.F3) ? 3 : Has(ValueFormatFlag.F2) ? 2 : Has(ValueFormatFlag.F1) ? 1 : 0;
        double scale = Math.Pow(10, decimals);
        val = val * factor * scale;
        if (Has(ValueFormatFlag.Ceil))
        {
            val = Math.Ceiling(val);
        }
        else if (Has(ValueFormatFlag.Floor))
        {
            val = Math.Floor(val);
        }
        else if (Has(ValueFormatFlag.FX))
        {
            val = Math.Round(val);
        }

        string whole = Has(ValueFormatFlag.Commas) ? "#,0." : "0.";
        string pattern = !Has(ValueFormatFlag.FX) ? "G15" : whole + new string(Has(ValueFormatFlag.RemoveEndZero) ? '#' : '0', decimals);

        // Adding zero keeps a value that was rounded up to 0 from showing a minus.
        return (val / scale + 0.0).ToString(pattern, CultureInfo.InvariantCulture) + suffix;
    }

    private static string? CutPrefix(ref string path, char open, char close)
    {
        int end = path.StartsWith(open) ? path.IndexOf(close, 1) : -1;
        if (end < 0)
        {
            return null;
        }

        string prefix = path[1..end];
        path = path[(end + 1)..];
        return prefix;
    }

    private static object? FindRecord(string reference)
    {
        if (reference.Split(':') is not [string name, string idText, ..] || BattleMetas.Instance.GetResType(name) is not { } type)
        {
            throw new FormatException($"'{reference}' is no record reference. Write a record class and an id, as in BuffRes:12.");
        }

        _ = uint.TryParse(idText, out uint id);
        return BattleMetas.Instance.GetRes(type, id);
    }
}
