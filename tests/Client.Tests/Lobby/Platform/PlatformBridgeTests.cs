/*
 * Checks what the platform bridge makes of the host's answers and messages, with no server
 * running. Invite writes the invitation that names the current server, LogIn performs one login
 * and returns what the callback heard, and SecretOf takes the secret out of that text.
 * ScriptedHost stands between bridge and desktop host, so a test can replace an answer or send a
 * message itself.
 */
using System.Net;

namespace Vexmoor.Client.Tests;

public sealed class PlatformBridgeTests : ClientTest
{
    private readonly ScriptedHost _host;

    /// <summary>
    /// Making the host also installs it as AppUtil.Host, so it has to exist before the bridge is
    /// used.
    /// </summary>
    public PlatformBridgeTests() => _host = new ScriptedHost();

    private static PlatformBridge Bridge => PlatformBridge.Instance;

    [Fact]
    public void EachServerAndChannelHasASecretOfItsOwnThatSurvivesALogout()
    {
        Invite("0123456789abcdef");
        string own = SecretOf(channel: 1);
        Bridge.Logout();
        Frames();
        string guest = SecretOf(channel: 0);
        // A logout and a guest login lie between the two, and the secret of channel 1 is still the
        // same.
        Assert.Equal(own, SecretOf(channel: 1));

        Invite("fedcba9876543210");
        // The set drops equal values, so a count of 3 means that channel and server each lead to a
        // different secret.
        Assert.Equal(3, new HashSet<string> { own, guest, SecretOf(channel: 1) }.Count);
        if (!OperatingSystem.IsWindows())
        {
            string file = Directory.GetFiles(Path.Combine(Home, "Accounts"))[0];
            // Only the owner may read or write the file. Windows has no such modes.
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        }
    }

    [Fact]
    public void ADamagedSecretFailsTheLoginAndIsNotReplaced()
    {
        Invite("0123456789abcdef");
        SecretOf(channel: 1);
        string file = Directory.GetFiles(Path.Combine(Home, "Accounts")).Single();
        File.WriteAllText(file, "half");

        (eSDKLoginResult result, string text) = LogIn(channel: 1);
        // The damaged text must stay in the file: a new secret in its place would be a new
        // account, and the old one could no longer be reached.
        Assert.Equal((eSDKLoginResult.Failed, "half"), (result, File.ReadAllText(file)));
        Assert.Contains(file, text);
    }

    [Fact]
    public void ABindingLoginKeepsTheAuthorisationAndTellsOnlyTheBinding()
    {
        // A scripted answer keeps the call from the desktop host, so the cancel sent below is the
        // only result.
        _host.Answers["doLogin"] = "";
        List<string> heard = [];
        Bridge.LoginCallBack += (result, _) => heard.Add($"login {result}");
        Bridge.BindCallBack += (result, _) => heard.Add($"bind {result}");
        Bridge.UpdateAuthDict(PlatformBridge.ParaseAuthParam("""{"login_channel_id": 1, "secret": "s"}"""));

        Bridge.Login(27, isBinding: true);
        _host.Send("onLoginCancel");
        Assert.Equal(["bind Cancel"], heard);
        // The stored authorisation belongs to the account being linked and must outlast the
        // cancelled login on channel 27.
        Assert.Equal(("s", 1), (Bridge.AuthInfoDict["secret"], Bridge.LastLoginChannelId));
    }

    [Fact]
    public void EventsDropOddValuesAndEmptyKeys()
    {
        Bridge.SetEvent("list", "a", 1.5, "odd");
        Bridge.SetEvent("nothing", new Dictionary<string, string>());
        Bridge.SetEvent("map", new Dictionary<string, string> { [""] = "lost", ["b"] = "2" });
        // "odd" has no partner and is dropped, an event without entries is not sent, and an empty
        // key is left out. Only the event given as a list gets the accountId added.
        Assert.Equal([$"list a 1.5 accountId {Device.UniqueId}", "map b 2"],
            _host.Calls.Where(call => call[0] == "addCustomEvent").Select(call => string.Join(' ', call[1..])));
    }

    /// <summary>
    /// Either separator is accepted, and a second field that is no number counts as 2. With one
    /// field or three the callback is not called, so heard stays null.
    /// </summary>
    [Theory]
    [InlineData("QQ;0", 0)]
    [InlineData("QQ,x", 2)]
    [InlineData("QQ", null)]
    [InlineData("QQ;0;1", null)]
    public void AShareResultHasExactlyTwoFields(string text, int? expected)
    {
        int? heard = null;
        Bridge.ShareCallback += (_, result) => heard = result;
        _host.Send("onShareResult", text);
        Assert.Equal(expected, heard);
    }

    private static (eSDKLoginResult Result, string Text) LogIn(int channel)
    {
        (eSDKLoginResult, string) answer = default;
        // A named function, so that the same handler can be removed after the login and does not
        // hear the next one.
        void Hear(eSDKLoginResult result, string text) => answer = (result, text);
        Bridge.LoginCallBack += Hear;
        Bridge.Login(channel);
        Frames();
        Bridge.LoginCallBack -= Hear;
        return answer;
    }

    private static string SecretOf(int channel) => PlatformBridge.ParaseAuthParam(LogIn(channel).Text)[Invitation.SecretParameter];

    private void Invite(string key) =>
        File.WriteAllText(Path.Combine(Home, Invitation.FileName), $"{new Invitation(new IPEndPoint(IPAddress.Loopback, 1), key)}");
}
