using System.Security.Cryptography;
using Google.Protobuf;

namespace Vexmoor.ServerTesting;

public static class Requests
{
    private static readonly Dictionary<Type, CSMsgID> IdByType = MessageRegistry.Ids
        .Where(id => MessageRegistry.TypeOf(id) == CSTcpMsgType.Request && MessageRegistry.FieldOf(id) != null)
        .ToDictionary(id => MessageRegistry.FieldOf(id)!.MessageType.ClrType);

    private static readonly Lazy<string> Build = new(() => MatchBuild.VersionOf(
        MatchBuild.UpdateOf(GameContent.PackagedVersion, ReadContent(UpdateFolder.ListName)), ReadContent));

    /// <summary>The login of a new account. Its versions are those of the built game, so that the two can meet in a match.</summary>
    public static CSReqLogin NewLogin() => new()
    {
        DeviceId = Guid.NewGuid().ToString("N"),
        ApkVersion = typeof(Requests).Assembly.GetName().Version!.ToString(3),
        ResourceVersion = Build.Value,
        AuthSDKCode = { [Invitation.SecretParameter] = RandomNumberGenerator.GetHexString(2 * Invitation.SecretLength) },
    };

    /// <summary>The message that carries this request.</summary>
    public static CSTcpMsg Of(IMessage body)
    {
        var message = new CSTcpMsg(IdByType[body.GetType()]);
        MessageRegistry.FieldOf(message.Head.MsgId)!.Accessor.SetValue(message.Req, body);
        return message;
    }

    /// <summary>The request, answer or notice inside a message; null when it has none.</summary>
    public static object? BodyOf(CSMsgID id, IMessage container) => MessageRegistry.FieldOf(id)?.Accessor.GetValue(container);

    private static byte[] ReadContent(string file) => File.ReadAllBytes(Path.Combine(ServerOptions.FindContentFolder(), file));
}
