/*
 * Answers the game's calls by method name, first from the lines read at construction and only then
 * from the cases in Call. Results that come as messages, such as those of a login, a payment or a
 * share, go through Send, which leaves raising Message to the frame loop. The login and the
 * question about the last channel share one field. The invitation, the pictures and the error
 * reports are files, read or written when a call needs them.
 */
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>
/// Plays the host on a desktop. Its answers stand in the packaged "host.txt"; lines of a "host.txt" in the player's folder replace them.
/// </summary>
public sealed class DesktopHost : IHost
{
    public const string FileName = "host.txt";

    /// <summary>In the player's folder; takes the place of a crash reporting service.</summary>
    public const string ReportsFile = "errors.txt";

    /// <summary>
    /// In bytes: 1,048,576.
    /// </summary>
    private const int LongestReports = 1 << 20;

    private readonly Dictionary<string, string> _answers = [];
    /// <summary>
    /// Before a login this is "-1", the same text by which LogIn recognises that no channel was
    /// chosen.
    /// </summary>
    private string _lastChannel = "-1";

    public DesktopHost()
    {
        // The player's lines come second because a later line overwrites an earlier one. The line
        // break keeps the last packaged line from running into the player's first.
        string lines = Utility.ReadStreamingAssetsText(FileName) + "\n" + Utility.SearchPersistentText(FileName);
        foreach (string line in lines.Split('\n', StringSplitOptions.TrimEntries))
        {
            // Only the first "=" separates, so "a = b=c" answers "a" with "b=c". A line without
            // one is skipped, while "a =" gives an empty answer that still counts.
            if (!line.StartsWith("//", StringComparison.Ordinal)
                && line.Split('=', 2, StringSplitOptions.TrimEntries) is [var method, var answer])
            {
                _answers[method] = answer;
            }
        }
    }

    public event Action<string, string>? Message;

    /// <summary>Ends when the player's folder holds the invitation; a server that the game starts needs a moment.</summary>
    public static Task ServerStart { get; set; } = Task.CompletedTask;

    /// <summary>
    /// Read anew at each use, so an invitation written after the start is found. AppUtil.TryAsk
    /// turns the exception into null.
    /// </summary>
    private static Invitation Server =>
        Invitation.ReadFrom(Folders.Persistent) ?? throw new HostException($"The player's folder holds no {Invitation.FileName}.");

    public string? Call(string method, params ReadOnlySpan<string> arguments)
    {
        // A line in the file wins over the cases below and also suppresses their effects: with a
        // line for "doLogin", no login runs.
        if (_answers.TryGetValue(method, out string? answer))
        {
            return answer;
        }

        switch (method)
        {
            case "CopyTextToClipboard":
                Clipboard.Text = arguments[0];
                return null;
            case "GetCdnUrls":
                return Server.ContentUrl;
            case "getServerKey":
                return Server.Key;
            case "getResolution":
                return $"{Screen.WindowWidth}x{Screen.WindowHeight}";
            case "doLogin":
                LogIn(arguments[0]);
                return null;
            case "doLogout":
                Send("onLogoutSuccess", "");
                return null;
            case "doGetLastLoginChannelId":
                return _lastChannel;
            case "getPhoneNumber":
                Send("onGetPhoneNumberFail", "");
                return null;
            case "showConversation" or "ShowFeedBack":
                Tell(Localization.GetText("Host_NoService"));
                return null;
            case "InstallAPK":
                Tell(Localization.GetText("Host_PackageSaved"), arguments[0]);
                return null;
            case "doShare":
                return SavePicture(arguments[0], arguments[3]) ? "true" : "false";
            case "doGetPayUnitId":
                Send("onQuerySkusDone", PracticeStore.Prices());
                return null;
            case "doPay":
                PracticeStore.Offer(arguments[0], Send);
                return null;
            case "reportError":
                Report(arguments[^1]);
                return null;
            case "forceExit":
                Application.Quit();
                return null;
            default:
                throw new HostException($"The host has no answer to '{method}'. Add a line '{method} = …' to {FileName}.");
        }
    }

    /// <summary>A full file begins anew, so that an error in every frame cannot fill the disk.</summary>
    private static void Report(string error)
    {
        var file = new FileInfo(Path.Combine(Utility.PersistentDataPath, ReportsFile));
        // The length is checked before the writer opens the file. At 1,048,575 bytes it still
        // appends; from 1,048,576 on, or when the file is missing, it starts an empty one.
        using var writer = new StreamWriter(file.FullName, append: file is { Exists: true, Length: < LongestReports });
        writer.WriteLine($"{DateTime.UtcNow:u} {error}");
    }

    private static void Tell(string? message, string? path = null) =>
        UIPopupDialog.Open1(Localization.GetText("Common_Prompt"), message, Localization.GetText("Common_Ok"), msg2: path);

    /// <summary>Without a choice, the first of the supported channels is taken.</summary>
    private void LogIn(string chosen)
    {
        // With "3,5", the choice "-1" takes "3". Without a line the list is one empty text, which
        // is no number, so the login fails with a message.
        string[] supported = _answers.GetValueOrDefault("doGetSupportChannelTypes", "").Split(',');
        string channel = chosen == "-1" ? supported[0] : chosen;
        if (!supported.Contains(channel) || !int.TryParse(channel, out int number))
        {
            Send("onLoginFailed", Localization.GetText("Host_NoChannel")!);
            return;
        }

        // Kept before the outcome is known, so a failed login also changes the last channel.
        _lastChannel = channel;
        (string message, string text) = DesktopAccounts.LogIn(number);
        Send(message, text);
    }

    /// <summary>A desktop shares a picture by saving it where the player finds it, in place of the social networks.</summary>
    private bool SavePicture(string platform, string source)
    {
        if (platform != nameof(SharePlatform.Folder) || source == "")
        {
            return false;
        }

        try
        {
            byte[] picture = File.ReadAllBytes(source);
            // A JPEG begins with these two bytes; anything else is named as a PNG.
            string extension = picture is [0xFF, 0xD8, ..] ? "jpg" : "png";
            string name = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd-HHmmss-fff}.{extension}");
            string path = Path.Combine(Folders.Pictures, name);
            SafeFile.Write(path, picture);
            Tell(Localization.GetText("Host_PictureSaved"), path);
            Send("onShareResult", $"{platform};0");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The picture was not saved. {error.Message}");
            Send("onShareResult", $"{platform};2");
        }

        // Also reached after a failed write: the message tells the outcome, 0 for saved and 2 for
        // not.
        return true;
    }

    /// <summary>
    /// Message is read when the posted action runs, so the handlers of that moment hear it.
    /// </summary>
    private void Send(string message, string text) => FrameLoop.Post(() => Message?.Invoke(message, text));
}
