namespace Vexmoor.Game;

/// <param name="Join">The server to go to, in place of one on this machine.</param>
/// <param name="Port">The first port of a server that this game starts; null for the usual one.</param>
internal sealed record GameOptions(bool Share = false, Invitation? Join = null, ushort? Port = null)
{
    public const string Usage = $"""
        Starts Vexmoor, and a server on this machine unless one runs. Started once more, it is a second player on that server.
          --share              let friends on your network in, and show their invitation
          --join <invitation>  play on a friend's server
          --port <number>      the first of the server's four ports, in place of 3060
        The environment variable {Folders.HomeVariable} names another folder for the players' files and the server's.
        """;

    /// <summary>Null, with a line that says why, when the words make no sense.</summary>
    public static GameOptions? Parse(string[] args, out string fault)
    {
        var options = new GameOptions();
        var words = new Queue<string>(args);
        fault = "";
        while (fault == "" && words.TryDequeue(out string? word))
        {
            string? value = word is "--join" or "--port" && words.Count > 0 ? words.Dequeue() : null;
            switch (word)
            {
                case "--share":
                    options = options with { Share = true };
                    break;
                case "--join" when Invitation.TryParse(value, out Invitation? invitation):
                    options = options with { Join = invitation };
                    break;
                case "--join":
                    fault = "--join takes the invitation that your friend's --share printed, like 192.168.0.7:3060/abcdefghijkmnpqr.";
                    break;
                case "--port" when ushort.TryParse(value, out ushort port):
                    options = options with { Port = port };
                    break;
                case "--port":
                    fault = "--port takes a number, like 4060.";
                    break;
                default:
                    fault = $"There is no option {word}. --help lists them.";
                    break;
            }
        }

        if (options is { Join: not null } and ({ Share: true } or { Port: not null }))
        {
            fault = "--join starts no server, so it goes with neither --share nor --port.";
        }

        return fault == "" ? options : null;
    }
}
