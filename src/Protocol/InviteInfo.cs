using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vexmoor.Protocol;

/// <summary>An invitation into a team, as it travels in a line of the chat. The names and their order are those of its JSON.</summary>
public sealed record InviteInfo
{
    /// <summary>The description that a sender gets who types none. It travels as its key, so each reads it in their language.</summary>
    public const string DefaultKey = "Team_29";

    public const int MaxDescriptionLength = 18;

    private const int MaxJsonLength = 1024;

    public string OwnerId { get; set; } = "";

    public int MemberCount { get; set; }

    public int RoomId { get; set; }

    /// <summary>A <see cref="PVPMODE"/>.</summary>
    public int RoomType { get; set; }

    /// <summary>Empty when there is a <see cref="Key"/>.</summary>
    public string InviteDes { get; set; } = "";

    public string Key { get; set; } = "";

    /// <summary>None for a text that is not such a record, or names no team or mode.</summary>
    public static InviteInfo? Parse(string json)
    {
        try
        {
            InviteInfo? info = json.Length > MaxJsonLength ? null : JsonSerializer.Deserialize(json, InviteJson.Default.InviteInfo);
            return info is { RoomId: > 0, RoomType: >= 0 and < (int)PVPMODE.MODE_MAX, InviteDes: not null, Key: "" or DefaultKey }
                ? info
                : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public string ToJson() => JsonSerializer.Serialize(this, InviteJson.Default.InviteInfo);
}

[JsonSerializable(typeof(InviteInfo))]
internal sealed partial class InviteJson : JsonSerializerContext;
