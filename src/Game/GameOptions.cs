/*
 * Holds the start options and reads them from the command line. Parse takes words from a queue and
 * replaces the immutable record with a changed copy for each option, until the words run out or
 * one sets a fault. It then rejects combinations that exclude each other, and returns either
 * options with an empty fault or null with a message. No words at all give the defaults.
 */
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

        启动 Vexmoor；若本机没有服务器在运行，也会启动一个。再次启动，即为该服务器上的第二位玩家。
          --share              让同一网络中的朋友加入，并显示给他们的邀请
          --join <邀请>        加入朋友的服务器
          --port <数字>        服务器四个端口中的第一个，默认为 3060
        环境变量 {Folders.HomeVariable} 可指定另一个文件夹，用来存放玩家和服务器的文件。
        """;

    /// <summary>Null, with a line in each language that says why, when the words make no sense.</summary>
    public static GameOptions? Parse(string[] args, out string fault)
    {
        var options = new GameOptions();
        var words = new Queue<string>(args);
        fault = "";
        // The fault text doubles as the stop signal: the first bad word ends the reading.
        while (fault == "" && words.TryDequeue(out string? word))
        {
            // Only these two options use up the next word, whatever it looks like: in "--port
            // --share" the port's value is "--share", which fails as a number. As the last word,
            // an option gets null.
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
                    fault = "--join takes the invitation that your friend's --share printed, like 192.168.0.7:3060/abcdefghijkmnpqr.\n"
                        + "--join 后面请写朋友用 --share 得到的邀请，例如 192.168.0.7:3060/abcdefghijkmnpqr。";
                    break;
                // Accepts 0 to 65535; anything else, such as 70000 or a missing value, falls to
                // the case below. Given twice, the later port wins.
                case "--port" when ushort.TryParse(value, out ushort port):
                    options = options with { Port = port };
                    break;
                case "--port":
                    fault = "--port takes a number, like 4060.\n--port 后面请写一个数字，例如 4060。";
                    break;
                default:
                    fault = $"There is no option {word}. --help lists them.\n没有 {word} 这个选项，--help 会列出全部选项。";
                    break;
            }
        }

        // Checked after the loop, so the order of the options does not matter.
        if (options is { Join: not null } and ({ Share: true } or { Port: not null }))
        {
            fault = "--join starts no server, so it goes with neither --share nor --port.\n"
                + "--join 不会启动服务器，因此不能与 --share 或 --port 一起使用。";
        }

        return fault == "" ? options : null;
    }
}
