using System.Globalization;

namespace Vexmoor.Core;

/// <summary>The kinds of value that <see cref="DataTypeUtil"/> tells apart; a kind's letter is 'A' plus its number.</summary>
public enum TypeEnum
{
    Boolean,
    Byte,
    SByte,
    Char,
    Int16,
    UInt16,
    Int32,
    UInt32,
    Int64,
    Uint64,
    Single,
    Double,
    IntPtr,
    UIntPtr,
    String,
    UserDefine,
    Unknown,
}

/// <summary>Writes and reads simple values as text behind one letter that names their type: 42 is "G42".</summary>
public static class DataTypeUtil
{
    public const char TypeTag = 'A';

    private static readonly Type[] TaggedTypes =
    [
        typeof(bool), typeof(byte), typeof(sbyte), typeof(char), typeof(short), typeof(ushort), typeof(int), typeof(uint),
        typeof(long), typeof(ulong), typeof(float), typeof(double), typeof(nint), typeof(nuint), typeof(string),
    ];

    public static TypeEnum ToTypeEnum(Type type) => Array.IndexOf(TaggedTypes, type) switch
    {
        >= 0 and var index => (TypeEnum)index,
        _ => type.IsPrimitive ? TypeEnum.Unknown : TypeEnum.UserDefine,
    };

    public static string? ToStringWithTag(object? value)
    {
        TypeEnum tag = value is null ? TypeEnum.Unknown : ToTypeEnum(value.GetType());
        char letter = (char)(TypeTag + (int)tag);
        return tag switch
        {
            TypeEnum.Unknown => null,
            TypeEnum.UserDefine => letter + JsonMapper.ToJson(value),
            _ => letter + Convert.ToString(value, CultureInfo.InvariantCulture),
        };
    }

    /// <summary>False for a text that does not parse, and for records, whose text does not name their class.</summary>
    public static bool ToObject(string text, TypeEnum tag, out object? value)
    {
        try
        {
            value = tag switch
            {
                < TypeEnum.Boolean or > TypeEnum.String => null,
                TypeEnum.IntPtr => nint.Parse(text, CultureInfo.InvariantCulture),
                TypeEnum.UIntPtr => nuint.Parse(text, CultureInfo.InvariantCulture),
                _ => Convert.ChangeType(text, TaggedTypes[(int)tag], CultureInfo.InvariantCulture),
            };
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            value = null;
        }

        return value is not null;
    }

    public static bool ToObjectWithTag(string? text, out object? value)
    {
        value = null;
        return !string.IsNullOrEmpty(text) && ToObject(text[1..], (TypeEnum)(text[0] - TypeTag), out value);
    }
}
