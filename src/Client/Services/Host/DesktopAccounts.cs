using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace Vexmoor.Client;

/// <summary>
/// The desktop's accounts. Each is a random secret in the player's folder, one for every server and login channel, so that no server
/// learns the secret of another, and a guest never plays on the owner's account.
/// </summary>
public static class DesktopAccounts
{
    /// <summary>The player's folder with the accounts that the game uses, and with what they have seen: its own unless it is set.</summary>
    [AllowNull]
    public static string Home { get => field ?? Folders.Persistent; set; }

    public static string FolderIn(string home) => Path.Combine(home, "Accounts");

    /// <summary>Whether a player's folder has an account on that server, as far as it can be read.</summary>
    public static bool Knows(string home, Invitation server)
    {
        var readable = new EnumerationOptions { IgnoreInaccessible = true };
        return Directory.Exists(FolderIn(home))
            && Directory.EnumerateFiles(FolderIn(home), $"{server.ServerName}-*.secret", readable).Any();
    }

    public static string FileOf(Invitation server, int channel) => Path.Combine(FolderIn(Home), $"{server.ServerName}-{channel}.secret");

    /// <summary>
    /// The channel for a login that nobody chose: the last one, or another by which the server knows the player already. The last one may
    /// have been that of another server.
    /// </summary>
    public static int WayIn(int lastChannel, IEnumerable<int> channels) => Invitation.ReadFrom(Folders.Persistent) is { } server
        ? channels.Prepend(lastChannel).FirstOrDefault(channel => File.Exists(FileOf(server, channel)), lastChannel)
        : lastChannel;

    /// <summary>The host's message for a login, and its text.</summary>
    public static (string Message, string Text) LogIn(int channel)
    {
        if (Invitation.ReadFrom(Folders.Persistent) is not { } server)
        {
            return ("onLoginFailed", Localization.GetText("Login_NoServer")!);
        }

        string path = FileOf(server, channel);
        try
        {
            return ("onLoginSuccess", Authorisation(channel, File.Exists(path) ? Read(path) : Draw(path)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The account file '{path}' cannot be used. {error.Message}");
            return FullDisk.Tell() ? ("onLoginCancel", "") : ("onLoginFailed", Localization.GetText("Host_AccountFile", path));
        }
    }

    private static string Authorisation(int channel, string secret) =>
        Utility.KeyValueToJson(PlatformBridge.LoginChannelIdKey, $"{channel}", Invitation.SecretParameter, secret);

    /// <summary>A damaged file is left as it is: replacing it would give the account up for good.</summary>
    private static string Read(string path)
    {
        string secret = File.ReadAllText(path).Trim();
        return secret.Length == 2 * Invitation.SecretLength && secret.All(char.IsAsciiHexDigit)
            ? secret
            : throw new InvalidDataException("It holds no secret.");
    }

    private static string Draw(string path)
    {
        string secret = RandomNumberGenerator.GetHexString(2 * Invitation.SecretLength, lowercase: true);
        SafeFile.WritePrivate(path, Encoding.ASCII.GetBytes(secret));
        return secret;
    }
}
