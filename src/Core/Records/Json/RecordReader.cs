using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace Vexmoor.Core;

/// <summary>The reading half of the <see cref="JsonMapper"/>.</summary>
internal static class RecordReader
{
    /// <summary>False when the JSON value is of the wrong kind for the type, or out of its range.</summary>
    public static bool TryRead(JsonElement json, Type type, object? existing, out object? value)
    {
        value = json.ValueKind switch
        {
            JsonValueKind.Null => RecordLayout.ElementType(type) is { } element ? ListOf(type, Array.CreateInstance(element, 0)) : null,
            JsonValueKind.Object => ReadRecord(json, type, existing),
            JsonValueKind.Array => ReadList(json, type),
            JsonValueKind.String => ReadText(json, type),
            JsonValueKind.Number => ReadNumber(json, type),
            _ => type == typeof(bool) ? json.GetBoolean() : null,
        };
        return value is not null;
    }

    private static object? ReadRecord(JsonElement json, Type type, object? existing)
    {
        bool isRecord = Type.GetTypeCode(type) == TypeCode.Object && RecordLayout.ElementType(type) is null;
        if (!isRecord || (existing ?? TypeFactory.CreateInstance(type)) is not { } record)
        {
            return null;
        }

        foreach ((string? name, System.Reflection.FieldInfo? field) in RecordLayout.Fields(record.GetType()))
        {
            if (!json.TryGetProperty(name, out JsonElement member))
            {
                continue;
            }

            object? held = member.ValueKind == JsonValueKind.Object ? field.GetValue(record) : null;
            if (TryRead(member, field.FieldType, held, out object? value))
            {
                field.SetValue(record, value);
            }
            else if (member.ValueKind != JsonValueKind.Null || field.FieldType.IsValueType)
            {
                Log.Error($"{record.GetType().Name}.{name} cannot take {member.GetRawText()}; it keeps its value.");
            }
        }

        (record as ISerializationHooks)?.OnAfterDeserialize();
        return record;
    }

    private static IList? ReadList(JsonElement json, Type type)
    {
        if (RecordLayout.ElementType(type) is not { } elementType)
        {
            return null;
        }

        var items = Array.CreateInstance(elementType, json.GetArrayLength());
        int index = 0;
        foreach (JsonElement element in json.EnumerateArray())
        {
            object? item = TryRead(element, elementType, null, out object? read) ? read : BlankFor(element, elementType);
            if (item is null)
            {
                return null;
            }

            items.SetValue(item, index++);
        }

        return ListOf(type, items);
    }

    /// <summary>What stands in a list for a null: an empty text, or a record with its defaults.</summary>
    private static object? BlankFor(JsonElement json, Type type)
    {
        if (json.ValueKind != JsonValueKind.Null || type.IsValueType)
        {
            return null;
        }

        return type == typeof(string) ? "" : TypeFactory.CreateInstance(type);
    }

    private static IList ListOf(Type type, Array items)
    {
        if (type.IsArray)
        {
            return items;
        }

        var list = (IList)Activator.CreateInstance(type)!;
        foreach (object? item in items)
        {
            list.Add(item);
        }

        return list;
    }

    private static object? ReadText(JsonElement json, Type type)
    {
        string text;
        try
        {
            text = json.GetString()!;
        }
        catch (InvalidOperationException)
        {
            // Half a surrogate pair passes the parser and fails only here.
            return null;
        }

        if (type == typeof(string))
        {
            return text;
        }

        bool isFloat = type == typeof(float) || type == typeof(double);
        return isFloat && text is "Infinity" or "-Infinity" or "NaN"
            ? Convert.ChangeType(text, type, CultureInfo.InvariantCulture)
            : null;
    }

    private static object? ReadNumber(JsonElement json, Type type)
    {
        TypeCode code = Type.GetTypeCode(type);
        if (code is TypeCode.Single or TypeCode.Double)
        {
            return code == TypeCode.Single ? (object)json.GetSingle() : json.GetDouble();
        }

        // A decimal holds all 64 bits, which a double does not.
        if (code is < TypeCode.Char or > TypeCode.UInt64 || !json.TryGetDecimal(out decimal number))
        {
            return null;
        }

        try
        {
            object whole = code == TypeCode.Char ? (char)number : Convert.ChangeType(decimal.Truncate(number), code);
            return type.IsEnum ? Enum.ToObject(type, whole) : whole;
        }
        catch (OverflowException)
        {
            return null;
        }
    }
}
