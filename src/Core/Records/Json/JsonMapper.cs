using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Vexmoor.Core;

/// <summary>
/// Maps records to JSON and back by the exact names of their fields (see <see cref="RecordLayout"/>). Unknown members are ignored,
/// missing ones leave their field as it is, lists are replaced whole and nested records are overwritten in place.
/// A null list is empty, a null text or record counts as missing, and a null in a list is a blank element.
/// A text that is not a JSON object or array throws a <see cref="JsonException"/> before anything is changed;
/// a member of the wrong kind is logged and passed over.
/// </summary>
public static class JsonMapper
{
    private static readonly JsonWriterOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Compact text, the base class's fields first; empty for null.</summary>
    public static string ToJson(object? record)
    {
        if (record is null)
        {
            return "";
        }

        var buffer = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(buffer, Compact))
        {
            RecordWriter.Write(writer, record);
        }

        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    /// <inheritdoc cref="FromJson(string, Type)"/>
    public static T? FromJson<T>(string? json) => FromJson(json, typeof(T)) is T record ? record : default;

    /// <summary>A new record, array or list; null for an empty text.</summary>
    public static object? FromJson(string? json, Type type) => Read(json, type, null);

    /// <summary>Fills an existing record. An empty text changes nothing, and an array goes to the field <c>Items</c>.</summary>
    public static void FromJsonOverwrite(string? json, object record) => Read(json, record.GetType(), record);

    private static object? Read(string? json, Type type, object? existing)
    {
        ReadOnlyMemory<char> text = json.AsMemory().TrimStart('\uFEFF').Trim();
        if (text.Span is "" or "null")
        {
            return null;
        }

        if (text.Span[0] == '[' && RecordLayout.ElementType(type) is null)
        {
            text = $"{{\"Items\":{text}}}".AsMemory();
        }

        using var document = JsonDocument.Parse(text);
        return RecordReader.TryRead(document.RootElement, type, existing, out object? result)
            ? result
            : throw new JsonException($"The text does not describe a {type.Name}.");
    }
}
