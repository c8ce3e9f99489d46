using System.Globalization;
using System.Text.Json;

namespace Vexmoor.Client;

/// <summary>
/// The regional publisher's service that takes a player's personal details. The host's base configuration gives its address and the
/// secret that signs a form. Neither these nor the details are ever logged.
/// </summary>
internal static class ProfileService
{
    public const int TimeOutSeconds = 30;

    private const string AppId = "vexmoor";
    private const string SubmitPath = "/profile/extinfo/submit";
    private const int LongestAnswer = 64 << 10;

    public enum Answer
    {
        Unreachable,
        Unclear,
        Accepted,
        Invalid,
    }

    /// <summary>It has a secret, and an address that is https.</summary>
    public static bool IsSetUp => Secret != "" && Address != null;

    /// <summary>Makes the connection. It follows no redirection, which would hand the details to somebody else.</summary>
    public static Func<HttpMessageHandler> Connect { get; set; } = () => new SocketsHttpHandler { AllowAutoRedirect = false };

    private static string Secret => AppUtil.GetBaseConfigValueByKey("profileSecret");

    private static Uri? Address =>
        Uri.TryCreate(AppUtil.GetBaseConfigValueByKey("profileService"), UriKind.Absolute, out Uri? host)
            && host.Scheme == Uri.UriSchemeHttps
            ? new Uri(host, SubmitPath)
            : null;

    public static Task<Answer> Submit(string documentNumber, string email, string phone, string address)
    {
        SelfPlayerInfo self = SelfPlayerInfo.Instance;
        string timestamp = Util.Clock.GetUtcNow().ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);
        return Post(Address,
        [
            new("appID", AppId),
            new("userID", self.UserId),
            new("sig", Utility.GetMd5(Secret + AppId + timestamp + self.UserId).ToLowerInvariant()),
            new("timestamp", timestamp),
            new("name", self.PlayerInfo.UserName),
            new("ppID", documentNumber),
            new("email", email),
            new("phone", phone),
            new("address", address),
        ]);
    }

    private static async Task<Answer> Post(Uri? address, KeyValuePair<string, string>[] fields)
    {
        try
        {
            using var http = new HttpClient(Connect());
            http.Timeout = TimeSpan.FromSeconds(TimeOutSeconds);
            http.MaxResponseContentBufferSize = LongestAnswer;
            using var form = new FormUrlEncodedContent(fields);
            using HttpResponseMessage response = await http.PostAsync(address, form);
            Answer answer = Read(await response.Content.ReadAsStringAsync());
            return answer == Answer.Unclear && !response.IsSuccessStatusCode ? Answer.Unreachable : answer;
        }
        catch (Exception fault) when (fault is HttpRequestException or OperationCanceledException or InvalidOperationException)
        {
            return Answer.Unreachable;
        }
    }

    private static Answer Read(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<Reply>(json)?.returnCode switch
            {
                0 => Answer.Accepted,
                2 => Answer.Invalid,
                _ => Answer.Unclear,
            };
        }
        catch (JsonException)
        {
            return Answer.Unclear;
        }
    }

    private sealed record Reply(int? returnCode);
}
