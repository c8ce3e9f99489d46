namespace Vexmoor.Client;

/// <summary>Plays the host on a desktop. Its answers stand in the packaged "host.txt"; lines of a "host.txt" in the player's folder replace them.</summary>
public sealed class DesktopHost : IHost
{
    public const string FileName = "host.txt";

    private readonly Dictionary<string, string> _answers = [];

    public DesktopHost()
    {
        string lines = Utility.ReadStreamingAssetsText(FileName) + "\n" + Utility.SearchPersistentText(FileName);
        foreach (string line in lines.Split('\n', StringSplitOptions.TrimEntries))
        {
            if (!line.StartsWith("//", StringComparison.Ordinal) && line.Split('=', 2, StringSplitOptions.TrimEntries) is [var method, var answer])
                _answers[method] = answer;
        }
    }

    public string? Call(string method, params ReadOnlySpan<string> arguments)
    {
        if (_answers.TryGetValue(method, out string? answer))
            return answer;
        switch (method)
        {
            case "CopyTextToClipboard":
                Clipboard.Text = arguments[0];
                return null;
            case "forceExit":
                Application.Quit();
                return null;
            default:
                throw new HostException($"The host has no answer to '{method}'. Add a line '{method} = …' to {FileName}.");
        }
    }
}
